/*
 * Finds the languages that a user has asked for, and from them the translated text to show.
 */
import type { Translations } from "@/database/records/MessageContent";
import { getUid } from "@/foundation/storage/session";

export const getMyTranslationLanguages = (
  translationMember: Translations["translation_member"],
  userId: string,
): string[] =>
  Object.entries(translationMember ?? {}).flatMap(([language, userIds]) => (userIds.includes(userId) ? language : []));

/** The text in the first language that the signed-in user has asked for. */
export function getMyTranslation(holder: Translations | null | undefined, fallback = ""): string {
  const [language] = getMyTranslationLanguages(holder?.translation_member, getUid() ?? "");
  // Only the first language is tried. If its text is missing or empty, the fallback is used, even
  // when a later language has one.
  return (language && holder?.translation_message?.[language]) || fallback;
}
