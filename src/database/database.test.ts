/*
 * Runs the shared database with real repositories and checks the promises of its write queue: the
 * user's writes come first, waiting changes share transactions in order, and a faulty change or
 * one of an ended session fails alone. Most tests start several changes without awaiting them one
 * by one, because only changes that wait together can be grouped. They then look at the recorded
 * writes or at the stored rows.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup, sampleMember, sampleMessage, sampleMessages } from "@tests/support/sampleRows";
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { getGroup, storeFetchedGroups } from "@/database/repositories/groups";
import { createOrUpdateMember, getGroupMemberByIds, updateMemberSeenMessage } from "@/database/repositories/members";
import { deleteMessages } from "@/database/repositories/messageChanges";
import { getMessage } from "@/database/repositories/messageQueries";
import { createOrUpdateMessages, storeUnsentMessage } from "@/database/repositories/messages";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { database } from "./database";
import { onTableChange } from "./gate/changes";
import { GroupMemberModel } from "./records/GroupMember";
import { MessageModel } from "./records/Message";
import { storeFetched } from "./repositories/storeFetched";
import type { Model } from "./schema/Model";
import { getSessionNumber } from "./session/sessionNumber";

const store = (number: number) => createOrUpdateMessages([sampleMessage("g", number)]);
const storedNumbers = async () => (await getMessage("g")).map((message) => message.message_id);
/**
 * Can be created before any sign-in, because the session number is read when a change is passed
 * in, not here.
 */
const push = database.batchAfterUser((numbers: number[]) =>
  createOrUpdateMessages(numbers.map((number) => sampleMessage("g", number))),
);

/** Records the ids that each transaction writes. */
function recordWrites(model: Model): string[][] {
  // One inner list for each notification. A change reported as "all" names no ids and is recorded
  // as an empty list. The subscription ends with the test.
  const writes: string[][] = [];
  onTestFinished(onTableChange(model, (change) => writes.push(change === "all" ? [] : [...change.keys()])));
  return writes;
}

beforeEach(() => signInToEmptyDatabase("me"));

// The same 600 messages arrive once as 600 single changes and once as one long list.
test.each([
  ["pushed", () => Promise.all(Array.from({ length: 600 }, (_, index) => push(index + 1)))],
  ["fetched", () => storeFetched(sampleMessages("g", 1, 600), createOrUpdateMessages)],
])("the user's write waits for one portion of what was %s, and no more", async (_, takeIn) => {
  const writes = recordWrites(MessageModel);
  const takenIn = takeIn();
  // When this read is done, the first portion has begun.
  await getMessage("g");
  // Portions written up to now do not count against the user's write.
  const before = writes.length;
  void store(9_000);
  await database.ownWritesDone();
  // The user's write may come next (0) or after the portion that was already running (1), but no
  // later.
  expect(writes.findIndex((ids) => ids.includes("g/9000")) - before).toBeOneOf([0, 1]);
  // All rows together would make 601 ids, so fewer means that part of the list was still waiting.
  expect(writes.flat().length).toBeLessThan(601);

  await takenIn;
  // One write is the user's, so the 600 rows take at most six transactions.
  expect(writes.length).toBeLessThanOrEqual(7);
  // Each row is written exactly once and in the original order, although another write came in
  // between.
  expect(writes.flat().filter((id) => id !== "g/9000")).toEqual(sampleMessages("g", 1, 600).map(({ id }) => id));
});

test("the user's write does not wait for all members of a large group, whose own row comes last", async () => {
  const members = Array.from({ length: 1_200 }, (_, index) => sampleMember("g", `person${index}`));
  const writes = recordWrites(GroupMemberModel);
  const takenIn = storeFetchedGroups([sampleGroup("g", 0, { members })], () => false);
  // Gives the intake time to begin, so that the user's write really competes with it.
  await getMessage("g");
  await store(1);
  expect(writes.flat().length).toBeLessThan(members.length);
  // The group's own row is still missing, so nobody sees a group whose members are only partly
  // stored.
  expect(await getGroup("g")).toBeNull();

  expect(await takenIn).toBe(true);
  expect(writes.flat()).toHaveLength(members.length);
  expect((await getGroup("g"))?.avatar_members).toHaveLength(4);
});

test("entered messages that pile up share a write, and a faulty one fails alone", async () => {
  const writes = recordWrites(MessageModel);
  const enter = (id: string) => storeUnsentMessage(sampleMessage("g", 0, { id }));
  await Promise.all([enter("a"), enter("b"), enter("c")]);
  expect(writes).toEqual([["a", "b", "c"]]);

  // The message with the empty id is refused and answers false, while its neighbours in the same
  // burst are stored.
  expect(await Promise.all([enter("d"), enter(""), enter("e")])).toEqual([true, false, true]);
  // Three from the first burst and two from the second.
  expect(await getMessage("g")).toHaveLength(5);
});

test("changes of different kinds keep their order", async () => {
  // The deletion must run between the pushes. If it ran after the last one, 3 would be gone; if it
  // ran before the second, 2 would remain.
  await Promise.all([push(1), push(2), database.writeAfterUser(() => deleteMessages("g", [2, 3])), push(3)]);
  expect(await storedNumbers()).toEqual([1, 3]);
});

test("a change that fails is undone, and costs its neighbours nothing", async () => {
  const choosy = database.batchAfterUser(async (numbers: number[]) => {
    // The rows are written before the error is thrown, so the test covers undoing and not just
    // refusing.
    await Promise.all(numbers.map(store));
    if (numbers.includes(3)) throw new Error("Refused");
  });
  // `allSettled` keeps every outcome, where `all` would stop at the refusal of 3.
  const outcomes = await Promise.allSettled([push(1), choosy(2), choosy(3), choosy(4), push(5)]);
  expect(outcomes.map(({ status }) => status === "fulfilled")).toEqual([true, true, false, true, true]);
  expect(await storedNumbers()).toEqual([1, 2, 4, 5]);
});

test("a change of an ended session does not pass in the portion of the next", async () => {
  // The number before the current one stands for an earlier session. The error is turned into a
  // value, so that `Promise.all` still delivers the other outcomes.
  const stale = () => database.writeAfterUser(() => store(2), getSessionNumber() - 1).catch((error) => error);
  const outcomes = await Promise.all([push(1), stale(), push(3)]);
  expect(outcomes[1]).toBeInstanceOf(SessionEndedError);
  expect(await storedNumbers()).toEqual([1, 3]);
});

test("a faulty row costs a fetched list nothing but itself", async () => {
  // A function can't be cloned, so IndexedDB refuses to store this row.
  const faulty = sampleMessage("g", 2, { content: { message: "", data: { members: [(() => {}) as never] } } });
  const list = [sampleMessage("g", 1), faulty, sampleMessage("g", 3)];
  expect(await storeFetched(list, createOrUpdateMessages)).toBe(true);
  expect(await storedNumbers()).toEqual(expect.arrayContaining([1, 3]));
});

test("receipts that pile up are one write of each member's highest mark, by whichever name", async () => {
  // Bob can be named by his own id or by his profile id "mask", and both must lead to the same
  // row.
  await createOrUpdateMember([sampleMember("g", "ann"), sampleMember("g", "bob", { profile_id: "mask" })]);
  const writes = recordWrites(GroupMemberModel);
  const marks = [
    ["ann", 7],
    ["ann", 9],
    ["mask", 6],
    ["ann", 8],
    ["bob", 4],
    ["nobody", 5],
  ] as const;
  // All receipts are handed over before any is awaited, so they can pile up.
  await Promise.all(marks.map(([id, number]) => updateMemberSeenMessage("g", id, number)));

  expect(writes).toHaveLength(1);
  // Ann's 7, 9 and 8 give 9, although 8 came last. Bob's 6 as "mask" beats the later 4, and
  // "nobody" matches no member and does no harm.
  expect(await getGroupMemberByIds("g", ["ann", "mask"])).toMatchObject([{ latest_seen: 9 }, { latest_seen: 6 }]);
});
