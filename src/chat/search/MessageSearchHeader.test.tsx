/*
 * Checks which messages a search finds: first by word alone, then by word and day together.
 */
import { expect, test } from "vitest";
import { MessageModel } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { isSearchHit, isSearchResult } from "./MessageSearchHeader";

// Each case changes at most one field of a text that would otherwise be found, so a failure points
// to one condition.
test.each([
  ["a text in other capitals", {}, true],
  ["a recalled text", { is_recalled: true }, false],
  ["a hidden text", { is_hide: true }, false],
  ["a caption", { type: MessageType.MEDIA }, false],
  ["a text without content", { content: null }, false],
])("%s", (_name, fields, isHit) => {
  // The search text "THE m" differs in capitals and runs across a space, so the words are matched
  // as one piece of text, not singly.
  const text = { id: "1", type: MessageType.TEXT, is_hide: false, content: { message: "Bring the Map" } };
  expect(isSearchHit(MessageModel.toRow({ ...text, ...fields }), "THE m")).toBe(isHit);
});

// Without a word a picture can be found by its day; with a word it cannot, because only texts are
// searched.
test.each([
  ["", "2024-05-15", true],
  ["", "2024-05-16", false],
  ["map", "2024-05-15", false],
])("a picture of the 15th, scheduled for the 16th, by the word '%s' and the day %s: %s", (keyWord, day, isFound) => {
  // Months count from 0 in `Date`, so 4 is May. The delivery is in the last minute of the 15th,
  // local time, and must still belong to that day.
  const times = { delivered_at: new Date(2024, 4, 15, 23, 59), schedule_at: new Date(2024, 4, 16) };
  const picture = MessageModel.toRow({ id: "1", type: MessageType.MEDIA, is_hide: false, ...times });
  expect(isSearchResult(picture, keyWord, day)).toBe(isFound);
});
