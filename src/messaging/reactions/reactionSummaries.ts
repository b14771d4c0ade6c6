import type { MessageReactions } from "@/database/records/Message";
import { format } from "@/foundation/format";
import { translator } from "@/locales/translator";

type UserIdsByEmoji = MessageReactions["reactions"];

export const QUICK_REACTIONS = ["👍", "❤", "😆", "😊", "😥", "😡"] as const;

interface ReactionTab {
  /** The emoji; missing for the tab of all reactions. */
  type?: string;
  name: string;
}

/** The tab of all reactions, then one per emoji, the most given first. */
export function buildReactionTabs(reactions: UserIdsByEmoji): ReactionTab[] {
  const counts = Object.entries(reactions ?? {})
    .map(([emoji, userIds]) => ({ emoji, count: userIds.length }))
    .sort((one, other) => other.count - one.count);
  if (counts.length === 0) return [];

  const total = counts.reduce((sum, { count }) => sum + count, 0);
  return [
    { name: format(translator.t("title_reaction_all"), total) },
    ...counts.map(({ emoji, count }) => ({ type: emoji, name: `${emoji} ${count}` })),
  ];
}

export interface UserReactions {
  userId: string;
  emojis: string[];
  total: number;
}

/** With an `emoji`, returns only the users who gave it, and no other reactions of theirs. */
export function groupReactionsByUser(reactions: UserIdsByEmoji, emoji?: string): UserReactions[] {
  const emojisByUser = new Map<string, string[]>();
  for (const [given, userIds] of Object.entries(reactions ?? {})) {
    if (emoji && given !== emoji) continue;
    for (const userId of new Set(userIds)) emojisByUser.set(userId, [...(emojisByUser.get(userId) ?? []), given]);
  }
  return [...emojisByUser].map(([userId, emojis]) => ({ userId, emojis, total: emojis.length }));
}
