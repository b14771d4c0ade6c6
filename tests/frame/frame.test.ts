/** Tests that need a real browser: the page's history, and code that cannot be loaded. */
import { type LocalService, startService } from "@local/service/startService";
import { outwaitDoublePress } from "@tests/support/button";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { serve } from "@tests/support/serve";
import { loginForm } from "@tests/support/signIn";
import type { CDPSession, Page } from "playwright-core";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";

let service: LocalService;
let app: RunningApp;
let page: Page;
let inspector: CDPSession;

// The tests share one app, one page and one service. The inspector speaks the browser's debugging
// protocol, whose network domain is enabled before URLs are blocked.
beforeAll(async () => {
  service = await startService({ sampleChats: false });
  app = await launchApp({ service });
  page = app.page;
  inspector = await app.context.newCDPSession(page);
  await inspector.send("Network.enable");
  await loginForm(page).waitFor();
});
// Unblocking comes before the reload, otherwise a block left by the previous test would also hit
// the fresh page. The reload also drops failed imports and typed text.
beforeEach(async () => {
  await blockFiles();
  await page.reload();
  await loginForm(page).waitFor();
  await reachDepth(0);
});
afterAll(async () => {
  await app.close();
  await service.close();
});

const button = (name: string) => page.getByRole("button", { name, exact: true });
const recovery = () => page.getByRole("heading", { name: "Forgot Password" });
/**
 * The country button is found by a name that ends in a plus sign and digits, such as "+82".
 */
const openCountries = () => page.getByRole("button", { name: /\+\d+$/ }).click();
/**
 * Each call replaces the whole list, so a call without arguments lifts the blocks.
 */
const blockFiles = (...urls: string[]) => inspector.send("Network.setBlockedURLs", { urls });
/** A browser older than Electron's remembers a failed import for as long as its page lives. */
const canTryAgain = () => Number.parseInt(app.context.browser()?.version() ?? "", 10) >= 156;
/**
 * An entry without a stored depth counts as 0. The value is polled because history changes arrive
 * late.
 */
const reachDepth = (depth: number) => expect.poll(() => page.evaluate(() => history.state?.depth ?? 0)).toBe(depth);

/** Goes back or forward in the history, and resolves when the page has received the event. */
const stepInHistory = (distance: number) =>
  page.evaluate(async (distance) => {
    // history.go only schedules the step, so the listener added after it in the same task cannot
    // miss the event.
    history.go(distance);
    await new Promise((resolve) => addEventListener("popstate", resolve, { once: true }));
  }, distance);

async function openRecovery(): Promise<void> {
  await button("Find Password").click();
  await recovery().waitFor();
  await reachDepth(1);
}

test("each step back closes one screen, and a step forward is undone", async () => {
  await openRecovery();
  await openCountries();
  // The recovery screen is depth 1 and the list of countries above it is depth 2, so two steps
  // back lead to the login form.
  await reachDepth(2);

  await stepInHistory(-1);
  await recovery().waitFor();
  await stepInHistory(-1);
  await loginForm(page).waitFor();

  // The step forward lands on an entry whose screen is closed, and the page must then return to
  // depth 0 by itself.
  await stepInHistory(1);
  await reachDepth(0);
  expect(await loginForm(page).isVisible()).toBe(true);
});

test("a reload leaves no entry of the screens that were open", async () => {
  await openRecovery();
  await page.reload();
  await reachDepth(0);
  // Opened anew after the reload, the screen must again sit at depth 1, with the login form one
  // step behind it.
  await openRecovery();
  await stepInHistory(-1);
  await loginForm(page).waitFor();
});

test("steps back still work after a framed page has added entries of its own", async () => {
  const src = await serve((_request, response) =>
    response.writeHead(200, { "Content-Type": "text/html" }).end('<a href="/one">One</a> <a href="/two">Two</a>'),
  );
  await openRecovery();
  await page
    .getByLabel(/^Name/)
    .evaluate(
      (field, src) => field.closest("form")?.append(Object.assign(document.createElement("iframe"), { src })),
      src,
    );
  // Each link followed inside the frame adds an entry to the history that it shares with the page,
  // so two foreign entries now lie above the recovery screen. The Back button has to get past
  // both.
  for (const name of ["One", "Two"]) await page.frameLocator("iframe").getByRole("link", { name }).click();

  await button("Back").click();
  await loginForm(page).waitFor();
  await reachDepth(0);
  // openRecovery presses a button right after Back was pressed, so the time for a double press has
  // to pass first.
  await outwaitDoublePress();
  await openRecovery();
  await stepInHistory(-1);
  await loginForm(page).waitFor();
});

test("a screen whose code cannot be read says so, and opens when it is tried again", async ({ skip }) => {
  // The block is in place before the press, because the screen's code is fetched when the screen
  // is first opened.
  await blockFiles("*ForgotPasswordScreen*");
  await button("Find Password").click();
  await page.getByRole("alert").getByText("Something went wrong").waitFor();
  await photograph(page, "screen-failed");

  // Skipping here still leaves the failure message above checked in browsers that cannot repeat an
  // import.
  skip(!canTryAgain(), "this browser cannot try again");
  await blockFiles();
  await button("Try again").click();
  await recovery().waitFor();
});

test("a modal whose code cannot be read leaves what was typed beneath it", async ({ skip }) => {
  await blockFiles("*ChooseCountryModal*");
  await loginForm(page)
    .getByLabel(/^Password/)
    .fill("typed");
  await openCountries();
  await page.getByRole("alert").getByText("Something went wrong").waitFor();
  // The password field must keep its text, which shows that the failed modal did not replace the
  // screen beneath it.
  expect(
    await loginForm(page)
      .getByLabel(/^Password/)
      .inputValue(),
  ).toBe("typed");

  skip(!canTryAgain(), "this browser cannot try again");
  await blockFiles();
  await outwaitDoublePress();
  await openCountries();
  await page.getByRole("dialog").waitFor();
});
