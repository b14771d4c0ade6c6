import { useLayoutEffect, useRef } from "react";
import { DetailEventScreen } from "@/boards/detail/DetailEventScreen";
import { closeBoard } from "@/chat";
import { changeFocusedGroupId } from "@/foundation/state/desktopSlice";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { CenterView, FillView, PlainView } from "@/kit/layout/views";
import { TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { choosePost, useChosenPost } from "./chosenPost";
import { EventListScreen } from "./EventListScreen";

const Cover = styled("section", ({ theme }) => ({
  position: "absolute",
  inset: 0,
  display: "flex",
  outline: "none",
  backgroundColor: theme.color.background.primary,
}));

const ListColumn = styled(PlainView, ({ theme }) => ({
  flex: "none",
  width: 380,
  borderRight: `1px solid ${theme.color.lineDark}`,
}));

const Hint = styled(CenterView, ({ theme }) => ({
  gap: Spacing.xs,
  margin: Spacing.md,
  padding: Spacing.md,
  border: `1px solid ${theme.color.interface[30]}`,
  borderRadius: Radius.md,
  textAlign: "center",
}));

/** The board over the chat windows, which mount it anew for each group: its list, and beside it the chosen post. */
export function PostSidePanel({ groupId }: { groupId: string }) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const postId = useChosenPost();
  const cover = useRef<HTMLElement>(null);
  // Before the first fetch's overlay, which hands the keyboard back to where it found it.
  useLayoutEffect(() => cover.current?.focus({ preventScroll: true }), []);

  return (
    <Cover
      ref={cover}
      tabIndex={-1}
      aria-label={t("label_group_board")}
      onFocus={() => dispatch(changeFocusedGroupId(groupId))}
    >
      <ListColumn>
        <EventListScreen groupId={groupId} onClose={closeBoard} />
      </ListColumn>
      <FillView>
        {postId ? (
          <DetailEventScreen key={postId} eventId={postId} onClose={() => choosePost(undefined)} />
        ) : (
          <Hint>
            <EmptyPicture motif="post" />
            <TextSmGrey>{t("title_no_post_selected")}</TextSmGrey>
          </Hint>
        )}
      </FillView>
    </Cover>
  );
}
