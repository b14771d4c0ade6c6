/*
 * Picks the translations of a message that concern the signed-in user, by matching the languages
 * listed for them with the stored texts.
 */
import { isMyMessage } from "@/database/records/isMyMessage";
import type { Message } from "@/database/records/Message";
import type { Translations } from "@/database/records/MessageContent";
import { getUid } from "@/foundation/storage/session";

/**
 * For user "b", { en: ["a", "b"], vi: ["b"] } gives "en" and "vi".
 */
const getMyTranslationLanguages = (translationMember: Translations["translation_member"], userId: string): string[] =>
  Object.entries(translationMember ?? {}).flatMap(([language, userIds]) => (userIds.includes(userId) ? language : []));

/** The stored translations that are meant for the signed-in user: all of them for their own message, else the first. */
export function getMyTranslations(message: Message): string[] {
  const { content } = message;
  const texts = content.translation_message ?? content.data?.translation_message;
  if (!texts) return [];
  const readers = content.translation_member ?? content.data?.translation_member;
  const languages = getMyTranslationLanguages(readers, getUid() ?? "");
  // Empty or missing texts are dropped after the cut, so a reader whose first language has no text
  // gets none, even if a second one has.
  return (isMyMessage(message) ? languages : languages.slice(0, 1)).flatMap(
    (language) => (Object.hasOwn(texts, language) && texts[language]) || [],
  );
}
