import { GroupType } from "@/database/records/GroupType";
import type { TextKey } from "@/locales/translator";

/** Marks count with their letter: Hindi or Thai cannot be written without them, and no form composes them away. */
const OPEN_CHAT_NAME = /^(?:\p{L}\p{M}*|\p{N}| )+$/u;

/** What is wrong with a name for a group of that kind, if anything. Trimming serves the check only. */
export function findNameProblem(name: string, groupType: GroupType | null | undefined): TextKey | undefined {
  const trimmed = name.normalize("NFC").trim();
  if (groupType !== GroupType.OPEN_CHAT) return trimmed ? undefined : "title_chat_option_group_name_not_empty";
  if (!trimmed) return "invalid_create_open_chat_required";
  return OPEN_CHAT_NAME.test(trimmed) ? undefined : "invalid_open_chat_name_validate";
}
