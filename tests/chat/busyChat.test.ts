/** Entered texts must not get lost while many messages arrive, the disk is slow or the app is being quit. */
import { startService } from "@local/service/startService";
import { chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import { afterAll, beforeAll, expect, test } from "vitest";

const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel] = service.accounts;
const memberIds = [mina.id, daniel.id];
/**
 * Crowd has 302 members: Mina, Daniel and 300 added people. Without Mina herself that leaves 301,
 * the number that both the mention list and the unread count are checked against.
 */
const chats = {
  Burst: steer.addChat({ name: "Burst", memberIds, messages: 10 }),
  Crowd: steer.addChat({ name: "Crowd", memberIds: [...memberIds, ...steer.addPeople(300)], messages: 3 }),
  Quit: steer.addChat({ name: "Quit", memberIds, messages: 1 }),
};
/**
 * A restart replaces app, while first keeps the launch that afterAll closes. The helpers below
 * read app.page anew on each call, so they follow the newest app.
 */
let first: RunningApp;
let app: RunningApp;

beforeAll(async () => {
  app = first = await launchApp({ service });
  await signIn(app.page, mina);
});

afterAll(async () => {
  await first?.close();
  await service.close();
});

const list = () => chatWindow(app.page).getByRole("region", { name: /^Messages in / });
const shown = (text: string) => list().getByText(text, { exact: true });
/**
 * This is 0 at the very bottom. The checks allow 1, because scrollTop can be a fraction while both
 * heights are whole numbers: 2000 - 600 - 1399.5 leaves 0.5.
 */
const distanceFromEnd = () => list().evaluate((box) => box.scrollHeight - box.clientHeight - box.scrollTop);

async function open(name: keyof typeof chats) {
  await openChat(app.page, name);
  await list()
    .locator(`[data-message-number="${steer.messages(chats[name]).length}"]`)
    .waitFor();
  // Without a registered socket, the messages sent next could not be pushed to the app.
  await waitFor("the socket", () => steer.isRegistered(mina.id));
}

/** Blocks all writes of the database for that time. */
const occupyDisk = (milliseconds: number) =>
  app.page.evaluate(async (duration) => {
    const opening = indexedDB.open("Quillet");
    await new Promise((resolve) => opening.addEventListener("success", resolve));
    const messages = opening.result.transaction("messages", "readwrite").objectStore("messages");
    // IndexedDB may queue a new transaction behind others. The first answer shows that this one
    // has begun, and from then on other transactions that include this store have to wait.
    await new Promise((resolve) => messages.get("").addEventListener("success", resolve));
    const end = performance.now() + duration;
    // A transaction commits by itself when it has no requests left, so each answer places the next
    // lookup until the time is over. Nothing awaits this loop: the caller gets control back while
    // the store is still blocked.
    (function keepOpen() {
      if (performance.now() < end) messages.get("").onsuccess = keepOpen;
    })();
    // Closing does not cut off the running transaction; the connection ends after it.
    opening.result.close();
  }, milliseconds);

test("the list stays at its bottom through a burst, and when missed messages fill in above one's own text", async () => {
  const burst = (name: string) => {
    for (let count = 1; count <= 500; count++) steer.as(daniel.id).send(chats.Burst, `${name} ${count}`);
  };
  await open("Burst");
  burst("Pushed");
  await shown("Pushed 500").waitFor();
  await expect.poll(distanceFromEnd).toBeLessThanOrEqual(1);

  // The answer to this text comes before most of the messages that were sent earlier.
  await messageField(app.page).fill("Amid them");
  burst("Before");
  await messageField(app.page).press("Enter");
  burst("After");
  await shown("After 500").waitFor();
  await shown("Amid them").waitFor();
  await expect.poll(distanceFromEnd).toBeLessThanOrEqual(1);

  // The hold has to stand before "Mine" is sent, because that text makes the app notice the gap
  // and ask for the missed messages.
  const fetch = steer.hold("message/list");
  steer.withholdPushes(() => burst("Missed"));
  await sendText(app.page, "Mine");
  await fetch.arrived;
  // While the fetch is held, one's own text already has its row. After the release, 500 rows are
  // inserted above it, which must not move the list away from its end.
  await list().locator('[data-message-number="2013"]').waitFor();
  fetch.release();
  await shown("Missed 500").waitFor();
  await expect.poll(distanceFromEnd).toBeLessThanOrEqual(1);
  expect(await shown("Mine").count()).toBe(1);
});

test("the mention list draws what is in view, and reaches everybody by keys and by scrolling", async () => {
  await open("Crowd");
  const options = chatWindow(app.page).getByRole("option");
  // Rows out of view are not in the document, so an option is found by its stated position and not
  // by its index among the drawn ones.
  const option = (position: number) => options.and(app.page.locator(`[aria-posinset="${position}"]`));
  await messageField(app.page).fill("@");
  await option(4).waitFor();
  expect(await options.count()).toBeLessThan(10);

  // From the first option, ArrowUp wraps round to the last, which was not drawn until then.
  await messageField(app.page).press("ArrowUp");
  expect(await option(301).getAttribute("aria-selected")).toBe("true");
  await chatWindow(app.page)
    .getByRole("listbox")
    .evaluate((box) => box.scrollTo({ top: box.scrollHeight / 2 }));
  // Position 152 lies near the middle of 301, so it is drawn only after the scrolling.
  const name = await option(152).innerText();
  await photograph(app.page, "mention-list-scrolled");
  await option(152).click();
  expect(await messageField(app.page).inputValue()).toBe(`@${name} `);
});

test("of those who have not read a text, only the rows in view are drawn", async () => {
  await open("Crowd");
  await sendText(app.page, "Anybody?");
  await list().getByRole("button", { name: "Unread: 301" }).click();
  const sheet = app.page.getByRole("dialog", { name: "Unread" });
  await sheet.getByRole("listitem").first().waitFor();
  await photograph(app.page, "unread-members-many");
  expect(await sheet.getByRole("listitem").count()).toBeLessThan(25);
  await app.page.keyboard.press("Escape");
  await sheet.waitFor({ state: "hidden" });
});

test("texts that wait for the disk are shown at once, and outlive a quit", async () => {
  const texts = ["One", "Two", "Three"];
  await open("Quit");
  await occupyDisk(1200);
  for (const text of texts) {
    await sendText(app.page, text);
    // count() does not wait, so the row has to be there although the disk is still blocked.
    expect(await shown(text).count()).toBe(1);
  }

  app = await app.restart();
  await openChat(app.page, "Quit");
  const hasArrived = (text: string) => steer.messages(chats.Quit).some(({ content }) => content.message === text);
  for (const text of texts) {
    const row = list().getByRole("listitem").filter({ hasText: text });
    // Either outcome is fine: the service has the text, or its row says that it was not sent. What
    // must not happen is that it is missing from both.
    await expect.poll(async () => hasArrived(text) || (await row.innerText()).includes("Not sent")).toBe(true);
  }
});

test("a write that never ends neither keeps the app from quitting nor loses the text", async () => {
  // Ten minutes outlast the test by far. The text goes to the chat "Quit", which the preceding
  // test left open.
  await occupyDisk(600_000);
  await sendText(app.page, "Stuck");
  await app.quit();
  expect(await app.ended).toBe(0);

  app = await app.restart();
  await openChat(app.page, "Quit");
  await list().getByRole("listitem").filter({ hasText: "Stuck" }).getByText("Not sent").waitFor();
});
