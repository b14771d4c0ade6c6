/*
 * Checks tabs and per-person grouping on one small map, in which the emoji given least stands
 * first, so the expected order needs a real sort.
 */
import { expect, it } from "vitest";
import { buildReactionTabs, groupReactionsByUser } from "./reactionSummaries";

const reactions = { "👍": ["anna"], "❤": ["anna", "ben"] };

it("puts all reactions first, then the most given", () => {
  // The first name is a translated text, so only its total, 1 + 2 = 3, is checked.
  expect(buildReactionTabs(reactions).map(({ name }) => name)).toEqual([expect.stringContaining("3"), "❤ 2", "👍 1"]);
  expect(buildReactionTabs({})).toEqual([]);
});

it("lists each person once, or only those who gave one emoji", () => {
  expect(groupReactionsByUser(reactions)).toEqual([
    { userId: "anna", emojis: ["👍", "❤"], total: 2 },
    { userId: "ben", emojis: ["❤"], total: 1 },
  ]);
  expect(groupReactionsByUser(reactions, "👍")).toEqual([{ userId: "anna", emojis: ["👍"], total: 1 }]);
});
