import type { Group } from "@/database/records/Group";
import { getGroupHeading } from "@/database/records/groupNames";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { mayRevealMember } from "@/database/records/mayRevealMember";
import { getUserDisplayName } from "@/database/records/personNames";
import { getUserByIds } from "@/database/repositories/people";
import { translator } from "@/locales/translator";
import { isNotificationOn } from "@/messaging/groups/groupRules";
import { getLastMessageText } from "@/messaging/texts/getLastMessageText";

/** The `type` of a desktop notification and of a pushed one. */
export enum NotificationKind {
  MESSAGE = "message",
  GROUP = "group_update",
  FRIEND = "badge",
}

const MOST_CHARACTERS = 256;

/** Does not cut between the two halves of an emoji's surrogate pair. */
const cut = (text: string) => text.slice(0, MOST_CHARACTERS).replace(/[\ud800-\udbff]$/, "");

/** `group` is missing when it could not be fetched. */
export async function notifyOfMessage(message: MessagePatch, group: Group | undefined): Promise<void> {
  if (!isNotificationOn(group)) return;
  const { creator, creator_id }: Partial<MessagePatch> = mayRevealMember(message, group?.group_type) ? {} : message;
  const [sender] = await getUserByIds(creator_id ? [creator_id] : []);
  const preview = getLastMessageText(MessageModel.toRow(message), translator.t);

  window.desktopBridge.sendNotification({
    id: message.id,
    title: cut(group ? getGroupHeading(group) : getUserDisplayName(sender ?? creator)),
    body: cut(group && sender ? `${getUserDisplayName(sender)}: ${preview}` : preview),
    data: group ?? { id: message.group_id },
    type: NotificationKind.MESSAGE,
  });
}
