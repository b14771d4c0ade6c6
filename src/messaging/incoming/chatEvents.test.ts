/*
 * Sends pushed events through the socket handlers and checks what they leave behind: message rows,
 * the chat list's preview and unread count, receipts and notifications. Other people act through
 * `chat.daniel` and `chat.steer.as`, and the user's other device through `chat.elsewhere`. Some
 * tests call a handler in `socketEvents` directly, so that they can wait for its promise. The
 * others poll with `eventually`, since pushes are handled in the background.
 */
import "fake-indexeddb/auto";
import { daniel, linh, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { sampleMessage } from "@tests/support/sampleRows";
import { expect, it } from "vitest";
import { getPersonalGroupId } from "@/database/records/chatIds";
import { GroupType } from "@/database/records/GroupType";
import { getGroupUnreadCount } from "@/database/records/getGroupUnreadCount";
import { MessageType } from "@/database/records/MessageType";
import { createOrUpdateGroups, getGroup } from "@/database/repositories/groups";
import { getGroupMember } from "@/database/repositories/members";
import { createOrUpdateMessages } from "@/database/repositories/messages";
import { sendScheduleNow } from "@/messaging/sending/messageCommands";
import { getCompleteNumber } from "@/messaging/sync/completeness";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { fetchGroupMessages } from "@/messaging/sync/fetchGroupMessages";
import { clearSession } from "@/services/session/clearSession";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { socketEvents } from "./chatEvents";

const chat = setUpMessaging();
const unread = async () => getGroupUnreadCount(await chat.group());
const preview = async () => (await chat.group())?.latest_message.content?.message;
const notified = () => chat.notifications.map(({ title, body }) => `${title} | ${body}`);
/**
 * A one-to-one chat between the user, Mina, and Linh. The tests use it as a chat that is not
 * stored yet.
 */
const linhsChatId = getPersonalGroupId(mina.id, linh.id);

it("ends a burst with the newest in the chat list, the right count, receipts and notifications in order", async () => {
  chat.daniel.send(chat.id, "One");
  chat.elsewhere.send(chat.id, "Mine");
  chat.daniel.send(chat.id, "Two\nlines");
  chat.daniel.send(chat.id, "Three");

  await eventually(notified).toEqual(["One", "Two lines", "Three"].map((text) => `Studio | ${daniel.name}: ${text}`));
  // The chat already has message 1, so the four lines get the numbers 2 to 5. The user's own line
  // is number 3 and counts as having read up to there, which leaves 4 and 5 unread.
  expect([await preview(), await unread()]).toEqual(["Three", 2]);
  expect(await getGroupMember(chat.id, daniel.id)).toMatchObject([{ latest_seen: 5 }]);
  await eventually(() => chat.steer.member(chat.id, mina.id)?.latestReceived).toBe(5);

  // Reading on another device must clear the count here too.
  chat.elsewhere.see(chat.id);
  await eventually(unread).toBe(0);
});

it("takes a long burst in portions, in its order, with every notification and few receipts", async () => {
  const texts = Array.from({ length: 300 }, (_, index) => `Line ${index}`);
  for (const text of texts) {
    const { message_id } = chat.daniel.send(chat.id, text);
    if (text === "Line 150") chat.daniel.recall(chat.id, message_id);
  }

  // The recalled line is still announced with its text, because its message arrived before the
  // recall.
  await expect.poll(notified, { timeout: 20_000 }).toEqual(texts.map((text) => `Studio | ${daniel.name}: ${text}`));
  expect(await chat.lines()).toEqual(texts.map((text, index) => `${index + 2} ${index === 150 ? "recalled" : text}`));
  expect([await preview(), await unread()]).toEqual(["Line 299", 300]);
  await eventually(() => chat.steer.member(chat.id, mina.id)?.latestReceived).toBe(301);
  // A batch sends one receipt for its newest message in the chat, so 300 messages need far fewer
  // than 300 receipts.
  expect(chat.requests("message/received").length).toBeLessThan(30);
});

it("fetches no group for a changed message", async () => {
  await socketEvents[SocketEventName.UPDATED_MESSAGE]?.({ id: "m", group_id: linhsChatId, message_id: 1 });
  // The changed message is stored although its chat is unknown here. Only a new message is a
  // reason to fetch the group.
  expect(await chat.rows(linhsChatId)).toHaveLength(1);
  expect(chat.requests("group/detail")).toEqual([]);
});

it("fetches a new chat once, and lets no recall overtake its message meanwhile", async () => {
  // Keeps the first announcement waiting for the group, while later pushes go on being stored.
  const detail = chat.steer.hold("group/detail");
  const asLinh = chat.steer.as(linh.id);
  asLinh.send(linhsChatId, "Hello");
  await detail.arrived;
  asLinh.send(linhsChatId, "Oops");
  asLinh.recall(linhsChatId, 2);
  // Announcements queue up for each chat separately, so this one must come through while Linh's
  // chat still waits.
  chat.daniel.send(chat.id, "Elsewhere");
  await eventually(notified).toHaveLength(1);
  detail.release();

  await eventually(notified).toHaveLength(3);
  expect(await chat.lines(linhsChatId)).toEqual(["1 Hello", "2 recalled"]);
  // The notification from the other chat is at index 0, so Linh's first message follows at index
  // 1. It keeps its text, though a later message was recalled meanwhile.
  expect(notified()[1]).toBe(`${linh.name} | ${linh.name}: Hello`);
  expect((await getGroup(linhsChatId))?.latest_message.is_recalled).toBe(true);
  // The second announcement finds the group that the first one fetched.
  expect(chat.requests("group/detail")).toHaveLength(1);
});

it("stores, notifies and lists a new chat's message although its detail is lost", async () => {
  chat.steer.drop("group/detail");
  chat.steer.as(linh.id).send(linhsChatId, "Hello");
  // Without the detail there is no group name, so the sender's name serves as the title.
  await eventually(() => chat.notifications).toMatchObject([{ title: linh.name, data: { id: linhsChatId } }]);
  expect(await chat.lines(linhsChatId)).toEqual(["1 Hello"]);
  await eventually(() => getGroup(linhsChatId)).toMatchObject({ current_message_id: 1 });
});

it("notifies of nothing once the user has signed out", async () => {
  const detail = chat.steer.hold("group/detail");
  const message = { id: "m", group_id: linhsChatId, message_id: 1, creator_id: linh.id };
  const handled = socketEvents[SocketEventName.NEW_MESSAGE]?.(message);
  // Sign out only when the handler is already waiting for the group, so that the session changes
  // in the middle of its work.
  await detail.arrived;
  await clearSession();
  // The held answer is never released. The handler must still settle, and without an error, since
  // `withMessage` wraps it in `attempt`.
  await handled;
  expect(notified()).toEqual([]);
});

it("goes on without a name for an unknown sender, and passes over an empty push", async () => {
  // A push without any content must not stop the one after it.
  chat.steer.push(mina.id, "NewMessage");
  const message = { id: "m", group_id: chat.id, message_id: 2, creator_id: "stranger", type: "TEXT" };
  chat.steer.push(mina.id, "NewMessage", { ...message, content: { message: "Hello" } });
  await eventually(notified).toEqual(["Studio | Hello"]);
  expect(await chat.lines()).toEqual(["2 Hello"]);
});

it("cuts a notification's title and body, but no emoji in two", async () => {
  await createOrUpdateGroups([{ id: chat.id, display_name: `a${"😀".repeat(200)}` }]);
  chat.daniel.send(chat.id, "b".repeat(1_000));
  // The limit is 256 UTF-16 units. An emoji takes two, so the letter and 127 emojis make 255, and
  // a further emoji would be cut in half.
  const body = `${daniel.name}: `.padEnd(256, "b");
  await eventually(() => chat.notifications).toMatchObject([{ title: `a${"😀".repeat(127)}`, body }]);
});

it("names nobody in the notification of an open chat's line, which carries the account", async () => {
  await createOrUpdateGroups([{ id: chat.id, group_type: GroupType.OPEN_CHAT }]);
  // The line carries Daniel's id as its creator, from which a name could be looked up. An open
  // chat must not show it.
  const line = { type: MessageType.EVENT, creator_id: daniel.id, content: { data: { content: "Rules" } } };
  await socketEvents[SocketEventName.NEW_MESSAGE]?.(sampleMessage(chat.id, 2, line));
  await eventually(notified).toHaveLength(1);
  expect(notified()[0]).not.toContain(daniel.name);
});

it("counts a muted chat's message without a notification", async () => {
  chat.elsewhere.post("/chat/v1/member/update-mute-setting", { group_id: chat.id, mute: "FOREVER" });
  // Brings the mute setting, made on another device, into the database before the message arrives.
  await fetchGroupList();
  chat.daniel.send(chat.id, "Quiet");
  // The edit changes the preview but not the count, which stays at 1.
  chat.daniel.edit(chat.id, 2, "Still quiet");
  await eventually(preview).toBe("Still quiet");
  expect([await unread(), notified()]).toEqual([1, []]);
});

it("takes deleted messages out of the chat and the chat list", async () => {
  chat.daniel.send(chat.id, "Stays");
  chat.daniel.send(chat.id, "Goes");
  chat.steer.deleteMessages(chat.id, [3]);
  // Wait for both messages to be handled, so that the checks below see the effect of the deletion
  // and not a message still on its way.
  await eventually(notified).toHaveLength(2);
  await eventually(chat.lines).toEqual(["2 Stays"]);
  // The newest message is gone, so the preview falls back to the one before it.
  expect(await preview()).toBe("Stays");

  // The older message is now the newest, so an edit of it must reach the preview.
  chat.daniel.edit(chat.id, 2, "Edited");
  await eventually(preview).toBe("Edited");
});

it("does not announce a scheduled message with a positive number, nor take it as read or the chat as complete", async () => {
  // The number lies far above the chat's real last number, 1. Code that took it for a delivered
  // message would count everything up to 900 as present and read.
  const waiting = sampleMessage(chat.id, 900, { creator_id: mina.id, schedule_at: Date.now() + 60_000 });
  chat.steer.answer("message/send", waiting);
  await chat.send("Later", new Date(Date.now() + 60_000));
  await eventually(async () => (await chat.rows()).at(-1)?.message_id).toBe(900);
  await socketEvents[SocketEventName.NEW_MESSAGE]?.(waiting);
  await fetchGroupMessages(chat.id);
  expect(getCompleteNumber(chat.id)).toBe(1);

  // This message gets a number far below 900, yet it must become the preview and count as unread.
  chat.daniel.send(chat.id, "Hello");
  await eventually(notified).toHaveLength(1);
  expect([await preview(), await unread()]).toEqual(["Hello", 1]);
});

// In both cases the number stays 2, so a changed number cannot show that the message was
// delivered. The second push does not mention `schedule_at` at all, and the stored time must still
// be cleared.
it.each([
  ["a notice", SocketEventName.FORWARDED_MESSAGE, { message_id: 2, new_message_id: 2 }],
  ["a copy without a send time", SocketEventName.NEW_MESSAGE, { message_id: 2 }],
])("ends the wait of a scheduled message that keeps its number, by %s", async (_, event, delivery) => {
  const waiting = sampleMessage(chat.id, 2, { creator_id: mina.id, schedule_at: Date.now() + 60_000 });
  await createOrUpdateMessages([waiting]);
  chat.steer.push(mina.id, event, { id: waiting.id, group_id: chat.id, ...delivery });
  await eventually(async () => (await chat.rows()).at(-1)).toMatchObject({ message_id: 2, schedule_at: null });
});

it("asks for a group a few times, not once for each of many changes", async () => {
  // Requests made during the setup do not count.
  const before = chat.requests("group/detail").length;
  const change = () => socketEvents[SocketEventName.GROUP_NEW_PENDING_MEMBERS]?.({ group: { id: chat.id } });
  await Promise.all(Array.from({ length: 30 }, change));
  expect(chat.requests("group/detail").length - before).toBeOneOf([1, 2, 3]);
});

it("turns a scheduled message into the delivered one, even when its first answer comes last", async () => {
  // Holds back the answer to the scheduling request, so the message keeps its temporary number -1
  // for now.
  const answer = chat.steer.hold("message/send");
  await chat.send("Later", new Date(Date.now() + 60_000));
  await eventually(chat.lines).toEqual(["-1 Later"]);
  // A message that still waits for its time is no preview.
  expect(await preview()).toBeUndefined();

  await sendScheduleNow(chat.id, -1);
  await eventually(preview).toBe("Later");
  // The late answer still describes a scheduled message. It must neither bring back the waiting
  // row nor add a second one.
  answer.release();
  await chat.send("Now");
  await eventually(chat.lines).toEqual(["2 Later", "3 Now"]);
  expect((await chat.rows())[1]?.schedule_at).toBeNull();
});

it("hides a finished chat, shows it again when reopened, and drops one that the user was removed from", async () => {
  const groupId = chat.steer.addChat({ memberIds: [daniel.id, mina.id] });
  const group = () => getGroup(groupId);
  // The chat has to be stored first, since finishing changes only a group that is already in the
  // database.
  await fetchGroupList();

  chat.daniel.post("/chat/v1/group/finish", { group_id: groupId });
  await eventually(group).toMatchObject({ is_hidden: true, status: "TEMPORARILY_FINISHED" });
  chat.daniel.post("/chat/v1/group/reopen", { group_id: groupId });
  await eventually(group).toMatchObject({ is_hidden: false, status: "ACTIVE" });
  chat.daniel.post("/chat/v1/group/delete", { group_id: groupId });
  await eventually(group).toBeNull();
  // The messages go together with the group.
  expect(await chat.rows(groupId)).toEqual([]);
});
