import { GroupType } from "@/database/records/GroupType";
import type { TextKey } from "@/locales/translator";

/** Allows combining marks after a letter: Hindi and Thai need them, and Unicode has no composed letters for them. */
const OPEN_CHAT_NAME = /^(?:\p{L}\p{M}*|\p{N}| )+$/u;

/** Returns what is wrong with a group's name, if anything. The name is trimmed for this check only. */
export function findNameProblem(name: string, groupType: GroupType | null | undefined): TextKey | undefined {
  const trimmed = name.normalize("NFC").trim();
  if (groupType !== GroupType.OPEN_CHAT) return trimmed ? undefined : "title_chat_option_group_name_not_empty";
  if (!trimmed) return "invalid_create_open_chat_required";
  return OPEN_CHAT_NAME.test(trimmed) ? undefined : "invalid_open_chat_name_validate";
}
