/*
 * Drives the three sending functions against real drafts and a signed-in test database, with
 * `submitMessage` mocked so that a test decides whether a message counts as stored. A test fills
 * the draft of "group", sends it, lets pending promises run, and then compares a short line of
 * words per submitted message and what is left in the draft. Later tests move the chat in and out
 * of the selected groups, because a change of that store is what ends a used send time. Drafts and
 * mock calls are shared by the tests, so they are cleared before each one.
 */
import { signInToEmptyDatabase } from "@tests/support/database";
import { beforeEach, expect, test, vi } from "vitest";
import { MessageModel } from "@/database/records/Message";
import { createPickedFile } from "@/media";
import { getChatStore, submitMessage } from "@/messaging";
import { changeDraft, clearDrafts, type Draft, getDraft } from "./drafts";
import { sendDraft, sendDroppedFiles, sendPickedFiles } from "./sendDraft";

vi.mock("@/messaging/sending/submitMessage");
// The rest of the module stays real, since `createPickedFile` is needed here. Measuring hands the
// files back as they are, so their names can still be read from the submitted content.
vi.mock("@/media", async (original) => ({
  ...(await original()),
  measurePickedFiles: async (files: unknown) => files,
}));

const quote = MessageModel.toRow({ id: "asked", message_id: 7, creator_id: "daniel" });
const pick = (...names: string[]) => names.map((name) => createPickedFile(new File(["bytes"], name)));
/**
 * A timer callback runs after the promise callbacks that are already queued, so the steps behind
 * an unawaited `sendDraft` can finish first.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

/**
 * Turns a submitted message into its type, file names, text and quoted number. Missing parts and
 * empty text are filtered out, so a note with b.pdf and no text reads "EXTEND_MESSAGE b.pdf",
 * without a trailing space.
 */
const submitted = () =>
  vi.mocked(submitMessage).mock.calls.map(([{ type, content }]) => {
    const names = content?.files?.map((file) => file.name) ?? [];
    const quoted = content?.quoteMessage?.message_id;
    return [type, ...names, content?.message, quoted && `quoting ${quoted}`].filter(Boolean).join(" ");
  });

beforeEach(async () => {
  vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:file");
  await signInToEmptyDatabase();
  clearDrafts();
  // The reset drops calls and one-time results of the test before. By default, every message then
  // counts as stored.
  vi.mocked(submitMessage).mockReset().mockResolvedValue(true);
});

// In a chat, the text carries the quote if there is one, otherwise the files do. In a memo, the
// text goes along with the first file. Text of nothing but white space sends no message.
test.each<[string, Partial<Draft>, string[], string[]]>([
  ["a chat", { text: "Here", quote }, ["a.png", "b.mp4"], ["MEDIA a.png", "DOCUMENT b.mp4", "TEXT Here quoting 7"]],
  ["a chat", { quote }, ["a.pdf"], ["DOCUMENT a.pdf quoting 7"]],
  ["a chat", { text: " \n" }, [], []],
  ["a memo", { text: "Here" }, ["a.png", "b.pdf"], ["EXTEND_MESSAGE a.png Here", "EXTEND_MESSAGE b.pdf"]],
  ["a memo", { text: "Here" }, [], ["EXTEND_MESSAGE Here"]],
])("%#: Enter twice in %s sends the draft once", async (place, draft, names, messages) => {
  changeDraft("group", { ...draft, files: pick(...names) });
  sendDraft("group", place === "a memo");
  // Follows without an await, so it finds the draft that the first call has already emptied and
  // sends nothing.
  sendDraft("group", place === "a memo");
  await settle();
  expect(submitted()).toEqual(messages);
});

test("a past send time holds back files and text alike", async () => {
  changeDraft("group", { text: "Late", files: pick("a.png"), scheduleAt: new Date(Date.now() - 1) });
  sendDraft("group", false);
  await settle();
  expect(submitted()).toEqual([]);
  // The time is refused before the draft is touched, so nothing has to be given back.
  expect(getDraft("group")).toMatchObject({ text: "Late", files: [{ name: "a.png" }] });
});

test("picked files are sorted by their kind, and end the quote but not the text", async () => {
  changeDraft("group", { text: "Half a thought", quote });
  await sendPickedFiles("group", pick("a.png", "b.exe", "c.mp4"));
  expect(submitted()).toEqual(["MEDIA a.png c.mp4 quoting 7", "DOCUMENT b.exe quoting 7"]);
  expect(getDraft("group")).toMatchObject({ text: "Half a thought", quote: undefined });
});

test("dropped files are one message each, with the send time and the quote of the draft", async () => {
  const scheduleAt = new Date(Date.now() + 60_000);
  changeDraft("group", { scheduleAt, quote });
  await sendDroppedFiles("group", pick("a.png", "b.mp3", "c.pdf"));
  // An mp3 counts as media here because dropped files are judged by their name.
  expect(submitted()).toEqual(["MEDIA a.png quoting 7", "MEDIA b.mp3 quoting 7", "DOCUMENT c.pdf quoting 7"]);
  // Compares the very same Date object, not an equal one. Identity matters, because a send time
  // counts as used only while `scheduleAt` and `usedTime` are one object.
  for (const [message] of vi.mocked(submitMessage).mock.calls) expect(message.schedule_at).toBe(scheduleAt);
  expect(getDraft("group")).toMatchObject({ scheduleAt, quote: undefined });
});

/**
 * One shared object for `scheduleAt` and `usedTime`: two equal dates would not be recognized as
 * the same used time.
 */
const PAST = new Date(0);

// The draft is written by a function, so that a time relative to now is computed when the case
// runs and not when the table is built.
test.each<[string, () => Partial<Draft>, boolean]>([
  ["ends", () => ({}), false],
  ["stays for a text that waits", () => ({ text: "Half a thought" }), true],
  ["stays for a file that waits", () => ({ files: pick("a.png") }), true],
  [
    "ends for a text that waits, once it has passed",
    () => ({ text: "Half a thought", scheduleAt: PAST, usedTime: PAST }),
    false,
  ],
  ["that was chosen since stays", () => ({ scheduleAt: new Date(Date.now() + 90_000) }), true],
])("when the chat leaves its window, a send time that was used %s", async (_, write, isKept) => {
  const { setSelectedGroups } = getChatStore();
  setSelectedGroups(["group", "beside"]);
  changeDraft("group", { text: "Happy birthday", scheduleAt: new Date(Date.now() + 60_000) });
  sendDraft("group", false);
  changeDraft("group", write());
  // The chat moves from the first window to the second. It is selected before and after, so its
  // send time must survive.
  setSelectedGroups(["", "group"]);
  expect(getDraft("group").scheduleAt).toBeDefined();
  setSelectedGroups(["another", ""]);
  expect(getDraft("group").scheduleAt !== undefined).toBe(isKept);
});

test("a used send time that has passed while its chat was away ends when the chat comes back", () => {
  changeDraft("group", { text: "Half a thought", scheduleAt: PAST, usedTime: PAST });
  getChatStore().setSelectedGroups(["group"]);
  expect(getDraft("group")).toMatchObject({ text: "Half a thought", scheduleAt: undefined });
});

test("what could not be stored comes back with its send time, also when its chat has left the window", async () => {
  vi.mocked(submitMessage).mockResolvedValue(false);
  const scheduleAt = new Date(Date.now() + 60_000);
  getChatStore().setSelectedGroups(["group"]);
  changeDraft("group", { text: "Happy birthday", scheduleAt });
  sendDraft("group", false);
  getChatStore().setSelectedGroups([]);
  // The emptied draft has nothing waiting, so its used time ends while the message is still being
  // stored. The time can then come back only from the refused message itself.
  expect(getDraft("group").scheduleAt).toBeUndefined();
  await settle();
  expect(getDraft("group")).toMatchObject({ text: "Happy birthday", scheduleAt });
});

test("only what could not be stored comes back, in front of what was typed since", async () => {
  // The one-time result is used up first: a.png is stored, while b.pdf, c.pdf and the text are
  // refused.
  vi.mocked(submitMessage).mockResolvedValue(false).mockResolvedValueOnce(true);
  changeDraft("group", { text: "First", quote, files: pick("a.png", "b.pdf", "c.pdf") });
  sendDraft("group", false);
  changeDraft("group", { text: "Second" });
  await settle();
  const files = [{ name: "b.pdf" }, { name: "c.pdf" }];
  expect(getDraft("group")).toMatchObject({ text: "First\nSecond", quote, files });
});

test("nothing comes back into the next user's draft", async () => {
  // The user changes while the message is being submitted, and the result is then false. Without
  // the second session check in `store`, "Private" would go into the new user's draft.
  const nextSignIn = () => signInToEmptyDatabase("next").then(() => false);
  vi.mocked(submitMessage).mockImplementation(nextSignIn);
  changeDraft("group", { text: "Private" });
  sendDraft("group", false);
  await vi.mocked(submitMessage).mock.results[0]?.value;
  await settle();
  expect(getDraft("group").text).toBe("");
});
