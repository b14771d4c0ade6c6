/** An answer that reports success but lacks its data must not damage chats and messages. */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { expect, it } from "vitest";
import { getGroup } from "@/database/repositories/groups";
import { getLastFetchMessage } from "@/foundation/storage/cursors";
import { fetchGroupList } from "./sync/fetchGroupList";
import { fetchGroupMessages } from "./sync/fetchGroupMessages";
import { sendSeenMessage } from "./sync/sendSeenMessage";

const chat = setUpMessaging();

// Both a null body and an object without the messages count as no history, so the fetch reports
// false instead of taking the chat for empty.
it.each([[null], [{}]])("does not take %j for a history, and asks until the messages come", async (data) => {
  const cursor = getLastFetchMessage(chat.id);
  // Daniel's message is stored at the service without a push, so only a fetch can bring it.
  chat.steer.withholdPushes(() => chat.daniel.send(chat.id, "Never drawn"));
  await fetchGroupList();
  // Unlimited repeats keep every retry unsuccessful until `clearFaults`.
  chat.steer.answer("message/list", data, { times: Infinity });

  expect(await fetchGroupMessages(chat.id)).toBe(false);
  await sendSeenMessage(chat.id, 2);
  expect(chat.requests("message/seen")).toEqual([]);
  // Had the cursor moved past message 2, later fetches would start behind it and the message would
  // stay missing.
  expect(getLastFetchMessage(chat.id)).toBe(cursor);

  chat.steer.clearFaults();
  // The test does not fetch again itself: the line has to come from a retry that the failed fetch
  // left pending.
  await eventually(chat.lines).toEqual(["2 Never drawn"]);
});

it("asks for the chats again", async () => {
  const groupId = chat.steer.addChat({ memberIds: [daniel.id, mina.id] });
  chat.steer.answer("group/list", null);
  expect(await fetchGroupList()).toBe(false);
  await eventually(() => getGroup(groupId)).not.toBeNull();
});

// With `afterActing` the service has stored the text before its answer is spoiled, so the row ends
// with number 2; otherwise it ends as failed.
it.each([
  { afterActing: false, line: "FAILED Hello" },
  { afterActing: true, line: "2 Hello" },
])("posts a text once, and ends with $line", async ({ afterActing, line }) => {
  chat.cutSocket();
  chat.steer.answer("message/send", null, { afterActing });
  await chat.send("Hello");
  await eventually(chat.lines).toEqual([line]);
  // A second request could post the text twice.
  expect(chat.requests("message/send")).toHaveLength(1);
});
