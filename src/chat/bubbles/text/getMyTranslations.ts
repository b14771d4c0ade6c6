import type { Message } from "@/database/records/Message";
import { getUid, isMyUid } from "@/foundation/storage/session";
import { getMyTranslationLanguages } from "@/messaging";

/** The stored translations that are meant for the signed-in user: all of them for their own message, else the first. */
export function getMyTranslations({ content, creator_id }: Pick<Message, "content" | "creator_id">): string[] {
  const texts = content.translation_message ?? content.data?.translation_message;
  if (!texts) return [];
  const readers = content.translation_member ?? content.data?.translation_member;
  const languages = getMyTranslationLanguages(readers, getUid() ?? "");
  return (isMyUid(creator_id) ? languages : languages.slice(0, 1)).flatMap(
    (language) => (Object.hasOwn(texts, language) && texts[language]) || [],
  );
}
