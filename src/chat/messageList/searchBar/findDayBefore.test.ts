/*
 * Walks back through a small stored chat day by day, each call starting below the number that the
 * one before it found.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { beforeEach, expect, test } from "vitest";
import { MessageType } from "@/database/records/MessageType";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { findDayBefore } from "./findDayBefore";

beforeEach(() => signInToEmptyDatabase("me"));

/**
 * The number also gives the minutes after midnight, so times rise with numbers within a day.
 */
const message = (number: number, day: number, isHidden = false) => ({
  id: `message-${number}`,
  group_id: "club",
  message_id: number,
  type: MessageType.TEXT,
  is_hide: isHidden,
  delivered_at: new Date(2026, 2, day, 0, Math.abs(number)).toISOString(),
});

test("finds the first shown message of each day, over gaps in days and numbers", async () => {
  await createOrUpdateMessages([
    message(3, 1),
    message(4, 1),
    message(5, 7, true),
    message(6, 7),
    message(40, 7),
    message(90, 8),
    message(-1, 20),
  ]);

  expect(await findDayBefore("club", Infinity)).toMatchObject({ messageId: 90, isOldest: false });
  // From 40, the search tries 20 and drops to 6. Trying 3, 4 and 5 finds only day 1, as 5 is
  // hidden.
  expect(await findDayBefore("club", 90)).toMatchObject({ messageId: 6, isOldest: false });
  expect(await findDayBefore("club", 6)).toMatchObject({ messageId: 3, isOldest: true });
  expect(await findDayBefore("club", 3)).toBeUndefined();
});
