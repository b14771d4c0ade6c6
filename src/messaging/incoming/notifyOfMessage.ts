import type { Group } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import { getSocialRepository } from "@/database/repositories/SocialRepository";
import { NotificationKind } from "@/foundation/constants/NotificationKind";
import { translator } from "@/locales/translator";
import { isNotificationOn } from "@/messaging/groups/groupRules";
import { getLastMessageText } from "@/messaging/texts/getLastMessageText";

const MOST_CHARACTERS = 256;

/** Never between the two halves of an emoji. */
const cut = (text: string) => text.slice(0, MOST_CHARACTERS).replace(/[\ud800-\udbff]$/, "");

/** `group` is missing when it could not be fetched. */
export async function notifyOfMessage(message: MessagePatch, group: Group | undefined): Promise<void> {
  if (!isNotificationOn(group)) return;
  const [sender] = await getSocialRepository().getUserByIds(message.creator_id ? [message.creator_id] : []);
  const preview = getLastMessageText(MessageModel.toRow(message), translator.t);

  window.desktopBridge.sendNotification({
    id: message.id,
    title: cut(group ? getGroupHeading(group) : getUserDisplayName(sender ?? message.creator)),
    body: cut(group && sender ? `${getUserDisplayName(sender)}: ${preview}` : preview),
    data: group ?? { id: message.group_id },
    type: NotificationKind.MESSAGE,
  });
}
