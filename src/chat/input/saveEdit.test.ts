/*
 * Saves edits through a messaging session whose service can be told to refuse, drop or hold an
 * update, and checks where the text ends up: at the service, in the field, or kept for its
 * message. The toast and the draft show what the user would see. A restart is played by closing,
 * emptying the memory and settling the edits from the database. The tests share one chat and one
 * received message, which are prepared anew along with empty drafts.
 */
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { beforeEach, describe, expect, test } from "vitest";
import type { Message } from "@/database/records/Message";
import { DraftModel } from "@/database/records/StoredDraft";
import { storeDraft } from "@/database/repositories/drafts";
import { closing$, heldWritesDone } from "@/foundation/closing";
import { hideToast, useToast } from "@/kit/feedback/toasts";
import { editMessage, sendScheduleNow } from "@/messaging";
import { storeClearing } from "@/services/stores/storeClearing";
import { changeWriting, clearDrafts, getDraft } from "./drafts";
import { endEdit, startEdit, startReply } from "./editing";
import { saveEdit, settleEdits } from "./saveEdit";

const UPDATE = "message/update";
const NOT_SAVED = "Not saved: Edit of a message (Studio)\nOpen it again to find what you entered.";

const chat = setUpMessaging();
let code: Message;

beforeEach(async () => {
  hideToast();
  clearDrafts();
  chat.elsewhere.send(chat.id, "The code is 4711");
  // The row can be read only after the message has arrived.
  await eventually(chat.lines).toEqual(["2 The code is 4711"]);
  code = await newestRow();
});

const newestRow = async () => (await chat.rows()).at(-1) as Message;
const atService = () => chat.steer.messages(chat.id).at(-1)?.content.message;
const toast = () => useToast.getState()?.text;
const write = (text: string) => changeWriting(chat.id, { text });
/** What is in the field, and what "Edit" on the message then brings there. */
function read() {
  // Has to be read first, because startEdit changes the draft. The edit stays open afterwards,
  // which some tests rely on for their next step.
  const { text, edit } = getDraft(chat.id);
  startEdit(chat.id, code, []);
  return [edit?.text ?? text, getDraft(chat.id).edit?.text];
}

const save = (hasKeyboard = true) => saveEdit(chat.id, () => hasKeyboard);

/**
 * Hands back the promise of the save, so a test can act while it is under way. By then the edit
 * has already left the field, because that happens before the first await.
 */
function edit(text: string): Promise<boolean> {
  startEdit(chat.id, code, []);
  write(text);
  return save();
}

async function quit(): Promise<void> {
  closing$.next();
  // The memory may be emptied only when the draft is written, or the next start would find nothing
  // to restore.
  await heldWritesDone();
  // This empties the memory, but not the database.
  storeClearing.next();
}

async function restart(): Promise<void> {
  await quit();
  await settleEdits(chat.id);
}

test("a refused edit waits for its message, and toasts say why and where it is", async () => {
  chat.steer.fail(UPDATE, { code: 403, message: "Too late." });
  expect(await edit("The code is 4712")).toBe(false);
  // The reason is shown after the notice about the kept edit and covers it, so that notice appears
  // once the reason is hidden.
  expect(toast()).toBe("Too late.");
  hideToast();
  expect([toast(), ...read()]).toEqual([NOT_SAVED, "", "The code is 4712"]);
});

test("an edit without an answer waits for its message, and a toast says so", async () => {
  chat.steer.drop(UPDATE);
  expect(await edit("The code is 4712")).toBe(false);
  expect([toast(), ...read()]).toEqual([NOT_SAVED, "", "The code is 4712"]);
  // The preceding read() has opened the kept edit again, so this sends the same text a second
  // time.
  expect(await save()).toBe(true);
  // The last text is the old one because nothing is kept any more and `code` is still the row from
  // before the edit.
  expect([atService(), ...read()]).toEqual(["The code is 4712", "", "The code is 4711"]);
});

test("who opens an edit again while it is being saved, and closes it, has not taken it back", async () => {
  chat.steer.drop(UPDATE);
  const saving = edit("The code is 4712");
  expect(read()).toEqual(["", "The code is 4712"]);
  // These letters belong to the reopened edit and are dropped with it. The text that was sent has
  // to survive, as its save is still to fail.
  write("The code is 4712, or");
  endEdit(chat.id);
  await saving;
  expect([toast(), ...read()]).toEqual([NOT_SAVED, "", "The code is 4712"]);
});

test("a scheduled message that went out during its edit is saved, and one whose time has passed is not", async () => {
  await chat.send("Lunch?", new Date(Date.now() + 3_600_000));
  await eventually(() => chat.steer.scheduledMessages(chat.id)).toHaveLength(1);
  await eventually(async () => (await newestRow()).content.message).toBe("Lunch?");
  startEdit(chat.id, await newestRow(), []);
  write("Lunch at one?");
  changeWriting(chat.id, { scheduleAt: new Date(Date.now() - 1000) });
  expect(await save()).toBe(false);
  // The past time is refused before any request, and the edit returns to the field, because the
  // draft is unchanged and the field has the focus.
  expect([getDraft(chat.id).edit?.text, chat.requests(UPDATE)]).toEqual(["Lunch at one?", []]);

  const again = save();
  // Typing during the save changes the draft, so the refused edit must not replace "See you" and
  // is kept for its message instead.
  write("See you");
  await again;
  expect(getDraft(chat.id)).toMatchObject({ text: "See you", edit: undefined });
  startEdit(chat.id, await newestRow(), []);
  // Without the focus the edit is not put back either, even though nothing else was typed.
  await save(false);
  expect(getDraft(chat.id).edit).toBeUndefined();

  startEdit(chat.id, await newestRow(), []);
  await sendScheduleNow(chat.id, (await newestRow()).message_id);
  await eventually(chat.lines).toEqual(["2 The code is 4711", "3 Lunch?"]);
  // The message is no longer waiting, so the past time in the edit does not matter now. The row is
  // found by its id, which the delivery leaves as it was.
  expect([await save(), atService()]).toEqual([true, "Lunch at one?"]);
});

test("an edit that was left keeps its text, but changes the message's time only if the user has chosen one in it", async () => {
  const [tonight, tomorrow, later] = [1, 24, 48].map((hours) => new Date(Date.now() + hours * 3_600_000));
  await chat.send("Happy birthday", tonight);
  await eventually(async () => (await newestRow()).message_id).toBe(-1);

  // In the second pass the stored text is already the entered one, so the edit changes only the
  // time.
  for (const chosen of [undefined, later]) {
    startEdit(chat.id, await newestRow(), []);
    write("Happy birthday, Linh");
    if (chosen) changeWriting(chat.id, { scheduleAt: chosen });
    // Starting a reply leaves the edit without ending it, so it is kept for its message.
    startReply(chat.id, code);
    await editMessage({ ...(await newestRow()), content: undefined, schedule_at: tomorrow });
    await restart();
    startEdit(chat.id, await newestRow(), []);
    expect([getDraft(chat.id).edit?.text, await save()]).toEqual(["Happy birthday, Linh", true]);
    expect((await newestRow()).schedule_at).toEqual(chosen ?? tomorrow);
  }
});

test("a text that is edited while the message's new time is on its way leaves that time alone", async () => {
  const [tonight, tomorrow] = [1, 24].map((hours) => new Date(Date.now() + hours * 3_600_000));
  await chat.send("Happy birthday", tonight);
  await eventually(async () => (await newestRow()).message_id).toBe(-1);
  const waiting = await newestRow();
  const answer = chat.steer.hold(UPDATE);
  const changing = editMessage({ ...waiting, content: undefined, schedule_at: tomorrow });
  // From here on the new time is under way, while the row in `waiting` still has the old one. The
  // save has to pick up the time before it reads the stored message, or it could send tonight
  // again.
  await answer.arrived;
  startEdit(chat.id, waiting, []);
  write("Happy birthday, Linh");
  const saving = save();
  answer.release();
  expect([await changing, await saving]).toEqual([true, true]);
  const [message] = chat.steer.scheduledMessages(chat.id);
  expect([message?.content.message, new Date(message?.schedule_at ?? 0)]).toEqual(["Happy birthday, Linh", tomorrow]);
});

// Text that equals the recalled message is not given back, since only the user's own changes may
// be sent anew.
test.each([
  ["The code is 4712", "The code is 4712"],
  ["The code is 4711", ""],
])("%j, entered for a message that was recalled meanwhile, leaves %j for a new one", async (entered, left) => {
  startEdit(chat.id, code, []);
  write(entered);
  chat.elsewhere.recall(chat.id, 2);
  await eventually(chat.lines).toEqual(["2 recalled"]);
  expect(await save()).toBe(false);
  expect(getDraft(chat.id)).toMatchObject({ text: left, edit: undefined, keptEdits: [] });
});

describe("after a restart", () => {
  test("an edit that was left waits for its message, and an open one is still open", async () => {
    startEdit(chat.id, code, []);
    write("The code is 4712");
    startReply(chat.id, code);
    await restart();
    // No toast, because this edit was never sent and so has no outcome to tell.
    expect([toast(), ...read()]).toEqual([undefined, "", "The code is 4712"]);
    // read() has left the edit open, so this restart covers the open one.
    await restart();
    expect(getDraft(chat.id).edit?.text).toBe("The code is 4712");
  });

  // The stored message decides after it is fetched again: if it has the entered text, the kept
  // edit is dropped silently, otherwise the user is told.
  test.each([
    ["has reached the service", { beforeActing: false }, undefined, "The code is 4711"],
    ["has not", { beforeActing: true }, NOT_SAVED, "The code is 4712"],
  ])("an edit that was being saved and %s", async (_, timing, told, offered) => {
    const held = chat.steer.hold(UPDATE, timing);
    const saving = edit("The code is 4712");
    await held.arrived;
    await restart();
    expect([toast(), ...read()]).toEqual([told, "", offered]);
    held.release();
    await saving;
  });

  test("an edit that failed in the closing window is told of", async () => {
    const held = chat.steer.hold(UPDATE, { beforeActing: true });
    const saving = edit("The code is 4712");
    await held.arrived;
    // Closing has to begin before the failure. The save then shows no toast and leaves the edit
    // stored as unanswered, which the next start reports.
    closing$.next();
    held.drop();
    await saving;
    expect(toast()).toBeUndefined();
    await restart();
    expect([toast(), ...read()]).toEqual([NOT_SAVED, "", "The code is 4712"]);
  });

  test("letters that are typed before the draft was read are a new text, not part of the open edit", async () => {
    startEdit(chat.id, code, []);
    write("The code is 4712");
    await quit();
    // Not awaited, so that the next letters come while the stored draft is still being read.
    const restored = settleEdits(chat.id);
    write("See you");
    await restored;
    expect(read()).toEqual(["See you", "The code is 4712"]);
  });

  test("an edit that an earlier version has stored waits for its message", async () => {
    // The stored edit has only an id and a text and stands beside a separate new text. Both have
    // to survive: "Half a" in the field, the edit with its message.
    await storeDraft(
      DraftModel.toRow({ id: chat.id, text: "Half a", edit: { id: code.id, text: "The code is 4712" } }),
    );
    await settleEdits(chat.id);
    expect(read()).toEqual(["Half a", "The code is 4712"]);
  });
});
