/** What is written in the message field outlasts a reload, a quit and a crash, and is never sent or shown by accident. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, mina, SAMPLE_PIN } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { chatWindow, messageField, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { readAllStored } from "@tests/support/readAllStored";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

const { studio, hike } = sampleChatIds;
const service = await startService();
const { steer } = service;
/**
 * Every restart puts a new handle into app. The first is kept apart, because the teardown closes
 * that one.
 */
let firstRun: RunningApp;
let app: RunningApp;
let page: Page;

beforeAll(async () => {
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
 * Built anew at each call, because a restart replaces page and a kept locator would still point
 * into the closed app.
 */
const typed = () => messageField(page).inputValue();
const button = (name: string) => chatWindow(page).getByRole("button", { name, exact: true });
const scheduleBar = () => chatWindow(page).getByText(/^Scheduled Send Time/);
/**
 * Waits until the text has reached the storage. A test that kills or reloads the app needs this
 * first, or it could lose a text whose saving is still due.
 */
const isStored = (text: string) => expect.poll(async () => (await readAllStored(page)).includes(text)).toBe(true);

async function restart(): Promise<void> {
  app = await app.restart();
  page = app.page;
}

async function chooseFromMenu(text: string, action: string): Promise<void> {
  const row = chatWindow(page).getByRole("article").filter({ hasText: text }).last();
  // The menu is opened only once the row shows no progress bar, so that the message is no longer
  // on its way.
  await expect.poll(() => row.getByRole("progressbar").count()).toBe(0);
  await row.click({ button: "right" });
  await page.getByRole("menuitem", { name: action }).click();
}

test("after a crash the answer, the mention and the send time are as they were, and only the whole text is sent", async () => {
  const question = steer.as(daniel.id).send(studio, "Matte or glossy?");
  await openChat(page, "Design studio");
  await chooseFromMenu("Matte or glossy?", "Reply");
  await page.keyboard.type("Matte, @dan");
  // Enter takes the offered member here and must not send; the text then goes on after the full
  // name and a space.
  await page.keyboard.press("Enter");
  await button("Schedule message").click();
  const picker = page.getByRole("dialog");
  // A day of next month lies in the future whatever today is.
  await picker.getByRole("button", { name: "Next month" }).click();
  await picker.getByText("15", { exact: true }).first().click();
  await picker.getByRole("button", { name: "Select" }).click();
  await scheduleBar().waitFor();
  await page.keyboard.type("as we said");
  await isStored("as we said");
  await app.kill();
  await restart();

  await openChat(page, "Design studio");
  await expect.poll(typed).toBe(`Matte, @${daniel.name} as we said`);
  await scheduleBar().waitFor();
  await photograph(page, "draft-after-crash");
  await messageField(page).press("End");
  await page.keyboard.type(" yesterday\n");
  await expect
    .poll(() => steer.scheduledMessages(studio))
    .toMatchObject([
      {
        content: {
          message: `Matte, @${daniel.name} as we said yesterday`,
          quoteMessage: { message_id: question.message_id },
        },
        mentions: [daniel.id],
      },
    ]);
  // Scheduled is not sent: the chat itself still ends with the question.
  expect(steer.messages(studio).at(-1)?.content.message).toBe("Matte or glossy?");

  // The draft ended in the write that stored the message, not at its next saving.
  await scheduleBar().waitFor();
  await page.reload();
  await chatWindow(page).getByText("as we said yesterday").waitFor();
  expect(await typed()).toBe("");
  expect(await scheduleBar().count()).toBe(0);
});

test("a begun edit is still one after Ctrl+R, and the text beneath it comes back", async () => {
  steer.as(mina.id).send(hike, "Teh bus leaves at nine");
  await openChat(page, "Weekend hike");
  // This draft lies beneath the edit begun next and has to survive it. The next test goes on with
  // it.
  await page.keyboard.type("Half a thought");
  await chooseFromMenu("Teh bus", "Edit");
  await page.keyboard.type(" or ten");
  await isStored("or ten");
  await page.reload();

  await expect.poll(typed).toBe("Teh bus leaves at nine or ten");
  // Its answer comes when the app is already quitting.
  steer.delay("message/update", 1500);
  await messageField(page).press("Enter");
  await expect.poll(typed).toBe("Half a thought");
  await expect.poll(() => steer.messages(hike).at(-1)?.content.message).toBe("Teh bus leaves at nine or ten");
});

test("an orderly quit keeps the last letter, and ends an edit that has arrived", async () => {
  await messageField(page).press("End");
  // No wait for the storage here, unlike before the crash: an orderly quit has to save what is
  // still unsaved.
  await page.keyboard.type(" and its last letter");
  await restart();
  await openChat(page, "Weekend hike");
  await expect.poll(typed).toBe("Half a thought and its last letter");
});

test("after a restart, the next sentence is a new message, whatever became of the edits before it", async () => {
  steer.as(mina.id).send(hike, "The code is 471");
  steer.as(mina.id).send(hike, "Bring bots");
  steer.as(daniel.id).send(hike, "When?");
  // Clears the draft that the tests before have left, so that the texts typed below stand alone.
  await messageField(page).fill("");
  // This edit is begun and then left for a reply, never sent, so the service keeps 471.
  await chooseFromMenu("The code is", "Edit");
  await page.keyboard.type("2");
  await chooseFromMenu("When?", "Reply");
  await page.keyboard.type("At nine\n");
  // Held before the service acts, so the second edit has left the app but changed nothing when the
  // restart comes. Waiting for its arrival makes sure that it was sent at all.
  const unanswered = steer.hold("message/update", { beforeActing: true });
  await chooseFromMenu("Bring bots", "Edit");
  await page.keyboard.type(" and boots\n");
  await unanswered.arrived;
  await restart();

  await page.getByText("Not saved: Edit of a message (Weekend hike)").waitFor();
  await photograph(page, "edit-not-saved");
  await openChat(page, "Weekend hike");
  await page.keyboard.type("See you at six\n");
  const texts = ["The code is 471", "Bring bots", "When?", "At nine", "See you at six"];
  await expect
    .poll(() =>
      steer
        .messages(hike)
        .map(({ content }) => content.message)
        .slice(-5),
    )
    .toEqual(texts);
  // Both edits can be taken up again with what was typed: 471 and the 2 give 4712.
  for (const [text, edited] of [
    ["The code is", "The code is 4712"],
    ["Bring bots", "Bring bots and boots"],
  ] as const) {
    await chooseFromMenu(text, "Edit");
    await expect.poll(typed).toBe(edited);
  }
  await messageField(page).press("Escape");
});

test("a locked folder shows its draft only after the PIN, and a sign-out leaves nothing", async () => {
  const unlock = async () => {
    await button("Unlock").first().click();
    // Keys go to whatever has the focus, so typing waits until the PIN field has it; the same
    // holds for the submit button below.
    await page.getByLabel("PIN code", { exact: true }).and(page.locator(":focus")).waitFor();
    await page.keyboard.type(SAMPLE_PIN);
    await page.locator("[type=submit]:focus").press("Enter");
    await messageField(page).waitFor();
  };
  await mainMenu(page).getByRole("button", { name: "Chat myself" }).click();
  await openChat(page, "Diary");
  await unlock();
  await messageField(page).click();
  await page.keyboard.type("Dear diary");
  // The draft must be stored before the lock, or its absence from the locked page would prove
  // nothing.
  await isStored("Dear diary");
  await button("Lock Chat Room").click();
  await button("Unlock").first().waitFor();
  await restart();

  await mainMenu(page).getByRole("button", { name: "Chat myself" }).click();
  await openChat(page, "Diary");
  await button("Unlock").first().waitFor();
  expect(await page.content()).not.toContain("Dear diary");
  await unlock();
  await expect.poll(typed).toBe("Dear diary");

  await signOut(page);
  // The second text was cleared from its field in an earlier test, and no trace of it may be left
  // either.
  const left = await readAllStored(page);
  for (const text of ["Dear diary", "Half a thought"]) expect(left).not.toContain(text);
  expect(app.output()).not.toMatch(/Dear diary|Half a thought/);
});
