/*
 * Sends messages through `submitMessage` to a local service whose requests the tests hold, drop,
 * delay or refuse, and compares the stored rows with what the service has. In a line such as "2
 * Hello" the number is the service's; "FAILED Hello" has a state in its place. The chat begins
 * with message 1, so the first message accepted from a test gets 2. Cutting the socket stops the
 * pushes but not the requests, which lets a test choose whether an answer, a push or a fetch
 * brings the message.
 */
import "fake-indexeddb/auto";
import { daniel, linh, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it, onTestFinished, vi } from "vitest";
import { ChatPage } from "@/database/observation/ChatPage";
import { getPersonalGroupId } from "@/database/records/chatIds";
import { MessageModel } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { getMessageKey } from "@/database/records/messageOrder";
import { getGroup } from "@/database/repositories/groups";
import * as messagesRepository from "@/database/repositories/messages";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { closing$ } from "@/foundation/closing";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { useToast } from "@/kit/feedback/toasts";
import { createPickedFile, releasePickedFiles } from "@/media";
import { messaging } from "@/messaging/feature";
import { ChatService } from "@/services/api/ChatService";
import { clearSession } from "@/services/session/clearSession";
import { handleLogout, whenLogoutHasEnded } from "@/services/session/logout";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { shortenTimeouts } from "@/services/timeouts";
import { outbox } from "./outbox";
import { submitMessage } from "./submitMessage";

const chat = setUpMessaging();
const SEND = "message/send";
/**
 * An empty outbox says only that no sending is under way. Failed ones have left it too, so the
 * outcome has to be read from the lines.
 */
const allAnswered = () => eventually(() => outbox.size).toBe(0);
/**
 * Messages without a text, such as plain files, are left out.
 */
const textsAtService = () => chat.steer.messages(chat.id).flatMap(({ content }) => content.message ?? []);

it.each([
  { way: "its answer alone", isSocketCut: true },
  { way: "its push, ahead of the answer", isSocketCut: false },
])("shows a message exactly once and under one key at every moment when it arrives by $way", async (situation) => {
  const page = new ChatPage(chat.id);
  const shown: string[][] = [];
  onTestFinished(page.subscribe(() => shown.push(page.get()?.slice(1).map(getMessageKey) ?? [])));
  await eventually(() => page.get()).toHaveLength(1);
  // Drops what loading the page has reported, so that only changes since the sending count.
  shown.length = 0;

  if (situation.isSocketCut) chat.cutSocket();
  // Without `beforeActing`, the service handles the request and only its answer is held back. So
  // the push can overtake it.
  const answer = chat.steer.hold(SEND);
  const { id } = await chat.send("Hello");
  await answer.arrived;
  await eventually(chat.lines).toEqual([situation.isSocketCut ? "SENDING Hello" : "2 Hello"]);
  answer.release();
  await allAnswered();

  expect(await chat.lines()).toEqual(["2 Hello"]);
  // Without this, the next check would pass on an empty list.
  expect(shown.length).toBeGreaterThan(1);
  // Each snapshot must be exactly [id]. A moment without the message would give [], a duplicate
  // two keys, and a key that changed with the service's number a different one.
  expect(shown).toEqual(shown.map(() => [id]));
  await eventually(chat.group).toMatchObject({ latest_message: { content: { message: "Hello" } }, latest_seen: 2 });
  expect(chat.notifications).toEqual([]);
});

it("is not brought back by a late answer when it has been deleted since", async () => {
  const answer = chat.steer.hold(SEND);
  await chat.send("Later", new Date(Date.now() + 60_000));
  await eventually(chat.lines).toEqual(["-1 Later"]);
  chat.elsewhere.recall(chat.id, -1);
  await eventually(chat.lines).toEqual([]);
  // The push has already marked the sending as arrived, so `storeAnswer` returns before it writes.
  // Otherwise the late answer would put the deleted row back.
  answer.release();
  await allAnswered();
  expect(await chat.lines()).toEqual([]);
});

it("posts neither local nor empty fields", async () => {
  // The name is percent-encoded already and must go out unchanged: encoding it again would make it
  // "100%2525.pdf".
  const file = { id: "file", url: "a.pdf", origin_name: "100%25.pdf" };
  const content = { files: [{ ...file, localPath: "/home/mina/100%.pdf" }] };
  await submitMessage({ ...chat.build("Hello"), content, schedule_at: null });
  await allAnswered();
  expect(chat.requests(SEND)[0]?.content).toEqual({ files: [file] });
  expect(chat.requests(SEND)[0]).not.toHaveProperty("state");
  expect(chat.requests(SEND)[0]).not.toHaveProperty("schedule_at");
});

it.each([false, true])("does not stay failed when only the answer was lost (socket cut: %s)", async (isSocketCut) => {
  if (isSocketCut) chat.cutSocket();
  // The service has the message, but the sender sees an error. With the socket cut no push can
  // correct that; `fail` therefore starts a fetch for a message that was posted.
  chat.steer.drop(SEND, { afterActing: true });
  await chat.send("Hello");
  await allAnswered();
  await eventually(chat.lines).toEqual(["2 Hello"]);
  expect(chat.requests(SEND)).toHaveLength(1);
});

it.each([
  ["a refusal", () => chat.steer.fail(SEND, { code: 403 })],
  ["a lost request", () => chat.steer.drop(SEND)],
  ["no network", () => Object.assign(sessionGlobals, { isInternetReachable: false })],
])("fails on %s, and lets the next one go", async (_, spoil) => {
  const onFailure = vi.fn();
  spoil();
  // The result tells whether the message was stored, not whether it was sent, so it is true here
  // although the sending fails.
  expect(await submitMessage(chat.build("Lost"), { onFailure })).toBe(true);
  await allAnswered();
  sessionGlobals.isInternetReachable = true;
  await chat.send("Next");

  // The lost message has used up no number, so the next one gets 2. Failed rows stand behind the
  // numbered ones.
  await eventually(chat.lines).toEqual(["2 Next", "FAILED Lost"]);
  expect(onFailure).toHaveBeenCalledOnce();
});

it("is not called failed for an error after the service has accepted it", async () => {
  const fault = () => {
    throw new Error("A fault of somebody else");
  };
  const callbacks = { onSuccess: vi.fn(fault), onFailure: vi.fn() };
  onTestFinished(eventBus.on(AppEvent.NEW_MESSAGE, fault));
  // With the socket up, a push could store the second message and hide that its answer was not
  // written.
  const reconnect = chat.cutSocket();
  await submitMessage(chat.build("Heard"), callbacks);
  await allAnswered();
  // The row cannot take the answer and stays SENDING, yet `onSuccess` is called, since the service
  // has the message. The fetch after reconnecting then gives the row its number 3.
  vi.spyOn(messagesRepository, "replaceUnsentMessage").mockResolvedValueOnce(false);
  await submitMessage(chat.build("Not written"), callbacks);
  await allAnswered();

  expect(callbacks.onSuccess).toHaveBeenCalledTimes(2);
  expect(callbacks.onFailure).not.toHaveBeenCalled();
  expect(await chat.lines()).toEqual(["2 Heard", "SENDING Not written"]);
  await reconnect();
  expect(await chat.lines()).toEqual(["2 Heard", "3 Not written"]);
});

it("sends nothing that could not be stored", async () => {
  vi.spyOn(messagesRepository, "storeUnsentMessage").mockResolvedValueOnce(false);
  expect(await submitMessage(chat.build("Not stored"))).toBe(false);
  await chat.send("Next");
  await allAnswered();
  expect(textsAtService()).toEqual(["Next"]);
});

it("keeps the order of quick messages when the first is slow, while other chats go on", async () => {
  const first = chat.steer.hold(SEND, { beforeActing: true });
  await Promise.all(["One", "Two", "Three"].map((text) => chat.send(text)));
  await first.arrived;

  // Posts queue by group id, so the held post blocks only its own chat. This chat is new, which is
  // why its first message gets number 1.
  const newChatId = getPersonalGroupId(mina.id, linh.id);
  await submitMessage(MessageModel.generateTextMessage(newChatId, mina.id, "Hello"));
  await eventually(() => chat.lines(newChatId)).toEqual(["1 Hello"]);
  await eventually(() => getGroup(newChatId)).toMatchObject({ display_name: linh.name });
  expect(await chat.lines()).toEqual(["SENDING One", "SENDING Two", "SENDING Three"]);

  first.release();
  await eventually(chat.lines).toEqual(["2 One", "3 Two", "4 Three"]);
});

it("posts files in the order of their sending, though a later upload ends first and one fails", async () => {
  const names = ["Step 1.pdf", "Step 2.pdf", "Lost.pdf", "Step 3.pdf"];
  const files = names.map((name) => createPickedFile(new File([name], name)));
  // Releasing the file before it is sent takes its content away, so its upload fails while its
  // turn is still to come.
  releasePickedFiles(files.filter(({ name }) => name === "Lost.pdf"));
  const firstUpload = chat.steer.hold("upload");
  const sent = files.map((file) => submitMessage(MessageModel.generateFileMessage(chat.id, mina.id, [file], true)));
  await Promise.all(sent);
  await firstUpload.arrived;
  // Three of the four, because the released file has nothing to upload. The held one counts, as
  // only its answer is kept back.
  await eventually(() => chat.steer.uploads().length).toBe(3);
  await chat.send("A text does not wait");
  await eventually(textsAtService).toEqual(["A text does not wait"]);

  firstUpload.release();
  await allAnswered();
  const rows = (await chat.rows()).filter(({ content }) => content.files?.length);
  // A delivered row has no state and is shown as "sent". The stored names are percent-encoded,
  // hence the decoding.
  expect(
    rows.map((row) => decodeURIComponent(`${row.state ?? "sent"} ${row.content.files?.[0]?.origin_name}`)),
  ).toEqual(["sent Step 1.pdf", "sent Step 2.pdf", "sent Step 3.pdf", "FAILED Lost.pdf"]);
});

/**
 * The text is also the file's name, so that the lines can tell the files apart.
 */
function sendFile(message: string): Promise<boolean> {
  const files = [createPickedFile(new File([message], `${message}.pdf`))];
  return submitMessage({ ...chat.build(message), type: MessageType.DOCUMENT, content: { message, files } });
}

it("keeps the uploads that have not begun when the line breaks, but nothing that was sent without it", async () => {
  // These four holds catch the uploads of 1 to 4; 5 and 6 have not begun when the line breaks.
  const onTheirWay = Array.from({ length: 4 }, () => chat.steer.hold("upload", { beforeActing: true }));
  await Promise.all(["1", "2", "3", "4", "5", "6"].map(sendFile));
  await Promise.all(onTheirWay.map(({ arrived }) => arrived));
  const reconnect = chat.cutSocket();
  await eventually(getSocketState).not.toBe(SocketState.REGISTERED);
  // An upload that started before the line is back would fail. So 5 and 6 can survive only by
  // waiting.
  chat.steer.drop("upload", { times: Infinity });
  for (const upload of onTheirWay) upload.drop();
  await sendFile("Offline");
  // The two left are 5 and 6. "Offline" was sent without a line and has failed at once instead of
  // waiting for one.
  await eventually(() => outbox.size).toBe(2);

  chat.steer.clearFaults();
  await reconnect();
  await allAnswered();
  const failed = ["1", "2", "3", "4", "Offline"].map((text) => `FAILED ${text}`);
  expect(await chat.lines()).toEqual(["2 5", "3 6", ...failed]);
});

it("keeps the files that have gone up, but wait for an earlier one to be posted, when the line breaks", async () => {
  const onItsWay = chat.steer.hold(SEND, { beforeActing: true });
  await Promise.all(["1", "2", "3"].map(sendFile));
  await onItsWay.arrived;
  await eventually(() => chat.steer.uploads().length).toBe(3);
  const reconnect = chat.cutSocket();
  await eventually(getSocketState).not.toBe(SocketState.REGISTERED);
  // Once 1 has failed, the turn passes to 2. If it were posted now it would be lost, so it has to
  // wait for the line first.
  chat.steer.drop(SEND, { times: Infinity });
  onItsWay.drop();
  await eventually(chat.lines).toContain("FAILED 1");

  chat.steer.clearFaults();
  await reconnect();
  await allAnswered();
  expect(await chat.lines()).toEqual(["2 2", "3 3", "FAILED 1"]);
});

it("keeps the texts behind such files when the line breaks again before their turn", async () => {
  const onItsWay = chat.steer.hold(SEND, { beforeActing: true });
  await Promise.all(["1", "2"].map(sendFile));
  await onItsWay.arrived;
  await eventually(() => chat.steer.uploads().length).toBe(2);
  const reconnect = chat.cutSocket();
  await eventually(getSocketState).not.toBe(SocketState.REGISTERED);
  // A text has no upload that would make it wait for the line. It does so here because
  // `isBehindWaiting` finds files of the same chat with `waitsForLine` set.
  await chat.send("3");
  const second = chat.steer.hold(SEND, { beforeActing: true });
  onItsWay.drop();
  await reconnect();
  await second.arrived;

  const reconnectAgain = chat.cutSocket();
  await eventually(getSocketState).not.toBe(SocketState.REGISTERED);
  chat.steer.drop(SEND, { times: Infinity });
  second.drop();
  // The turn has come to 3 while each post would fail. That it is still SENDING shows that the
  // line is checked again at its turn, not just when it was queued.
  await eventually(chat.lines).toEqual(["FAILED 1", "FAILED 2", "SENDING 3"]);
  chat.steer.clearFaults();
  await reconnectAgain();
  await allAnswered();
  expect(await chat.lines()).toEqual(["2 3", "FAILED 1", "FAILED 2"]);
});

it("says once why the service refuses several texts", async () => {
  const shown = vi.fn();
  // Called on each change of the toast, so a repeated toast with the same text would show up as a
  // second call.
  onTestFinished(useToast.subscribe(shown));
  chat.steer.fail(SEND, { code: 403, message: "You cannot send messages to this user." }, { times: 3 });
  await Promise.all(["One", "Two", "Three"].map((text) => chat.send(text)));
  await allAnswered();
  expect(shown.mock.calls.map(([toast]) => toast.text)).toEqual(["You cannot send messages to this user."]);
});

it("says why the service refuses a file", async () => {
  chat.steer.fail("upload", { code: 400, message: "Larger than 50 MB." });
  const files = [createPickedFile(new File(["film"], "Film.mp4"))];
  await submitMessage({ ...chat.build(""), type: MessageType.DOCUMENT, content: { files } });
  await allAnswered();
  // `fail` looks for a refusal in an error's cause, too, so an upload error that wraps one still
  // brings a toast, with the file's name beside the service's reason.
  expect(useToast.getState()?.text).toBe("Could not upload: Film.mp4 (Larger than 50 MB.)");
});

it("lets the next message go once the push has come, without waiting for the answer", async () => {
  // A limit of a minute is too long to end the wait within the test, so only the push can let
  // "Two" go.
  shortenTimeouts({ precedingMessage: 60_000 });
  chat.steer.hold(SEND);
  await Promise.all([chat.send("One"), chat.send("Two")]);
  await eventually(chat.lines).toEqual(["2 One", "3 Two"]);
});

it("does not let a request that hangs stop the chat", async () => {
  shortenTimeouts({ precedingMessage: 20 });
  const hanging = chat.steer.hold(SEND, { beforeActing: true });
  await chat.send("Hanging");
  await hanging.arrived;
  await chat.send("Next");
  // After 20 ms the queue stops waiting for the first message. The service has not acted on that
  // one, so "Next" gets number 2, and the hanging row stays SENDING.
  await eventually(chat.lines).toEqual(["2 Next", "SENDING Hanging"]);
});

it("tells apart after a restart what had reached the service and what had not", async () => {
  const reconnect = chat.cutSocket();
  const [reached, lost] = [chat.build("Reached"), chat.build("Lost")];
  // Written straight to the database, the rows are unknown to the outbox, as they would be after a
  // restart.
  await createOrUpdateMessages([reached, lost]);
  await ChatService.sendMessage(reached);

  messaging.start?.();
  // Without a connection the two cannot be told apart, so both count as failed until the fetch
  // after reconnecting finds one of them.
  await eventually(chat.lines).toEqual(["FAILED Reached", "FAILED Lost"]);
  await reconnect();
  expect(await chat.lines()).toEqual(["2 Reached", "FAILED Lost"]);
});

it("sends and stores nothing of one user in the session of the next", async () => {
  const first = chat.steer.hold(SEND, { beforeActing: true });
  await Promise.all([chat.send("Under way"), chat.send("Waiting")]);
  await first.arrived;
  await clearSession();
  await chat.signIn(daniel.id);
  // The answer belongs to Mina's session and must not be written into Daniel's. "Waiting" was
  // still queued behind it and must not be posted any more, which leaves one request in all.
  first.release();
  await allAnswered();

  expect(chat.requests(SEND)).toHaveLength(1);
  expect(await chat.rows()).toEqual([]);
});

it("ends with the service's messages, each once and in order, on a line that keeps failing", async () => {
  const ownTexts: string[] = [];
  for (let round = 0; round < 10; round += 1) {
    const reconnect = round % 2 === 0 ? chat.cutSocket() : undefined;
    // In rounds 0, 3, 6 and 9 a request is lost before the service acts; in the other six only an
    // answer is lost, and the message counts as accepted.
    chat.steer.drop(SEND, { afterActing: round % 3 > 0 });
    chat.steer.delay(SEND, 15, { times: 2 });
    chat.steer.delay("message/list", 30);
    // In rounds 1, 5 and 9 a fetch loses its answer as well, so a later one has to make up for it.
    if (round % 4 === 1) chat.steer.drop("message/list", { afterActing: true });
    for (let count = 0; count < 5; count += 1) {
      chat.daniel.send(chat.id, `Daniel ${round}.${count}`);
      ownTexts.push(`Mina ${round}.${count}`);
      await chat.send(`Mina ${round}.${count}`);
    }
    await reconnect?.();
  }
  await allAnswered();

  const accepted = textsAtService();
  const lost = ownTexts.filter((text) => !accepted.includes(text));
  // One message in each of rounds 0, 3, 6 and 9, out of 50. A higher count would mean that a
  // failure had taken others with it.
  expect(lost).toHaveLength(4);
  expect(accepted.filter((text) => ownTexts.includes(String(text)))).toEqual(
    ownTexts.filter((text) => !lost.includes(text)),
  );
  await eventually(chat.lines).toEqual([
    ...accepted.map((text, index) => `${index + 2} ${text}`),
    ...lost.map((text) => `FAILED ${text}`),
  ]);
});

it("sends what is still going up when its writer signs out", async () => {
  const upload = chat.steer.hold("upload");
  await sendFile("1");
  await upload.arrived;
  // The upload is still held when the logout begins, so the logout has to wait for both the upload
  // and the post that follows it.
  handleLogout();
  upload.release();
  await whenLogoutHasEnded();
  expect(textsAtService()).toEqual(["1"]);
});

// The last ones here, because a page that closes never comes back.
it.each([
  ["its writer signs out", () => handleLogout()],
  ["the window closes", () => closing$.next()],
])("posts at once what waits for the socket when %s", async (_, leave) => {
  const upload = chat.steer.hold("upload");
  await sendFile("1");
  await upload.arrived;
  chat.cutSocket();
  await eventually(getSocketState).not.toBe(SocketState.REGISTERED);
  upload.release();
  // The file has gone up and now waits for the line, since it was sent while the socket was
  // connected. The text sent next has to wait behind it.
  await eventually(() => [...outbox.values()].some(({ waitsForLine }) => waitsForLine)).toBe(true);
  await chat.send("2");

  // The socket stays cut, so leaving itself must end the wait. Posting works without the socket,
  // and the file must still go out before the text.
  leave();
  await allAnswered();
  await whenLogoutHasEnded();
  expect(textsAtService()).toEqual(["1", "2"]);
});
