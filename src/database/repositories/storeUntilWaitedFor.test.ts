/*
 * Checks that 600 messages arrive as one change of the table, both directly and as a fetch, and
 * that a waiting reader interrupts a fetch. The first test compares the recorded sizes of changes.
 * The second compares what is readable between two writes with what is readable at the end.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleMessages } from "@tests/support/sampleRows";
import { Dexie } from "dexie";
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { onTableChange } from "@/database/gate/changes";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { getMessage } from "./messageQueries";
import { createOrUpdateMessages } from "./messages";
import { storeFetched } from "./storeFetched";

const history = sampleMessages("g", 1, 600);

beforeEach(() => signInToEmptyDatabase("me"));

test.each<[string, (messages: MessagePatch[]) => Promise<boolean>]>([
  ["by the repository", (messages) => createOrUpdateMessages(messages)],
  ["as a fetch", (messages) => storeFetched(messages, createOrUpdateMessages)],
])("the portions of a list that is stored %s share a write while nobody waits", async (_name, store) => {
  const sizes: unknown[] = [];
  // A change of "all" has no size and is recorded as true, which cannot pass for a row count.
  onTestFinished(onTableChange(MessageModel, (change) => sizes.push(change === "all" || change.size)));
  expect(await store(history)).toBe(true);
  expect(sizes).toEqual([600]);
});

test("a reader waits for one portion only, and the rest follows", async () => {
  let read: Promise<unknown[]> | undefined;
  await storeFetched(history, (portion) => {
    read ??= Dexie.ignoreTransaction(() => getMessage("g"));
    return createOrUpdateMessages(portion);
  });
  // The waiting read ends the first write after 250 rows, and the other 350 follow in a later one.
  expect(await read).toHaveLength(250);
  expect(await getMessage("g")).toHaveLength(600);
});
