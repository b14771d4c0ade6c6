/*
 * Shows one group as a pressable tile with its picture, name and number of members. A mark for the
 * pinned and muted states lies at the bottom left of the picture, the unread count at the top
 * right. All of this is derived from `item` while rendering, and a press hands the same `item`
 * back to the parent.
 */
import { memo } from "react";
import type { Group } from "@/database/records/Group";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";
import { isGroupPinned } from "@/database/records/groupOrder";
import { formatBadgeCount } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { CountBadge } from "@/kit/badges/CountBadge";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { BellOffIcon } from "@/kit/icons/BellOffIcon";
import { PinIcon } from "@/kit/icons/PinIcon";
import { TextMediumSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isNotificationOn } from "@/messaging";
import { CommunityPicture, PictureMark } from "./CommunityPicture";

/**
 * Sets the width of the name as well as the picture, so a long name is cut at the picture's edge
 * and does not widen the tile.
 */
const SIZE = 150;

const Tile = styled(DebouncedPressable, {
  flex: "none",
  flexDirection: "column",
  alignItems: "stretch",
  gap: Spacing.xxxs,
  padding: Spacing.xs,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/** One of the user's own communities. */
export const MyOpenChatTile = memo(function MyOpenChatTile({
  item,
  onPressGroupChat,
}: {
  item: Group;
  /**
   * Should be the same function from render to render, since a new one makes the memoized tile
   * render again.
   */
  onPressGroupChat(group: Group): void;
}) {
  const { t } = useTranslator();
  const isPinned = isGroupPinned(item);
  const isMuted = !isNotificationOn(item);
  const unread = getGroupUnreadCount(item);
  // Both the label of the mark and the test for showing it. A state that does not apply yields
  // `false` and is filtered out: a muted group that is not pinned gets the muted label alone, and
  // with neither state the text is empty and no mark is drawn.
  const marks = [isPinned && t("label_chat_pinned"), isMuted && t("label_chat_muted")].filter(Boolean).join(", ");
  return (
    <Tile onPress={() => onPressGroupChat(item)}>
      <CommunityPicture avatar={item.avatar} size={SIZE}>
        {marks && (
          <PictureMark role="img" aria-label={marks} style={{ bottom: 0, left: 0 }}>
            {isPinned && <PinIcon size={14} />}
            {isMuted && <BellOffIcon size={14} />}
          </PictureMark>
        )}
        {unread > 0 && (
          <CountBadge
            badge={formatBadgeCount(unread)}
            label={format(t("title_message_unread_message"), unread)}
            style={{ position: "absolute", top: Spacing.xls, right: Spacing.xls }}
          />
        )}
      </CommunityPicture>
      <TextMediumSm autolink={false} numberOfLines={1} style={{ width: SIZE, marginTop: Spacing.xxs }}>
        {item.name}
      </TextMediumSm>
      <TextXsGrey>{format(t("title_open_chat_member_count"), item.total_members ?? 0)}</TextXsGrey>
    </Tile>
  );
});
