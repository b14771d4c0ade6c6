/** What is under way when the window closes, with the service 150 milliseconds away. */
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatRow, chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { readAllStored } from "@tests/support/readAllStored";
import { loginForm, mainMenu, signIn } from "@tests/support/signIn";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The tests share this service and one profile, and run in order: each takes over the app that the
 * one before it restarted, with its user and open chat. Moving or leaving out a test changes where
 * the next one begins.
 */
const service = await startService({ delay: 150 });
const { steer } = service;
let firstRun: RunningApp;
let app: RunningApp;

beforeAll(async () => {
  firstRun = await launchApp({ service });
  app = firstRun;
  await signIn(app.page, mina);
});

afterAll(async () => {
  // Nothing is assigned if the launch failed, and the service still has to be closed then.
  await firstRun?.close();
  await service.close();
});

async function pressSignOut(): Promise<void> {
  await mainMenu(app.page).getByRole("button", { name: "Settings" }).click();
  await app.page.getByRole("dialog").getByText("Sign Out").click();
}

/**
 * The timer lets `evaluate` answer first; closing at once could take the page away before the
 * answer is out.
 */
const closeWindow = () => app.page.evaluate(() => void setTimeout(window.desktopBridge.closeWindow));

/** Right clicks the newest message with this text, and chooses from its menu. */
async function choose(text: string, entry: string): Promise<void> {
  await chatWindow(app.page).getByRole("article").filter({ hasText: text }).last().click({ button: "right" });
  await app.page.getByRole("menuitem", { name: entry }).click();
}

test("the day's first text, an edit and a reaction arrive, although their token has expired", async () => {
  const { studio } = sampleChatIds;
  await openChat(app.page, "Design studio");
  steer.as(daniel.id).send(studio, "Who comes?");
  steer.as(mina.id).send(studio, "See you at ten");
  await choose("See you at ten", "Edit");
  // The edit has begun only when the field holds the old text. Sent sooner, the new text would
  // become a message of its own.
  await expect.poll(() => messageField(app.page).inputValue()).toBe("See you at ten");
  // From here on, requests meet an expired token, and the window is closed without waiting for any
  // of them.
  steer.expireAccessTokens();
  await sendText(app.page, "See you at eleven");
  await sendText(app.page, "Bring the drafts");
  await choose("Who comes?", "❤");
  await closeWindow();
  await app.ended;
  // The edited message keeps its place, so these are Daniel's question, the changed text and the
  // new one. A text that arrived twice would push the question out.
  const newest = steer.messages(studio).slice(-3);
  expect(newest.map(({ content }) => content.message)).toEqual(["Who comes?", "See you at eleven", "Bring the drafts"]);
  expect(newest[0]).toMatchObject({ reactions: { reactions: { "❤": [mina.id] } } });

  app = await app.restart();
  await openChat(app.page, "Design studio");
  await chatWindow(app.page).getByText("Bring the drafts").waitFor();
  expect(await chatWindow(app.page).getByText("Not sent").count()).toBe(0);
  // Neither the edit nor a draft may come back after the restart.
  expect(await messageField(app.page).inputValue()).toBe("");
});

test("what comes while the window is closing stays unread", async () => {
  const { studio } = sampleChatIds;
  // With the answer held back, the window still has work to finish when Daniel's message comes.
  // The test does not release it, so the app has to end without that answer.
  const unanswered = steer.hold("message/send");
  await sendText(app.page, "Good night");
  await unanswered.arrived;
  await closeWindow();
  const { message_id } = steer.as(daniel.id).send(studio, "One more thing");
  await app.ended;
  expect(steer.member(studio, mina.id)?.latestSeen).toBeLessThan(message_id);
  app = await app.restart();
});

test("a start while the last window is still closing gets a window as soon as that one has gone", async () => {
  // The save of a form holds the window longest, and on a busy machine a start takes seconds.
  const unanswered = steer.hold("group/create");
  await button(app.page, "Add Chat Room").click();
  const form = app.page.getByRole("dialog");
  await form.getByRole("textbox").first().fill("Night owls");
  await form.getByRole("checkbox", { name: daniel.name }).click();
  await button(form, "Done").click();
  await unanswered.arrived;
  // Listens from before the closing, so the event cannot be missed. A `timeout` of 0 sets no
  // limit.
  const closed = app.page.waitForEvent("close", { timeout: 0 });
  await closeWindow();
  // The second start returns while the save is still held, so the two are sure to overlap. Only
  // then is the save answered.
  expect(await app.startAgain()).toBe(0);
  unanswered.release();
  await closed;

  const next = await app.findWindow("");
  await openChat(next, "Design studio");
  // Exactly one window, so the start that had to wait opened neither none nor two.
  expect(app.windows()).toEqual([next]);
  // `closeWindow` works on `app.page`, which has closed by now, so the new window is asked
  // directly.
  await next.evaluate(() => void setTimeout(window.desktopBridge.closeWindow));
  expect(await app.ended).toBe(0);
  app = await app.restart();
});

test("a sign-out is completed when the window closes at once", async () => {
  await pressSignOut();
  await closeWindow();
  await app.ended;
  // Counts the requests of all tests so far, so a sign-out added to an earlier one would change
  // the number.
  expect(steer.requests("logout")).toHaveLength(1);
  app = await app.restart();
  await loginForm(app.page).waitFor();
  await signIn(app.page, mina);
});

test("a sign-out that a kill cuts off is completed by the next start, whatever the line does", async () => {
  // The chats have to be loaded before the sign-out, or not finding them afterwards would prove
  // nothing.
  await chatRow(app.page, "Design studio").waitFor();
  const unanswered = steer.hold("logout");
  await pressSignOut();
  await unanswered.arrived;
  await app.kill();
  // Held as well, so the login screen has to come without an answer to this request.
  steer.hold("general");
  app = await app.restart();
  await loginForm(app.page).waitFor();
  // The kill came before the logout was answered, yet nothing of Mina's chats may remain when
  // Daniel signs in.
  expect(await readAllStored(app.page)).not.toContain("Design studio");
  await signIn(app.page, daniel);
});
