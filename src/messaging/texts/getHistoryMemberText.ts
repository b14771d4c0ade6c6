import type { MessagePatch } from "@/database/records/Message";
import { getSocialRepository } from "@/database/repositories/SocialRepository";
import { boldText } from "@/kit/text/markup";
import { toMentionMarkup } from "./mentions";

/** Whom a history line concerns, as markup: its members, or else `override` or its creator. */
export async function getHistoryMemberText(
  message: MessagePatch,
  override?: string,
  boldName?: string,
): Promise<string> {
  const memberIds = message.content?.data?.members ?? [];
  if (memberIds.length === 0) return override || toMentionMarkup(message.creator);
  if (boldName && memberIds.length === 1) return boldText(boldName);
  return (await getSocialRepository().getUserByIds(memberIds)).map(toMentionMarkup).join(", ");
}
