/*
 * Calls a write and a read transaction side by side and expects the write to succeed in each of
 * ten interleavings. The write waits 5 microtasks and the read 0 to 9, so the read is called first
 * up to offset 4 and the write from 5 on.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { expect, test } from "vitest";
import { database } from "@/database/database";
import { MessageModel } from "@/database/records/Message";
import { createOrUpdateMessages } from "@/database/repositories/messages";

async function afterMicrotasks<Result>(count: number, work: () => Promise<Result>): Promise<Result> {
  // Each await lets one microtask pass. With 0, `work` is called at once.
  for (let passed = 0; passed < count; passed++) await undefined;
  return work();
}

test("a write holds together when a read begins beside it", async () => {
  await signInToEmptyDatabase();
  const count = async () => await database.table(MessageModel).count();
  for (let offset = 0; offset < 10; offset++) {
    const [isStored] = await Promise.all([
      afterMicrotasks(5, () => createOrUpdateMessages([{ id: `message-${offset}`, group_id: "club" }])),
      afterMicrotasks(offset, () => database.read([MessageModel], () => Promise.all([count(), count()]))),
    ]);
    expect(isStored, `offset ${offset}`).toBe(true);
  }
});
