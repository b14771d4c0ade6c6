/** The row of friends or chats under a tab of the share sheet. */
import { defaultRangeExtractor, observeElementRect, useVirtualizer } from "@tanstack/react-virtual";
import { type KeyboardEvent, useMemo, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { GroupAvatar } from "@/chat/avatar/GroupAvatar";
import { useGroupList } from "@/database/hooks/useGroupList";
import { ChannelId } from "@/database/records/ChannelId";
import { getPersonalGroupId } from "@/database/records/chatIds";
import type { GroupPatch } from "@/database/records/Group";
import { getGroupTitle } from "@/database/records/groupNames";
import { getUid } from "@/foundation/storage/session";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { CheckIcon } from "@/kit/icons/CheckIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { ScrollRow } from "@/kit/layout/ScrollRow";
import { CenterView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createText } from "@/kit/text/MyText";
import { TextSmGrey } from "@/kit/text/variants";
import { type Style, styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { makePersonalDraftGroup } from "@/messaging";
import { useFriendList } from "@/people";

/**
 * The virtualizer computes positions from this width and does not measure the tiles, so it has to
 * match the width they are drawn with.
 */
const TILE_WIDTH = 72;
const PICTURE_SIZE = 48;

const TILE: Style = {
  display: "flex",
  flex: "none",
  flexDirection: "column",
  alignItems: "center",
  gap: Spacing.xls,
  width: TILE_WIDTH,
  height: 102,
  paddingTop: Spacing.xs,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
};

/**
 * Absolutely positioned, because the virtualizer supplies each tile's left offset. CreateTile
 * shares the look but stays in the normal flow, beside the strip.
 */
const Tile = styled.button({ ...TILE, position: "absolute", top: 0 });
const CreateTile = styled(DebouncedPressable, ({ disabled }) => ({ ...TILE, opacity: disabled ? 0.5 : undefined }));

const Title = createText(() => ({ width: 56, fontSize: FontSize.xs, textAlign: "center", overflowWrap: "anywhere" }));

const Tick = styled.span(({ theme: { color } }) => ({
  position: "absolute",
  top: 38,
  right: Spacing.xs,
  display: "flex",
  padding: 1,
  border: `2px solid ${color.background.primary}`,
  borderRadius: "50%",
  backgroundColor: color.primary,
  color: color.primaryContrast,
}));

const PlusBox = styled.span(({ theme: { color } }) => ({
  display: "grid",
  flex: "none",
  placeItems: "center",
  width: PICTURE_SIZE,
  height: PICTURE_SIZE,
  border: `1px solid ${color.interface[40]}`,
  borderRadius: PICTURE_SIZE / 2.5,
}));

interface Choice {
  /** The tab's label. */
  label: string;
  chosen: readonly GroupPatch[];
  /**
   * Called for choosing and for unchoosing alike; the owner of `chosen` works out which one it is.
   */
  onToggle(target: GroupPatch): void;
}

interface TargetStripProperties extends Choice {
  targets: readonly GroupPatch[];
  isLoading: boolean;
}

/** Draws only the tiles in and near view. Tab reaches one of them, and the arrows lead to the others. */
function TargetStrip({ label, targets, isLoading, chosen, onToggle }: TargetStripProperties) {
  const { t } = useTranslator();
  const scroller = useRef<HTMLDivElement>(null);
  const [lastFocused, setFocused] = useState(0);
  // The list can shrink after a tile had the focus. If 9 was the last index and 4 targets remain,
  // this gives 3, so there is still a tile that Tab can reach.
  const focused = Math.min(lastFocused, targets.length - 1);
  const strip = useVirtualizer({
    horizontal: true,
    count: targets.length,
    getScrollElement: () => scroller.current,
    // Exact in spite of its name: ten targets give a strip of 720 pixels.
    estimateSize: () => TILE_WIDTH,
    overscan: 3,
    // Adds the focused tile even when it is scrolled out of view, since removing it from the page
    // would lose the focus and the only tab stop. With 7 to 18 in range and 2 focused, the result
    // is 2, 7, 8 and so on to 18. The set drops a duplicate when the tile is in range anyway, and
    // sorting keeps the tiles in reading order.
    rangeExtractor: (range) => [...new Set([...defaultRangeExtractor(range), focused])].sort((a, b) => a - b),
    // A strip that reports a width of 0 is taken to be as wide as the window, so that tiles are
    // drawn before or without a layout.
    observeElementRect: (self, report) =>
      observeElementRect(self, (box) => report({ ...box, width: box.width || innerWidth })),
  });

  function walk(event: KeyboardEvent) {
    // The arrows stop at both ends instead of wrapping around. With five targets, ArrowRight on
    // index 4 stays at 4, and End leads there from anywhere.
    const places: Record<string, number> = {
      ArrowLeft: Math.max(focused - 1, 0),
      ArrowRight: Math.min(focused + 1, targets.length - 1),
      Home: 0,
      End: targets.length - 1,
    };
    const place = places[event.key];
    // Compared with undefined because 0 is a valid place. Other keys, such as Tab and Space, keep
    // their normal effect.
    if (place === undefined) return;
    event.preventDefault();
    // The new tile may not exist yet if it lies outside the drawn range. Rendering synchronously
    // puts it on the page with tabindex 0, so that the query on the next line finds it; with a
    // normal update it would find the old tile.
    flushSync(() => setFocused(place));
    event.currentTarget.querySelector<HTMLElement>('[tabindex="0"]')?.focus();
  }

  if (targets.length === 0) {
    // While the targets are loading, the space stays blank, so that the message about having none
    // does not flash up.
    return <CenterView>{!isLoading && <TextSmGrey>{t("msg_share_no_targets")}</TextSmGrey>}</CenterView>;
  }
  return (
    <ScrollRow ref={scroller} style={{ flex: 1 }}>
      <fieldset
        aria-label={label}
        style={{ position: "relative", flex: "none", width: strip.getTotalSize() }}
        onKeyDown={walk}
      >
        {strip.getVirtualItems().map(({ index, start }) => {
          const target = targets[index];
          if (!target) return null;
          const title = getGroupTitle(target);
          const isChosen = chosen.some(({ id }) => id === target.id);
          // Focusing a tile by click or Tab also updates `focused`, so the arrows continue from
          // there. The avatar gets the target itself as a draft, which covers chats that are not
          // stored yet.
          return (
            <Tile
              key={target.id}
              role="checkbox"
              aria-checked={isChosen}
              aria-label={title}
              title={title}
              tabIndex={index === focused ? 0 : -1}
              style={{ left: start }}
              onFocus={() => setFocused(index)}
              onClick={() => onToggle(target)}
            >
              <GroupAvatar groupId={target.id} size={PICTURE_SIZE} draftGroup={target} />
              {isChosen && (
                <Tick>
                  <CheckIcon size={14} style={{ strokeWidth: 3 }} />
                </Tick>
              )}
              <Title autolink={false} numberOfLines={2}>
                {title}
              </Title>
            </Tile>
          );
        })}
      </fieldset>
    </ScrollRow>
  );
}

/** Each friend represents the one-to-one chat with them, which the service may not have created yet. */
function FriendTargets(choice: Choice) {
  const { friends, isLoading } = useFriendList();
  const targets = useMemo(() => {
    const ownId = getUid() ?? "";
    // A friend without a user record is left out, since flatMap drops the empty array. Without a
    // group_id, the chat's id is derived from the two users' ids, so the tile has an id to be
    // chosen by.
    return friends.flatMap(({ group_id, user }) =>
      user ? makePersonalDraftGroup({ group_id: group_id || getPersonalGroupId(user.id, ownId), user }) : [],
    );
  }, [friends]);
  return <TargetStrip {...choice} targets={targets} isLoading={isLoading} />;
}

function GroupTargets({ folderId, ...choice }: Choice & { folderId: string }) {
  const { t } = useTranslator();
  const { groups, isLoading } = useGroupList({ folderId, needSortByPinned: true });
  // The tile for creating comes before the strip and outside the virtualizer. It appears only on
  // this one tab and only once there are groups, and it is disabled while a target is chosen.
  return (
    <>
      {folderId === ChannelId.CHANNEL_INDEX && groups.length > 0 && (
        <CreateTile disabled={choice.chosen.length > 0} onPress={() => modalManager.open(ModalName.CREATE_MEMO_MODAL)}>
          <PlusBox>
            <PlusIcon size={22} />
          </PlusBox>
          <Title numberOfLines={2}>{t("title_create_announcement")}</Title>
        </CreateTile>
      )}
      <TargetStrip {...choice} targets={groups} isLoading={isLoading} />
    </>
  );
}

export function ShareTargets({ tab, ...choice }: Choice & { tab: string }) {
  // The key remounts the strip when the folder changes, so that the focused index and the scroll
  // position of one tab do not carry over to the next.
  return (
    <RowView style={{ flex: "none", height: 132, padding: `${Spacing.sm}px ${Spacing.xs}px ${Spacing.xxs}px` }}>
      {tab === ChannelId.FRIEND ? <FriendTargets {...choice} /> : <GroupTargets key={tab} folderId={tab} {...choice} />}
    </RowView>
  );
}
