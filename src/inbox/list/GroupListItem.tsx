/*
 * Draws the inside of one row of the chat list: type, name, member count and time above, then
 * working hours, the last message and the state marks, and finally the picture with its corner
 * marks. Everything is derived from the one group passed in, with fallbacks for values that are
 * missing. A lock takes precedence over the message text and the unread count, so that neither
 * shows for a locked chat. Some parts carry plain class names that stylesheets can refer to, so a
 * rename here has to be made there too.
 */
import "./narrowList.css";
import { type ComponentType, memo } from "react";
import { GroupPicture } from "@/chat";
import type { Group } from "@/database/records/Group";
import { GroupType } from "@/database/records/GroupType";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";
import { getGroupHeading } from "@/database/records/groupNames";
import { isGroupPinned } from "@/database/records/groupOrder";
import { formatBadgeCount, formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { CountBadge } from "@/kit/badges/CountBadge";
import { BellOffIcon } from "@/kit/icons/BellOffIcon";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { ChatIcon } from "@/kit/icons/ChatIcon";
import type { IconProperties } from "@/kit/icons/createIcon";
import { GlobeIcon } from "@/kit/icons/GlobeIcon";
import { LockIcon } from "@/kit/icons/LockIcon";
import { PinIcon } from "@/kit/icons/PinIcon";
import { SupportIcon } from "@/kit/icons/SupportIcon";
import { RelativeTime } from "@/kit/text/RelativeTime";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { getLastMessageText, isNotificationOn } from "@/messaging";
import { Chip, Corner, Heading, Line, Mark, Note, PictureBox, Preview, Texts, Title } from "./rowPieces";

/**
 * Lists the types with an icon of their own; the others, and a group without a type, get the chat
 * icon. Null is allowed as a key so that such a group can be looked up without a check.
 */
const TYPE_ICONS = new Map<GroupType | null, ComponentType<IconProperties>>([
  [GroupType.CALENDAR_EVENT, CalendarIcon],
  [GroupType.SUPPORT_FOLDER, SupportIcon],
  [GroupType.OPEN_CHAT, GlobeIcon],
]);

/** Separates the member count from the time. Otherwise "2" and "1 minute ago" would look like "21 minute ago". */
const APART_FROM_COUNT = { marginLeft: Spacing.xsm };

/** The content of a row. It is only redrawn when its own group has changed. */
export const GroupListItem = memo(function GroupListItem({ group }: { group: Group }) {
  // `memo` compares the group by reference. A changed group must therefore arrive as a new object,
  // since one changed in place would leave the old row on the screen.
  const { t } = useTranslator();
  const unread = getGroupUnreadCount(group);
  // Takes the first entry of the working times, and nothing if the check is off or the list is
  // missing or empty. A start of 09:00 and an end of 10:00 become "09:00 - 10:00".
  const hours = group.settings?.has_check_working_time ? group.settings.working_times?.[0] : undefined;
  const TypeIcon = TYPE_ICONS.get(group.group_type) ?? ChatIcon;
  // A missing count is shown as 0. The formatted text is used twice, as the visible number and
  // within the label that tells screen readers what it counts.
  const members = formatNumber(group.total_members ?? 0);

  // With 2 unread messages, an open chat shows a highlighted preview and a badge, a locked one
  // just the lock. The badge text may be shortened, as in "+99", while its label gets the full
  // number. The muted mark does not depend on the lock, so both can appear together.
  return (
    <>
      <Texts>
        <Line>
          <Heading>
            <Mark className="chat-list-detail">
              <TypeIcon size={14} />
            </Mark>
            <Title>{getGroupHeading(group)}</Title>
            <Note
              className="chat-list-members"
              role="img"
              aria-label={format(t("title_group_list_item_member"), members)}
            >
              {members}
            </Note>
          </Heading>
          <Note className="chat-list-detail" style={APART_FROM_COUNT}>
            <RelativeTime date={group.date_sort} />
          </Note>
        </Line>
        <Line>
          {hours && (
            <Chip className="chat-list-detail">{`${hours.display_start_time ?? ""} - ${hours.display_end_time ?? ""}`}</Chip>
          )}
          <Preview $isUnread={unread > 0}>{!group.is_lock && getLastMessageText(group.latest_message, t)}</Preview>
          {!isNotificationOn(group) && (
            <Mark role="img" aria-label={t("label_chat_muted")}>
              <BellOffIcon size={16} />
            </Mark>
          )}
          {group.is_lock ? (
            <Mark role="img" aria-label={t("label_chat_locked")}>
              <LockIcon size={16} />
            </Mark>
          ) : (
            unread > 0 && (
              <CountBadge badge={formatBadgeCount(unread)} label={format(t("title_message_unread_message"), unread)} />
            )
          )}
        </Line>
      </Texts>
      <PictureBox>
        <GroupPicture group={group} size={48} />
        {isGroupPinned(group) && (
          <Corner role="img" aria-label={t("label_chat_pinned")} style={{ top: 0, left: 0 }}>
            <PinIcon size={12} />
          </Corner>
        )}
        {group.group_type === GroupType.SUPPORT_FOLDER && group.is_staff && (
          <Corner role="img" aria-label={t("label_chat_staff")} style={{ right: 0, bottom: 0 }}>
            <SupportIcon size={12} />
          </Corner>
        )}
      </PictureBox>
    </>
  );
});
