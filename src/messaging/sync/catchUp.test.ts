/*
 * Plays out against a steerable chat service what the fetches, pushes and seen marks must
 * withstand: a cut socket, skipped pushes, late answers, failed writes and refusals. Each test
 * steers the service, lets the real code run against an in-memory IndexedDB, and then compares
 * stored rows, cursors or the requests that were made. Where the order of two events matters, a
 * request is held, its arrival awaited, and the answer released only after the other event has
 * happened.
 */
import "fake-indexeddb/auto";
import { daniel, linh, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it, vi } from "vitest";
import { getPersonalGroupId } from "@/database/records/chatIds";
import * as groupsRepository from "@/database/repositories/groups";
import { deleteGroups, getGroup, getGroups } from "@/database/repositories/groups";
import * as messagesRepository from "@/database/repositories/messages";
import { getLastFetchMessage, setLastFetchMessage } from "@/foundation/storage/cursors";
import { hideLoading, showLoading, useIsLoading } from "@/kit/feedback/loading";
import { leaveGroup } from "@/messaging/groups/groupOperations";
import { getChatStore } from "@/messaging/store/chatStore";
import { getCompleteNumber } from "./completeness";
import { fetchGroupList } from "./fetchGroupList";
import { fetchGroupMessages } from "./fetchGroupMessages";
import { sendSeenMessage } from "./sendSeenMessage";

/**
 * The tests share this chat, in which the first message that a test sends has number 2. That is
 * why the expected lines start there.
 */
const chat = setUpMessaging();
const LIST = "message/list";
const SEEN = "message/seen";

/** Daniel writes two messages, and only the second is pushed. The socket's registration is not renewed. */
function pushOnlyTheSecond(): void {
  // Without its push, the first message leaves a hole: the device is complete up to 1, say, and is
  // then pushed number 3, which `closeGap` does not accept as the next one.
  chat.steer.withholdPushes(() => chat.daniel.send(chat.id, "Skipped"));
  chat.daniel.send(chat.id, "Pushed");
}

it("brings what happened while the socket was cut, and messages only for the shown chats", async () => {
  const leftId = chat.steer.addChat({ memberIds: [daniel.id, mina.id], messages: 1 });
  // Stores the chat that is left later, so that its removal by the catch-up can be seen.
  await fetchGroupList();
  chat.daniel.send(chat.id, "One");
  chat.daniel.send(chat.id, "Two");
  await eventually(chat.lines).toHaveLength(2);

  const reconnect = chat.cutSocket();
  // These two change messages that are already stored, so a catch-up that looked only for higher
  // numbers would miss them.
  chat.daniel.recall(chat.id, 2);
  chat.daniel.edit(chat.id, 3, "Two, edited");
  chat.daniel.send(chat.id, "Three");
  chat.elsewhere.post("/chat/v1/member/leave", { group_id: leftId });
  const newId = chat.steer.addChat({ memberIds: [daniel.id, mina.id], messages: 3 });
  await reconnect();

  expect(await chat.lines()).toEqual(["2 recalled", "3 Two, edited", "4 Three"]);
  expect((await getGroups()).map(({ id }) => id).sort()).toEqual([chat.id, newId].sort());
  // The new chat is listed but not shown, so its three messages stay with the service.
  expect(await chat.rows(newId)).toEqual([]);
});

it("does not wait for fetches that hang on the old line, and asks again for those that get no answer", async () => {
  const hanging = [chat.steer.hold(LIST), chat.steer.hold("group/list")];
  void Promise.all([fetchGroupMessages(chat.id), fetchGroupList()]);
  // Both requests must have reached the service before the socket is cut, or nothing would hang on
  // the old line.
  await Promise.all(hanging.map((request) => request.arrived));

  const reconnect = chat.cutSocket();
  chat.daniel.send(chat.id, "Missed");
  const newId = chat.steer.addChat({ memberIds: [daniel.id, mina.id] });
  // Two message requests in a row get no answer, so a single retry would not be enough to bring
  // the text.
  chat.steer.drop(LIST, { times: 2 });
  chat.steer.fail("group/list", { status: 503 });
  await reconnect();

  await eventually(chat.lines).toEqual(["2 Missed"]);
  await eventually(() => getGroup(newId)).not.toBeNull();
});

it("fetches what a push has skipped, and nothing while the numbers follow each other", async () => {
  // Earlier fetches may have been counted already, so only the difference matters.
  const fetches = chat.requests(LIST).length;
  chat.daniel.send(chat.id, "In order");
  await eventually(() => chat.notifications).toHaveLength(1);
  await sendSeenMessage(chat.id, 2);
  expect(chat.requests(LIST)).toHaveLength(fetches);

  // Complete up to 2, the device is pushed number 4 where 3 was due, and that starts the fetch.
  pushOnlyTheSecond();
  await eventually(chat.lines).toEqual(["2 In order", "3 Skipped", "4 Pushed"]);
});

it("fetches once more when the fetch under way is older than the gap", async () => {
  const early = chat.steer.hold(LIST);
  void fetchGroupMessages(chat.id);
  await early.arrived;
  // The gap is noticed while the early request is still running, so its fetch has to queue behind
  // that one.
  pushOnlyTheSecond();
  await eventually(chat.lines).toEqual(["3 Pushed"]);
  early.release();
  await eventually(chat.lines).toEqual(["2 Skipped", "3 Pushed"]);
});

it("moves no cursor past rows that could not be written", async () => {
  // No push may write the rows here, because only the fetches are under test.
  chat.cutSocket();
  chat.daniel.send(chat.id, "Hello");
  const newId = chat.steer.addChat({ memberIds: [daniel.id, mina.id] });
  vi.spyOn(messagesRepository, "createOrUpdateMessages").mockResolvedValueOnce(false);
  vi.spyOn(groupsRepository, "storeFetchedGroups").mockResolvedValueOnce(false);

  expect([await fetchGroupMessages(chat.id), await fetchGroupList()]).toEqual([false, false]);
  // Had the failed round moved the group cursor, this one would ask only for later changes and
  // never bring the new chat.
  expect([await fetchGroupMessages(chat.id), await fetchGroupList()]).toEqual([true, true]);
  expect(await chat.lines()).toEqual(["2 Hello"]);
  expect(await getGroup(newId)).not.toBeNull();
});

it("fetches the whole history of a chat that was deleted here, also when a crash has brought its cursor back", async () => {
  chat.daniel.send(chat.id, "Old");
  await fetchGroupMessages(chat.id);
  const cursor = getLastFetchMessage(chat.id);
  // A shown chat would fetch on its own as soon as the push below reveals a gap.
  getChatStore().setSelectedGroups([]);
  await eventually(() => chat.notifications).toHaveLength(1);
  await deleteGroups([chat.id]);
  // Puts the cursor back as if the deletion had not cleared it. A fetch that trusted it would skip
  // "Old".
  setLastFetchMessage(chat.id, cursor);

  // Once this message is stored the chat has rows again, so only the missing `has_history` mark
  // can make the fetch drop the cursor.
  chat.daniel.send(chat.id, "Pushed");
  await eventually(() => chat.notifications).toHaveLength(2);
  await fetchGroupMessages(chat.id);
  expect(await chat.lines()).toEqual(["2 Old", "3 Pushed"]);

  await fetchGroupMessages(chat.id);
  // The whole history is fetched just once: the next request carries a cursor again.
  expect(chat.requests(LIST).at(-1)).toHaveProperty("updated_at", expect.any(String));
});

it("lets no late answer undo what was pushed meanwhile", async () => {
  chat.steer.withholdPushes(() => {
    for (const text of ["To edit", "To delete", "To recall"]) chat.daniel.send(chat.id, text);
  });
  const late = [chat.steer.hold(LIST), chat.steer.hold("group/list")];
  const fetched = Promise.all([fetchGroupMessages(chat.id), fetchGroupList()]);
  await Promise.all(late.map((answer) => answer.arrived));

  // No chat is shown, because a shown one would fetch the gap at once and hide the fault that this test looks for.
  getChatStore().setSelectedGroups([]);
  chat.daniel.edit(chat.id, 2, "Edited");
  chat.steer.deleteMessages(chat.id, [3]);
  chat.daniel.recall(chat.id, 4);
  chat.daniel.send(chat.id, "Newest");
  // The first three pushes were withheld, so the single notification belongs to "Newest".
  await eventually(() => chat.notifications).toHaveLength(1);
  for (const answer of late) answer.release();
  await fetched;

  // Number 3 is absent because its deletion outlasts the late answer, which still contained it.
  await eventually(chat.lines).toEqual(["2 Edited", "4 recalled", "5 Newest"]);
  expect(await chat.group()).toMatchObject({
    current_message_id: 5,
    latest_message: { content: { message: "Newest" } },
  });
});

it("does not bring a recalled text back with a late answer", async () => {
  chat.daniel.send(chat.id, "Secret");
  await eventually(() => chat.notifications).toHaveLength(1);
  const late = chat.steer.hold("group/list");
  const fetched = fetchGroupList();
  await late.arrived;
  chat.daniel.recall(chat.id, 2);
  // The recall must be stored before the late list arrives with the unrecalled text as its latest
  // message.
  await eventually(chat.lines).toEqual(["2 recalled"]);
  late.release();
  await fetched;
  expect((await chat.group())?.latest_message.is_recalled).toBe(true);
});

it("keeps nothing of a chat that was left, also when its messages were being fetched", async () => {
  // A refused leave must not remove anything on the device.
  chat.steer.fail("member/leave", { code: 403 });
  expect(await leaveGroup(chat.id)).toBe(false);
  expect(await chat.group()).not.toBeNull();

  chat.cutSocket();
  // With the socket cut, only the held answer can bring this message, and it is released after the
  // group is gone.
  chat.daniel.send(chat.id, "Hello");
  const late = chat.steer.hold(LIST);
  const fetched = fetchGroupMessages(chat.id);
  await late.arrived;
  expect(await leaveGroup(chat.id)).toBe(true);
  late.release();
  await fetched;
  expect([await chat.group(), await chat.rows()]).toEqual([null, []]);
});

it("counts a one-to-one chat that does not exist yet as empty", async () => {
  const draftId = getPersonalGroupId(mina.id, linh.id);
  expect(await fetchGroupMessages(draftId)).toBe(true);
  // Zero differs from undefined here: message 1 then counts as the next one instead of as a gap.
  expect(getCompleteNumber(draftId)).toBe(0);
});

it("reports nothing as seen while messages before it are missing", async () => {
  // Keeps the gap open, since each attempt to fetch number 2 fails.
  chat.steer.drop(LIST, { times: Infinity });
  pushOnlyTheSecond();
  await eventually(() => chat.notifications).toHaveLength(1);
  await sendSeenMessage(chat.id, 3);
  expect(chat.requests(SEEN)).toEqual([]);

  chat.steer.clearFaults();
  await sendSeenMessage(chat.id, 3);
  expect(await chat.lines()).toEqual(["2 Skipped", "3 Pushed"]);
  expect(chat.steer.member(chat.id, mina.id)?.latestSeen).toBe(3);
});

it("reports nothing as seen for a reader who left while the missing messages came", async () => {
  chat.steer.drop(LIST, { times: Infinity });
  pushOnlyTheSecond();
  await eventually(() => chat.notifications).toHaveLength(1);
  chat.steer.clearFaults();
  let isWatched = true;
  const marking = sendSeenMessage(chat.id, 3, () => isWatched);
  // The reader is there when the call is made and gone before the missing messages can have come,
  // so they are stored but not reported.
  isWatched = false;
  await marking;
  expect(await chat.lines()).toEqual(["2 Skipped", "3 Pushed"]);
  expect(chat.requests(SEEN)).toEqual([]);
});

it("reports what is seen by a reader who left while the missing messages came, and has returned", async () => {
  pushOnlyTheSecond();
  await eventually(() => chat.notifications).toHaveLength(1);
  // This call gives up because its reader is gone. It must not swallow the next one, made for the
  // same number.
  void sendSeenMessage(chat.id, 3, () => false);
  await sendSeenMessage(chat.id, 3);
  expect((await chat.group())?.latest_seen).toBe(3);
});

it("sends a seen mark once, and keeps the chat unread when the service refuses it", async () => {
  chat.daniel.send(chat.id, "Hello");
  await eventually(() => chat.notifications).toHaveLength(1);
  // Without pushes, `latest_seen` can change only through the answers to the seen marks.
  chat.cutSocket();
  chat.steer.fail(SEEN, { code: 403 });
  await sendSeenMessage(chat.id, 2);
  expect((await chat.group())?.latest_seen).toBe(1);

  await Promise.all([sendSeenMessage(chat.id, 2), sendSeenMessage(chat.id, 2)]);
  await sendSeenMessage(chat.id, 2);
  expect((await chat.group())?.latest_seen).toBe(2);
  // One refused request and one accepted: the two simultaneous calls share the second, and the
  // last call finds nothing left to report.
  expect(chat.requests(SEEN)).toHaveLength(2);
});

it("a fetch takes away the loading overlay only when it has shown it", async () => {
  const fetched = fetchGroupMessages(chat.id, true);
  expect(useIsLoading.getState()).toBe(true);
  await fetched;
  expect(useIsLoading.getState()).toBe(false);

  showLoading();
  // Called without `showsLoading`, the fetch must leave alone an overlay that someone else has put
  // up.
  await fetchGroupMessages(chat.id);
  expect(useIsLoading.getState()).toBe(true);
  hideLoading();
});
