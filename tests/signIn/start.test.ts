/*
 * Runs the app against a local service and checks which screen it shows when the service answers
 * late, refuses a version, reports maintenance or ends the session. The usual course is to steer
 * the service, reload the page so that a new start meets the prepared answer, and wait for the
 * screen. Service, app and page are replaced before each test, and the helpers share them.
 */
import { mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { loginForm, mainMenu, signIn, submitLogin } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterEach, beforeEach, expect, it } from "vitest";
import { DOWNLOAD_FAILED } from "@/bridge/records";
import { expectOnly } from "./expectOnly";

const NEWER_VERSION = 999_999_999;
const UPDATE_TITLE = "A newer version of the app is available.";

let service: LocalService;
let app: RunningApp;
let page: Page;

beforeEach(async () => {
  service = await startService({ print() {} });
  app = await launchApp({ service, timeouts: { logout: 1000 } });
  page = app.page;
  await loginForm(page).waitFor();
});

afterEach(async () => {
  // The app goes first, so that it does not lose its service while still running.
  await app.close();
  await service.close();
});

/**
 * These look up `page` at each call, and so follow the one that `beforeEach` has set. A part of a
 * heading's name is enough, while a button's must match as a whole.
 */
const heading = (name: string) => page.getByRole("heading", { name });
const button = (name: string) => page.getByRole("button", { name, exact: true });
const waitForSocket = (userId: string) => expect.poll(() => service.steer.isRegistered(userId)).toBe(true);

it("does not wait for a silent service, and heeds its late word", async () => {
  const { steer } = service;
  await signIn(page, mina);

  // Shows that the main screen does not need the answer to `general`: the request is held before
  // the reload and released only after the check. Callers wait for the effect of the late answer
  // themselves.
  async function startAndAnswerLate() {
    const general = steer.hold("general");
    await page.reload();
    await general.arrived;
    await expectOnly(page, "main");
    general.release();
  }

  steer.announceVersion(NEWER_VERSION);
  await startAndAnswerLate();
  const prompt = page.getByRole("dialog", { name: UPDATE_TITLE });
  await prompt.frameLocator("iframe").getByText("Faster start").waitFor();
  await photograph(page, "update-prompt");
  await button("Skip").click();
  await expectOnly(page, "main");

  // Once removed, the entry can only come back through the new start. Waiting for it keeps the
  // check for a missing dialog from passing too early.
  await page.evaluate(() => localStorage.removeItem("APP_LAST_VERSION"));
  await startAndAnswerLate();
  await page.waitForFunction(() => localStorage.getItem("APP_LAST_VERSION"));
  // The skipped version is not offered again: a dialog would cover the menu, and this press would fail.
  await mainMenu(page).getByRole("button", { name: "Chat", exact: true }).click();
  expect(await prompt.count()).toBe(0);

  // The number skipped above returns as a required one, so the earlier choice must not hide it.
  steer.announceVersion(NEWER_VERSION, { required: true });
  await startAndAnswerLate();
  await page.getByText("Update to use new features").waitFor();
  await page.frameLocator("iframe").getByText("Faster start").waitFor();
  await photograph(page, "update-required");
  // `count` looks once without waiting, so the texts above must have appeared first.
  expect(await button("Skip").count()).toBe(0);
  expect(await mainMenu(page).count()).toBe(0);

  steer.fail("general", { code: 200, data: { token_expired: true } });
  await page.reload();
  await page.getByText("Session has expired.").waitFor();
  await expectOnly(page, "login");
});

it("keeps a required update on the screen through a sign-in, a refused version and a sign-out", async () => {
  const { steer } = service;
  steer.announceVersion(NEWER_VERSION, { required: true });
  // Holding both requests fixes the order: the sign-in is under way when the update appears, and
  // ends only afterwards.
  const [general, login] = [steer.hold("general"), steer.hold("login/validate")];
  await page.reload();
  await submitLogin(page, mina);
  await login.arrived;
  general.release();
  await heading(UPDATE_TITLE).waitFor();
  login.release();
  // The update covers the screen, so the request for groups has to show that the sign-in went on
  // behind it.
  await expect.poll(() => steer.requests("group/list")).not.toEqual([]);

  // Listening begins before the push, since a console line that has gone by is not reported again.
  const refusedVersion = page.waitForEvent("console", (line) => line.text().endsWith("message/get 888"));
  steer.fail("message/get", { code: 888 });
  steer.push(mina.id, "FETCH_NOTIFICATION");
  await refusedVersion;

  // Refreshing is refused first, so that the app cannot renew its tokens between these steps.
  steer.refuseRefreshTokens();
  steer.expireAccessTokens();
  steer.cutSocket();
  await page.getByText("Session has expired.").waitFor();
  await expect.poll(() => page.getByRole("progressbar").count()).toBe(0);
  expect([await button("Update Now").count(), await button("Skip").count()]).toEqual([1, 0]);
});

// On Linux, the shell leaves the download to the browser, so the test itself can report the progress.
it.runIf(process.platform === "linux")(
  "still hears of an update after a quicker sign-in, and survives its failed download",
  async () => {
    const { steer } = service;
    // Holding this answer lets the sign-in overtake it: the socket is registered before the
    // release.
    const general = steer.hold("general");
    await page.reload();
    await general.arrived;
    steer.announceVersion(NEWER_VERSION, { required: true });
    await submitLogin(page, mina);
    await waitForSocket(mina.id);
    general.release();

    await button("Update Now").click();
    await expect.poll(app.openedLinks).toEqual([`${service.url}/social/v1/app-version/pc-link`]);
    // The share is rounded down: 0.426 is 42.6 %, shown as 42 and not 43.
    await app.reportDownload(0.426);
    await page.getByRole("progressbar", { name: "Downloading: 42 %" }).waitFor();
    await photograph(page, "update-progress");
    await app.reportDownload(DOWNLOAD_FAILED);
    await page.getByRole("alertdialog", { name: "could not be downloaded" }).getByRole("button").click();
    expect(await page.getByRole("progressbar").count()).toBe(0);
  },
);

it("obeys maintenance and a refused version, told by HTTP or by the socket", async () => {
  const { steer } = service;
  // The code decides which heading to wait for: 999 means maintenance, and 888 the update.
  async function startAgainst(path: string, code: number) {
    steer.fail(path, { code });
    await page.reload();
    await heading(code === 999 ? "Under maintenance" : UPDATE_TITLE).waitFor();
  }

  await startAgainst("general", 999);
  await page.getByText("02:00 to 04:00").waitFor();
  await photograph(page, "maintenance");

  await startAgainst("general", 888);
  await page.frameLocator("iframe").getByText("no longer supported").waitFor();
  await photograph(page, "update-optional");
  // Nobody has signed in yet, so skipping leads to the login. At the end of the test, it leads to
  // the main screen.
  await button("Skip").click();
  await expectOnly(page, "login");

  await signIn(page, mina);
  // The first registration must be through, so that the failure set next meets the one after the
  // reload.
  await waitForSocket(mina.id);
  await startAgainst("Register", 999);
  await startAgainst("Register", 888);
  await button("Skip").click();
  await expectOnly(page, "main");
});
