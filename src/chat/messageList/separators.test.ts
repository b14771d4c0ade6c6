/*
 * Runs both separator rules over tables of a previous and a following message, built by small row
 * helpers.
 */
import { expect, test } from "vitest";
import { MessageModel } from "@/database/records/Message";
import { getSeparatorDate, isFirstUnread } from "./separators";

/**
 * Months count from zero, so at(1, 9) is 1 March at 9:00 local time.
 */
const at = (day: number, hour: number) => new Date(2026, 2, day, hour);
const sent = (day: number, hour: number) => MessageModel.toRow({ id: "1", delivered_at: at(day, hour) });
/**
 * Keeps a delivery date as well, which the scheduled one must override.
 */
const scheduled = (day: number, hour: number) => ({ ...sent(1, 9), schedule_at: at(day, hour) });
const numbered = (number: number) => ({ ...sent(1, 9), message_id: number });

test.each([
  ["the first message", undefined, sent(1, 9), at(1, 9)],
  ["the same day", sent(1, 0), sent(1, 23), undefined],
  ["after midnight", sent(1, 23), sent(2, 0), at(2, 0)],
  ["the first scheduled one, though for today", sent(1, 9), scheduled(1, 18), at(1, 18)],
  ["a second one for that day", scheduled(5, 9), scheduled(5, 18), undefined],
])("date line: %s", (_name, previous, message, date) => {
  expect(getSeparatorDate(message, previous)).toEqual(date);
});

// The last read number is 7: 6 and 9 enclose it, so the line is shown, while 0 does not exceed it.
test.each([
  ["under the last read message", 7, 8, true],
  ["not above it", 6, 7, false],
  ["also when it has been deleted", 6, 9, true],
  ["not above an unsent message", 7, 0, false],
])("last-read line: %s", (_name, previous, message, isShown) => {
  expect(isFirstUnread(numbered(message), numbered(previous), 7)).toBe(isShown);
});
