/*
 * Tests what the Electron shell grants to its pages and withholds from them: windows, links,
 * notifications, menus, files, permissions and the profile. Tests call window.desktopBridge inside
 * a page and read the effect from the running app's helper, which records opened links, paths,
 * dialogs and notifications. One local service runs for the whole file. The first group shares a
 * single app, so window sizes and recorded links carry over from test to test; the second starts
 * an app for each test, because its tests crash, quit or restart it.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { isReadableInProfile } from "@tests/support/isReadableInProfile";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { serve } from "@tests/support/serve";
import { loginForm, mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, onTestFinished, test } from "vitest";

let service: LocalService;
let app: RunningApp;

beforeAll(async () => {
  service = await startService({ sampleChats: false });
});
afterAll(() => service.close());

/**
 * Opens the window from the main page, so that page must still be there; the new window is found
 * by the id in its address.
 */
async function openSticky(id: string): Promise<Page> {
  await app.page.evaluate((id) => window.desktopBridge.createStickyPlannerWindow({ id, text: "note" }), id);
  return app.findWindow(`?screenName=planner&id=${id}`);
}

/** Registers a listener with this member of the bridge, and returns a function that reads the calls so far. */
async function record(page: Page, member: "onFromMain" | "onClickNotification"): Promise<() => Promise<unknown[]>> {
  // The array lives in the page, where the listener can fill it; jsonValue copies its present
  // content out at each read.
  const calls = await page.evaluateHandle((member) => {
    const calls: unknown[] = [];
    const note = (...values: unknown[]) => calls.push(values);
    if (member === "onFromMain") window.desktopBridge.onFromMain("data-from-sticky", note);
    else window.desktopBridge.onClickNotification("on_click_notification", note);
    return calls;
  }, member);
  return () => calls.jsonValue();
}

/**
 * Two steps, so that expect.poll gets a function and measures anew at each try.
 */
const sizeOf = (page: Page) => () => page.evaluate(() => [outerWidth, outerHeight]);

describe("within one run", () => {
  beforeAll(async () => {
    app = await launchApp({ service });
  });
  afterEach(async () => {
    for (const page of app.windows()) if (page !== app.page) await page.close();
  });
  afterAll(() => app.close());

  test("the main and two sticky windows show their own roots, and a sticky one reaches the main one", async () => {
    const stickies = [await openSticky("7"), await openSticky("8")] as const;
    await app.page.getByRole("main", { name: "Quillet" }).waitFor();
    for (const sticky of stickies) {
      await sticky.getByRole("main", { name: "Planner note" }).waitFor();
      // The whole size, because it is an app window and not a browser tab with a toolbar.
      await expect.poll(sizeOf(sticky)).toEqual([275, 305]);
    }

    // The listener is in place before the message is sent. The result is a list of calls, each a
    // list of arguments, hence the double brackets.
    const relayed = await record(app.page, "onFromMain");
    const message = { eventTaskId: "8", index: 2, action: "VIEW_IMAGE" } as const;
    await stickies[1].evaluate((message) => window.desktopBridge.sendToMain("from-sticky", message), message);
    await expect.poll(relayed).toEqual([[message]]);

    // The timer lets evaluate return first; a window that closed during the call would take the
    // answer with it.
    await stickies[0].evaluate(() => void setTimeout(window.desktopBridge.closeWindow));
    await expect.poll(() => new Set(app.windows())).toEqual(new Set([app.page, stickies[1]]));
  });

  test("a click on a notification hands its type and data back to the main window", async () => {
    const clicks = await record(app.page, "onClickNotification");
    // The body holds characters that mean something in markup and must arrive unchanged. Of the
    // fields, only type and data come back with the click.
    const sent = {
      id: "1",
      title: "Hiking",
      body: "Mina: I <3 you & <b>hills</b>",
      type: "message",
      data: { id: "g1" },
    };
    await app.page.evaluate((sent) => window.desktopBridge.sendNotification(sent), sent);
    const shown = await waitFor("the notification", () => app.notifications().find(({ title }) => title === "Hiking"));
    expect(shown.body).toBe(sent.body);

    await app.clickNotification(shown);
    await expect.poll(clicks).toEqual([["message", { id: "g1" }]]);
  });

  test("a page can neither open a window nor leave, and only web links reach the system", async () => {
    // Each address that reaches the foreign server is noted here, so an empty list at the end
    // proves that no request got there.
    const requests: unknown[] = [];
    const foreign = await serve((request, response) => response.end(String(requests.push(request.url))));
    const ownAddress = app.page.url();

    const session = await app.context.newCDPSession(app.page);
    await session.send("Page.enable");
    // One address is on the web and one is another local file, as both kinds must be refused.
    for (const address of [`${foreign}/away`, new URL("../../package.json", ownAddress).href]) {
      const refusal = new Promise((resolve) => session.once("Page.frameStoppedLoading", resolve));
      await app.page.evaluate((address) => location.assign(address), address);
      await refusal;
    }
    // The test library hears of no refusal on Electron, and would wait for the new page at each later step.
    await app.page.reload();
    await app.page.evaluate(async (foreign) => {
      // The permitted link comes last: once it is listed, the three attempts before it have had
      // their turn.
      await window.desktopBridge.openLink("file:///etc/passwd");
      await window.desktopBridge.openLink("no address");
      window.open(`${foreign}/window`);
      await window.desktopBridge.openLink(`${foreign}/link`);
    }, foreign);

    await expect.poll(app.openedLinks).toEqual([`${foreign}/link`]);
    await expect.poll(() => app.windows().map((page) => page.url())).toEqual([ownAddress]);
    expect(requests).toEqual([]);
  });

  test("a foreign frame has a link opened by a press, and none by itself", async () => {
    const foreign = await serve((_request, response) => {
      // The frame tries to open a window without a press as soon as it is told to, and reports
      // when it has tried.
      const script = 'onmessage = () => { open("/unasked"); parent.postMessage("tried", "*") }';
      response.writeHead(200, { "Content-Type": "text/html" });
      response.end(`<script>${script}</script><a href="/pressed" target="_blank">More</a>`);
    });
    const frame = await app.page.evaluateHandle(async (src) => {
      const frame = Object.assign(document.createElement("iframe"), { src, title: "Foreign" });
      // Covers the whole page, so the later click cannot hit anything else. The frame is removed
      // at the end, or it would cover the page for the next tests.
      frame.style.cssText = "position: fixed; inset: 0; z-index: 9999";
      document.body.append(frame);
      await new Promise((resolve) => frame.addEventListener("load", resolve));
      frame.contentWindow?.postMessage("try", "*");
      // The unasked attempt is over before the press, so its link would be in the list too.
      await new Promise((resolve) => addEventListener("message", resolve));
      return frame;
    }, foreign);

    await app.page.getByTitle("Foreign").contentFrame().getByRole("link").click();
    // The list still holds the link of an earlier test, so the filter keeps those of this server;
    // "/unasked" would pass it and fail the comparison.
    await expect
      .poll(() => app.openedLinks().filter((link) => link.startsWith(foreign)))
      .toEqual([`${foreign}/pressed`]);
    await frame.evaluate((frame) => frame.remove());
  });

  test("a frame shows nothing that comes from another machine without HTTPS", async () => {
    const refused = await app.page.evaluate(() => {
      const frame = Object.assign(document.createElement("iframe"), { src: "http://plain.example/" });
      document.body.append(frame);
      return new Promise((resolve) => {
        addEventListener("securitypolicyviolation", (event) => resolve(event.effectiveDirective), { once: true });
      }).finally(() => frame.remove());
    });
    expect(refused).toBe("frame-src");
  });

  test("a text field has a menu with what can be done", async () => {
    const field = loginForm(app.page).getByLabel(/^Password/);
    const phone = loginForm(app.page).getByLabel("Phone number");
    const menu = app.page.getByRole("menuitem");
    const choose = async (name: string, target = phone) => {
      await target.click({ button: "right" });
      await menu.getByText(name, { exact: true }).click();
    };
    await phone.fill("");
    await phone.click({ button: "right" });
    // Nothing is written or selected, so only pasting makes sense.
    await expect.poll(() => menu.allInnerTexts()).toEqual(["Paste"]);
    await app.page.keyboard.press("Escape");

    await phone.fill("555");
    // The field counts as left when focus moves to another field, but not while its menu is open:
    // no complaint about "555" until then.
    await phone.click({ button: "right" });
    await menu.first().waitFor();
    expect(await loginForm(app.page).getByText("not a valid phone number").count()).toBe(0);
    await app.page.keyboard.press("Escape");
    await field.focus();
    await loginForm(app.page).getByText("not a valid phone number").waitFor();

    await phone.fill("5550101");
    // With a selection, Cut and Copy join the menu. The cut number then goes through the clipboard
    // into the other field.
    await choose("Select all");
    await phone.click({ button: "right" });
    await expect.poll(() => menu.allInnerTexts()).toEqual(["Cut", "Copy", "Paste", "Select all"]);
    await photograph(app.page, "field-menu");
    await menu.getByText("Cut").click();
    await expect.poll(() => phone.inputValue()).toBe("");
    await choose("Paste", field);
    await expect.poll(() => field.inputValue()).toMatch(/^555.*1$/);
    await app.page.keyboard.press("ControlOrMeta+z");
    await expect.poll(() => field.inputValue()).toBe("");
  });

  test("the page may use the clipboard and the service's network, and no device", async () => {
    const states = await app.page.evaluate(() => {
      const names = ["clipboard-read", "camera", "geolocation", "notifications"] as PermissionName[];
      return Promise.all(names.map(async (name) => (await navigator.permissions.query({ name })).state));
    });
    expect(states).toEqual(["granted", "denied", "denied", "denied"]);
  });

  test("the page sizes its window within the minimum", async () => {
    await expect.poll(sizeOf(app.page)).toEqual([1500, 960]);
    await app.page.evaluate(async () => {
      // Awaited, so that the minimum holds before the resize: 700 is raised to 1000, and the
      // height stays 960.
      await window.desktopBridge.setMinWidth(1000);
      window.desktopBridge.resizeWindow(700);
    });
    await expect.poll(sizeOf(app.page)).toEqual([1000, 960]);
  });

  test("a window that becomes wider stays on the screen", async () => {
    // From 900, a width of 1205 would reach to 2105. The left edge moves to 715 instead, and the
    // right edge then lies at 715 + 1205 = 1920.
    await app.moveWindow(900, 20);
    await expect.poll(() => app.page.evaluate(() => [screenX, screenY])).toEqual([900, 20]);
    await app.page.evaluate(() => window.desktopBridge.resizeWindow(1205));
    await expect.poll(() => app.page.evaluate(() => [screenX, screenY, outerWidth])).toEqual([715, 20, 1205]);
  });

  test("a window that the user has maximised stays so", async () => {
    // The former test left the window at 1205, so a known size is set first.
    await app.page.evaluate(() => window.desktopBridge.resizeWindow(1500));
    await expect.poll(sizeOf(app.page)).toEqual([1500, 960]);
    await app.maximizeWindow(true);
    await expect.poll(() => app.page.evaluate(() => outerWidth === screen.availWidth)).toBe(true);
    const maximized = await sizeOf(app.page)();
    await app.page.evaluate(async () => {
      await window.desktopBridge.setMinWidth(1205);
      window.desktopBridge.resizeWindow(1580);
    });
    // Opening another window takes long enough for a wrong new size to arrive.
    await openSticky("7");
    expect(await sizeOf(app.page)()).toEqual(maximized);

    // Neither 1205 nor 1580 may show up later: the size from before the maximising returns.
    await app.maximizeWindow(false);
    await expect.poll(sizeOf(app.page)).toEqual([1500, 960]);
  });

  test("a file is saved into the folder that the user picks; folders are made inside the profile only", async () => {
    const selectFolder = () => app.page.evaluate(() => window.desktopBridge.selectFolder("Save to"));
    expect(await selectFolder()).toBeUndefined();
    await app.answerFolderDialog(app.downloads);
    expect(await selectFolder()).toBe(app.downloads);

    const url = await serve((_request, response) => response.end("plan"));
    const request = { url, name: "plan.txt", folder: app.downloads, isShowNoti: true };
    await app.page.evaluate((request) => window.desktopBridge.downloadFile(request), request);
    // The folder is opened after the download, so the file can be read once this is seen.
    await expect.poll(app.openedPaths).toEqual([app.downloads]);
    expect(readFileSync(join(app.downloads, "plan.txt"), "utf8")).toBe("plan");

    await expect(app.page.evaluate(() => window.desktopBridge.createFileFolder("../out"))).rejects.toThrow("outside");
  });
});

describe("in a run of its own", () => {
  beforeEach(async () => {
    app = await launchApp({ service });
  });
  afterEach(() => app.close());

  test("foreign pages get no answer from the bridge", async () => {
    const foreign = await serve((_request, response) => {
      // typeof gives the text "undefined" for a missing name instead of throwing, so the frame can
      // answer in either case.
      const script = 'parent.postMessage(typeof desktopBridge, "*")';
      response.writeHead(200, { "Content-Type": "text/html" }).end(`<script>${script}</script>`);
    });
    const bridgeInFrame = await app.page.evaluate((src) => {
      document.body.append(Object.assign(document.createElement("iframe"), { src }));
      return new Promise((resolve) => addEventListener("message", ({ data }) => resolve(data)));
    }, foreign);
    expect(bridgeInFrame).toBe("undefined");

    // No page can go there by itself, so this gives us a foreign page that has the bridge.
    await app.page.goto("data:text/html,foreign");
    // Here the call does arrive, and is refused because of the page that makes it.
    await expect(app.page.evaluate(() => window.desktopBridge.getStartRecord())).rejects.toThrow("not allowed");
  });

  test("a second start brings the closed main window back, and the last window ends the process", async () => {
    const sticky = await openSticky("7");
    // The sticky window keeps the process alive while no main window exists.
    await app.page.close();

    expect(await app.startAgain()).toBe(0);
    // The main window is a new page, so it must be looked up; two windows in all show that the
    // start added just one.
    const mainWindow = await app.findWindow("");
    await mainWindow.getByRole("main", { name: "Quillet" }).waitFor();
    expect(app.windows()).toHaveLength(2);

    await sticky.close();
    await mainWindow.evaluate(() => void setTimeout(window.desktopBridge.closeWindow));
    expect(await app.ended).toBe(0);
  });

  test("a crashed page is loaded again; when it crashes once more at once, the window says so and closes", async () => {
    // Each load of the page asks for this, so the requests tell the number of starts. The service
    // keeps those of former tests, hence the comparison with an earlier count.
    const countStarts = () => service.steer.requests("general").length;
    await expect.poll(countStarts).toBeGreaterThan(0);
    const starts = countStarts();
    await app.crashPages();
    await expect.poll(countStarts).toBe(starts + 1);
    expect(app.dialogs()).toEqual([]);

    // Follows the reload at once: this time there is a dialog, and the process ends with code 0.
    await app.crashPages();
    expect(await app.ended).toBe(0);
    expect(app.dialogs()).toEqual([expect.stringContaining("crashed twice")]);
  });

  test("what was stored just before the system shuts down outlasts it", async () => {
    // Nothing waits between the write and the shutdown, so the value must be brought to disk
    // during it.
    await app.page.evaluate(() => localStorage.setItem("probe", "kept"));
    await app.endSession();
    expect(await app.ended).toBe(0);
    const { page } = await app.restart();
    expect(await page.evaluate(() => localStorage.getItem("probe"))).toBe("kept");
  });

  test("after a crash the app starts again, with the same key for its tokens", async () => {
    const readKey = async ({ page }: RunningApp) =>
      (await page.evaluate(() => window.desktopBridge.getStartRecord())).sessionKey;
    const key = await readKey(app);
    // Gives the app no chance to save on exit, so the key must already be on disk.
    await app.kill();
    expect(await readKey(await app.restart())).toBe(key);
  });

  test("tokens outlast a restart and are not readable in the stored profile", async () => {
    const answer = app.page.waitForResponse(
      (each) => each.url().endsWith("/login/validate") && each.request().method() === "POST",
    );
    await signIn(app.page, mina);
    const { token, refresh_token, salt } = (await (await answer).json()).data;
    await app.quit();

    // The salt is stored in plain text, which proves that the search would find an unencrypted token.
    expect(isReadableInProfile(app.profile, salt)).toBe(true);
    expect(isReadableInProfile(app.profile, token)).toBe(false);
    expect(isReadableInProfile(app.profile, refresh_token)).toBe(false);

    await mainMenu((await app.restart()).page).waitFor();
    // The main menu alone would not show which token is used; the latest request does.
    await expect.poll(() => service.steer.requests("general").at(-1)?.headers["x-access-token"]).toBe(token);
  });

  test("a new local service never sees the former one's session, and its own outlasts a reload", async () => {
    await signIn(app.page, mina);
    await app.quit();
    const nextService = await startService({ sampleChats: false });
    onTestFinished(() => nextService.close());

    // The old profile meets a new service. Assigning app lets afterEach close this run, and the
    // service closes after it.
    app = await launchApp({ service: nextService, profile: app.profile });
    await loginForm(app.page).waitFor();
    // The very first request counts: an old token that was tried once and then dropped would show
    // here.
    const firstRequest = await waitFor("the first request", () => nextService.steer.requests("general")[0]);
    expect(firstRequest.headers["x-access-token"]).toBeFalsy();
    expect(await app.page.getByText("Session has expired.").count()).toBe(0);

    await signIn(app.page, mina);
    await app.page.reload();
    await mainMenu(app.page).waitFor();
  });
});
