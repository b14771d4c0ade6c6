/*
 * Checks that answers which arrive late do not undo newer changes. Each test holds back an answer
 * that the service has already given, lets something newer happen, and then releases it. The newer
 * events are deletions, leaving, muting, new messages and reconnections; the final state must show
 * them and not the older answer.
 */
import "fake-indexeddb/auto";
import { linh, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it } from "vitest";
import { getPersonalGroupId } from "@/database/records/chatIds";
import { getGroup } from "@/database/repositories/groups";
import { leaveGroup } from "@/messaging/groups/groupOperations";
import { muteGroup } from "@/messaging/groups/listOperations";
import { MuteDuration } from "@/services/api/chat/memberOperations";
import { getCompleteNumber } from "./completeness";
import { fetchGroupDetail } from "./fetchGroupDetail";
import { fetchGroupList } from "./fetchGroupList";
import { fetchGroupMessages } from "./fetchGroupMessages";

const chat = setUpMessaging();
/**
 * Goes past the app's own `muteGroup`, so the app does not learn of the change from its own
 * action.
 */
const mute = (duration: MuteDuration) =>
  chat.elsewhere.post("/chat/v1/member/update-mute-setting", { group_id: chat.id, mute: duration });

/** The service answers `fetch` at once, but the answer arrives only after `meanwhile`. */
async function overtake(path: string, fetch: () => Promise<unknown>, meanwhile: () => Promise<unknown>) {
  const answer = chat.steer.hold(path);
  const fetched = fetch();
  // Without this wait, the change could reach the service first, and the answer would not be out
  // of date.
  await answer.arrived;
  await meanwhile();
  answer.release();
  // The late answer must be fully processed before a test looks at the result.
  await fetched;
}

const GROUP_FETCHES = [
  { path: "group/list", fetch: fetchGroupList },
  { path: "group/detail", fetch: () => fetchGroupDetail(chat.id) },
];

it.each(GROUP_FETCHES)("a late $path brings no deleted text back into the chat list", async ({ path, fetch }) => {
  chat.daniel.send(chat.id, "Stays");
  chat.daniel.send(chat.id, "Secret");
  // Both messages must have arrived first, so that the held answer competes only with the
  // deletion.
  await eventually(() => chat.notifications).toHaveLength(2);
  await overtake(path, fetch, async () => {
    // Number 3 is "Secret", as "Stays" has number 2. The wait that follows makes sure the app
    // knows of the deletion before the old answer is released.
    chat.steer.deleteMessages(chat.id, [3]);
    await eventually(chat.lines).toEqual(["2 Stays"]);
  });
  expect((await chat.group())?.latest_message.content?.message).toBe("Stays");
});

it.each(GROUP_FETCHES)("a late $path brings no chat back that was left", async ({ path, fetch }) => {
  chat.daniel.send(chat.id, "Hello");
  await eventually(() => chat.notifications).toHaveLength(1);
  await overtake(path, fetch, () => leaveGroup(chat.id));
  expect(await chat.group()).toBeNull();
});

it.each(GROUP_FETCHES)("a late $path undoes no muting, and what else it told still comes", async ({ path, fetch }) => {
  // With the socket cut, "Hello" can be learned only from the held answer. The test thus sees that
  // its message number 2 is taken over while its older mute setting is not.
  chat.cutSocket();
  chat.daniel.send(chat.id, "Hello");
  await overtake(path, fetch, () => muteGroup(chat.id, MuteDuration.FOREVER));
  await eventually(chat.group).toMatchObject({ settings: { mute_until: -1 }, current_message_id: 2 });
});

it("a late list does not delete a one-to-one chat that a new message has brought back", async () => {
  const groupId = getPersonalGroupId(mina.id, linh.id);
  // The app is not told of "Old", and the chat is deleted before the list is fetched, so the held
  // list lacks a chat that "New" then brings back.
  chat.steer.withholdPushes(() => chat.steer.as(linh.id).send(groupId, "Old"));
  chat.elsewhere.post("/chat/v1/group/delete", { group_id: groupId });
  await overtake("group/list", fetchGroupList, async () => {
    chat.steer.as(linh.id).send(groupId, "New");
    await eventually(() => chat.notifications).toHaveLength(1);
  });
  expect(await chat.lines(groupId)).toEqual(["2 New"]);
  expect(await getGroup(groupId)).not.toBeNull();
});

it("a list from before a reconnection does not undo the one after it", async () => {
  mute(MuteDuration.FOREVER);
  await overtake("group/list", fetchGroupList, async () => {
    // The muting ends while the socket is cut, so the app has to learn of it by reconnecting. The
    // held list still says muted.
    const reconnect = chat.cutSocket();
    mute(MuteDuration.NONE);
    await reconnect();
  });
  expect((await chat.group())?.settings.mute_until).toBe(0);
});

it("messages from before a reconnection do not count as having caught up", async () => {
  const fetch = () => fetchGroupMessages(chat.id);
  await overtake("message/list", fetch, () => {
    // Makes every later fetch of messages fail, so the catching up after the reconnection cannot
    // succeed and only the held, older answer arrives.
    chat.steer.drop("message/list", { times: Infinity });
    return chat.cutSocket()();
  });
  // Messages may have been missed during the cut, so that answer must not mark the chat as
  // complete.
  expect(getCompleteNumber(chat.id)).toBeUndefined();
});
