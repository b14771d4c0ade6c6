/** Sends copies of a message, or of a bare link, to other chats. */
import { getMyTranslations } from "@/chat/bubbles/text/getMyTranslations";
import { getLinkPreview } from "@/chat/input/linkPreview";
import type { GroupPatch } from "@/database/records/Group";
import { GroupType } from "@/database/records/GroupType";
import { type Message, MessageModel } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import type { UnsentMessage } from "@/database/records/messageBuilders";
import { attempt } from "@/foundation/attempt";
import { getUid } from "@/foundation/storage/session";
import { submitMessage } from "@/messaging";

export interface Shared {
  message?: Message;
  /** Replaces the message's text. */
  link?: string;
}

/** The link or, without one, the text followed by the translations that the user sees, each on its own line. */
export const getTextToSend = ({ message, link }: Shared): string =>
  link || (message ? [message.content.message ?? "", ...getMyTranslations(message)].join("\n") : "");

export const isPersonCard = (message: Message | undefined): boolean =>
  message?.type === MessageType.CONTACT_MESSAGE || message?.type === MessageType.PROFILE_MESSAGE;

function buildCopy(shared: Shared, { id: groupId, group_type }: GroupPatch): UnsentMessage {
  const { type, content = {}, schedule_at } = shared.message ?? {};
  const { title, files = [], contact } = content;
  const creatorId = getUid() ?? "";
  const isMemo = group_type === GroupType.MYSELF_FOLDER;

  if (type && isPersonCard(shared.message)) {
    return MessageModel.generateContactMessage(groupId, creatorId, contact ?? {}, type);
  }
  if (type === MessageType.MEDIA || type === MessageType.DOCUMENT) {
    return isMemo
      ? MessageModel.generateExtendMessage("", groupId, creatorId, undefined, undefined, files)
      : MessageModel.generateFileMessage(groupId, creatorId, files, type === MessageType.DOCUMENT, schedule_at);
  }
  const text = getTextToSend(shared);
  const preview = getLinkPreview(text);
  if (type === MessageType.EXTEND_MESSAGE) {
    return MessageModel.generateExtendMessage(title, groupId, creatorId, text, preview, files);
  }
  return isMemo
    ? MessageModel.generateExtendMessage("", groupId, creatorId, text, preview)
    : MessageModel.generateTextMessage(groupId, creatorId, text, preview, [], schedule_at);
}

/** Returns the targets whose copy could not be stored. A copy that fails later is shown as failed in its own chat. */
export async function shareMessage(shared: Shared, targets: readonly GroupPatch[]): Promise<GroupPatch[]> {
  const stored = new Set<GroupPatch>();
  async function sendTo(target: GroupPatch) {
    if (await submitMessage(buildCopy(shared, target))) stored.add(target);
  }
  await Promise.all(targets.map((target) => attempt("shareMessage", () => sendTo(target))));
  return targets.filter((target) => !stored.has(target));
}
