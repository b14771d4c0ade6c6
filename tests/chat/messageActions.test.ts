/** Two people use the actions on messages. Mina has two chat windows: the chat about the poster and the picnic's. */
import { startService } from "@local/service/startService";
import { chatWindow, chooseWindowCount, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { afterAll, afterEach, beforeAll, expect, test } from "vitest";

/**
 * One service and two apps last through the whole file, so messages from earlier tests remain in
 * the chats. Each test therefore looks for texts of its own.
 */
const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel, jihoon] = service.accounts;
const posterId = steer.addChat({ name: "Poster", memberIds: [jihoon.id, mina.id, daniel.id], messages: 0 });
const picnicId = steer.addChat({ name: "Picnic", memberIds: [mina.id, daniel.id], messages: 0 });
const RECALLED = "Message has been recalled.";

/**
 * This stays empty if launching fails, so afterAll can still go through it and reach
 * service.close().
 */
let apps: RunningApp[] = [];
let atMina: Locator;
let atMinaPicnic: Locator;
let atDaniel: Locator;

beforeAll(async () => {
  const [first, second] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  apps = [first, second];
  await Promise.all([signIn(first.page, mina), signIn(second.page, daniel)]);
  await chooseWindowCount(first.page, 2);
  for (const title of ["Poster", "Picnic"]) await openChat(first.page, title);
  await openChat(second.page, "Poster");
  // The title is matched at the start of the window's text, so a mention of it further down
  // doesn't count. Locators are resolved again at each use and keep working when the window is
  // redrawn.
  const windowOf = (title: string) =>
    first.page.getByRole("region", { name: /^Chat window/ }).filter({ hasText: new RegExp(`^${title}`) });
  atMina = windowOf("Poster");
  atMinaPicnic = windowOf("Picnic");
  atDaniel = chatWindow(second.page);
});

// A fault that was set but not used up would otherwise hit a request of the next test.
afterEach(() => steer.clearFaults());

afterAll(async () => {
  // The apps close before the service they are connected to.
  await Promise.all(apps.map((app) => app.close()));
  await service.close();
});

const input = (chat: Locator) => chat.getByRole("textbox", { name: /^Message to / });
const button = (within: Locator | Page, name: string | RegExp) => within.getByRole("button", { name });
/**
 * This is true for the element itself and not for something inside it, unlike a check with
 * contains().
 */
const isFocused = (element: Locator) => element.evaluate((node) => node === document.activeElement);
const menuEntries = (page: Page) => page.getByRole("menuitem").allInnerTexts();
/**
 * This asks the service and not the screen: an empty list means that no message with exactly this
 * text is in the poster chat.
 */
const delivered = (text: string) => steer.messages(posterId).filter(({ content }) => content.message === text);

/** The first message with that text, because replies to it contain the text as well. */
const message = (chat: Locator, text: string) => chat.getByRole("article").filter({ hasText: text }).first();

/**
 * evaluateAll passes an empty array when the row isn't in the page, where evaluate would wait for
 * it. A missing row thus counts as out of view at once.
 */
const isInView = (row: Locator) =>
  row.evaluateAll(([node]) => {
    const { left = 0, top = -1 } = node?.getBoundingClientRect() ?? {};
    // The element drawn at a point just inside the row's corner must belong to the row, so a
    // covered row doesn't count either. With the row's top at -40 the point lies at -30, outside
    // the window; elementFromPoint then gives null, and contains(null) is false.
    return node?.contains(document.elementFromPoint(left + 5, top + 10)) ?? false;
  });

/**
 * This returns without waiting for the message to be sent, so callers wait for its effect
 * themselves.
 */
async function send(chat: Locator, text: string): Promise<void> {
  await input(chat).fill(text);
  await input(chat).press("Enter");
}

async function openMenu(row: Locator): Promise<void> {
  await row.click({ button: "right" });
  await row.page().getByRole("menu").waitFor();
}

async function choose(row: Locator, entry: string): Promise<void> {
  await openMenu(row);
  await row.page().getByRole("menuitem", { name: entry }).click();
}

test("a recall hits its own chat only, and leaves the text nowhere", async () => {
  steer.as(mina.id).send(picnicId, "Bring blankets");
  const secret = steer.as(mina.id).send(posterId, "The budget is 900");
  // This secures the setup: both messages have the same number in their chats. A recall that went
  // by the number alone could then hit "Bring blankets".
  expect(secret.message_id).toBe(steer.messages(picnicId).length);
  // The reply quotes the text, so the recall has to remove it in two places.
  await choose(message(atDaniel, "The budget is 900"), "Reply");
  await send(atDaniel, "Noted");
  await message(atMina, "Noted").waitFor();

  await choose(message(atMina, "The budget is 900"), "Recall");
  // The cancelled recall must send nothing. Had it done so, the list of recall requests below
  // would have two entries instead of one.
  await button(atMina.page(), "Cancel").click();
  await choose(message(atMina, "The budget is 900"), "Recall");
  await button(atMina.page(), "Confirm").click();

  for (const chat of [atMina, atDaniel]) {
    // Two per window: the recalled message and the quote in "Noted". Polling for them first makes
    // sure the recall has arrived before the old text is counted.
    await expect.poll(() => chat.getByText(RECALLED).count()).toBe(2);
    expect(await chat.page().getByText("The budget is 900").count()).toBe(0);
  }
  expect(steer.requests("message/recall").map(({ body }) => body.group_id)).toEqual([posterId]);
  expect(await message(atMinaPicnic, "Bring blankets").count()).toBe(1);
});

test("an answer leads to its question, and back", async () => {
  steer.as(jihoon.id).send(posterId, "Which paper shall we take?");
  await choose(message(atMina, "Which paper"), "Reply");
  // The reply has been started once the field has the focus; text sent earlier could go out
  // without its question.
  await expect.poll(() => isFocused(input(atMina))).toBe(true);
  // Thirty messages put enough distance between question and answer that the two are not in view
  // together, which the check after the jump relies on.
  for (let count = 1; count <= 30; count++) steer.as(jihoon.id).send(posterId, `Sample ${count}`);
  await send(atMina, "The matte one");

  const answer = message(atDaniel, "The matte one");
  await button(answer, `Reply to ${jihoon.name} Which paper shall we take?`).click();
  await expect.poll(() => isInView(message(atDaniel, "Which paper"))).toBe(true);
  expect(await isInView(answer)).toBe(false);
  await button(atDaniel, "Return to Read Message").click();
  await expect.poll(() => isInView(answer)).toBe(true);
});

test("an edit reaches the other side with its mark, and only the author is offered it", async () => {
  await send(atMina, "Printing on Thursday");
  await openMenu(message(atDaniel, "Printing on Thursday"));
  // The last six entries are cut off before comparing. The rest is compared in full, so an Edit or
  // Recall offered to Daniel here would fail the test.
  expect((await menuEntries(atDaniel.page())).slice(0, -6)).toEqual([
    "Reply",
    "Chat myself",
    "Add to Planner",
    "Register as Post",
    "Copy",
    "Forward",
    "Bookmark",
  ]);
  await atDaniel.page().keyboard.press("Escape");

  await choose(message(atMina, "Printing on Thursday"), "Edit");
  // The old text appears in the field once editing has begun. Filling it before that could send a
  // new message, or have the new text overwritten.
  await expect.poll(() => input(atMina).inputValue()).toBe("Printing on Thursday");
  await send(atMina, "Printing on Friday");
  await message(atDaniel, "Printing on Friday").getByRole("img", { name: "Edited" }).waitFor();
  expect(await atDaniel.getByText("Printing on Thursday").count()).toBe(0);
});

test("reactions add up, and tell who gave them", async () => {
  const { message_id } = steer.as(jihoon.id).send(posterId, "The proofs have come");
  await choose(message(atMina, "The proofs"), "❤");
  // Waiting here lets Mina's reaction reach Daniel before he adds his own.
  await button(message(atDaniel, "The proofs"), "People Who Reacted: 1").waitFor();
  await choose(message(atDaniel, "The proofs"), "👍");
  steer.as(jihoon.id).react(posterId, message_id, "👍");

  // One ❤ and two 👍 make three. The 👍 comes first because it has more votes, although the ❤ was
  // given earlier.
  await button(message(atMina, "The proofs"), "People Who Reacted: 3 👍 ❤").click();
  const detail = atMina.page().getByRole("dialog", { name: "People Who Reacted" });
  await detail.getByText(`${mina.name} (Me)`).waitFor();
  await photograph(atMina.page(), "message-reactions");
  await detail.getByRole("tab", { name: "👍 2" }).click();
  // Mina gave the ❤, so her name must leave the list under 👍. Waiting for that also shows that the
  // tab has changed before the other names are looked up.
  await detail.getByText(mina.name).waitFor({ state: "detached" });
  for (const { name } of [daniel, jihoon]) await detail.getByText(name, { exact: true }).waitFor();
  await atMina.page().keyboard.press("Escape");
});

test("receipts name who has not read yet; neither they nor the pointer change a row's height", async () => {
  await send(atMina, "Has everybody seen this?");
  // Daniel's click makes him a reader. Of the three members that leaves Jihoon, as the author
  // isn't counted.
  await input(atDaniel).click();
  const row = message(atMina, "Has everybody seen this?");
  const height = () => row.evaluate((node) => node.getBoundingClientRect().height);
  const firstHeight = await height();

  await button(row, "Unread: 1").click();
  const unread = atMina.page().getByRole("dialog", { name: "Unread" }).getByRole("listitem");
  await expect.poll(() => unread.allInnerTexts()).toEqual([jihoon.name]);
  await photograph(atMina.page(), "message-unread");
  await atMina.page().keyboard.press("Escape");

  steer.as(jihoon.id).see(posterId);
  // The mark goes once the last member has read the message. The height is then compared with the
  // pointer on the row, so both changes are covered by one measurement.
  await button(row, /^Unread/).waitFor({ state: "detached" });
  await row.hover();
  expect(await height()).toBe(firstHeight);
});

test("the keyboard alone reacts and replies", async () => {
  const { keyboard } = atMina.page();
  const press = async (keys: string) => {
    // Keys are separated by spaces and pressed one after the other: "ArrowUp ArrowRight Enter" is
    // three presses.
    for (const key of keys.split(" ")) await keyboard.press(key);
  };
  steer.as(jihoon.id).send(posterId, "Frames or clips?");
  steer.as(jihoon.id).send(posterId, "No hurry");
  // "No hurry" must be drawn before the keys start, because the ArrowUp below goes from this last
  // row to the question above it.
  await expect.poll(() => isInView(message(atMina, "No hurry"))).toBe(true);
  const menuButton = button(message(atMina, "Frames or clips?"), /Message actions$/);

  await input(atMina).focus();
  const isInRow = () => atMina.page().evaluate(() => document.activeElement?.closest("article") !== null);
  // The number of controls between field and messages isn't fixed here, so Shift+Tab repeats until
  // the focus is in a row. After ten stops the loop gives up, and the focus check below reports
  // it.
  for (let stops = 0; stops < 10 && !(await isInRow()); stops++) await press("Shift+Tab");
  await press("ArrowUp");
  expect(await isFocused(menuButton)).toBe(true);

  await press("Enter");
  await atMina.page().getByRole("menu").waitFor();
  await press("ArrowUp ArrowRight Enter");
  await button(message(atDaniel, "Frames or clips?"), "People Who Reacted: 1 👍").waitFor();

  // Nothing sets the focus in between, so this Enter opens the menu again only if the focus
  // returned to the button after the reaction. The next Enter takes the entry focused on opening,
  // which is Reply.
  await press("Enter");
  await atMina.page().getByRole("menu").waitFor();
  await press("Enter");
  await expect.poll(() => isFocused(input(atMina))).toBe(true);
  // The line break is typed as the Enter key and sends the message.
  await keyboard.type("Clips, please\n");
  await button(message(atDaniel, "Clips, please"), /Frames or clips\?/).waitFor();
});

test("Tab passes the messages by one row, and a recall leaves the focus among them", async () => {
  const page = atMina.page();
  const list = atMina.getByRole("region", { name: /^Messages in / });
  steer.as(jihoon.id).send(posterId, "Before");
  steer.as(mina.id).send(posterId, "Between");
  steer.as(daniel.id).send(posterId, "After");
  await message(atMina, "After").waitFor();
  const menuButton = button(message(atMina, "Between"), /Message actions$/);

  // Two steps back from this row reach the list itself, and one step on from its Unread button
  // leaves the list. Tab stops in "Before" or "After" would stand in the way.
  await menuButton.press("Shift+Tab");
  await page.keyboard.press("Shift+Tab");
  expect(await isFocused(list)).toBe(true);
  await button(message(atMina, "Between"), /^Unread/).press("Tab");
  expect(await list.evaluate((node) => node.contains(document.activeElement))).toBe(false);

  await menuButton.press("Enter");
  await page.getByRole("menuitem", { name: "Recall" }).press("Enter");
  await button(page, "Confirm").press("Enter");
  // A recalled message has no actions button to return to, so its row must take the focus. If the
  // focus fell back to the page, this locator would find nothing.
  await list.locator("article:focus", { hasText: "Message has been recalled." }).waitFor();
});

test("of two failed messages only the one that is recalled goes", async () => {
  steer.drop("message/send", { times: 2 });
  for (const text of ["Never mind", "Call the printer"]) {
    await send(atMina, text);
    // Waiting for each failure makes the two sends use up the two drops one after the other.
    await message(atMina, text).getByText("Not sent").waitFor();
  }
  await openMenu(message(atMina, "Never mind"));
  expect(await menuEntries(atMina.page())).toEqual(["Copy", "Recall"]);
  await photograph(atMina.page(), "message-failed");
  await atMina.page().getByRole("menuitem", { name: "Recall" }).click();
  await button(atMina.page(), "Confirm").click();
  await message(atMina, "Never mind").waitFor({ state: "detached" });

  expect(await message(atMina, "Call the printer").getByText("Not sent").count()).toBe(1);
  // The service has neither text: the recall removed something that existed in the app alone, and
  // the other message wasn't sent again.
  expect([delivered("Never mind"), delivered("Call the printer")]).toEqual([[], []]);
});

test("a waiting message takes a new time, and can be sent at once", async () => {
  // A date in the next year is still to come whenever the test runs. Months count from 0, so 5 is
  // June.
  const nextYear = new Date().getFullYear() + 1;
  const sendTime = (day: number) => new Date(nextYear, 5, day, 9, 30).getTime();
  steer.as(mina.id).send(posterId, "Doors open today", { schedule_at: new Date(sendTime(10)).toISOString() });
  const row = message(atMina, "Doors open today");
  await row.getByText("Pending Delivery").waitFor();

  await choose(row, "Change Time");
  const picker = atMina.page().getByRole("dialog");
  await picker.getByRole("gridcell", { name: `06/12/${nextYear}` }).click();
  await button(picker, /^Select$/).click();
  await row.getByText(`06/12/${nextYear} 09:30`).waitFor();
  // Exactly one message waits, moved from the 10th to the 12th with its time of 9:30 kept. Times
  // are compared as numbers because the service may write the same moment differently from the
  // picker.
  expect(steer.scheduledMessages(posterId).map((one) => new Date(one.schedule_at ?? 0).getTime())).toEqual([
    sendTime(12),
  ]);
  expect(delivered("Doors open today")).toEqual([]);
  await photograph(atMina.page(), "message-waiting");

  await choose(row, "Send Now");
  await message(atDaniel, "Doors open today").waitFor();
  await atMina.getByText("Pending Delivery").waitFor({ state: "detached" });
  // The delivered message must take the place of the waiting one. Two rows with the text would
  // mean that the waiting row was left behind.
  await expect.poll(() => atMina.getByText("Doors open today").count()).toBe(1);
});

test("bubbles and menu, in English and in Korean", async () => {
  const page = atDaniel.page();
  const url = "https://paper.example/matte";
  const question = steer
    .as(jihoon.id)
    .send(posterId, "인쇄소에서 연락이 왔어요. 금요일 오전까지 최종 파일이 필요하대요.");
  // The inner send runs first and supplies the number for the recall.
  steer.as(mina.id).recall(posterId, steer.as(mina.id).send(posterId, "Wrong chat").message_id);
  // The content given here carries the text, so the second argument stays empty. The translation
  // names Daniel as its reader, and the button pressed below belongs to it.
  steer.as(jihoon.id).send(posterId, "", {
    content: {
      message: "종이는 정했나요?",
      translation_message: { en: "Have you chosen the paper?" },
      translation_member: { en: [daniel.id] },
    },
  });
  steer.as(daniel.id).send(posterId, "", {
    content: {
      message: `Good. This is the paper: ${url}`,
      webContent: { url, title: "Matte, 170 g", description: "No glare." },
    },
  });
  steer.as(mina.id).react(posterId, question.message_id, "👍");
  steer.as(daniel.id).send(posterId, "", {
    content: { message: `@${mina.name} can you send it?`, quoteMessage: { message_id: question.message_id } },
    mentions: [mina.id],
  });

  await button(atDaniel, "Show original and translation").click();
  await button(atDaniel, /^Matte, 170 g/).click();
  // The second app is Daniel's. It records the links it was asked to open, and the click on the
  // card must give this one and no other.
  await expect.poll(() => apps[1]?.openedLinks()).toEqual([url]);
  await message(atDaniel, "can you send it?").hover();
  await photograph(page, "message-bubbles");
  await openMenu(message(atDaniel, "can you send it?"));
  await photograph(page, "message-menu-en");
  await page.keyboard.press("Escape");

  await button(mainMenu(page), "Settings").click();
  await button(page, "Select Language").click();
  await page.getByRole("menuitemradio", { name: "한국어", exact: true }).click();
  await button(page, "OK").click();
  // The labels are Korean from here on, so buttons are looked up by their Korean names and the
  // message on the page instead of through atDaniel. The language stays changed, which is why this
  // test has to come last.
  await page.getByRole("dialog").getByRole("button", { name: "닫기" }).click();
  await openMenu(page.getByRole("article").filter({ hasText: "can you send it?" }));
  await page.getByRole("menuitem", { name: "복사" }).waitFor();
  await photograph(page, "message-menu-ko");
});
