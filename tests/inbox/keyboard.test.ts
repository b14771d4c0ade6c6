/** Where a sentence goes that somebody types without looking. Mina types; Daniel owns the chats. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatList, chatRow, chatWindow, chooseWindowCount, messageField, openChat } from "@tests/support/chat";
import { hasFocus } from "@tests/support/hasFocus";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";

/**
 * Some tests type "See you " before an interruption and "at six" after it. Together the halves
 * make this sentence, so a field that holds exactly SENTENCE got both of them.
 */
const SENTENCE = "See you at six";
/**
 * The order matters: the chats are opened in it, one window each, so the index plus one is the
 * position, as in Garden 1, Harbour 2, Island 3.
 */
const names = ["Garden", "Harbour", "Island"] as const;
const [GARDEN, HARBOUR, ISLAND] = names;

let service: LocalService;
let firstRun: RunningApp;
let app: RunningApp;
/**
 * The helpers below read this when they are called, not when they are made. So the last test can
 * put the page of the restarted app here and go on using them.
 */
let page: Page;
/** The ids of the test's three chats, by name. Each test has its own, since most of them lose one. */
const ids: Record<string, string> = {};
/**
 * How many message/send requests the service had counted when the test's own part began. The
 * service outlives the single test, so expectSent skips this many.
 */
let earlierRequests: number;

beforeAll(async () => {
  service = await startService();
  firstRun = await launchApp({ service });
  app = firstRun;
  page = app.page;
  await signIn(page, mina);
});

afterAll(async () => {
  await firstRun?.close();
  await service.close();
});

/**
 * Acts as Daniel on one of the test's chats. The id is looked up at the call, so a name means the
 * chat that beforeEach made last under it.
 */
const owner = (path: string, name: string, fields = {}) =>
  service.steer.as(daniel.id).post(`/chat/v1/${path}`, { group_id: ids[name], ...fields });
const menuEntry = (name: string) => button(mainMenu(page), name);
const titleIn = (position: number, title: string) =>
  chatWindow(page, position).getByRole("heading", { name: title, exact: true });
/**
 * Polls, because the focus may move a moment after the press or the push that causes it.
 */
const expectFocus = (place: Locator) => expect.poll(() => hasFocus(place)).toBe(true);
/**
 * A browser names the body as the active element when nothing has the focus.
 */
const hasNobodyFocus = () => page.evaluate(() => document.activeElement === document.body);
const markedRow = () => chatList(page).getByRole("option", { selected: true });

/** Three open chats, each of which has had the keyboard; the last one has it now. */
beforeEach(async () => {
  // Clears away what the test before has left, since the new chats get the same names. On the
  // first run ids is empty; later a chat from which Daniel is already removed is passed over.
  for (const [name, id] of Object.entries(ids))
    if (!service.steer.member(id, daniel.id)?.removedAt) owner("group/delete", name);
  // Some tests cut Mina's socket or reload the page, so the app may still be connecting again. A
  // chat made too early could be missed.
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
  await menuEntry("Chat myself").click();
  await menuEntry("Chat").click();
  // One test lowers the number of windows to one and then two, so it has to be set again.
  await chooseWindowCount(page, 3);
  // Until then, a press on a name may open the chat of the test before, which closes a moment later.
  for (const name of names) await chatRow(page, name).waitFor({ state: "detached" });
  // Waiting for the focus after each chat fixes the order in which they had the keyboard: 1, 2, 3.
  // The test about closing chats relies on that order.
  for (const name of names) {
    ids[name] = service.steer.addChat({ name, memberIds: [daniel.id, mina.id] });
    service.steer.as(daniel.id).send(ids[name] ?? "", `Welcome to the ${name}`);
    await openChat(page, name);
    await expectFocus(messageField(page, names.indexOf(name) + 1));
  }
  // Taken last, so that nothing sent during the preparation counts as the test's own.
  earlierRequests = service.steer.requests("message/send").length;
});

/**
 * Clicks nowhere first: the keys go to whatever has the focus. In a message field Enter sends the
 * text at once, so a sentence that strays to the wrong chat shows up in expectSent.
 */
async function typeBlindly(text = SENTENCE) {
  await page.keyboard.type(text);
  await page.keyboard.press("Enter");
}

/**
 * Compares all that Mina has sent since the test began, in any order, since no chat waits for another one's answers. A
 * last message shows that nothing is still on its way.
 */
async function expectSent(...expected: [chat: string, text: string][]) {
  // This chat is none of the three, so its id finds no name and its message appears as [undefined,
  // "The end"]. A sentence that strayed to some other chat would also appear with undefined, and
  // fail the comparison.
  await openChat(page, "Design studio");
  await typeBlindly("The end");
  const sent = () =>
    service.steer
      .requests("message/send")
      .slice(earlierRequests)
      .map(({ body }) => body as { group_id: string; content: { message: string } })
      .map(({ group_id, content }) => [names.find((name) => ids[name] === group_id), content.message])
      .toSorted();
  // Both lists are sorted in the same way, by the text of each pair. Without arguments "The end"
  // must be the only message; with [ISLAND, SENTENCE] there must be exactly two.
  await expect.poll(sent).toEqual([...expected, [undefined, "The end"]].toSorted());
}

test("when a chat is taken away in the middle of a sentence, the rest goes nowhere", async () => {
  const leaveOnOtherDevice = () => {
    service.steer.as(mina.id).post("/chat/v1/member/leave", { group_id: ids[GARDEN] });
    // The service does not push this to the user's other devices. They learn of it when they connect again.
    service.steer.cutSocket(mina.id);
  };
  // Goes from the last window to the first, so the positions still to come don't shift. Each pass
  // takes the chat away in another way: its owner removes Mina, its owner deletes it, or she
  // leaves it elsewhere.
  for (const [position, takeAway] of [
    [3, () => owner("member/remove", ISLAND, { members: [mina.id] })],
    [2, () => owner("group/delete", HARBOUR)],
    [1, leaveOnOtherDevice],
  ] as const) {
    await messageField(page, position).click();
    await page.keyboard.type("See you ");
    takeAway();
    await chatWindow(page, position).waitFor({ state: "detached" });
    // Must wait until the window is gone. Had a neighbour inherited the keyboard, this would be
    // typed and sent there.
    await typeBlindly("at six");
    await photograph(page, `keyboard-nobody-${position}`);
    expect(await hasNobodyFocus()).toBe(true);
    expect(await markedRow().count()).toBe(0);
    // One window fewer after each pass: 2 remain after position 3, then 1, then 0.
    expect(await page.getByRole("region", { name: /^Chat window/ }).count()).toBe(position - 1);
    // No chat is left that Tab could reach.
    if (position === 1) break;
    await page.keyboard.press("Tab");
    await expectFocus(messageField(page, 1));
    // Tab has only now entered this field, so any text in it would be the rest of the sentence
    // that went astray.
    expect(await messageField(page, 1).inputValue()).toBe("");
  }
  await expectSent();
});

test("when a folder is locked on another device in the middle of a sentence, the rest goes nowhere", async () => {
  await menuEntry("Chat myself").click();
  await openChat(page, "Ideas");
  await page.keyboard.type("See you ");
  service.steer.as(mina.id).post("/chat/v1/member/lock", { group_id: sampleChatIds.memo, is_lock: true });
  // Makes the app connect again. That "Unlock" appears shows that it has learned of the lock, and
  // only then may the typing go on.
  service.steer.cutSocket(mina.id);
  await button(chatWindow(page), "Unlock").first().waitFor();
  await typeBlindly("at six");
  expect(await hasNobodyFocus()).toBe(true);
  await menuEntry("Chat").click();
  await expectSent();
});

test("what the user closes hands the keyboard and the mark to the chat that had them before, at last to the list", async () => {
  // These two clicks make Garden the chat that had the keyboard just before Island. When Island
  // closes, Garden must get it, and not Harbour, which stands next to it.
  await messageField(page, 1).click();
  await messageField(page, 3).click();
  await button(chatWindow(page, 3), "Close chat").click();
  await typeBlindly();
  await photograph(page, "keyboard-heir");
  expect(await markedRow().innerText()).toContain(GARDEN);

  // Harbour has the keyboard when its window is dropped, so this time the heir is found without a
  // press on "Close chat".
  await messageField(page, 2).click();
  await chooseWindowCount(page, 1);
  await typeBlindly();
  expect(await markedRow().innerText()).toContain(GARDEN);

  await chooseWindowCount(page, 2);
  // The text stands in the empty second window, so this drops Island there. The wait for its title
  // keeps the typing from starting before the chat is open.
  await chatRow(page, ISLAND).dragTo(page.getByText("Click on the chat room you wish to check"));
  await titleIn(2, ISLAND).waitFor();
  await typeBlindly();
  expect(await markedRow().innerText()).toContain(ISLAND);

  await button(chatWindow(page, 2), "Close chat").click();
  await button(chatWindow(page, 1), "Close chat").click();
  await expectFocus(chatList(page));
  await typeBlindly();
  // The list has the focus here, and the Enter at the end of the sentence must not open a chat
  // from it.
  expect(await chatWindow(page, 1).count()).toBe(0);
  // Shows that the list really takes keys: one press marks one row.
  await page.keyboard.press("ArrowDown");
  expect(await markedRow().count()).toBe(1);
  // Four sentences were typed but three arrive, as the last one went to the list.
  await expectSent([GARDEN, SENTENCE], [GARDEN, SENTENCE], [ISLAND, SENTENCE]);
});

test("the end of a chat takes the keyboard neither out of a dialog nor out of a search field", async () => {
  await button(page, "Add Chat Room").click();
  const name = page.getByRole("dialog").getByRole("textbox").first();
  await name.click();
  await page.keyboard.type("See you ");
  owner("group/delete", ISLAND);
  // The second half must come after the window is gone, or the test would not show what its end
  // does to the focus.
  await chatWindow(page, 3).waitFor({ state: "detached" });
  await page.keyboard.type("at six");
  expect(await name.inputValue()).toBe(SENTENCE);
  await page.keyboard.press("Escape");
  await page.getByRole("dialog").waitFor({ state: "detached" });

  // Makes Harbour the chat that had the keyboard last, so that its end is the likeliest to pull
  // the focus out of the search field.
  await messageField(page, 2).click();
  const search = page.getByRole("searchbox", { name: "Search", exact: true });
  await search.click();
  await page.keyboard.type("See you ");
  owner("group/delete", HARBOUR);
  await chatWindow(page, 2).waitFor({ state: "detached" });
  await typeBlindly("at six");
  expect(await search.inputValue()).toBe(SENTENCE);
  await search.clear();
  await expectSent();
});

test("a chat that lies over the community tab stays when the one beside it is taken away", async () => {
  await menuEntry("Community").click();
  await page.getByRole("group", { name: "My communities" }).getByText("Seoul sketchers").click();
  await expectFocus(messageField(page, 1));
  await page.keyboard.type("See you ");
  owner("group/delete", ISLAND);
  await chatWindow(page, 3).waitFor({ state: "detached" });
  await page.keyboard.type("at six");
  // Enter was not pressed, so both halves can be read from the field.
  expect(await messageField(page, 1).inputValue()).toBe(SENTENCE);
  await messageField(page, 1).clear();
  await menuEntry("Chat").click();
  await expectSent();
});

test("the first letter finds the field of the chat in the frame, and other keys stay where the focus is", async () => {
  const field = messageField(page, 3);
  const message = chatWindow(page, 3).getByText(`Welcome to the ${ISLAND}`);
  // Compares the whole text, so a first letter that is lost or entered twice fails too. Clearing
  // also focuses the field, so each later case must first take the focus elsewhere.
  const expectTyped = async (text: string) => {
    await page.keyboard.type(text);
    expect(await field.inputValue()).toBe(text);
    await field.clear();
  };

  await page.reload();
  await expectFocus(field);
  await photograph(page, "keyboard-reload");
  await expectTyped("After a reload");

  await message.click();
  expect(await hasFocus(field)).toBe(false);
  await expectTyped("After a press");

  // Three clicks select the text of the message. Copying must work on that selection, so the
  // shortcut must not move the focus to the field as a letter does.
  await message.click({ clickCount: 3 });
  await page.keyboard.press("ControlOrMeta+c");
  expect(await page.evaluate(() => getSelection()?.toString())).toContain("Welcome");
  // Pasting, by contrast, is meant for the field, although the focus was on the message.
  await page.keyboard.press("ControlOrMeta+v");
  await expect.poll(() => field.inputValue()).toContain("Welcome");
  await field.clear();

  await message.click({ button: "right" });
  await page.getByRole("menuitem", { name: "Bookmark" }).click();
  await page.getByRole("menu").waitFor({ state: "detached" });
  await expectTyped("After a menu");

  await button(page, "Add Chat Room").press("Enter");
  await page.getByRole("dialog").waitFor();
  await page.keyboard.press("Escape");
  await page.getByRole("dialog").waitFor({ state: "detached" });
  await expectTyped("After a dialog");
});

test("what is typed after a group was made reaches nobody, and what waits in the open chat stays", async () => {
  const field = messageField(page, 3);
  const form = page.getByRole("dialog");
  // A draft in the open chat: the Enter of typeBlindly would send it if that chat still had the
  // keyboard.
  await field.fill("For later");
  await button(page, "Add Chat Room").click();
  await form.getByRole("textbox").first().fill("A surprise");
  await form.getByRole("checkbox", { name: emma.name }).click();
  await button(form, "Done").click();
  await form.waitFor({ state: "detached" });
  await typeBlindly();
  await photograph(page, "keyboard-new-group");
  await expectFocus(chatList(page));
  expect(await markedRow().count()).toBe(0);
  expect(await field.inputValue()).toBe("For later");
  await field.clear();
  await expectSent();
});

test("the menu of another row leaves the keyboard in the open chat, where the sentence goes on", async () => {
  await page.keyboard.type("See you");
  await chatRow(page, GARDEN).click({ button: "right" });
  await page.getByRole("menu").waitFor();
  // Goes on typing into the menu, which must choose nothing.
  await page.keyboard.type(" at");
  await page.getByRole("menuitem", { name: "Pin", exact: true }).click();
  await page.getByRole("menu").waitFor({ state: "detached" });
  // Completes "See you" from before the menu. Had the menu let its " at" through to the field, the
  // message would read "See you at at six".
  await typeBlindly(" at six");
  await expectSent([ISLAND, SENTENCE]);
});

test("Reply and Edit on a search result open its chat", async () => {
  await typeBlindly();
  const sent = await waitFor("the message", () =>
    service.steer.messages(ids[ISLAND] ?? "").find(({ content }) => content.message === SENTENCE),
  );
  // Before the app knows its number, its menu has fewer entries.
  await chatWindow(page, 3).locator(`[data-message-number="${sent.message_id}"]`).waitFor();
  await chatWindow(page, 3).getByRole("searchbox").fill("six");
  await page.keyboard.press("Enter");
  // Looks only among the results, since the same sentence also stands in the chat's own window.
  const hit = page.getByRole("region", { name: "Search Results" }).getByText(SENTENCE);
  for (const [action, bar] of [
    ["Reply", "Reply Me"],
    ["Edit", "Editing message"],
  ] as const) {
    // Closed before each action, so that the title below can only come from the action opening the
    // chat again.
    await button(chatWindow(page, 3), "Close chat").click();
    await hit.click({ button: "right" });
    await page.getByRole("menuitem", { name: action, exact: true }).click();
    await titleIn(3, ISLAND).waitFor();
    await chatWindow(page, 3).getByText(bar).waitFor();
    await expectFocus(messageField(page, 3));
  }
  // Edit came last in the loop, and it has put the message's own text into the field.
  expect(await messageField(page, 3).inputValue()).toBe(SENTENCE);
  await button(page, "Completed").click();
  await expectFocus(messageField(page, 3));
});

test("after a start, Tab begins at the first chat", async () => {
  app = await app.restart();
  page = app.page;
  // Tab must not be pressed before the chats are drawn. Nothing is clicked either, so the first
  // press shows where the keyboard starts.
  await chatRow(page, GARDEN).waitFor();
  for (const position of [1, 2, 3]) {
    await page.keyboard.press("Tab");
    await expectFocus(messageField(page, position));
  }
});
