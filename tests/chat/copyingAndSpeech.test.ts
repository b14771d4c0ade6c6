/** What a screen reader says, what the keyboard reaches and what is copied in a conversation. */
import { startService } from "@local/service/startService";
import { chooseWindowCount, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel] = service.accounts;
const memberIds = [mina.id, daniel.id];
const chats = {
  Long: steer.addChat({ name: "Long", memberIds, messages: 1200 }),
  Beside: steer.addChat({ name: "Beside", memberIds, messages: 0 }),
};
let app: RunningApp;
let page: Page;

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
  await chooseWindowCount(page, 2);
  // The windows fill in this order, so window 1 shows Beside and window 2 Long, and the last
  // search box belongs to Long.
  for (const name of ["Beside", "Long"]) await openChat(page, name);
  await row(1201).waitFor();
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

const list = (name = "Long") => page.getByRole("region", { name: `Messages in ${name}` });
const row = (number: number) => list().locator(`[data-message-number="${number}"]`);
const textOf = (number: number) => String(steer.messages(chats.Long)[number - 1]?.content.message);

/** Copies by keyboard, and returns what a paste would insert. */
async function copy(): Promise<string[]> {
  await page.keyboard.press("ControlOrMeta+c");
  // Messages can span lines and the clipboard does not tell where one ends, so tests join and
  // split their own texts in the same way before comparing.
  return page.evaluate(async () => (await navigator.clipboard.readText()).split("\n"));
}

async function pressOn(number: number): Promise<void> {
  const box = await row(number).locator(".text-selectable").boundingBox();
  // One pixel from the left edge of the text and four from its top: the click lands before the
  // first character, which fixes what a selection from here takes in.
  await page.mouse.click((box?.x ?? 0) + 1, (box?.y ?? 0) + 4);
}

/** The whole history is there only some time after the first messages. */
async function goToOldest(): Promise<void> {
  await expect
    .poll(async () => {
      // Home reaches only what is loaded so far, so it is pressed again at every try until number
      // 2 shows.
      await list().press("Home");
      return row(2).isVisible();
    })
    .toBe(true);
}

test("what lies between two clicks is copied, though most of it is not drawn", async () => {
  await goToOldest();
  await list().press("End");
  await row(1200).waitFor();
  await pressOn(1200);
  await goToOldest();
  // Shift is held only for the click, as the Home key pressed on the way there must not extend the
  // selection.
  await page.keyboard.down("Shift");
  await pressOn(3);
  await page.keyboard.up("Shift");
  // Both clicks stand before a first character, so number 3 is in and 1200 is out: 1199 - 3 + 1 =
  // 1197 messages.
  const between = Array.from({ length: 1197 }, (_, index) => textOf(index + 3));
  await expect.poll(copy).toEqual(between.join("\n").split("\n"));
});

test("the key for all selects one chat, to its beginning, and an address is copied whole", async () => {
  // This goes to the other window, so its words must be missing from what is copied.
  await sendText(page, "Not for others", 1);
  await steer.as(daniel.id).send(chats.Long, "See https://www.example.com/plan/ first");
  await list().press("End");
  await row(1202).waitFor();
  await list().press("ControlOrMeta+a");
  // Leaves out number 1, which nobody wrote.
  const all = steer
    .messages(chats.Long)
    .slice(1)
    .map(({ content }) => String(content.message));
  await expect.poll(copy).toEqual(all.join("\n").split("\n"));

  await row(1202).getByRole("link").click({ clickCount: 3 });
  await expect.poll(copy).toEqual(["See https://www.example.com/plan/ first"]);
});

test("Tab goes to a message in view, which is named by who wrote what and when", async () => {
  const focused = () =>
    page.evaluate(() => {
      const box = document.activeElement?.closest("[role=region]")?.getBoundingClientRect();
      const edges = document.activeElement?.getBoundingClientRect();
      return Boolean(box && edges && edges.top >= box.top && edges.bottom <= box.bottom);
    });
  for (const key of ["PageUp", "PageUp"]) await list().press(key);
  const place = () => list().evaluate((box) => box.scrollTop);
  // No scroll position is negative, so the first probe cannot pass. After that, two equal readings
  // in a row mean that the list rests, and before keeps the place for the checks below.
  let before = -1;
  const hasStopped = async () => {
    const former = before;
    before = await place();
    return before === former;
  };
  await expect.poll(hasStopped).toBe(true);
  await list().press("Tab");
  expect([await place(), await focused()]).toEqual([before, true]);
  const snapshot = await list().ariaSnapshot();
  expect(snapshot).toMatch(/button "(Mina Park|Daniel Reed) #\d+ .* \d\d:\d\d Message actions"/);

  await messageField(page, 2).focus();
  for (let stops = 0; stops < 10 && !(await focused()); stops++) await page.keyboard.press("Shift+Tab");
  expect([await place(), await focused()]).toEqual([before, true]);
});

test("a talk is spoken, each line once, and nothing of the chat beside it", async () => {
  await messageField(page, 2).focus();
  await page.evaluate(() => {
    const spoken: string[] = [];
    Object.assign(window, { spoken });
    // Watches the regions that exist at this moment, and only nodes added directly to them, so
    // each line spoken gives one entry.
    for (const region of document.querySelectorAll("[aria-live=polite]"))
      new MutationObserver((changes) => {
        for (const { addedNodes } of changes) for (const node of addedNodes) spoken.push(node.textContent ?? "");
      }).observe(region, { childList: true });
  });
  const spoken = () => page.evaluate(() => Reflect.get(window, "spoken") as string[]);

  // Comes first, so that if it were spoken it would stand before the question and spoil the list
  // at the end.
  await steer.as(daniel.id).send(chats.Beside, "Another chat");
  const question = await steer.as(daniel.id).send(chats.Long, "Shall we meet at six?");
  // Each wait for the count settles one line before the next is caused, which makes the order
  // certain.
  await expect.poll(spoken).toHaveLength(1);
  await sendText(page, "Yes, at six", 2);
  await expect.poll(spoken).toHaveLength(2);
  steer.fail("message/send", { code: 403, message: "You cannot send messages to this user." });
  await sendText(page, "Or later", 2);
  await expect.poll(spoken).toHaveLength(3);
  const restore = steer.suspendSocket(mina.id);
  await expect.poll(spoken).toHaveLength(4);
  restore();
  await expect.poll(spoken).toHaveLength(5);
  // Rows drawn again by scrolling to both ends must not be spoken a second time.
  await list().press("Home");
  await list().press("End");
  await row(question.message_id).waitFor();
  expect(await spoken()).toEqual([
    "Daniel Reed: Shall we meet at six?",
    "Sent: Yes, at six",
    "Not sent: Or later",
    "The connection is lost. Trying again…",
    "Connected",
  ]);

  const search = page.getByRole("searchbox", { name: "Enter search term" }).last();
  await search.fill("at six");
  await search.press("Enter");
  // The question and the answer hold the words; the text that failed does not.
  await page.getByRole("status").getByText("Search results: 2").waitFor({ state: "attached" });
});
