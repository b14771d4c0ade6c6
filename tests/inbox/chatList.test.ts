/** The tests share one app and one service, so none of them relies on the initial list. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, emma, jihoon, linh, mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { chatList, chatRow, chatWindow, chooseWindowCount, messageField, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, onTestFinished, test } from "vitest";

const STUDIO = "Design studio";
const HIKE = "Weekend hike";
const BOOKS = "Book club";
const PRINTER = "Printer talk";

let service: LocalService;
let firstRun: RunningApp;
let app: RunningApp;

beforeAll(async () => {
  service = await startService();
  // A restart replaces `app`, while `firstRun` keeps the app that is closed at the end.
  firstRun = await launchApp({ service });
  app = firstRun;
  await signIn(app.page, mina);
});

/** Opening the memos resets the chat windows to a single empty one. */
beforeEach(async () => {
  await menuEntry("Chat myself").click();
  await menuEntry("Chat").click();
  await chatRow(app.page, BOOKS).waitFor();
  // The tests send messages at the service and expect them in the app, which needs a connected
  // socket. It also confirms that Mina is the one signed in.
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
});

afterAll(async () => {
  await firstRun?.close();
  await service.close();
});

/**
 * Gives the titles from top to bottom, but only of the rows that are drawn. In a long list these
 * are just the ones near the view.
 */
function readOrder() {
  // A row's first text is its title.
  return chatList(app.page)
    .getByRole("option")
    .evaluateAll((rows) =>
      rows.map((row) => document.createTreeWalker(row, NodeFilter.SHOW_TEXT).nextNode()?.textContent ?? ""),
    );
}

/**
 * The option is matched exactly, because "Pin" would otherwise also find "Unpin".
 */
async function choose(title: string, option: string) {
  await chatRow(app.page, title).click({ button: "right" });
  await app.page.getByRole("menuitem", { name: option, exact: true }).click();
}

const menuEntry = (name: string) => mainMenu(app.page).getByRole("button", { name, exact: true });
const button = (name: string | RegExp) => app.page.getByRole("button", { name, exact: true });
/**
 * Pins, mutes and unread counts are images in the row, told apart by their accessible names.
 */
const mark = (title: string, name: string | RegExp) => chatRow(app.page, title).getByRole("img", { name });
const markAll = () => button(/^Mark all as read/);
const input = (position: number) => messageField(app.page, position);
const titleIn = (position: number, title = "") =>
  chatWindow(app.page, position).getByRole("heading", { name: title, exact: true });
/**
 * Polled, because the focus often moves a moment after the key or click that causes it.
 */
const expectFocus = (control: Locator) =>
  expect.poll(() => control.evaluate((element) => element === document.activeElement)).toBe(true);

/**
 * Finds the first notification that contains the text, so each test needs a text of its own; an
 * earlier one with the same words would be returned instead.
 */
async function receiveNotification(groupId: string, text: string) {
  await service.steer.as(emma.id).send(groupId, text);
  return waitFor("a notification", () => app.notifications().find(({ body }) => body.includes(text)));
}

/** Signs in as Minh until the end of the test. */
async function becomeMinh(whileSignedOut?: () => Promise<void>) {
  await signOut(app.page);
  // Runs while nobody is signed in, between Mina's sign-out and Minh's sign-in.
  await whileSignedOut?.();
  await signIn(app.page, minh);
  // Mina is signed in again even if the test fails, since the tests after it begin in her list.
  onTestFinished(async () => {
    await signOut(app.page);
    await signIn(app.page, mina);
  });
  await waitFor("the socket", () => service.steer.isRegistered(minh.id));
}

test("the list follows the messages, and only what the service has marked counts as read", async () => {
  await photograph(app.page, "chat-list");
  // The line break in the message has to appear as a space in the row.
  await service.steer.as(daniel.id).send(sampleChatIds.minaAndDaniel, "Chapter\nnine tonight");
  await chatRow(app.page, daniel.name).getByText("Chapter nine tonight").waitFor();
  await service.steer.as(jihoon.id).send(sampleChatIds.minaAndJihoon, "Lunch?");
  // Design studio is pinned and stays on top, so the newest message lifts Jihoon's chat to the
  // second place only.
  await expect.poll(async () => (await readOrder()).slice(0, 2)).toEqual([STUDIO, jihoon.name]);

  // If the service refuses, the unread mark must stay, as the app may not count as read what the
  // service has not marked.
  service.steer.fail("group/mark-as-read", { code: 500, message: "Not now" });
  await markAll().click();
  await app.page.getByText("Not now").waitFor();
  expect(await mark(jihoon.name, "Unread: 1").count()).toBe(1);

  // The answer is held back so that Daniel's message arrives while the marking is under way. It
  // must still count as unread afterwards, which leaves exactly 1.
  const answer = service.steer.hold("group/mark-as-read");
  await markAll().click();
  await answer.arrived;
  await service.steer.as(daniel.id).send(sampleChatIds.minaAndDaniel, "One more thing");
  await chatRow(app.page, daniel.name).getByText("One more thing").waitFor();
  answer.release();
  await mark(jihoon.name, /^Unread/).waitFor({ state: "detached" });
  await button("Mark all as read (1)").waitFor();
  await mark(daniel.name, "Unread: 1").waitFor();
});

test("the menu pins inside a search without moving other pins, mutes and leaves", async () => {
  const printer = service.steer.addChat({ name: PRINTER, memberIds: [emma.id, mina.id] });
  await service.steer.as(emma.id).send(printer, "Out of toner");
  await chatRow(app.page, PRINTER).waitFor();
  // The order before any pinning is the measure for all the positions below.
  const order = await readOrder();
  await choose(HIKE, "Pin");
  await mark(HIKE, "Pinned").waitFor();

  const search = app.page.getByRole("searchbox", { name: "Search" });
  // The capitals show that the search ignores case.
  await search.fill("BOOK");
  await expect.poll(readOrder).toEqual([BOOKS]);
  await choose(BOOKS, "Pin");
  await mark(BOOKS, "Pinned").waitFor();
  // The positions are those of the whole list. Book club stands at 0 among the search results, yet
  // must be sent with its index in the full order, and the two earlier pins must go along
  // unchanged.
  expect(service.steer.requests("update-group-pin").at(-1)?.body).toEqual({
    channel_id: "DEFAULT",
    pins: [
      { group_id: sampleChatIds.studio, position: 0 },
      { group_id: sampleChatIds.hike, position: order.indexOf(HIKE) },
      { group_id: sampleChatIds.bookClub, position: order.indexOf(BOOKS) },
    ],
  });
  await search.clear();
  // A new message lifts Linh's chat to the place right under Design studio. The pinned hike must
  // keep its index while others move past it.
  await service.steer.as(linh.id).send(sampleChatIds.minaAndLinh, "Back on Monday");
  await expect.poll(async () => (await readOrder())[1]).toBe(linh.name);
  expect((await readOrder()).indexOf(HIKE)).toBe(order.indexOf(HIKE));

  // A refused unpinning must leave the pin in view.
  service.steer.fail("update-group-pin", { code: 500, message: "Stays pinned" });
  await choose(HIKE, "Unpin");
  await app.page.getByText("Stays pinned").waitFor();
  expect(await mark(HIKE, "Pinned").count()).toBe(1);

  await choose(PRINTER, "Turn notifications off");
  await mark(PRINTER, "Notifications off").waitFor();

  await chatRow(app.page, PRINTER).click({ button: "right" });
  // The menu offers the opposite of the present state, so this entry proves that the muting has
  // reached it.
  await app.page.getByRole("menuitem", { name: "Turn notifications on" }).waitFor();
  await photograph(app.page, "chat-list-menu");
  await app.page.getByRole("menuitem", { name: "Leave" }).click();
  await app.page.getByText(`Are you sure you want to leave ${PRINTER}?`).waitFor();
  await button("Confirm").click();
  await chatRow(app.page, PRINTER).waitFor({ state: "detached" });
});

test("three windows fill in turn, and come back after a restart with what was missed", async () => {
  await openChat(app.page, STUDIO);
  await chatWindow(app.page).getByText("The first for me too.").waitFor();
  await photograph(app.page, "windows-one");
  await chooseWindowCount(app.page, 2);
  await openChat(app.page, daniel.name);
  await photograph(app.page, "windows-two");
  await chooseWindowCount(app.page, 3);
  await chatRow(app.page, HIKE).hover();
  await app.page.mouse.down();
  // The first move only begins the drag.
  for (let move = 0; move < 2; move++) await app.page.getByText("Click on the chat room you wish to check").hover();
  // The hint appears once the drag is over the window, so the button is released only then.
  await app.page.getByText("Drop the chat here to open it").waitFor();
  await app.page.mouse.up();
  await titleIn(3, HIKE).waitFor();
  await chatWindow(app.page, 3).getByRole("article").last().waitFor();
  await photograph(app.page, "windows-three");
  // All three windows are taken, so the next chat replaces the one in the first, and the other two
  // stay as they are.
  await openChat(app.page, linh.name);
  const shown = [linh.name, daniel.name, HIKE];
  for (const [index, title] of shown.entries()) await titleIn(index + 1, title).waitFor();

  // The app is gone before Daniel writes, so his message can be learned of only after the restart.
  await app.quit();
  await service.steer.as(daniel.id).send(sampleChatIds.minaAndDaniel, "Sent while you were away");
  app = await app.restart();
  for (const [index, title] of shown.entries()) await titleIn(index + 1, title).waitFor();
  await chatWindow(app.page, 2).getByText("Sent while you were away").waitFor();

  await menuEntry("Chat myself").click();
  await app.page.getByRole("heading", { name: /Quillet/ }).waitFor();
  await photograph(app.page, "chat-list-memos");
  await openChat(app.page, "Ideas");
  // Opening a memo folder takes the app back from three windows to one.
  await app.page.getByRole("button", { name: "Chat windows: 1", pressed: true }).waitFor();
});

test("the divider narrows the list down to its least width, and back", async () => {
  // Each pair holds the x at which the divider is let go and the width that the list must then
  // have. Going to 100 would make it narrower than 175, where it has to stop.
  for (const [x, width] of [
    [100, 175],
    [600, 375],
  ] as const) {
    await app.page.getByRole("separator", { name: "Width of the chat list" }).hover();
    await app.page.mouse.down();
    await app.page.mouse.move(x, 400);
    await app.page.mouse.up();
    // The precision of -1 allows a difference of just under 5 pixels.
    expect((await chatList(app.page).boundingBox())?.width).toBeCloseTo(width, -1);
    await photograph(app.page, `chat-list-${width}`);
  }
});

test("in a narrow window the list gives way first, and the chat that has the keyboard is scrolled to", async () => {
  const session = await app.context.newCDPSession(app.page);
  // The emulated size belongs to this session, so detaching it gives the later tests their usual
  // window back.
  onTestFinished(() => session.detach());
  const setWidth = (width: number) =>
    session.send("Emulation.setDeviceMetricsOverride", { width, height: 512, deviceScaleFactor: 1, mobile: false });
  // Looks at two points, 8 pixels inside the left and right edges and 10 below the top. Outside
  // the view no element is found there, and under a cover a foreign one, so a chat that is cut off
  // or covered on either side is not whole.
  const isWhole = (part: Locator) =>
    part.evaluate((element) => {
      const { left, right, top } = element.getBoundingClientRect();
      return [left + 8, right - 8].every((x) => element.contains(document.elementFromPoint(x, top + 10)));
    });
  const listWidth = async () => (await chatList(app.page).boundingBox())?.width;

  await chooseWindowCount(app.page, 3);
  await setWidth(790);
  // The three windows do not all fit, so each chat must be scrolled into view as it is opened.
  for (const [index, title] of [STUDIO, HIKE, BOOKS].entries()) {
    await openChat(app.page, title);
    await expect.poll(() => isWhole(chatWindow(app.page, index + 1))).toBe(true);
  }
  // The list must have shrunk to its least width before any chat is pushed out of view.
  expect(await listWidth()).toBeLessThanOrEqual(175);
  await setWidth(683);
  // The chat opened last has the keyboard, so it must stay whole when the window gets narrower
  // still.
  await expect.poll(() => isWhole(chatWindow(app.page, 3))).toBe(true);
  await setWidth(790);
  // Tab leads from the list to the first window, which was scrolled away and has to come back into
  // view.
  await chatList(app.page).press("Tab");
  await expect.poll(() => isWhole(chatWindow(app.page, 1))).toBe(true);

  await chooseWindowCount(app.page, 1);
  // With a single chat there is room again, so the list must widen by itself.
  await expect.poll(listWidth).toBeGreaterThan(350);
  await setWidth(620);
  await chatWindow(app.page).getByRole("searchbox").fill("poster");
  await app.page.keyboard.press("Enter");
  const results = app.page.getByRole("region", { name: "Search Results" });
  await results.focus();
  // Giving the results the focus must not scroll the chat out of its place. Escape then closes
  // them and returns the keyboard to the message field.
  expect(await isWhole(chatWindow(app.page))).toBe(true);
  await app.page.keyboard.press("Escape");
  await results.waitFor({ state: "detached" });
  await expectFocus(input(1));
});

test("Korean wraps between words, and a run without spaces stays in its window", async () => {
  const words = Array.from({ length: 30 }, () => "진행하겠습니다");
  // Six syllables, thirty times: 180 characters without a space at which a line could end.
  const run = "띄어쓰기없음".repeat(30);
  const { send } = service.steer.as(linh.id);
  await openChat(app.page, linh.name);
  for (const text of [words.join(" "), run]) await send(sampleChatIds.minaAndLinh, text);

  const sentence = chatWindow(app.page).getByText(words.join(" "));
  const linesOfWords = await sentence.evaluate((element) => {
    const text = document.createTreeWalker(element, NodeFilter.SHOW_TEXT).nextNode() ?? element;
    // Puts a range around each word. A range has one rectangle for each line it touches, so a word
    // broken across two lines gives 2 where 1 is expected.
    return [...element.textContent.matchAll(/\S+/g)].map(({ index, 0: word }) => {
      const range = new Range();
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      return range.getClientRects().length;
    });
  });
  expect(linesOfWords).toEqual(words.map(() => 1));
  const runText = chatWindow(app.page).getByText(run);
  // `scrollWidth` also counts what sticks out of the element. With the text at 500, 400 wide, in a
  // page of 1200, the result is -300; anything from 0 up would reach past the page's edge.
  const overflow = await runText.evaluate((text) => text.getBoundingClientRect().left + text.scrollWidth - innerWidth);
  expect(overflow).toBeLessThan(0);
});

test("a folder shows its support chats, gives its link, and is deleted by its owner or left by the others", async () => {
  const { addFolder, cutSocket } = service.steer;
  const customerIds = [minh.id, linh.id];
  const shop = addFolder({
    name: "Shop",
    feeType: "FREE",
    hours: ["09:00", "18:00"],
    staffIds: [mina.id],
    customerIds,
  });
  addFolder({ name: "Agency", feeType: "PAID", staffIds: [emma.id, mina.id], customerIds: [jihoon.id] });
  // The socket is cut once both folders exist. They must then turn up in the menu without a reload
  // or a new sign-in.
  cutSocket(mina.id);

  await menuEntry("Shop").click();
  await chatRow(app.page, minh.name).getByText("09:00 - 18:00").waitFor();
  // One mark for each of the two customers, whose support chats Mina answers.
  expect(await chatList(app.page).getByRole("img", { name: "You answer as staff" }).count()).toBe(2);
  await openChat(app.page, minh.name);
  await button("Copy link").click();
  await app.page.getByText("Copied successfully!").waitFor();
  await photograph(app.page, "chat-list-folder");
  // Pasting into the message field is how the test reads what the button has put on the clipboard.
  await input(1).press("ControlOrMeta+V");
  await expect.poll(() => input(1).inputValue()).toBe(`https://quillet.example/folder/${shop}`);

  // Mina is the sole staff of Shop and deletes it, while in Agency Emma is listed before her, and
  // she can just leave. Either way the menu entry goes and the app returns to the ordinary chats.
  for (const [folder, ending, confirmation] of [
    ["Shop", "Delete Chat Room", "Agree"],
    ["Agency", "Leave", "Leave"],
  ] as const) {
    await menuEntry(folder).click();
    await button(ending).click();
    await app.page.locator("[aria-modal]").getByRole("button", { name: confirmation }).click();
    await menuEntry(folder).waitFor({ state: "detached" });
    await chatRow(app.page, BOOKS).waitFor();
  }
});

test("the keyboard alone opens chats, goes round the windows and reaches the rest", async () => {
  const { keyboard } = app.page;
  const order = await readOrder();
  await chooseWindowCount(app.page, 3);
  await markAll().focus();
  await keyboard.press("Tab");
  await expectFocus(chatList(app.page));
  // With the focus nowhere, an arrow key must bring it back to the list.
  await chatList(app.page).blur();
  await keyboard.press("ArrowDown");
  await expectFocus(chatList(app.page));

  // ArrowUp on the first row must stay there. If it went round to the last, ArrowDown would return
  // to the first row and Enter would open order[0] instead of order[1].
  for (const key of ["Home", "ArrowUp", "ArrowDown", "Enter"]) await keyboard.press(key);
  await titleIn(1, order[1]).waitFor();
  await expectFocus(input(1));
  await keyboard.press("Tab");
  await expectFocus(chatList(app.page));
  // The same at the other end: ArrowDown stays on the last row, and ArrowUp leads to the one
  // before it. Space opens a chat just as Enter does.
  for (const key of ["End", "ArrowDown", "ArrowUp", "Space"]) await keyboard.press(key);
  await titleIn(2, order.at(-2)).waitFor();
  await expectFocus(input(2));

  // Tab goes in a circle through the list and the open windows. It starts in the second window, so
  // the list comes next.
  for (const stop of [chatList(app.page), input(1), input(2), chatList(app.page)]) {
    await keyboard.press("Tab");
    await expectFocus(stop);
  }
  await photograph(app.page, "chat-list-keyboard");

  await keyboard.press("Home");
  await keyboard.press("Shift+F10");
  // The first row is the pinned Design studio, so its menu begins with Unpin. One step down is the
  // entry that turns its notifications off.
  await expectFocus(app.page.getByRole("menuitem", { name: "Unpin" }));
  await keyboard.press("ArrowDown");
  await keyboard.press("Enter");
  await mark(STUDIO, "Notifications off").waitFor();
  await expectFocus(chatList(app.page));
  // Choosing from the menu must not also open the chat.
  expect(await chatWindow(app.page, 3).count()).toBe(0);

  await keyboard.press("Shift+Tab");
  await expectFocus(markAll());

  const search = app.page.getByRole("searchbox", { name: "Search", exact: true });
  // ArrowDown leads from the search field to the single result, and Enter opens it in the third
  // window, the next one free.
  await search.fill(STUDIO);
  for (const key of ["ArrowDown", "Enter"]) await keyboard.press(key);
  await titleIn(3, STUDIO).waitFor();
  await search.clear();
});

test("a notification opens its chat, but not for the next user", async () => {
  // Starts among the memos, so the notification also has to bring back the list to which its chat
  // belongs.
  await menuEntry("Chat myself").click();
  const notification = await receiveNotification(sampleChatIds.bookClub, "Is it printed?");
  await app.clickNotification(notification);
  await chatWindow(app.page).getByText("Is it printed?").waitFor();
  await chatRow(app.page, BOOKS).waitFor();
  await expectFocus(input(1));

  const ownChat = service.steer.addChat({ name: "Cycling", memberIds: [minh.id, emma.id], messages: 1 });
  // The click comes while nobody is signed in. It must not be kept and carried out for Minh, who
  // is not in the book club.
  await becomeMinh(() => app.clickNotification(notification));
  expect(await chatWindow(app.page).count()).toBe(0);

  await chooseWindowCount(app.page, 2);
  await app.clickNotification(await receiveNotification(ownChat, "Ride on Sunday?"));
  await titleIn(1, "Cycling").waitFor();
  // The wait is set up before the click, or the line could be missed. It shows that the click has
  // been handled; without it, the two checks below could pass before anything had happened.
  const refusal = app.page.waitForEvent("console", (line) => line.text().includes("fetchGroupDetail"));
  await app.clickNotification(notification);
  await refusal;
  // The refused chat must not take the place of the one that is open, nor may its name appear
  // anywhere.
  expect(await titleIn(1, "Cycling").count()).toBe(1);
  expect(await app.page.getByText(BOOKS).count()).toBe(0);
});

test("of 2,000 chats only those in view are drawn, and the list keeps its place", async () => {
  service.steer.addGroups([minh.id, emma.id], 2_000);
  // Its last message is from the start of 2020, so it belongs at the very end, below the 2,000
  // groups.
  service.steer.addChat({ name: "Oldest", memberIds: [minh.id, emma.id], messages: 1, endsAt: Date.UTC(2020, 0) });
  await becomeMinh();
  await chatRow(app.page, "Group 1").waitFor();
  expect(await chatList(app.page).getByRole("option").count()).toBeLessThan(40);

  // Repeated, because the groups are stored in portions, and the list still grows.
  const reachOldest = async () => {
    await chatList(app.page).press("End");
    return chatRow(app.page, "Oldest").isVisible();
  };
  await expect.poll(reachOldest, { timeout: 60_000 }).toBe(true);
  await chatList(app.page).press("End");
  await app.page.keyboard.press("Enter");
  await titleIn(1, "Oldest").waitFor();
  const place = await chatRow(app.page, "Oldest").boundingBox();
  // The last row must end at the window's lower edge, to within 5 pixels.
  expect(place && place.y + place.height).toBeCloseTo(await app.page.evaluate(() => innerHeight), -1);

  await choose("Oldest", "Turn notifications off");
  await mark("Oldest", "Notifications off").waitFor();
  // `preventScroll` keeps this focus from moving anything itself, so a list that jumps can only
  // have been moved by the Tab that follows.
  await markAll().evaluate((element) => element.focus({ preventScroll: true }));
  await app.page.keyboard.press("Tab");
  await expectFocus(chatList(app.page));
  // Neither the changed row nor the returning focus may have moved the list by even a pixel.
  expect(await chatRow(app.page, "Oldest").boundingBox()).toEqual(place);
});
