/*
 * Lists the languages whose entry names the user, in key order; a missing map gives none.
 */
import type { Translations } from "@/database/records/MessageContent";

export const getMyTranslationLanguages = (
  translationMember: Translations["translation_member"],
  userId: string,
): string[] =>
  Object.entries(translationMember ?? {}).flatMap(([language, userIds]) => (userIds.includes(userId) ? language : []));
