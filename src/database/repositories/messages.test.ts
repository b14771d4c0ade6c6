/*
 * Runs message patches through the real write path into IndexedDB and reads the rows back, to
 * check how they are merged, swapped for unsent rows, recalled, deleted and searched. Each test
 * starts with an empty database and the signed-in user "me". The hooks inside the describe blocks
 * run after the outer one, so the rows they store outlast the emptying. Some tests also listen
 * with `onTableChange`, because the number and content of the reported changes matter as much as
 * the final rows.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { sampleGroup, sampleMember, sampleMessage, sampleMessages } from "@tests/support/sampleRows";
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from "vitest";
import { onTableChange } from "@/database/gate/changes";
import { MessageModel } from "@/database/records/Message";
import { MessageState } from "@/database/records/MessageState";
import { createOrUpdateGroups, getGroupById } from "./groups";
import { createOrUpdateMember } from "./members";
import {
  changeMessageStates,
  deleteMessages,
  recallMessage,
  updateMessageReaction,
  updateScheduleMessage,
} from "./messageChanges";
import { getMessage, getMessageById, searchMessages } from "./messageQueries";
import { createOrUpdateMessages, replaceUnsentMessage } from "./messages";

const storedIds = async () => (await getMessage("g")).map((message) => message.id);

beforeEach(() => signInToEmptyDatabase("me"));
// The spies replace shared objects, `console` and the prototype of IDBObjectStore. Left in place,
// the refused `put` would make later tests fail.
afterEach(() => vi.restoreAllMocks());

describe("storing messages", () => {
  test("a push and a page with the same new message do not clash, and the later of two lies on top", async () => {
    // Carries no `creator_id`. It can get "ann" only if it is merged into the g/2 that stands
    // before it in the same list.
    const edited = { id: "g/2", is_edited: true, content: { message: "later" } };
    const answers = await Promise.all([
      createOrUpdateMessages([sampleMessage("g", 1)]),
      createOrUpdateMessages([...sampleMessages("g", 1, 2), edited]),
    ]);
    expect(answers).toEqual([true, true]);
    expect(await getMessage("g")).toMatchObject([{ id: "g/1" }, { ...edited, creator_id: "ann" }]);
  });

  test("a fetched history is laid over the few of its messages that are stored, and over its own repeats", async () => {
    await createOrUpdateMessages([sampleMessage("g", 70, { is_edited: true })]);
    const reported = new Map<string, unknown>();
    onTestFinished(
      onTableChange(MessageModel, (change) => {
        // A change of "all" names no rows and adds nothing here, so the comparison at the end also
        // demands that rows are reported singly. A later report of an id overwrites the earlier
        // one.
        if (change !== "all") for (const [id, row] of change) reported.set(id, row);
      }),
    );
    // With g/71 added below, the list has 73 entries, above the 50 from which `putPatches` may add
    // without reading. The stored g/70 lies inside the list and not at its end, where `seemsNew`
    // would notice it. IndexedDB then refuses g/70 and the repeated ids, and those patches are
    // merged in a second step.
    const history = [
      ...sampleMessages("g", 1, 70),
      { id: "g/70", is_recalled: true },
      { id: "g/3", is_recalled: true },
    ];
    expect(await createOrUpdateMessages([...history, sampleMessage("g", 71)])).toBe(true);

    const stored = await getMessage("g");
    expect(stored).toHaveLength(71);
    expect(stored.filter((message) => message.is_recalled)).toMatchObject([
      { id: "g/3", creator_id: "ann" },
      { id: "g/70", is_edited: true },
    ]);
    // The last report of a repeated id must be its merged row, not the one that was first added.
    expect(reported).toEqual(new Map(stored.map((message) => [message.id, message])));
  });

  test("a patch keeps what it does not carry, and the quote is fixed at creation", async () => {
    const content = { message: "Đà Nẵng", webContent: { url: "https://a.test" }, quoteMessage: { message_id: 4 } };
    await createOrUpdateMessages([sampleMessage("g", 5, { content })]);
    // Without `content`, the derived columns are undefined in `messageRules` and keep their stored
    // values. The empty `creator_id` also becomes undefined, so "ann" stays.
    await createOrUpdateMessages([{ id: "g/5", is_edited: true, creator_id: "" }]);
    const kept = { search_origin_message: "da nang", has_link: true, creator_id: "ann", is_hide: false };
    expect(await getMessageById("g/5")).toMatchObject(kept);

    // New content recomputes the search text and the link mark, here to "b" and false. The quote
    // is read only when no row is stored, so it remains 4 and not 1.
    await createOrUpdateMessages([{ id: "g/5", content: { message: "B", quoteMessage: { message_id: 1 } } }]);
    const changed = { search_origin_message: "b", has_link: false, quote_message_id: 4 };
    expect(await getMessageById("g/5")).toMatchObject(changed);
  });

  test("a faulty row costs the others nothing; alone, or when storage refuses, the answer is false", async () => {
    const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
    const faulty = sampleMessage("g", 2, { content: { message: "secret", data: { size: 1n } } });
    // Parsed from text, so that the compiler accepts a `group_id` that is an object.
    // `findUnsentRows` has to skip it, because it cannot be used as a key in a query.
    const misplaced = JSON.parse('{ "id": "x", "message_id": 1, "group_id": {} }');
    expect(await createOrUpdateMessages([sampleMessage("g", 1), faulty, { id: "" }, misplaced])).toBe(true);
    expect(await createOrUpdateMessages([faulty])).toBe(false);
    expect(String(warn.mock.calls)).toContain("g/2");
    // The log may name the row but not quote it, which is why `logFaultyRow` passes on only the
    // error's name.
    expect(String(warn.mock.calls)).not.toContain("secret");

    vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
      throw new DOMException("full", "QuotaExceededError");
    });
    expect(await createOrUpdateMessages([sampleMessage("g", 3)])).toBe(false);
    expect(await storedIds()).toEqual(["g/1"]);
  });

  test("a search takes its text literally", async () => {
    // As wildcards, "%" would also let "100%" find "1000 times", and "_" would match any
    // character.
    const texts = ["100% sure", "1000 times", "a_b", "axb"];
    await createOrUpdateMessages(texts.map((message, at) => sampleMessage("g", at + 1, { content: { message } })));
    expect(await searchMessages("g", "100%")).toMatchObject([{ id: "g/1" }]);
    expect(await searchMessages("g", "_")).toMatchObject([{ id: "g/3" }]);
  });
});

describe("an unsent message", () => {
  // Made once for the whole block, so its id and time are the same in the tests below. The hook
  // stores it anew for each of them.
  const unsent = MessageModel.generateTextMessage("g", "me", "hi");
  // The service's version of the unsent message: number 7, with the same author, content and time.
  // The equal `created_at` is what links the two when no answer names the unsent row.
  const accepted = (more = {}) =>
    sampleMessage("g", 7, {
      creator_id: "me",
      content: unsent.content,
      created_at: unsent.created_at.toISOString(),
      ...more,
    });

  beforeEach(() => createOrUpdateMessages([unsent]));

  test("goes in the write in which its message comes, and leaves it its key", async () => {
    const writes: unknown[] = [];
    const end = onTableChange(MessageModel, (change) => writes.push(change === "all" || [...change.keys()]));
    await createOrUpdateMessages([accepted()]);
    end();
    // One entry means one write. It holds both the new message and the removed unsent row, so a
    // list cannot show both or neither in between.
    expect(writes).toEqual([["g/7", unsent.id]]);

    // The answer and a second push arrive after the swap. The unsent row is already gone, and the
    // stored `row_key` takes precedence, so neither of them changes the result.
    await replaceUnsentMessage(unsent.id, accepted());
    await createOrUpdateMessages([accepted()]);
    expect(await getMessage("g")).toMatchObject([{ id: "g/7", row_key: unsent.id, state: null }]);
  });

  test("is found by the answer when the service changed its time", async () => {
    // With another time, a match by `created_at` would fail. Here the caller passes the id of the
    // unsent row.
    await replaceUnsentMessage(unsent.id, accepted({ created_at: 1 }));
    expect(await getMessage("g")).toMatchObject([{ id: "g/7", row_key: unsent.id }]);
  });

  test("is found under the user's profile in an open chat, but not by a stranger's message of the same time", async () => {
    // Has the time of the unsent message but another author, so both rows must remain. The unsent
    // one comes first because its number is 0.
    await createOrUpdateMessages([accepted({ id: "other", message_id: 6, creator_id: "ann" })]);
    expect(await storedIds()).toEqual([unsent.id, "other"]);

    // From here on, "mask" is the user's own profile in this group, and a message by "mask" counts
    // as theirs.
    await createOrUpdateMember([sampleMember("g", "me", { profile_id: "mask" })]);
    await createOrUpdateMessages([accepted({ creator_id: "mask" })]);
    expect(await storedIds()).toEqual(["other", "g/7"]);
  });

  test("is not hit by the number 0, and fails when an earlier run left it sending", async () => {
    await deleteMessages("g", [0]);
    // Must resolve without touching the unsent row, whereas an unknown number such as 9 is
    // rejected in a later test.
    await recallMessage("g", 0);
    await changeMessageStates(MessageState.STATE_SENDING, MessageState.STATE_FAILED);
    expect(await getMessage("g")).toMatchObject([{ is_recalled: null, state: "FAILED" }]);
  });
});

describe("changing messages", () => {
  beforeEach(async () => {
    await createOrUpdateMessages(sampleMessages("g", 1, 3));
    // The group's row holds its own copy of message 3, so a recall or deletion has to reach that
    // copy as well.
    await createOrUpdateGroups([sampleGroup("g", 0, { latest_message: sampleMessage("g", 3) })]);
  });

  test("a recalled or deleted text does not stay in the chat list", async () => {
    await recallMessage("g", 3);
    expect((await getGroupById("g")).latest_message.is_recalled).toBe(true);
    // Message 2 goes in the same call, so the chat list has to fall back past it to g/1.
    await deleteMessages("g", [2, 3]);
    expect((await getGroupById("g")).latest_message.id).toBe("g/1");
    await expect(recallMessage("g", 9)).rejects.toThrow("not found");
  });

  test("each reaction counts once", async () => {
    // The repeated emoji adds no second "me", and the other emoji joins the first instead of
    // replacing it. Only `last_react` moves on.
    for (const emoji of ["👍", "👍", "❤"]) await updateMessageReaction("g", 1, emoji);
    const reactions = { reactions: { "👍": ["me"], "❤": ["me"] }, last_react: { me: "❤" } };
    expect((await getMessageById("g/1"))?.reactions).toEqual(reactions);
  });

  test("a scheduled message that went out moves to its number, or goes when that is stored", async () => {
    // Scheduled messages have negative numbers until they are sent.
    await createOrUpdateMessages([-1, -2].map((number) => sampleMessage("g", number, { schedule_at: 9 })));
    await updateScheduleMessage({ group_id: "g", message_id: -1, new_message_id: 4 });
    // Number 3 is already stored, so the scheduled row is dropped. Number 4 was free, so the row
    // of -1 took it.
    await updateScheduleMessage({ group_id: "g", message_id: -2, new_message_id: 3 });
    expect((await getMessage("g")).map((message) => message.message_id)).toEqual([1, 2, 3, 4]);

    // The message itself now arrives for the moved row. `findUnsentRows` pairs them by group and
    // number, and the message takes over the old id as its `row_key`, leaving a single row with
    // number 4.
    await createOrUpdateMessages([sampleMessage("g", 4)]);
    expect(await getMessage("g", 4)).toMatchObject([{ id: "g/4", row_key: "g/-1" }]);
  });
});
