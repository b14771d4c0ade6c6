/*
 * Checks how many writes a list of 600 messages takes and what a reader sees meanwhile. Two tests
 * collect the size of each change to the message table, so a single entry means a single write.
 * The third starts a read while the first portion is being stored.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleMessages } from "@tests/support/sampleRows";
import { Dexie } from "dexie";
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { onTableChange } from "@/database/gate/changes";
import { MessageModel } from "@/database/records/Message";
import { getMessage } from "./messageQueries";
import { createOrUpdateMessages } from "./messages";
import { storeFetched } from "./storeFetched";

/**
 * With 250 rows at once, this gives portions of 250, 250 and 100, which fit into one write of at
 * most four.
 */
const history = sampleMessages("g", 1, 600);

beforeEach(() => signInToEmptyDatabase("me"));

/** Records how many rows each write changes. */
function recordSizes(): unknown[] {
  const sizes: unknown[] = [];
  onTestFinished(onTableChange(MessageModel, (change) => sizes.push(change === "all" || change.size)));
  return sizes;
}

test("the portions of a fetched list share a write while nobody waits", async () => {
  const sizes = recordSizes();
  expect(await storeFetched(history, createOrUpdateMessages)).toBe(true);
  expect(sizes).toEqual([600]);
});

test("a list that the user stores is one write, whoever waits", async () => {
  const sizes = recordSizes();
  await Promise.all([createOrUpdateMessages(history), getMessage("g")]);
  expect(sizes).toEqual([600]);
});

test("a reader waits for one portion only, and the rest follows", async () => {
  let read: Promise<unknown[]> | undefined;
  await storeFetched(history, (portion) => {
    // Started during the first portion only. Without `ignoreTransaction`, the read would join the
    // running transaction instead of waiting for it.
    read ??= Dexie.ignoreTransaction(() => getMessage("g"));
    return createOrUpdateMessages(portion);
  });
  expect(await read).toHaveLength(250);
  expect(await getMessage("g")).toHaveLength(600);
});
