/** Mina uses a memo folder, and reads a note that Daniel wrote. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatRow, chatWindow, messageField, openChat } from "@tests/support/chat";
import { hasFocus } from "@tests/support/hasFocus";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

const service = await startService();
const { steer } = service;
const TOO_MANY = "You can select up to 10 items.";
let app: RunningApp;
let page: Page;

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

/**
 * These locators are functions because the last test replaces page after a restart. Each call
 * reads the current page, whereas a stored locator would stay tied to the old one.
 */
const dialog = () => page.getByRole("dialog");
const dayLine = () =>
  chatWindow(page)
    .getByRole("region", { name: /^Messages in / })
    .getByText("Today");
const detail = () => page.getByRole("complementary", { name: "View details" });
/**
 * hasText matches a part of the text and ignores case, so row("Island") still finds the note after
 * its title has become "Island in May".
 */
const row = (text: string) => chatWindow(page).getByRole("article").filter({ hasText: text });
const picture = (index: number) => ({ name: `${index}.png`, mimeType: "image/png", buffer: drawLandscape(index).png });

/**
 * The name must match exactly, since a menu entry would otherwise also be found by a part of its
 * name, such as "Bookmark" in "Remove Bookmark".
 */
async function choose(target: Locator, entry: string): Promise<void> {
  await target.click({ button: "right" });
  await page.getByRole("menuitem", { name: entry, exact: true }).click();
}

/**
 * Proves that the target can be reached by keyboard: it presses Tab up to 30 times and stops as
 * soon as the target has the focus, without any press if it has it already. The wait comes first
 * because the target may not be drawn yet.
 */
async function tabTo(target: Locator): Promise<void> {
  await target.waitFor();
  for (let steps = 0; steps < 30 && !(await hasFocus(target)); steps++) await page.keyboard.press("Tab");
  expect(await hasFocus(target)).toBe(true);
}

async function pressByKeyboard(target: Locator): Promise<void> {
  await tabTo(target);
  await page.keyboard.press("Enter");
}

test("a memo folder is made on its tab, and edited from its row and its header", async () => {
  await button(mainMenu(page), "Chat myself").click();
  await button(page, "Add Chat Room").click();
  await button(dialog(), "Travel").click();
  await dialog().getByRole("textbox").fill("Trip");
  await photograph(page, "memo-editor-en");
  await button(dialog(), "Create").click();

  await choose(chatRow(page, "Trip"), "Edit");
  // The filter finds the icon only while it is pressed, so this step fails if the editor doesn't
  // open with the icon chosen at creation.
  await dialog().getByRole("button", { name: "Travel", pressed: true }).click();
  await dialog().getByRole("textbox").fill("Trips");
  await button(dialog(), "Edit").click();
  await openChat(page, "Trips");
  // A folder without messages shows no day line. The next test relies on this when it waits for
  // the line to appear with the first note.
  expect(await dayLine().count()).toBe(0);
  await button(chatWindow(page), "Edit name and icon").click();
  expect(await dialog().getByRole("textbox").inputValue()).toBe("Trips");
  await button(dialog(), "Close").click();
});

test("a typed text becomes a note with pictures and a document, which opens only once it is sent", async () => {
  // The text is typed into the message field, not the note. It has to move into the editor, and
  // its address is what later makes the note show "Links 1" and a link in the details.
  await messageField(page).fill("The ferry leaves at nine: https://ferry.example/times");
  await button(page, "Write a note").click();
  await dialog().getByLabel("Title").fill("Island");
  const pickers = dialog().locator("input[type=file]");
  await pickers.first().setInputFiles([picture(0), picture(1)]);
  // Two pictures are already chosen, and nine more would make eleven. The selection is refused as
  // a whole instead of being filled up to ten, which is why the counter below still reads 2/10.
  await pickers.first().setInputFiles(Array.from({ length: 9 }, (_, index) => picture(index + 2)));
  await page.getByText(TOO_MANY).waitFor();
  await pickers
    .last()
    .setInputFiles({ name: "표 tickets.pdf", mimeType: "application/pdf", buffer: Buffer.from("%PDF") });
  await dialog().getByText("1/5").waitFor();
  await dialog().getByText("2/10").waitFor();
  await photograph(page, "note-editor-en");

  // With beforeActing the service has not yet processed the note while the request is held. What
  // the chat shows until the release comes from the app alone.
  const held = steer.hold("message/send", { beforeActing: true });
  await button(dialog(), "Confirm").click();
  await held.arrived;
  await dayLine().waitFor();
  await row("Island").getByRole("img", { name: "Photo/Video 2" }).click();
  // A click on the unsent note must not open its details. The message field is empty because its
  // text has gone into the note.
  expect([await messageField(page).inputValue(), await detail().count()]).toEqual(["", 0]);
  held.release();
  await button(row("Island"), "View details").waitFor();
  for (const name of ["Files 1", "Links 1"]) await row("Island").getByRole("img", { name }).waitFor();
  await photograph(page, "note-bubble-memo-en");

  await row("Island").getByText("Island").click();
  await detail().getByRole("link", { name: /ferry/ }).click();
  await detail()
    .getByRole("button", { name: /표 tickets\.pdf/ })
    .click();
  // The list keeps the order of the clicks, first the link and then the document. It is polled
  // because a click returns before the opening has been recorded.
  await expect
    .poll(() => app.openedLinks())
    .toEqual(["https://ferry.example/times", expect.stringMatching(/\/file\/.*\.pdf$/)]);
  await photograph(page, "note-detail-en");
  await button(detail(), "Back").click();
});

test("the note is opened, edited and deleted by keyboard", async () => {
  await button(row("Island"), "View details").press("Enter");
  await pressByKeyboard(button(detail(), "Edit"));
  await tabTo(dialog().getByLabel("Title"));
  // The cursor has to be behind the existing title, so that the typed part makes "Island in May"
  // wherever the focus had placed it.
  await page.keyboard.press("End");
  await page.keyboard.type(" in May");
  await pressByKeyboard(button(dialog(), "Confirm"));
  await detail().getByRole("heading", { name: "Island in May" }).waitFor();
  // The editor must be gone before the next steps, because dialog() matches any dialog and is soon
  // used for the one with "Delete".
  await dialog().waitFor({ state: "detached" });

  await pressByKeyboard(button(detail(), "Optional"));
  await pressByKeyboard(button(dialog(), "Delete"));
  await pressByKeyboard(button(page.getByRole("alertdialog"), "Delete"));
  await detail().waitFor({ state: "detached" });
  await row("Island").waitFor({ state: "detached" });
  // The element that had the focus vanishes with the note, so the focus has to go to the message
  // field for someone who works without a mouse.
  await expect.poll(() => hasFocus(messageField(page))).toBe(true);
});

test("in a chat one's own note is edited from its menu, and a bookmark outlasts a restart", async () => {
  const content = { title: "Picnic", message: "Bread, cheese and pears." };
  // Mina's own note is the one to edit. Daniel's has a title but no message, so the bookmark is
  // also tried on a note without details.
  steer.as(mina.id).send(sampleChatIds.hike, "", { type: "EXTEND_MESSAGE", content });
  steer.as(daniel.id).send(sampleChatIds.hike, "", { type: "EXTEND_MESSAGE", content: { title: "Only a title" } });
  await button(mainMenu(page), "Chat").click();
  await openChat(page, "Weekend hike");
  await choose(row("Picnic"), "Edit");
  await dialog().getByLabel("Details").fill("Bread and pears.");
  await button(dialog(), "Save").click();
  await row("Bread and pears.").waitFor();
  await photograph(page, "note-bubble-chat-en");

  await choose(row("Only a title"), "Bookmark");
  await expect
    .poll(async () => {
      // The menu is opened anew in each try, and closed again by Escape, so that every reading
      // shows the entries as they are at that time. The restart must wait until the bookmark has
      // taken effect.
      await row("Only a title").click({ button: "right" });
      await page.getByRole("menu").waitFor();
      const entries = await page.getByRole("menuitem").allInnerTexts();
      await page.keyboard.press("Escape");
      return entries;
    })
    .toContain("Remove Bookmark");
  app = await app.restart();
  page = app.page;
  await openChat(page, "Weekend hike");
  await choose(row("Only a title"), "Remove Bookmark");
  // Asks the service directly as Mina, because the menu of the app alone would not prove that the
  // bookmark was removed there as well.
  const list = () => steer.as(mina.id).post("/chat/v1/bookmark/list", { group_id: sampleChatIds.hike });
  await expect.poll(list).toEqual({ bookmarks: [] });
});
