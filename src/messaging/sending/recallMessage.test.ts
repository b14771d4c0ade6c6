/*
 * Runs recalls through a messaging session against a simulated service, for messages that are
 * delivered, scheduled, waiting, on their way or failed. The tests often pass on a row that was
 * read earlier, because the message may change while the user confirms. A message without a number
 * cannot be recalled at once: it is noted as cancelled, its row goes, and the recall follows when
 * a push, fetch or answer shows that it did arrive. The tests therefore look at the rows, the
 * service's copy, the requests made and the notes that are left.
 */
import "fake-indexeddb/auto";
import { mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it, onTestFinished, vi } from "vitest";
import { ChatPage } from "@/database/observation/ChatPage";
import type { Message } from "@/database/records/Message";
import { getCancelledMessages } from "@/database/repositories/cancellations";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { heldWorkDone } from "@/foundation/closing";
import { useToast } from "@/kit/feedback/toasts";
import { messaging } from "@/messaging/feature";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { ChatService } from "@/services/api/ChatService";
import { timeouts } from "@/services/timeouts";
import { reactMessage, removeMessage, sendScheduleNow } from "./messageCommands";
import { outbox } from "./outbox";
import { recallMessage } from "./recallMessage";

const chat = setUpMessaging();
const SEND = "message/send";
const RECALL = "message/recall";
const allAnswered = () => eventually(() => outbox.size).toBe(0);

/**
 * The end state of a cancelled message that did arrive: marked on both sides after a single
 * request, with no note left that would recall it again.
 */
async function expectRecalledOnce(): Promise<void> {
  await eventually(chat.lines).toEqual(["2 recalled"]);
  expect(chat.steer.messages(chat.id).at(-1)?.is_recalled).toBe(true);
  expect(chat.requests(RECALL)).toHaveLength(1);
  await eventually(getCancelledMessages).toEqual([]);
}

/**
 * Waits until nothing is being sent, so the returned row is in its final state, delivered or
 * failed.
 */
async function sendAndRead(text: string, scheduleAt?: Date): Promise<Message> {
  await chat.send(text, scheduleAt);
  await allAnswered();
  return (await chat.rows()).at(-1) as Message;
}

it("recalls a delivered message, also in the chat list, and says why when the service refuses", async () => {
  chat.cutSocket();
  const message = await sendAndRead("Oops");
  chat.steer.fail(RECALL, { code: 403, message: "Too late." });
  expect(await recallMessage(message)).toBe(false);
  expect([await chat.lines(), useToast.getState()?.text]).toEqual([["2 Oops"], "Too late."]);

  expect(await recallMessage(message)).toBe(true);
  expect(await chat.lines()).toEqual(["2 recalled"]);
  expect((await chat.group())?.latest_message.is_recalled).toBe(true);
});

it("reaches the service from a closing window, as a reaction does", async () => {
  const { message_id } = chat.elsewhere.send(chat.id, "Oops");
  await eventually(chat.lines).toEqual(["2 Oops"]);
  const atService = () => chat.steer.messages(chat.id).at(-1);
  // The call is not awaited, as in a window that is closing. `heldWorkDone` waits only for work
  // that was registered as holding the window open, so the check fails if the reaction was not.
  void reactMessage(chat.id, message_id, "❤");
  await heldWorkDone();
  expect(atService()?.reactions.reactions).toEqual({ "❤": [mina.id] });
  void recallMessage((await chat.rows()).at(-1) as Message);
  await heldWorkDone();
  expect(atService()?.is_recalled).toBe(true);
});

it("leaves nothing of a scheduled message", async () => {
  chat.cutSocket();
  await recallMessage(await sendAndRead("Later", new Date(Date.now() + 60_000)));
  expect(await chat.lines()).toEqual([]);
  expect(chat.steer.scheduledMessages(chat.id)).toEqual([]);
});

it("tells a scheduled message by its send time, whatever its number", async () => {
  chat.cutSocket();
  const message = await sendAndRead("Later");
  // Only the stored row gets a future send time, while the row passed to the recall is the older
  // one. The message has a normal number, yet its row must be deleted rather than marked as
  // recalled.
  await createOrUpdateMessages([{ ...message, schedule_at: new Date(Date.now() + 60_000) }]);
  await recallMessage(message);
  expect(await chat.lines()).toEqual([]);
});

it("does not list a scheduled message that the service keeps as recalled", async () => {
  const page = new ChatPage(chat.id);
  onTestFinished(page.subscribe(() => {}));
  await sendAndRead("Later", new Date(Date.now() + 60_000));
  // The chat begins with one message, so the scheduled one makes two.
  await eventually(() => page.get()).toHaveLength(2);
  chat.steer.push(mina.id, "UpdatedMessage", { ...chat.steer.scheduledMessages(chat.id)[0], is_recalled: true });
  await eventually(() => page.get()).toHaveLength(1);
});

it("never posts a message that was taken back while it waited", async () => {
  // While "One" is held, the messages behind it wait for their turn and have not been posted.
  const first = chat.steer.hold(SEND, { beforeActing: true });
  await chat.send("One");
  await recallMessage(await chat.send("Oops"));
  await chat.send("Two");
  expect(await chat.lines()).toEqual(["SENDING One", "SENDING Two"]);

  first.release();
  await allAnswered();
  expect(await chat.lines()).toEqual(["2 One", "3 Two"]);
  // These are "One" and "Two". As "Oops" was never posted, it needs no recall and takes no number.
  expect(chat.requests(SEND)).toHaveLength(2);
});

it.each([false, true])("recalls one that was on its way when it arrives (socket cut: %s)", async (isSocketCut) => {
  if (isSocketCut) chat.cutSocket();
  const request = chat.steer.hold(SEND, { beforeActing: true });
  const unsent = await chat.send("Oops");
  // From here on the message counts as posted, so removing its row is not enough and it has to be
  // noted.
  await request.arrived;
  await recallMessage(unsent);
  expect(await chat.lines()).toEqual([]);
  // While the message's request is open, a fetch without the message proves nothing.
  await fetchGroupMessages(chat.id);

  // The service takes the message only now. With the socket cut, the answer is what reveals it;
  // otherwise a push can do so as well.
  request.release();
  await allAnswered();
  await expectRecalledOnce();
});

it("recalls one that was delivered while the user still confirmed", async () => {
  const unsent = await chat.send("Oops");
  await allAnswered();
  // `unsent` has no number yet, though the stored message has one by now.
  await recallMessage(unsent);
  await expectRecalledOnce();
});

it("recalls one that looked failed when it turns up, although a crash has taken the local storage", async () => {
  const reconnect = chat.cutSocket();
  chat.steer.drop(SEND, { afterActing: true });
  // Together with the cut socket and the lost answer, this leaves no way to learn that the service
  // has the message.
  chat.steer.drop("message/list", { times: Infinity });
  const failed = await sendAndRead("Oops");
  expect(await fetchGroupMessages(chat.id)).toBe(false);
  expect(await chat.lines()).toEqual(["FAILED Oops"]);
  await recallMessage(failed);
  // The note of the cancelled message has to survive this, since the recall after the reconnect
  // depends on it.
  messaging.clear?.();

  // The faults go first, or the fetch after the reconnect would be dropped too.
  chat.steer.clearFaults();
  await reconnect();
  await expectRecalledOnce();
});

it("asks again when that recall was lost", async () => {
  const unsent = await chat.send("Oops");
  await allAnswered();
  // Two requests are lost, so the recall succeeds only if it is tried at least a third time.
  chat.steer.drop(RECALL, { times: 2 });
  await recallMessage(unsent);
  await eventually(chat.lines).toEqual(["2 recalled"]);
});

it("recalls one that the service takes only after its request was given up", async () => {
  chat.steer.drop(SEND);
  const failed = await sendAndRead("Oops");
  await recallMessage(failed);
  // The message is not in this fetch, but less than `timeouts.request` has passed since it was
  // cancelled, so its note must be kept.
  await fetchGroupMessages(chat.id);
  // Calls the service directly, past the queue and the outbox, to play the part of the aborted
  // request that gets through late.
  await ChatService.sendMessage(failed);
  await expectRecalledOnce();
});

it("removes only that one of several failed messages, and forgets it once it cannot come any more", async () => {
  chat.steer.drop(SEND, { times: 2 });
  const first = await sendAndRead("One");
  await sendAndRead("Two");
  await recallMessage(first);
  await fetchGroupMessages(chat.id);
  // Moves the clock on by exactly the time a request may take. The limit is inclusive, so the next
  // fetch without the message settles the matter, which the fetch before could not.
  vi.spyOn(Date, "now").mockReturnValue(Date.now() + timeouts.request);
  await fetchGroupMessages(chat.id);

  expect(await chat.lines()).toEqual(["FAILED Two"]);
  // No recall was requested, because the message never got a number.
  expect([chat.requests(RECALL), await getCancelledMessages()]).toEqual([[], []]);
});

it("recalls a scheduled message that went out while the user confirmed", async () => {
  const waiting = await sendAndRead("Later", new Date(Date.now() + 60_000));
  await sendScheduleNow(chat.id, -1);
  await eventually(chat.lines).toEqual(["2 Later"]);
  // `waiting` still has the number -1, under which the service no longer knows the message; it was
  // delivered as 2.
  expect(await recallMessage(waiting)).toBe(true);
  await expectRecalledOnce();
});

it("takes a cancelled scheduled message out again when a late push brings it back", async () => {
  const unsent = await chat.send("Later", new Date(Date.now() + 60_000));
  await allAnswered();
  const [waiting] = chat.steer.scheduledMessages(chat.id);
  await recallMessage(unsent);
  // The number was cleared but the note kept, in case the message comes back.
  await eventually(getCancelledMessages).toMatchObject([{ message_id: 0 }]);

  // Sends the copy from before the recall, as a push that was delayed on its way would.
  chat.steer.push(mina.id, "UpdatedMessage", waiting);
  await eventually(() => chat.requests(RECALL).length).toBeGreaterThan(1);
  await eventually(chat.lines).toEqual([]);
});

it("lets the user remove what was deleted elsewhere while the socket was down", async () => {
  const memosId = chat.steer.addChat({ memberIds: [mina.id], type: "MYSELF_FOLDER", messages: 0 });
  const memo = chat.elsewhere.send(memosId, "Memo");
  const waiting = await sendAndRead("Later", new Date(Date.now() + 60_000));
  // The memo has to be stored here before the socket is cut, or there would be no row to remove.
  await eventually(() => chat.lines(memosId)).toHaveLength(1);
  chat.cutSocket();
  chat.elsewhere.recall(chat.id, -1);
  chat.steer.deleteMessages(memosId, [memo.message_id]);

  // The service no longer has either message and answers NOT_FOUND. `recallAtService` then deletes
  // the scheduled row before it rejects, and `removeMessage` takes that answer as success, so both
  // rows go.
  await recallMessage(waiting);
  await removeMessage(memosId, memo.message_id);
  expect([await chat.lines(), await chat.lines(memosId)]).toEqual([[], []]);
});
