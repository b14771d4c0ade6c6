import type { MessagePatch } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import type { UserPatch } from "@/database/records/User";
import { getUserByIds } from "@/database/repositories/people";
import { boldText } from "@/kit/text/markup";

/** Returns markup that `MyText` shows as the bold name. */
const toMentionMarkup = (user: UserPatch | null | undefined): string =>
  user ? `@[${getUserDisplayName(user)}](${user.id})` : "";

/**
 * The people in a history line, as markup. `boldName` replaces a single name; `override` is used if there is nobody.
 */
export async function getHistoryMemberText(
  { content, creator }: Pick<MessagePatch, "content" | "creator">,
  override?: string,
  boldName?: string,
): Promise<string> {
  const userIds = content?.data?.members ?? [];
  if (userIds.length === 0) return override || toMentionMarkup(creator);
  if (boldName && userIds.length === 1) return boldText(boldName);
  return (await getUserByIds(userIds)).map(toMentionMarkup).join(", ");
}
