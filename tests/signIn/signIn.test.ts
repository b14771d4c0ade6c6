import { daniel, linh, mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { readAllStored } from "@tests/support/readAllStored";
import { loginForm, mainMenu, signIn, signOut, submitLogin } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterEach, beforeEach, describe, expect, it } from "vitest";
import { DOWNLOAD_FAILED } from "@/bridge/records";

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
  await app.close();
  await service.close();
});

const heading = (name: string) => page.getByRole("heading", { name });
const button = (name: string) => page.getByRole("button", { name, exact: true });
const waitForSocket = (userId: string) => expect.poll(() => service.steer.isRegistered(userId)).toBe(true);

/** Also fails if another screen is covered by the visible one. */
async function expectOnly(screen: "login" | "main"): Promise<void> {
  await (screen === "login" ? loginForm(page) : mainMenu(page)).waitFor();
  expect(await page.getByRole("form", { name: "Login", includeHidden: true }).count()).toBe(screen === "login" ? 1 : 0);
  expect(await page.getByRole("navigation", { name: "Main menu", includeHidden: true }).count()).toBe(
    screen === "main" ? 1 : 0,
  );
}

/** Everything that the page shows and stores, as one text. */
const readEverything = async () => (await page.content()) + (await readAllStored(page));

/** Returns a function that calls the progress listener that the page registers later. */
async function takeOverProgress() {
  const heard = await page.evaluateHandle(() => {
    const listener: { callback?: number } = {};
    addEventListener("host:call", (event) => {
      if (event instanceof CustomEvent && event.detail.member === "onDownloadProgressData") {
        listener.callback = event.detail.values[0].callback;
      }
    });
    return listener;
  });
  return (fraction: number) =>
    heard.evaluate(({ callback }, value) => {
      dispatchEvent(new CustomEvent("host:callback", { detail: { callback, values: [value] } }));
    }, fraction);
}

describe("a session", () => {
  it("outlasts a restart, and leaves nothing for the next user", async () => {
    await signIn(page, mina);
    await expectOnly("main");
    await expect.poll(readEverything).toContain(daniel.name);

    app = await app.restart();
    page = app.page;
    await expectOnly("main");
    await waitForSocket(mina.id);

    await signOut(page);
    await expectOnly("login");
    await signIn(page, minh);
    await expectOnly("main");
    await waitForSocket(minh.id);
    await expect.poll(readEverything).toContain(minh.name);
    const everything = await readEverything();
    expect([mina.id, mina.name, daniel.id].filter((trace) => everything.includes(trace))).toEqual([]);
    expect(service.steer.isRegistered(mina.id)).toBe(false);
  });

  it("ends when its renewal is refused, and the next one outlives a late answer to a sign-out", async () => {
    const { steer } = service;
    await signIn(page, mina);
    await waitForSocket(mina.id);
    const logout = steer.hold("logout");
    await signOut(page);
    await signIn(page, linh);
    logout.release();
    await waitForSocket(linh.id);
    await page.reload();
    await expectOnly("main");
    await waitForSocket(linh.id);

    steer.refuseRefreshTokens();
    steer.expireAccessTokens();
    steer.cutSocket();
    await expectOnly("login");
    await signIn(page, daniel);
  });

  it("does not begin before the other device approves, not even by a restart", async () => {
    const { steer } = service;
    steer.requireApproval();
    await submitLogin(page, mina);
    await expect.poll(() => page.getByRole("alertdialog", { name: "Verify identity" }).innerText()).toMatch(/\d+$/);
    await photograph(page, "login-approval");

    app = await app.restart();
    page = app.page;
    await expectOnly("login");
    await expect.poll(readEverything).not.toContain(mina.id);

    await submitLogin(page, daniel);
    await waitForSocket(daniel.id);
    steer.rejectLogin(daniel.id);
    await page.getByText("You are not allowed to log into this account").waitFor();
    await button("OK").click();

    await submitLogin(page, linh);
    await waitForSocket(linh.id);
    // A refusal for somebody else changes nothing.
    steer.push(linh.id, "LoginRequestAction", {
      to_devices: [steer.requests("login/validate").at(-1)?.body.device_id],
      data: { action: "LOGIN_REQUEST_REJECTED", login_request: { user_id: daniel.id } },
    });
    steer.approveLogin(linh.id);
    await expectOnly("main");
    expect(await page.getByRole("alertdialog").count()).toBe(0);
  });
});

describe("the start", () => {
  it("does not wait for a silent service, and heeds its late word", async () => {
    const { steer } = service;
    await signIn(page, mina);

    async function startAndAnswerLate() {
      const general = steer.hold("general");
      await page.reload();
      await general.arrived;
      await expectOnly("main");
      general.release();
    }

    steer.announceVersion(NEWER_VERSION);
    await startAndAnswerLate();
    const prompt = page.getByRole("dialog", { name: UPDATE_TITLE });
    await prompt.frameLocator("iframe").getByText("Faster start").waitFor();
    await photograph(page, "update-prompt");
    await button("Skip").click();
    await expectOnly("main");

    await page.evaluate(() => localStorage.removeItem("APP_LAST_VERSION"));
    await startAndAnswerLate();
    await page.waitForFunction(() => localStorage.getItem("APP_LAST_VERSION"));
    // The skipped version is not offered again: a dialog would cover the menu, and this press would fail.
    await mainMenu(page).getByRole("button", { name: "Chat", exact: true }).click();
    expect(await prompt.count()).toBe(0);

    steer.announceVersion(NEWER_VERSION, { required: true });
    await startAndAnswerLate();
    await page.getByText("Update to use new features").waitFor();
    await page.frameLocator("iframe").getByText("Faster start").waitFor();
    await photograph(page, "update-required");
    expect(await button("Skip").count()).toBe(0);
    expect(await mainMenu(page).count()).toBe(0);

    steer.fail("general", { code: 200, data: { token_expired: true } });
    await page.reload();
    await page.getByText("Session has expired.").waitFor();
    await expectOnly("login");
  });

  it("keeps a required update on the screen through a sign-in, a refused version and a sign-out", async () => {
    const { steer } = service;
    steer.announceVersion(NEWER_VERSION, { required: true });
    const [general, login] = [steer.hold("general"), steer.hold("login/validate")];
    await page.reload();
    await submitLogin(page, mina);
    await login.arrived;
    general.release();
    await heading(UPDATE_TITLE).waitFor();
    login.release();
    await expect.poll(() => steer.requests("group/list")).not.toEqual([]);

    const refusedVersion = page.waitForEvent("console", (line) => line.text().endsWith("message/get 888"));
    steer.fail("message/get", { code: 888 });
    steer.push(mina.id, "FETCH_NOTIFICATION");
    await refusedVersion;

    steer.refuseRefreshTokens();
    steer.expireAccessTokens();
    steer.cutSocket();
    await page.getByText("Session has expired.").waitFor();
    await page.getByRole("progressbar").waitFor({ state: "detached" });
    expect([await button("Update Now").count(), await button("Skip").count()]).toEqual([1, 0]);
  });

  // On Linux, the shell leaves the download to the browser, so the test itself can report the progress.
  it.runIf(process.platform === "linux")(
    "still hears of an update after a quicker sign-in, and survives its failed download",
    async () => {
      const { steer } = service;
      const general = steer.hold("general");
      await page.reload();
      await general.arrived;
      steer.announceVersion(NEWER_VERSION, { required: true });
      await submitLogin(page, mina);
      await waitForSocket(mina.id);
      general.release();

      const reportProgress = await takeOverProgress();
      await button("Update Now").click();
      await expect.poll(app.openedLinks).toEqual([`${service.url}/social/v1/app-version/pc-link`]);
      await reportProgress(0.426);
      await page.getByRole("progressbar", { name: "Downloading: 42 %" }).waitFor();
      await photograph(page, "update-progress");
      await reportProgress(DOWNLOAD_FAILED);
      await page.getByRole("alertdialog", { name: "could not be downloaded" }).getByRole("button").click();
      expect(await page.getByRole("progressbar").count()).toBe(0);
    },
  );

  it("obeys maintenance and a refused version, told by HTTP or by the socket", async () => {
    const { steer } = service;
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
    await button("Skip").click();
    await expectOnly("login");

    await signIn(page, mina);
    await waitForSocket(mina.id);
    await startAgainst("Register", 999);
    await startAgainst("Register", 888);
    await button("Skip").click();
    await expectOnly("main");
  });
});

describe("the login screen", () => {
  it("says what is wrong, keeps what was typed, and leads to the recovery", async () => {
    const { steer } = service;
    const form = loginForm(page);
    await button("Log In").click();
    await form.getByText("This is not a valid phone number.").waitFor();
    await form.getByText("Password is required.").waitFor();
    await photograph(page, "login-invalid");
    expect(steer.requests("login")).toEqual([]);

    // Not valid as a new password, but it must be accepted as an existing one.
    await submitLogin(page, { ...mina, password: " old " });
    await expect.poll(() => steer.requests("login/validate")).toHaveLength(1);
    await form.getByRole("alert").waitFor();
    await photograph(page, "login-refused");
    expect(await form.getByLabel(/^Password/).inputValue()).toBe(" old ");

    await button("Find Password").click();
    await page.getByLabel(/^Name/).fill(mina.name);
    await photograph(page, "recovery");
    await page.keyboard.press("Enter");
    await page.getByText("A verification code has been sent.").waitFor();
    expect(steer.requests("password/forgot")).toMatchObject([{ body: { target: mina.phone, name: mina.name } }]);

    await button("Back").click();
    await form.getByLabel("Phone number").press("Tab");
    await page.keyboard.press("ControlOrMeta+A");
    await page.keyboard.type(`${mina.password}\n`);
    await expectOnly("main");
  });

  it("follows the splash in the stored language, unless somebody is signed in", async () => {
    for (const [language, title] of Object.entries({ ko: "로그인", vi: "Đăng nhập", cn: "登录", en: "Login" })) {
      await page.evaluate((value) => localStorage.setItem("KEMA_LANGUAGE", JSON.stringify({ value })), language);
      await page.reload();
      await heading(title).waitFor();
      await page.evaluate(() => document.fonts.ready);
      await photograph(page, `login-${language}`);
    }

    // With a stopped clock, the splash is visible long enough for a screenshot.
    service.steer.hold("general");
    await page.clock.install();
    await page.clock.pauseAt(Date.now() + 60_000);
    await page.reload();
    await page.getByRole("img", { name: "Quillet" }).waitFor();
    await photograph(page, "splash");
    await page.clock.resume();
    await signIn(page, mina);

    // With a session, the start does not wait for the service or a timer.
    service.steer.hold("general");
    await page.clock.pauseAt(Date.now() + 600_000);
    await page.reload();
    await expectOnly("main");
  });
});
