/*
 * Drives the app against a local service and checks where a conversation stands on the screen, and
 * when its messages count as seen. One service, one app and one page serve all the tests, which
 * run in order and leave their messages, seen marks and scroll places to the next. A test acts
 * through the page, or through steer on the service's side, and then polls until the effect shows.
 * Numbers expected later build on what was sent earlier, so adding to a shared chat can break the
 * tests after it.
 */
import { startService } from "@local/service/startService";
import { chatRow, openChat, sendText } from "@tests/support/chat";
import { hasFocus } from "@tests/support/hasFocus";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { readBack } from "@tests/support/readBack";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";
import { StorageKey } from "@/foundation/storage/StorageKey";

const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel] = service.accounts;
const memberIds = [mina.id, daniel.id];
/**
 * Each chat holds one message more than is asked for, since number 1 is there before anybody
 * writes. So Long ends at 1501, and Unread, with 900 messages of which 700 are unread, was read up
 * to 201 and goes on at 202. Tests that name a number outright rely on these counts.
 */
const chats = {
  Long: steer.addChat({ name: "Long", memberIds, messages: 1500 }),
  Pictures: steer.addChat({ name: "Pictures", memberIds, messages: 200, content: "pictures" }),
  Busy: steer.addChat({ name: "Busy", memberIds, messages: 100 }),
  Unread: steer.addChat({ name: "Unread", memberIds, messages: 900, unread: 700 }),
  Quoted: steer.addChat({ name: "Quoted", memberIds, messages: 600 }),
  Late: steer.addChat({ name: "Late", memberIds, messages: 30 }),
  Fitting: steer.addChat({ name: "Fitting", memberIds, messages: 7, content: "short", unread: 6 }),
  Few: steer.addChat({ name: "Few", memberIds, messages: 40, content: "short", unread: 3 }),
  Several: steer.addChat({ name: "Several", memberIds, messages: 40, unread: 20 }),
  Empty: steer.addChat({ name: "Empty", memberIds, messages: 0 }),
  Searched: steer.addChat({ name: "Searched", memberIds, messages: 500 }),
};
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

const list = () => page.getByRole("region", { name: /^Messages in / });
const row = (number: number) => list().locator(`[data-message-number="${number}"]`);
const input = () => page.locator("textarea");
const seenMark = (groupId: string) => steer.member(groupId, mina.id)?.latestSeen;
const topOf = (element: Locator) => element.evaluate((node) => node.getBoundingClientRect().top);
/**
 * Zero at the very bottom. Tests allow 1 pixel, because scrollTop can be a fraction while the two
 * heights are rounded.
 */
const distanceFromEnd = () => list().evaluate((box) => box.scrollHeight - box.clientHeight - box.scrollTop);

const passFrames = (count = 10) =>
  page.evaluate(async (frames) => {
    for (let frame = 0; frame < frames; frame++) await new Promise(requestAnimationFrame);
  }, count);

/** The numbers of the messages whose top edge is in view. */
const numbersInView = () =>
  list().evaluate((box) => {
    const { top, bottom } = box.getBoundingClientRect();
    // A message that begins above the list is left out even if its end still shows. The numbers
    // come in document order, and tests take the first as their anchor.
    return [...box.querySelectorAll("[data-message-number]")]
      .filter((item) => item.getBoundingClientRect().top >= top && item.getBoundingClientRect().top < bottom)
      .map((item) => Number(item.getAttribute("data-message-number")));
  });

/**
 * The default is worked out at each call, so it counts messages sent since. It equals the last
 * number only while none has been deleted; later tests on Long pass the last message's own id
 * instead. The row and then ten frames are awaited so that the list can settle before anything is
 * measured.
 */
async function open(name: keyof typeof chats, shownNumber = steer.messages(chats[name]).length) {
  await openChat(page, name);
  await row(shownNumber).waitFor();
  await passFrames();
}

const zoomTexts = (scale: number) =>
  page.evaluate(
    ([key, value]) => {
      localStorage.setItem(key, value);
      // The browser sends storage events only to other documents, so the page that wrote the value
      // has to be told by hand.
      dispatchEvent(new StorageEvent("storage", { key }));
    },
    [StorageKey.FONT_SIZE, JSON.stringify({ value: scale, expiry: null })] as const,
  );

const setWindowFocus = (hasFocus: boolean) =>
  page.evaluate((value) => {
    // The own property hides the prototype's method until the page is reloaded. A test that takes
    // the focus away must give it back, or later messages would not count as seen.
    document.hasFocus = () => value;
    dispatchEvent(new Event(value ? "focus" : "blur"));
  }, hasFocus);

/** Runs in the page. Opens a chat, and returns what was painted in the first frames since its messages have come. */
async function watchOpening(entry: HTMLElement) {
  // This function is sent to the page as text, so it can use nothing from this module. The set
  // keeps each distinct picture once; a single entry means that nothing moved.
  const places = new Set<string>();
  let hasButton = false;
  entry.click();
  // Until rows have been seen, places.size is 0 and the count stands still; from then on it grows
  // by 1. So the 60 frames start with the first rows, however long the chat takes to load.
  for (let frame = 0; frame < 60; frame += places.size && 1) {
    await new Promise(requestAnimationFrame);
    const button = document.querySelector('[aria-label^="Go to the new"]');
    hasButton ||= button?.checkVisibility({ visibilityProperty: true }) === true;
    // The observer reports after the frame's layout, so it gives the places as they are painted.
    // Its first report covers every observed row, in view or not, hence the filter, and one report
    // is enough.
    const observer = new IntersectionObserver((rows) => {
      observer.disconnect();
      const inView = rows.filter(({ isIntersecting }) => isIntersecting);
      const describe = ({ target, boundingClientRect: { top } }: IntersectionObserverEntry) =>
        `${target.getAttribute("data-message-number")} at ${Math.round(top)}`;
      if (inView.length > 0) places.add(inView.map(describe).join(", "));
    });
    for (const row of document.querySelectorAll("[data-message-number]")) observer.observe(row);
  }
  return { places: [...places], hasButton };
}

// Three short unread messages fit into the view, so Few needs no button; the 20 of Several do not.
// No earlier test may open either chat.
test.each([
  ["Few", false],
  ["Several", true],
])("when %s is opened first, messages stay where they are drawn, and no button flickers", async (name, hasButton) => {
  const opening = await chatRow(page, name).evaluate(watchOpening);
  expect(opening).toEqual({ places: [expect.any(String)], hasButton });
});

test("the reader keeps the place through zoom, another width and messages that come, change and go", async () => {
  await open("Long");
  await list().evaluate(readBack, { until: 1400, pixelsPerFrame: 150 });
  await passFrames();
  // The topmost message is the anchor. Each event is measured against this first place, not
  // against the one before, so small shifts cannot add up unnoticed.
  const [number = 0] = await numbersInView();
  const place = await topOf(row(number));
  const size = await page.evaluate(() => ({ width: innerWidth, height: innerHeight }));
  // Not the anchor's direct neighbour, because the last event deletes that one.
  const above = steer
    .messages(chats.Long)
    .findLast((one) => one.message_id < number - 1 && one.creator_id === daniel.id);

  // These run in the order written, each on what the former left; the wider window brings back the
  // first size. Where an event waits for its effect, the measurement cannot come too early and
  // pass for nothing.
  const events: Record<string, () => Promise<unknown>> = {
    "larger texts": async () => {
      const heightOfRow = () => row(number).evaluate((item) => item.clientHeight);
      const height = await heightOfRow();
      await zoomTexts(8);
      await expect.poll(heightOfRow).toBeGreaterThan(height);
    },
    "smaller texts": () => zoomTexts(1),
    "a narrower window": () => page.setViewportSize({ ...size, width: size.width - 150 }),
    "a wider window": () => page.setViewportSize(size),
    "a new message": async () => {
      await steer.as(daniel.id).send(chats.Long, "One more");
      await page.getByRole("button", { name: "Go to the new messages" }).waitFor();
    },
    "another tab and back": async () => {
      await mainMenu(page).getByRole("button", { name: "Friends", exact: true }).click();
      await list().waitFor({ state: "detached" });
      await mainMenu(page).getByRole("button", { name: "Chat", exact: true }).click();
      await row(number).waitFor();
    },
    "a deletion above": async () => {
      steer.deleteMessages(chats.Long, [above?.message_id ?? 0]);
      await row(above?.message_id ?? 0).waitFor({ state: "detached" });
    },
    "a deletion at the upper edge": async () => {
      steer.deleteMessages(chats.Long, [number - 1]);
      await row(number - 1).waitFor({ state: "detached" });
    },
  };
  for (const [name, happen] of Object.entries(events)) {
    await happen();
    await passFrames();
    expect.soft(Math.abs((await topOf(row(number))) - place), name).toBeLessThanOrEqual(1);
  }
});

test.each([
  ["Long", 700],
  ["Pictures", 120],
] as const)("reading back through %s moves nothing but by the scrolling, frame by frame", async (name, until) => {
  // The test before leaves Long open, so going by way of Busy makes the next opening a real change
  // of chat.
  await open("Busy");
  await open(name, steer.messages(chats[name]).at(-1)?.message_id);
  const { largestJump } = await list().evaluate(readBack, { until, pixelsPerFrame: 250 });
  expect(largestJump).toBeLessThanOrEqual(1);
});

/** Runs in the page. Nothing older can be loaded until the reader has come to the edge of what is. */
async function loadOlderLate(scroller: HTMLElement) {
  const opening = indexedDB.open("Quillet");
  await new Promise((resolve) => opening.addEventListener("success", resolve));
  // Readers of a store wait behind a transaction that writes to it. Holding one open here
  // therefore keeps the page from reading stored messages.
  const messages = opening.result.transaction("messages", "readwrite").objectStore("messages");
  // A transaction ends by itself once no request is pending, so each answer makes the next
  // request; what it finds does not matter. At scrollTop 0 no further one is made, the transaction
  // ends and the waiting reads go on.
  (function keepOpen() {
    if (scroller.scrollTop > 0) messages.get("").onsuccess = keepOpen;
  })();
  // Closing waits for the running transaction, so it can be asked for right away, and the function
  // returns while the store is still held.
  opening.result.close();
}

test("on a slow machine, messages that come late above the reader move nothing either", async () => {
  await open("Busy");
  await open("Long", steer.messages(chats.Long).at(-1)?.message_id);
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 6 });
  await list().evaluate(loadOlderLate);
  const { largestJump } = await list().evaluate(readBack, { until: 1400, pixelsPerFrame: 250 });
  // Detaching ends the slowing with its session. It comes before the expectation, so a failure
  // there does not leave later tests on a slow page.
  await session.detach();
  expect(largestJump).toBeLessThanOrEqual(1);
});

test("at the bottom the newest row stays in view while the input grows and messages come", async () => {
  await open("Busy");
  const height = await list().evaluate((box) => box.clientHeight);
  await input().fill("one\ntwo\nthree\nfour");
  // The list must first have shrunk, or the check of the bottom could pass before the input has
  // grown.
  await expect.poll(() => list().evaluate((box) => box.clientHeight)).toBeLessThan(height);
  await expect.poll(distanceFromEnd).toBeLessThanOrEqual(1);

  for (let count = 0; count < 20; count++)
    await steer.as(daniel.id).send(chats.Busy, "A tall one\n".repeat(1 + (count % 7)));
  await row(121).waitFor();
  await expect.poll(distanceFromEnd).toBeLessThanOrEqual(1);
  await input().fill("");
});

test("messages count as seen only at the bottom and while the window has the focus", async () => {
  await open("Busy");
  const sendOne = async (text = "Are you there?") => (await steer.as(daniel.id).send(chats.Busy, text)).message_id;
  const read = await sendOne();
  await expect.poll(() => seenMark(chats.Busy)).toBe(read);
  const marksBefore = steer.requests("message/seen").length;

  await setWindowFocus(false);
  // Here the list is at the bottom but the window has no focus; after the scrolling below it is
  // the other way round. Neither is enough alone.
  await row(await sendOne()).waitFor();
  // Twice as long as messages must be shown to be marked as seen.
  await page.waitForTimeout(600);
  expect(seenMark(chats.Busy)).toBe(read);

  await list().evaluate(readBack, { until: 80, pixelsPerFrame: 200 });
  await setWindowFocus(true);
  const newest = await sendOne("Call me back");
  await chatRow(page, "Busy").getByText("Call me back").waitFor();
  await page.waitForTimeout(600);
  expect(seenMark(chats.Busy)).toBe(read);

  await page.getByRole("button", { name: "Go to the new messages" }).click();
  await expect.poll(() => seenMark(chats.Busy)).toBe(newest);
  // One request covers both messages that were still unseen.
  expect(steer.requests("message/seen")).toHaveLength(marksBefore + 1);
});

test("what comes behind a modal counts as seen when that closes", async () => {
  await open("Busy");
  await page.getByRole("button", { name: "Settings", exact: true }).click();
  await page.getByRole("dialog").waitFor();
  const { message_id } = await steer.as(daniel.id).send(chats.Busy, "Behind it");
  // The row is drawn behind the dialog and the window keeps its focus, so only the modal holds the
  // mark back.
  await row(message_id).waitFor();
  await page.waitForTimeout(600);
  expect(seenMark(chats.Busy)).toBeLessThan(message_id);
  await page.keyboard.press("Escape");
  await expect.poll(() => seenMark(chats.Busy)).toBe(message_id);
});

test("a chat in which nobody has written takes its first message", async () => {
  await open("Empty");
  await photograph(page, "conversation-empty");
  await sendText(page, "Anybody here?");
  await row(2).getByText("Anybody here?").waitFor();
});

test("a window that grows until all fits has reached the bottom", async () => {
  const size = await page.evaluate(() => ({ width: innerWidth, height: innerHeight }));
  await page.setViewportSize({ ...size, height: 500 });
  await open("Fitting", 3);
  await list().evaluate((box) => box.scrollTo({ top: 0 }));
  await passFrames();
  await page.getByRole("button", { name: "Go to the new messages" }).waitFor();
  // Nothing is scrolled here: the end comes into view through the change of size alone, and the
  // mark must still move to 8, the last number in this chat.
  await page.setViewportSize({ ...size, height: 1200 });
  await expect.poll(() => seenMark(chats.Fitting)).toBe(8);
  await page.setViewportSize(size);
});

test("a click while missed messages are on their way does not skip them", async () => {
  await open("Late");
  await open("Busy");
  const reconnect = steer.suspendSocket(mina.id);
  for (let count = 0; count < 60; count++) await steer.as(daniel.id).send(chats.Late, "Missed");
  reconnect();
  await chatRow(page, "Late").getByText("60", { exact: true }).waitFor();

  // The hold must be set before the chat opens. Messages 32 to 91 are then still on their way when
  // the click comes, and 31 looks like the end.
  const fetch = steer.hold("message/list");
  await open("Late", 31);
  await list().click({ position: { x: 4, y: 4 } });
  fetch.release();
  await page.getByRole("button", { name: "Go to the new messages" }).waitFor();
  await expect.poll(numbersInView).toContain(32);
  expect(seenMark(chats.Late)).toBe(31);
});

test("a notification leads the reader of an open chat to what is new in it", async () => {
  await open("Busy");
  await setWindowFocus(false);
  const receive = async (text: string) => {
    const { message_id } = steer.as(daniel.id).send(chats.Busy, text);
    await expect.poll(() => app.notifications().some(({ body }) => body.includes(text))).toBe(true);
    return message_id;
  };
  const press = (text: string) =>
    app.clickNotification(app.notifications().find(({ body }) => body.includes(text)) ?? expect.fail(text));

  await list().evaluate((box) => box.scrollBy(0, -3000));
  await page.getByRole("button", { name: "Go to the newest message" }).waitFor();
  const one = await receive("Just one");
  await press("Just one");
  await expect.poll(numbersInView).toContain(one);

  await list().evaluate((box) => box.scrollBy(0, -3000));
  const first = await receive("The first of many");
  for (let count = 0; count < 30; count++) steer.as(daniel.id).send(chats.Busy, "One of many");
  await receive("The last of many");
  // The last of 32 new messages is pressed, yet the view must show the first of them, so that
  // nothing unread is passed over.
  await press("The last of many");
  await expect.poll(numbersInView).toContain(first);

  await list().evaluate((box) => box.scrollBy(0, 1000));
  await passFrames();
  const readTo = await numbersInView();
  expect(readTo).not.toContain(first);
  // Once the reader has begun on the new messages, a further notification must leave the place
  // alone, both with the list on the screen and after a visit to another tab, where it is drawn
  // anew.
  for (const text of ["While reading", "While elsewhere"]) {
    if (text === "While elsewhere") await mainMenu(page).getByRole("button", { name: "Planner", exact: true }).click();
    await receive(text);
    await press(text);
    await row(readTo[0] ?? 0).waitFor();
    await passFrames();
    expect(await numbersInView()).toEqual(readTo);
  }
  await setWindowFocus(true);
  await page.getByRole("button", { name: "Go to the new messages" }).click();
  await expect.poll(() => seenMark(chats.Busy)).toBe(steer.messages(chats.Busy).length);
});

test("a chat opens where the reader stopped, also when the unread messages must first be fetched", async () => {
  for (const _visit of ["fetched", "stored"]) {
    await open("Busy");
    await open("Unread", 202);
    expect(await numbersInView()).toContain(202);
    expect(await row(202).innerText()).toMatch(/^You’ve read up to here/);
  }
  await photograph(page, "conversation-unread");
  // Seeing the first unread messages is not reaching the end, so the mark stays at 901 - 700 =
  // 201.
  expect(seenMark(chats.Unread)).toBe(201);

  await list().evaluate((box) => box.scrollBy(0, 2000));
  await passFrames();
  const readTo = await numbersInView();
  expect(readTo).not.toContain(202);
  await open("Busy");
  await open("Unread", readTo[0]);
  expect(await numbersInView()).toEqual(readTo);

  await input().fill("Back again");
  await input().press("Enter");
  await expect.poll(numbersInView).toContain(902);
});

test("who was offline goes on where they stopped, unless all that is new fits into the view", async () => {
  await open("Busy");
  const miss = async (count: number) => {
    const restore = steer.suspendSocket();
    const missed = Array.from({ length: count }, () => steer.as(daniel.id).send(chats.Busy, "Missed").message_id);
    restore();
    return { first: missed[0] ?? 0, last: missed.at(-1) ?? 0 };
  };
  const few = await miss(2);
  await expect.poll(() => seenMark(chats.Busy)).toBe(few.last);
  expect(await distanceFromEnd()).toBeLessThanOrEqual(1);

  // Forty do not fit into the view, so it stops at the first of them, and the mark stays on the
  // last of the two before.
  const many = await miss(40);
  await expect.poll(numbersInView).toContain(many.first);
  await expect.poll(() => row(many.first).innerText()).toMatch(/^You’ve read up to here/);
  expect(seenMark(chats.Busy)).toBe(few.last);
});

test("a quote leads to a message outside the loaded pages, and a button leads back", async () => {
  await open("Quoted");
  const quoteMessage = { message_id: 40, creator_id: steer.messages(chats.Quoted)[39]?.creator_id };
  const answer = await steer.as(daniel.id).send(chats.Quoted, "", { content: { message: "As I said", quoteMessage } });
  // The wait begins before the click, because the class may be gone again by the time the later
  // checks are through.
  const bounce = row(40).locator(".message-bouncing").waitFor();
  await row(answer.message_id).getByText("#40").click();
  await expect.poll(numbersInView).toContain(40);
  await bounce;
  await photograph(page, "conversation-jump");
  // What was pressed has gone, and the keys still scroll.
  expect(await hasFocus(list())).toBe(true);

  await page.getByRole("button", { name: "Return to Read Message" }).click();
  await expect.poll(numbersInView).toContain(answer.message_id);
  expect(await hasFocus(list())).toBe(true);
});

test("wheel and keyboard move the list, and a click on a name lists that member", async () => {
  await open("Long", steer.messages(chats.Long).at(-1)?.message_id);
  await list().hover();
  for (let notch = 0; notch < 25; notch++) {
    // Each notch takes a new anchor, since the one before may have left the view. Scrolling up by
    // 300 must bring it down by just 300, also when rows are added above.
    const [number = 0] = await numbersInView();
    const place = await topOf(row(number));
    await page.mouse.wheel(0, -300);
    await expect.poll(async () => Math.round((await topOf(row(number))) - place), { interval: 20 }).toBe(300);
  }
  await list().press("Home");
  await expect.poll(numbersInView).toContain(1);
  await list().press("End");
  await expect.poll(numbersInView).toContain(1501);
  await expect.poll(distanceFromEnd).toBeLessThanOrEqual(1);

  await list().getByText(daniel.name, { exact: true }).last().click();
  await page.getByRole("region", { name: "Search Results" }).getByText(daniel.name).first().waitFor();
  await page.getByRole("button", { name: "Completed" }).click();
});

test("the day stepper walks to the first message of each day and back", async () => {
  await open("Searched");
  const messages = steer.messages(chats.Searched);
  const dayOf = (index: number) => new Date(messages[index]?.delivered_at ?? 0).toDateString();
  // A message begins a day if its date differs from that of the one before. Index -1 yields the
  // date of time 0, so the very first message counts too. Reversed, because the stepper starts
  // from the newest day.
  const firstOfDays = messages.filter((_, index) => dayOf(index) !== dayOf(index - 1)).reverse();
  const earlier = page.getByRole("button", { name: "Earlier day" });
  const later = page.getByRole("button", { name: "Later day" });

  for (const first of firstOfDays) {
    await earlier.click();
    await expect.poll(numbersInView).toContain(first.message_id);
  }
  await expect.poll(() => earlier.isDisabled()).toBe(true);

  await later.click({ clickCount: firstOfDays.length });
  await expect.poll(numbersInView).toContain(501);
  await expect.poll(() => later.isDisabled()).toBe(true);

  // One's own text leads back to the present, and the stepper follows.
  await earlier.click();
  // The stepper must have left the present first, or the last check would hold before anything was
  // sent.
  await expect.poll(() => later.isDisabled()).toBe(false);
  await input().fill("Here and now");
  await input().press("Enter");
  await expect.poll(() => later.isDisabled()).toBe(true);
});

test("a search lists the hits of the whole chat, newest first, and follows what arrives", async () => {
  await open("Searched");
  const field = page.getByRole("searchbox", { name: "Enter search term" });
  const results = page.getByRole("region", { name: "Search Results" }).locator("[data-message-number]");
  const hits = () =>
    results.evaluateAll((items) => items.map((item) => Number(item.getAttribute("data-message-number"))));
  await field.fill("#7");
  await field.press("Enter");
  // The texts carry their numbers. Among 1 to 501 only 7 and 70 to 79 have a 7 right after the
  // sign; 107 does not, and 700 is not reached.
  await expect.poll(hits).toEqual([79, 78, 77, 76, 75, 74, 73, 72, 71, 70, 7]);

  const { message_id } = await steer.as(daniel.id).send(chats.Searched, "See #7");
  await expect.poll(async () => (await hits())[0]).toBe(message_id);
  await photograph(page, "conversation-search");

  await page.getByRole("button", { name: "Completed" }).click();
  await page.getByRole("option").first().waitFor();
});
