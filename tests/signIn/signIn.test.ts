/*
 * Takes the app through signing in, signing out, restarting and approval on another device, and
 * checks the screen, the stored data and the socket along the way. Each test has its own service
 * and app; beforeEach returns once the login form is visible. The variable page is shared with the
 * helpers below, so a test that restarts the app must assign app and page anew, or heading, button
 * and readEverything would look at the old page. expectOnly tells which screen is there,
 * waitForSocket whose connection the service knows.
 */
import { daniel, linh, mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { readAllStored } from "@tests/support/readAllStored";
import { loginForm, signIn, signOut, submitLogin } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterEach, beforeEach, describe, expect, it } from "vitest";
import { expectOnly } from "./expectOnly";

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

/** Everything that the page shows and stores, as one text. */
const readEverything = async () => (await page.content()) + (await readAllStored(page));

describe("a session", () => {
  it("outlasts a restart, and leaves nothing for the next user", async () => {
    await signIn(page, mina);
    await expectOnly(page, "main");
    // The first user's data must be there now, or their absence later would prove nothing.
    await expect.poll(readEverything).toContain(daniel.name);

    app = await app.restart();
    page = app.page;
    await expectOnly(page, "main");
    await waitForSocket(mina.id);

    await signOut(page);
    await expectOnly(page, "login");
    await signIn(page, minh);
    await expectOnly(page, "main");
    await waitForSocket(minh.id);
    // Waits for the new user's data, so that the snapshot is not taken of a page that is still
    // loading.
    await expect.poll(readEverything).toContain(minh.name);
    const everything = await readEverything();
    // Keeps the traces that are found, so a failure names them.
    expect([mina.id, mina.name, daniel.id].filter((trace) => everything.includes(trace))).toEqual([]);
    expect(service.steer.isRegistered(mina.id)).toBe(false);
  });

  it("ends when its renewal is refused, and the next one outlives a late answer to a sign-out", async () => {
    const { steer } = service;
    await signIn(page, mina);
    await waitForSocket(mina.id);
    // The answer to the first sign-out is held back until the next user has signed in. The reload
    // then shows whether the late answer touched the new stored session.
    const logout = steer.hold("logout");
    await signOut(page);
    await signIn(page, linh);
    logout.release();
    await waitForSocket(linh.id);
    await page.reload();
    await expectOnly(page, "main");
    await waitForSocket(linh.id);

    // The refusal is set up first. Then the old token expires, and the cut makes the app connect
    // again, which needs a renewal.
    steer.refuseRefreshTokens();
    steer.expireAccessTokens();
    steer.cutSocket();
    await expectOnly(page, "login");
    await signIn(page, daniel);
  });

  it("does not begin before the other device approves, not even by a restart", async () => {
    const { steer } = service;
    steer.requireApproval();
    await submitLogin(page, mina);
    // Waits for the digits at the end of the dialog's text, so that the picture includes them.
    await expect.poll(() => page.getByRole("alertdialog", { name: "Verify identity" }).innerText()).toMatch(/\d+$/);
    await photograph(page, "login-approval");

    app = await app.restart();
    page = app.page;
    await expectOnly(page, "login");
    // Not even the user's id may remain from the unapproved login.
    await expect.poll(readEverything).not.toContain(mina.id);

    await submitLogin(page, daniel);
    // The socket is there before any approval, and has to be registered before the refusal is
    // sent.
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
    // Leads in only if the refusal for the other user left this request open.
    steer.approveLogin(linh.id);
    await expectOnly(page, "main");
    expect(await page.getByRole("alertdialog").count()).toBe(0);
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
    // Both complaints come from the page itself; nothing was sent.
    expect(steer.requests("login")).toEqual([]);

    // Not valid as a new password, but it must be accepted as an existing one.
    await submitLogin(page, { ...mina, password: " old " });
    await expect.poll(() => steer.requests("login/validate")).toHaveLength(1);
    const failure = "The phone number or the password is incorrect.";
    await form.getByText(failure).waitFor();
    // A screen reader hears it once.
    expect(await page.getByRole("alert").allInnerTexts()).toEqual([failure]);
    await photograph(page, "login-refused");
    expect(await form.getByLabel(/^Password/).inputValue()).toBe(" old ");

    await button("Find Password").click();
    await page.getByLabel(/^Name/).fill(mina.name);
    await photograph(page, "recovery");
    await page.keyboard.press("Enter");
    await page.getByText("A verification code has been sent.").waitFor();
    expect(steer.requests("password/forgot")).toMatchObject([{ body: { target: mina.phone, name: mina.name } }]);

    await button("Back").click();
    // The keyboard alone does the rest: Tab moves to the password, the shortcut selects " old ",
    // and the line break submits.
    await form.getByLabel("Phone number").press("Tab");
    await page.keyboard.press("ControlOrMeta+A");
    await page.keyboard.type(`${mina.password}\n`);
    await expectOnly(page, "main");
  });

  it("follows the splash in the stored language, unless somebody is signed in", async () => {
    for (const [language, title] of Object.entries({ ko: "로그인", vi: "Đăng nhập", cn: "登录", en: "Login" })) {
      await page.evaluate((value) => localStorage.setItem("KEMA_LANGUAGE", JSON.stringify({ value })), language);
      await page.reload();
      await heading(title).waitFor();
      // The four languages need different letters, and a picture taken before the fonts have
      // loaded could differ from run to run.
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
    // The clock already runs about 60,000 ms ahead, and pauseAt cannot go back, so the new moment
    // lies beyond that.
    await page.clock.pauseAt(Date.now() + 600_000);
    await page.reload();
    await expectOnly(page, "main");
  });
});
