import "fake-indexeddb/auto";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it } from "vitest";
import type { Message } from "@/database/records/Message";
import { getChatStore } from "@/messaging/store/chatStore";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { outbox } from "./outbox";
import { recallMessage } from "./recallMessage";

const chat = setUpMessaging();
const SEND = "message/send";
const RECALL = "message/recall";
const allAnswered = () => eventually(() => outbox.size).toBe(0);

async function expectRecalledOnce(): Promise<void> {
  await eventually(chat.lines).toEqual(["2 recalled"]);
  expect(chat.steer.messages(chat.id).at(-1)?.is_recalled).toBe(true);
  expect(chat.requests(RECALL)).toHaveLength(1);
  expect(getChatStore().cancelledMessages).toEqual([]);
}

async function sendAndRead(text: string, scheduleAt?: Date): Promise<Message> {
  await chat.send(text, scheduleAt);
  await allAnswered();
  return (await chat.rows()).at(-1) as Message;
}

it("recalls a delivered message, also in the chat list, but not when the service refuses", async () => {
  chat.cutSocket();
  const message = await sendAndRead("Oops");
  chat.steer.fail(RECALL, { code: 403 });
  expect(await recallMessage(message)).toBe(false);
  expect(await chat.lines()).toEqual(["2 Oops"]);

  expect(await recallMessage(message)).toBe(true);
  expect(await chat.lines()).toEqual(["2 recalled"]);
  expect((await chat.group())?.latest_message.is_recalled).toBe(true);
});

it("leaves nothing of a scheduled message", async () => {
  chat.cutSocket();
  await recallMessage(await sendAndRead("Later", new Date(Date.now() + 60_000)));
  expect(await chat.lines()).toEqual([]);
  expect(chat.steer.scheduledMessages(chat.id)).toEqual([]);
});

it("never posts a message that was taken back while it waited", async () => {
  const first = chat.steer.hold(SEND, { beforeActing: true });
  await chat.send("One");
  await recallMessage(await chat.send("Oops"));
  await chat.send("Two");
  expect(await chat.lines()).toEqual(["SENDING One", "SENDING Two"]);

  first.release();
  await allAnswered();
  expect(await chat.lines()).toEqual(["2 One", "3 Two"]);
  expect(chat.requests(SEND)).toHaveLength(2);
});

it.each([false, true])("recalls one that was on its way when it arrives (socket cut: %s)", async (isSocketCut) => {
  if (isSocketCut) chat.cutSocket();
  const request = chat.steer.hold(SEND, { beforeActing: true });
  const unsent = await chat.send("Oops");
  await request.arrived;
  await recallMessage(unsent);
  expect(await chat.lines()).toEqual([]);
  // A fetch that does not find it proves nothing while its request is open.
  await fetchGroupMessages(chat.id);

  request.release();
  await allAnswered();
  await expectRecalledOnce();
});

it("recalls one that was delivered while the user still confirmed", async () => {
  const unsent = await chat.send("Oops");
  await allAnswered();
  await recallMessage(unsent);
  await expectRecalledOnce();
});

it("recalls one that looked failed when it turns up, although its chat has been closed", async () => {
  const reconnect = chat.cutSocket();
  chat.steer.drop(SEND, { afterActing: true });
  chat.steer.drop("message/list", { times: Infinity });
  const failed = await sendAndRead("Oops");
  expect(await fetchGroupMessages(chat.id)).toBe(false);
  expect(await chat.lines()).toEqual(["FAILED Oops"]);
  await recallMessage(failed);
  getChatStore().setSelectedGroups([]);

  chat.steer.clearFaults();
  await reconnect();
  await expectRecalledOnce();
});

it("asks again after a reconnection when that recall was lost", async () => {
  const unsent = await chat.send("Oops");
  await allAnswered();
  await fetchGroupMessages(chat.id);
  chat.steer.drop(RECALL);
  await recallMessage(unsent);
  await eventually(() => getChatStore().cancelledMessages).toMatchObject([{ messageNumber: 2 }]);

  await chat.cutSocket()();
  await eventually(chat.lines).toEqual(["2 recalled"]);
});

it("removes only that one of several failed messages, and forgets it after the next fetch", async () => {
  chat.steer.drop(SEND, { times: 2 });
  const first = await sendAndRead("One");
  await sendAndRead("Two");
  await recallMessage(first);
  await fetchGroupMessages(chat.id);

  expect(await chat.lines()).toEqual(["FAILED Two"]);
  expect(chat.requests(RECALL)).toEqual([]);
  expect(getChatStore().cancelledMessages).toEqual([]);
});
