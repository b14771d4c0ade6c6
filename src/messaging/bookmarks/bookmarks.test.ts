/*
 * Runs the bookmark operations against a local service and reads the outcome from the stored rows
 * and the toast. Before each test, message 2 arrives in the chat. `chat.steer` holds, drops or
 * replaces answers, while `chat.elsewhere` changes the service's bookmarks without going through
 * the operations under test.
 */
import "fake-indexeddb/auto";
import { personalChatId } from "@local/service/chat/Chat";
import { linh, mina } from "@local/service/sample/samplePeople";
import { eventually, setUpMessaging } from "@tests/support/messagingSession";
import { beforeEach, expect, it } from "vitest";
import { hideToast, useToast } from "@/kit/feedback/toasts";
import { sendScheduleNow } from "@/messaging/sending/messageCommands";
import { createBookMark, deleteBookMark, fetchBookMark } from "./bookmarkOperations";
import { findBookmarkId } from "./storedBookmarks";

const chat = setUpMessaging();

const shownText = () => useToast.getState()?.text;
const bookmark = (message_id: number) => createBookMark({ group_id: chat.id, message_id });
const remove = (book_mark_id = "") => deleteBookMark({ group_id: chat.id, book_mark_id });

async function bookmarkOf(number: number) {
  const row = (await chat.rows()).find(({ message_id }) => message_id === number);
  return row && findBookmarkId(row);
}

beforeEach(async () => {
  hideToast();
  chat.daniel.send(chat.id, "Keep this");
  await eventually(chat.lines).toEqual(["2 Keep this"]);
});

it("does not undo an edit that came while the bookmark was made", async () => {
  const held = chat.steer.hold("bookmark/create");
  const creation = bookmark(2);
  // The edit must come after the request has left, or the two would not overlap.
  await held.arrived;
  chat.daniel.edit(chat.id, 2, "Changed");
  await eventually(chat.lines).toEqual(["2 Changed"]);
  held.release();
  await creation;
  expect((await chat.rows()).at(-1)).toMatchObject({
    content: { message: "Changed" },
    bookmark: { id: await bookmarkOf(2) },
  });
});

it("finds its bookmark when the answer is lost, and asks for no second one", async () => {
  chat.steer.drop("bookmark/create", { afterActing: true });
  // The lookup after the lost answer fails too, so the first attempt ends without a bookmark
  // although the service has made one.
  chat.steer.drop("bookmark/list");
  await bookmark(2);
  expect(await bookmarkOf(2)).toBeUndefined();
  // The attempt kept for this message lets the second call find that bookmark instead of creating
  // another.
  await bookmark(2);
  expect(await bookmarkOf(2)).toEqual(expect.any(String));
  expect(chat.requests("bookmark/create")).toHaveLength(1);
});

it("removes a bookmark only when the service has it no longer", async () => {
  await bookmark(2);
  const id = await bookmarkOf(2);
  chat.steer.fail("bookmark/delete", { code: 400, message: "Not now." });
  await remove(id);
  expect(shownText()).toBe("Not now.");
  // An answer of false is no error, but the stored bookmark may go only after a true one or a "not
  // found".
  chat.steer.answer("bookmark/delete", false);
  await remove(id);
  expect(await bookmarkOf(2)).toEqual(expect.any(String));

  // The earlier failure's toast would otherwise hide whether the last removal was silent.
  hideToast();
  chat.elsewhere.post("/chat/v1/bookmark/delete", { id });
  await remove(id);
  expect([await bookmarkOf(2), shownText()]).toEqual([undefined, undefined]);
});

it("keeps the bookmark of a waiting message when that goes out under another number", async () => {
  // Scheduled a minute ahead, the message waits as -1; sent early, it becomes 3, since 2 is taken.
  await chat.send("Later", new Date(Date.now() + 60_000));
  await eventually(chat.lines).toContain("-1 Later");
  await bookmark(-1);
  await sendScheduleNow(chat.id, -1);
  await eventually(chat.lines).toContain("3 Later");
  await remove(await bookmarkOf(3));
  expect(chat.elsewhere.post("/chat/v1/bookmark/list", { group_id: chat.id })).toEqual({ bookmarks: [] });
});

it("takes the fetched list in place of the stored one, and is silent about a chat that has not begun", async () => {
  await bookmark(1);
  // Now the store knows only the bookmark of 1 and the service only that of 2, so merging the
  // lists would wrongly keep both.
  chat.elsewhere.post("/chat/v1/bookmark/delete", { id: await bookmarkOf(1) });
  chat.elsewhere.post("/chat/v1/bookmark/create", { group_id: chat.id, message_id: 2 });
  await fetchBookMark({ group_id: chat.id });
  expect([await bookmarkOf(1), await bookmarkOf(2)]).toEqual([undefined, expect.any(String)]);

  await fetchBookMark({ group_id: personalChatId(mina.id, linh.id) });
  expect(shownText()).toBeUndefined();
  await fetchBookMark({ group_id: "unknown" });
  expect(shownText()).toBe("This chat does not exist.");
});
