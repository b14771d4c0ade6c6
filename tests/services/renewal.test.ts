/** An access token expires while the app is in use. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { loginForm, mainMenu, signIn } from "@tests/support/signIn";
import type { Page, Response } from "playwright-core";
import { afterAll, afterEach, beforeAll, beforeEach, expect, onTestFinished, test } from "vitest";
import { timeouts } from "@/services/timeouts";

const RENEWAL = "token/refresh";
const NOTIFICATIONS = "message/get";
/**
 * Keeps a fault in force through the app's repeated tries; clearFaults has to lift it.
 */
const ALWAYS = { times: Infinity };
const TRIES = 3;

/**
 * One service and one app serve the whole file, so each test starts from what the former one left.
 */
const service = await startService({ sampleChats: false });
const { steer } = service;
const chatId = steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });

let app: RunningApp;
let page: Page;
/**
 * The service's request list grows over the whole file, so counts are taken against this baseline.
 */
let earlierRenewals: number;

const countRenewals = () => steer.requests(RENEWAL).length - earlierRenewals;

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
});

// A former test may have ended on the login form or in the main window. Waiting for either comes
// first, because isVisible answers at once and would miss a form that is still loading.
beforeEach(async () => {
  await loginForm(page).or(mainMenu(page)).waitFor();
  if (await loginForm(page).isVisible()) await signIn(page, mina);
  await mainMenu(page).getByRole("button", { name: "Connected", exact: true }).waitFor();
  await openChat(page, "Studio");
  await messageField(page).waitFor();
  // Read last, so that a renewal during the sign-in is not counted for the test.
  earlierRenewals = steer.requests(RENEWAL).length;
});

afterEach(() => steer.clearFaults());

afterAll(async () => {
  await app?.close();
  await service.close();
});

/**
 * Each push makes the app fetch its notifications. Returns the list to which the HTTP statuses are added as they come.
 */
function causeCalls(count: number): number[] {
  // Returned while still empty; the listener goes on filling this same array, which is why callers
  // poll it.
  const statuses: number[] = [];
  function note(response: Response) {
    if (response.request().method() === "POST" && response.url().endsWith(NOTIFICATIONS)) {
      statuses.push(response.status());
    }
  }
  page.on("response", note);
  // The page outlives the test, and its listeners would pile up.
  onTestFinished(() => void page.off("response", note));
  for (let call = 0; call < count; call++) steer.push(mina.id, "FETCH_NOTIFICATION");
  return statuses;
}

/** Returns a function that tells how many alerts with this text have been shown since. */
async function countAlerts(text: string): Promise<() => Promise<number>> {
  // The set stays in the page, since elements cannot be sent out; the returned function fetches
  // its size alone. An alert counts once however many mutations it causes, and one that was there
  // before does not count.
  const shown = await page.evaluateHandle((text) => {
    const earlier = document.querySelector("[role=alert]");
    const alerts = new Set<Element>();
    new MutationObserver(() => {
      for (const alert of document.querySelectorAll("[role=alert]")) {
        if (alert !== earlier && alert.textContent.includes(text)) alerts.add(alert);
      }
    }).observe(document.body, { childList: true, subtree: true });
    return alerts;
  }, text);
  return () => shown.evaluate((alerts) => alerts.size);
}

async function letEveryTryTimeOut(): Promise<void> {
  // The holds are placed before the first await, so a caller that does not await this function
  // still has them in time.
  const tries = Array.from({ length: TRIES }, () => steer.hold(RENEWAL, { beforeActing: true }));
  await page.waitForResponse((response) => response.url().endsWith("message/send") && response.status() === 401);
  for (const { arrived } of tries) {
    await arrived;
    // The clock moves after a try has arrived, so that its timer is already running. It must have
    // been installed before.
    await page.clock.fastForward(timeouts.request);
  }
}

test("ten calls cause one renewal and get ten answers", async () => {
  // Holding the renewal keeps all ten calls on the old token: ten times 401, then ten times 200,
  // twenty entries in all.
  const renewal = steer.hold(RENEWAL);
  steer.expireAccessTokens();
  const statuses = causeCalls(10);
  await expect.poll(() => statuses).toEqual(Array(10).fill(401));
  renewal.release();
  await expect.poll(() => statuses.slice(10)).toEqual(Array(10).fill(200));
  expect(countRenewals()).toBe(1);
});

test("two windows share one renewal", async () => {
  const item = steer.as(mina.id).planner.create("Poster");
  const renewal = steer.hold(RENEWAL);
  steer.expireAccessTokens();
  causeCalls(1);
  await renewal.arrived;

  const detail = (status: number) =>
    app.context.waitForEvent("response", (response) => {
      return response.url().endsWith("event/detail") && response.status() === status;
    });
  // Both waits begin before the window opens, or a quick answer could be missed.
  const refused = detail(401);
  const answered = detail(200);
  await page.evaluate((id) => window.desktopBridge.createStickyPlannerWindow({ id, text: "note" }), item.id);
  await refused;
  renewal.release();
  await answered;
  expect(countRenewals()).toBe(1);
  const note = await app.findWindow(`?screenName=planner&id=${item.id}`);
  await note.close();
});

test.each([
  ["HTTP 401", { status: 401 }],
  ["code 401", { code: 401 }],
])("a renewal that is refused with %s signs out, once", async (_, refusal) => {
  const countNotices = await countAlerts("Session has expired.");
  steer.fail(RENEWAL, refusal, ALWAYS);
  steer.expireAccessTokens();
  causeCalls(3);
  await loginForm(page).waitFor();
  // The counts below do not wait, so the change of screens has to be over.
  await page.getByRole("progressbar").waitFor({ state: "detached" });

  expect(await page.getByRole("form", { name: "Login", includeHidden: true }).count()).toBe(1);
  expect(await page.getByRole("navigation", { name: "Main menu", includeHidden: true }).count()).toBe(0);
  expect([await countNotices(), countRenewals()]).toEqual([1, 1]);
});

test.each<[string, () => unknown]>([
  ["no connection", () => steer.drop(RENEWAL, ALWAYS)],
  ["maintenance", () => steer.fail(RENEWAL, { code: 999 }, ALWAYS)],
  ["HTTP 500", () => steer.fail(RENEWAL, { status: 500 }, ALWAYS)],
  ["a time-out", letEveryTryTimeOut],
])("a renewal that meets %s fails the call, and the session lives on", async (trouble, disturb) => {
  await page.clock.install();
  const text = `Sent into ${trouble}`;
  await messageField(page).fill(text);
  // Not awaited yet: the time-out case waits for the refused message, which is sent by the key
  // press below.
  const disturbance = disturb();
  steer.expireAccessTokens();
  await messageField(page).press("Enter");
  await disturbance;

  const failed = chatWindow(page).getByRole("article").filter({ hasText: text }).getByText("Not sent");
  await (trouble === "maintenance" ? page.getByRole("heading", { name: "Under maintenance" }) : failed).waitFor();
  await expect.poll(countRenewals).toBeGreaterThanOrEqual(TRIES);

  // No sign-in follows the reload, so the chat opens only if the session was kept.
  steer.clearFaults();
  await page.reload();
  await openChat(page, "Studio");
  await sendText(page, `Sent after ${trouble}`);
  await expect.poll(() => steer.messages(chatId).at(-1)?.content.message).toBe(`Sent after ${trouble}`);
});
