/*
 * Lays the board over the chat, with the list in one column and the chosen post, or a hint, in the
 * other. The chosen post comes from a store shared with the rows of the list, so a click there
 * changes the second column without a callback. Most of the code here moves the keyboard focus:
 * into the panel at the start, to a post when it is chosen, and back when it is closed.
 */
import { useLayoutEffect, useRef } from "react";
import { DetailEventScreen } from "@/boards/detail/DetailEventScreen";
import { closeBoard } from "@/chat";
import { changeFocusedGroupId } from "@/foundation/state/desktopSlice";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { EmptyPicture } from "@/kit/empty/EmptyPicture";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { CenterView, FillView, PlainView } from "@/kit/layout/views";
import { TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { choosePost, useChosenPost } from "./chosenPost";
import { EventListScreen } from "./EventListScreen";
import "./boardPanel.css";

/**
 * Can be focused by code but is no tab stop, hence no outline: the focus rests here when no better
 * element is available.
 */
const Cover = styled("section", ({ theme }) => ({
  position: "absolute",
  inset: 0,
  display: "flex",
  outline: "none",
  backgroundColor: theme.color.background.primary,
}));

const ListColumn = styled(PlainView, ({ theme }) => ({
  flex: "none",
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

/** The board over the chat windows, with the list and the chosen post beside it. Mounted anew for each group. */
export function PostSidePanel({ groupId }: { groupId: string }) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const postId = useChosenPost();
  const cover = useRef<HTMLElement>(null);
  const postColumn = useRef<HTMLDivElement>(null);
  // The element that had the focus before the post was chosen, usually in the list.
  const opener = useRef<HTMLElement>(null);
  useKeptFocus(cover);

  // Before the first fetch, whose overlay later returns the focus to the element that had it.
  useLayoutEffect(() => cover.current?.focus({ preventScroll: true }), []);

  // The chosen post gets the focus, because Tab would otherwise go through the whole list first. Closing it returns the
  // focus to the list.
  useLayoutEffect(() => {
    // The effect above has already run on mounting. Without a post the focus is then on the cover,
    // so neither branch applies; with one, the cover becomes the opener.
    const focused = document.activeElement;
    if (postId && focused instanceof HTMLElement) {
      opener.current = focused;
      postColumn.current?.focus({ preventScroll: true });
    } else if (focused === document.body || focused === postColumn.current) {
      // Reached only if the focus was lost with the closed post, when browsers fall back to the
      // body, or still lies on the column; focus that the user has moved elsewhere is left alone.
      // The opener may be gone, since the list draws only some of its rows, and then the cover
      // takes over.
      (opener.current?.isConnected ? opener.current : cover.current)?.focus({ preventScroll: true });
    }
  }, [postId]);

  // React's `onFocus` bubbles, so focus on any element inside makes this group the focused one.
  // The key on the detail screen mounts it anew for each post, so that no state passes from one
  // post to the next.
  return (
    <Cover
      ref={cover}
      className="board-panel"
      data-has-post={Boolean(postId)}
      tabIndex={-1}
      aria-label={t("label_group_board")}
      onFocus={() => dispatch(changeFocusedGroupId(groupId))}
    >
      <ListColumn className="board-list">
        <EventListScreen groupId={groupId} onClose={closeBoard} />
      </ListColumn>
      <FillView ref={postColumn} className="board-post" tabIndex={-1} style={{ outline: "none" }}>
        {postId ? (
          <DetailEventScreen key={postId} eventId={postId} hasCloseButton onClose={() => choosePost(undefined)} />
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
