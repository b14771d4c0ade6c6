/*
 * Drives the running app against a sample service and checks the chat list and the windows beside
 * it. Each test gets a new service and a new app with Mina signed in, so it may change chats
 * freely. Tests act from two sides: `service.steer` sends as other people, refuses requests or
 * tells what was requested, while the helpers click and read the page. `app` is replaced after a
 * restart, and the helpers read it when they are called, so they follow the new run.
 */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, emma, jihoon, linh, mina, minh } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { chatList, chatRow, chatWindow, chooseWindowCount, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator } from "playwright-core";
import { afterEach, beforeEach, expect, test } from "vitest";

const STUDIO = "Design studio";
const HIKE = "Weekend hike";
const BOOKS = "Book club";
/**
 * The order at the start, which the first test checks. An index here is therefore also a pin
 * position: the hike is at 2, the book club at 5.
 */
const TITLES = [STUDIO, daniel.name, HIKE, jihoon.name, linh.name, BOOKS];

let service: Awaited<ReturnType<typeof startService>>;
/**
 * Keeps the first launch when a test puts a restarted app in `app`; the cleanup closes this one.
 */
let firstRun: RunningApp;
let app: RunningApp;

beforeEach(async () => {
  service = await startService();
  firstRun = await launchApp({ service });
  app = firstRun;
  await signIn(app.page, mina);
  await chatRow(app.page, BOOKS).waitFor();
  // Without a registered socket, a message sent right at the start of a test might not be pushed,
  // and the test would wait for it in vain.
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
});

afterEach(async () => {
  await firstRun.close();
  await service.close();
});

async function readOrder() {
  const rows = await chatList(app.page).getByRole("option").allTextContents();
  // A row's text goes on after the title, so the title is matched as a prefix. A row that fits no
  // title gives undefined, which makes the comparison of the order fail.
  return rows.map((text) => TITLES.find((title) => text.startsWith(title)));
}

async function choose(title: string, option: string) {
  await chatRow(app.page, title).click({ button: "right" });
  await app.page.getByRole("menuitem", { name: option, exact: true }).click();
}

const mark = (title: string, name: string | RegExp) => chatRow(app.page, title).getByRole("img", { name });
const markAll = (count: number) => app.page.getByRole("button", { name: `Mark all as read (${count})` });
const input = (position: number) => chatWindow(app.page, position).locator("textarea");
const titleIn = (position: number, title: string) =>
  chatWindow(app.page, position).getByText(title, { exact: true }).first();
/**
 * Polled, because the focus may move only after the key press has resolved.
 */
const expectFocus = (control: Locator) =>
  expect.poll(() => control.evaluate((element) => element === document.activeElement)).toBe(true);

/**
 * Finds the notification by its text, so each call in a test needs a text of its own. Emma sends,
 * so the chat has to be one of hers.
 */
async function receiveNotification(groupId: string, text: string) {
  await service.steer.as(emma.id).send(groupId, text);
  return waitFor("a notification", () => app.notifications().find(({ body }) => body.includes(text)));
}

test("the list follows the messages, and is marked as read only when the service agrees", async () => {
  expect(await readOrder()).toEqual(TITLES);
  await mark(HIKE, "Unread: 3").waitFor();
  await markAll(4).waitFor();
  await photograph(app.page, "chat-list");

  await service.steer.as(emma.id).send(sampleChatIds.bookClub, "Chapter\nnine tonight");
  await chatRow(app.page, BOOKS).getByText("Chapter nine tonight").waitFor();
  await mark(BOOKS, "Unread: 1").waitFor();
  // The studio is pinned and stays on top; the book club rises from the last place to the one
  // below it.
  expect(await readOrder()).toEqual([STUDIO, BOOKS, daniel.name, HIKE, jihoon.name, linh.name]);

  // Meant for one request: the first click shows the error and leaves the mark, and the same click
  // afterwards succeeds.
  service.steer.fail("group/mark-as-read", { code: 500, message: "Not now" });
  await markAll(5).click();
  await app.page.getByText("Not now").waitFor();
  expect(await mark(BOOKS, "Unread: 1").count()).toBe(1);

  await markAll(5).click();
  await markAll(0).waitFor();
  expect(
    await chatList(app.page)
      .getByRole("img", { name: /^Unread/ })
      .count(),
  ).toBe(0);
});

test("the menu pins inside a search without moving other pins, mutes and leaves", async () => {
  await choose(HIKE, "Pin");
  await mark(HIKE, "Pinned").waitFor();

  const search = app.page.getByRole("searchbox", { name: "Search" });
  await search.fill("BOOK");
  await expect.poll(readOrder).toEqual([BOOKS]);
  await choose(BOOKS, "Pin");
  await mark(BOOKS, "Pinned").waitFor();
  // Positions count the whole list, not the search result: the book club is the only row found,
  // yet its pin is 5, its place among all six.
  expect(service.steer.requests("update-group-pin").at(-1)?.body).toEqual({
    channel_id: "DEFAULT",
    pins: [
      { group_id: sampleChatIds.studio, position: 0 },
      { group_id: sampleChatIds.hike, position: 2 },
      { group_id: sampleChatIds.bookClub, position: 5 },
    ],
  });
  await search.clear();
  await service.steer.as(linh.id).send(sampleChatIds.minaAndLinh, "Back on Monday");
  // The pins hold 0, 2 and 5. The others fill the gaps, newest message first: Linh at 1, Daniel at
  // 3, Jihoon at 4.
  await expect.poll(readOrder).toEqual([STUDIO, linh.name, HIKE, daniel.name, jihoon.name, BOOKS]);

  service.steer.fail("update-group-pin", { code: 500, message: "Not now" });
  await choose(HIKE, "Unpin");
  await app.page.getByText("Not now").waitFor();
  // `count()` looks once and does not wait, so the error has to be on screen before it.
  expect(await mark(HIKE, "Pinned").count()).toBe(1);

  await choose(daniel.name, "Turn notifications off");
  await mark(daniel.name, "Notifications off").waitFor();

  await chatRow(app.page, HIKE).click({ button: "right" });
  await app.page.getByRole("menuitem", { name: "Turn notifications on" }).waitFor();
  await photograph(app.page, "chat-list-menu");
  await app.page.getByRole("menuitem", { name: "Leave" }).click();
  await app.page.getByText(`Are you sure you want to leave ${HIKE}?`).waitFor();
  await photograph(app.page, "chat-list-leave");
  await app.page.getByRole("button", { name: "Confirm" }).click();
  await chatRow(app.page, HIKE).waitFor({ state: "detached" });
});

test("three windows fill in turn, and come back after a restart with what was missed", async () => {
  await openChat(app.page, STUDIO);
  await chatWindow(app.page).getByText("The first for me too.").waitFor();
  await photograph(app.page, "windows-one");
  await chooseWindowCount(app.page, 2);
  await openChat(app.page, daniel.name);
  await photograph(app.page, "windows-two");
  await chooseWindowCount(app.page, 3);
  await openChat(app.page, HIKE);
  await photograph(app.page, "windows-three");
  await openChat(app.page, jihoon.name);
  // The fourth chat finds three windows taken and replaces the studio in the first.
  const shown = [jihoon.name, daniel.name, HIKE];
  for (const [index, title] of shown.entries()) await titleIn(index + 1, title).waitFor();

  await app.quit();
  // Sent while no app is running, so the next start has to fetch it.
  await service.steer.as(daniel.id).send(sampleChatIds.minaAndDaniel, "Sent while you were away");
  app = await app.restart();
  for (const [index, title] of shown.entries()) await titleIn(index + 1, title).waitFor();
  await chatWindow(app.page, 2).getByText("Sent while you were away").waitFor();

  await mainMenu(app.page).getByRole("button", { name: "Chat myself" }).click();
  await app.page.getByRole("heading", { name: /Quillet/ }).waitFor();
  await photograph(app.page, "chat-list-memos");
  await openChat(app.page, "Ideas");
  // The memos have a window count of their own: 1, although the chats use 3.
  await app.page.getByRole("button", { name: "Chat windows: 1", pressed: true }).waitFor();

  await mainMenu(app.page).getByRole("button", { name: "Chat", exact: true }).click();
  await app.page.getByRole("separator", { name: "Width of the chat list" }).hover();
  await app.page.mouse.down();
  await app.page.mouse.move(100, 400);
  await app.page.mouse.up();
  // The pointer goes to x = 100, but the list stops shrinking at about 175. The precision of -1
  // accepts a difference below 5.
  expect((await chatList(app.page).boundingBox())?.width).toBeCloseTo(175, -1);
  await photograph(app.page, "chat-list-narrow");
});

test("a notification opens its chat, but not for the next user", async () => {
  await openChat(app.page, daniel.name);
  await mainMenu(app.page).getByRole("button", { name: "Chat myself" }).click();
  const notification = await receiveNotification(sampleChatIds.studio, "Is it printed?");
  await app.clickNotification(notification);
  await chatWindow(app.page).getByText("Is it printed?").waitFor();
  await chatRow(app.page, STUDIO).waitFor();
  await expectFocus(input(1));

  await signOut(app.page);
  // Clicked while nobody is signed in. The click must not be kept for the next user, hence the
  // count of 0 windows after Minh's sign-in.
  await app.clickNotification(notification);
  const ownChat = service.steer.addChat({ name: "Cycling", memberIds: [minh.id, emma.id], messages: 1 });
  await signIn(app.page, minh);
  await chatRow(app.page, "Cycling").waitFor();
  await waitFor("the socket", () => service.steer.isRegistered(minh.id));
  expect(await chatWindow(app.page).count()).toBe(0);

  await chooseWindowCount(app.page, 2);
  await app.clickNotification(await receiveNotification(ownChat, "Ride on Sunday?"));
  await titleIn(1, "Cycling").waitFor();
  // Listening starts before the click, or the line could be missed. It also shows that the click
  // has been dealt with; without it, the two counts below could pass too early.
  const refusal = app.page.waitForEvent("console", (line) => line.text().includes("fetchGroupDetail"));
  await app.clickNotification(notification);
  await refusal;
  expect(await titleIn(1, "Cycling").count()).toBe(1);
  expect(await app.page.getByText(STUDIO).count()).toBe(0);
});

test("the keyboard alone opens chats, goes round the windows and reaches the rest", async () => {
  const { keyboard } = app.page;
  await chooseWindowCount(app.page, 3);
  await markAll(4).focus();
  await keyboard.press("Tab");
  await expectFocus(chatList(app.page));

  // ArrowUp stays on the first row, so ArrowDown reaches index 1, Daniel; going round the end
  // would lead to the studio. In the same way, End and ArrowDown further down stay at index 5, and
  // ArrowUp gives 4, Linh.
  for (const key of ["ArrowUp", "ArrowDown", "Enter"]) await keyboard.press(key);
  await titleIn(1, daniel.name).waitFor();
  await expectFocus(input(1));
  await keyboard.press("Tab");
  await expectFocus(chatList(app.page));
  for (const key of ["End", "ArrowDown", "ArrowUp", "Space"]) await keyboard.press(key);
  await titleIn(2, linh.name).waitFor();
  await expectFocus(input(2));

  // Starts from the second window's field. Of the three windows chosen, the empty one is no stop
  // on the way.
  for (const stop of [chatList(app.page), input(1), input(2), chatList(app.page)]) {
    await keyboard.press("Tab");
    await expectFocus(stop);
  }
  await photograph(app.page, "chat-list-keyboard");

  // The list still stands on Linh at index 4, so this reaches Jihoon at 3, whom the menu then
  // pins.
  await keyboard.press("ArrowUp");
  await keyboard.press("Shift+F10");
  await app.page.getByRole("menu").waitFor();
  await keyboard.press("Tab");
  await expectFocus(app.page.getByRole("menuitem", { name: "Pin" }));
  await keyboard.press("Enter");
  await mark(jihoon.name, "Pinned").waitFor();
  await expectFocus(chatList(app.page));
  // The Enter that chose the menu entry must not reach the list as well, where it would open a
  // chat in the free window.
  expect(await chatWindow(app.page, 3).count()).toBe(0);

  await keyboard.press("Shift+Tab");
  await expectFocus(app.page.getByRole("button", { name: /^Mark all as read/ }));
});

test("of 2,000 chats only those in view are drawn, and the last can be opened", async () => {
  service.steer.addGroups([mina.id, emma.id], 2_000);
  // Its last message is from January 2020, which puts it at the end of the list.
  service.steer.addChat({ name: "Oldest", memberIds: [mina.id, emma.id], messages: 1, endsAt: Date.UTC(2020, 0) });
  // The new chats are to appear once the app has connected again.
  service.steer.cutSocket(mina.id);
  await chatRow(app.page, "Group 1").waitFor();
  expect(await chatList(app.page).getByRole("option").count()).toBeLessThan(40);

  await chatList(app.page).focus();
  await app.page.keyboard.press("End");
  await app.page.keyboard.press("Enter");
  await titleIn(1, "Oldest").waitFor();
  // Being drawn is not enough: the row's top edge has to lie within the window's height.
  expect((await chatRow(app.page, "Oldest").boundingBox())?.y).toBeLessThan(await app.page.evaluate(() => innerHeight));
});
