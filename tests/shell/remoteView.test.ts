/*
 * Runs the built app on Linux with no display variables and checks the debugging address that it
 * prints. startUnseen reads that address from the child's output; one test then tries handshakes
 * from two origins through connectFrom, the other attaches Playwright to the same endpoint and
 * sends keys as the view does. Each start has its own temporary folder and ends with its test.
 */
import { spawn } from "node:child_process";
import { request } from "node:http";
import { join } from "node:path";
import { getBuiltApp } from "@tests/support/builtFiles";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { waitFor } from "@tests/support/waitFor";
import { chromium } from "playwright-core";
import { describe, expect, onTestFinished, test } from "vitest";

/** Begins a debugging connection as a page of that origin would, and resolves with the answer's status. */
const connectFrom = (origin: string, address: string) =>
  new Promise((resolve, reject) => {
    // An accepted handshake comes as "upgrade" with 101, a refused one as a plain response such as
    // 403. Both resolve, and a failed connection rejects.
    const headers = {
      Origin: origin,
      Connection: "Upgrade",
      Upgrade: "websocket",
      "Sec-WebSocket-Version": 13,
      "Sec-WebSocket-Key": "c2l4dGVlbiBsZXR0ZXJzIQ==",
    };
    request(address, { headers })
      .on("upgrade", ({ statusCode }, socket) => resolve(socket.destroy() && statusCode))
      .on("response", (response) => resolve(response.resume().statusCode))
      .on("error", reject)
      .end();
  });

/** Starts the app as on a machine without a display, and resolves with the printed address. */
async function startUnseen(): Promise<URL> {
  const app = getBuiltApp();
  const child = spawn(process.execPath, [join(app, "dist/host/start.js"), app], {
    env: { ...process.env, DISPLAY: "", WAYLAND_DISPLAY: "", QUILLET_TEST_FOLDER: temporaryFolder() },
  });
  // Listened for from the start, because kill merely sends a signal and the cleanup has to wait
  // for the real end.
  const ended = new Promise((resolve) => child.on("exit", resolve));
  onTestFinished(async () => {
    child.kill();
    await ended;
  });
  // The address may come in several pieces; the line break in the pattern shows that it is
  // complete.
  let output = "";
  child.stdout.on("data", (text) => {
    output += text;
  });
  await expect.poll(() => output).toMatch(/inspector\.html\?ws=\S+\n/);
  return new URL(/http:\S+inspector\.html\S+/.exec(output)?.[0] ?? "");
}

describe.runIf(process.platform === "linux")("without a display", () => {
  test("only a page of the printed address can show the app", async () => {
    const view = await startUnseen();
    // The ws parameter has no scheme. The same target serves both origins, so the origin alone
    // decides.
    const target = `http://${view.searchParams.get("ws")}`;
    expect((await fetch(view)).status).toBe(200);
    expect(await connectFrom(view.origin, target)).toBe(101);
    expect(await connectFrom("https://foreign.example", target)).toBe(403);
  });

  test("a key that the page has prevented writes nothing", async () => {
    const { origin } = await startUnseen();
    // Whoever attaches while the window still changes its page can miss the new one.
    await expect.poll(async () => (await fetch(`${origin}/json/list`)).text()).toContain('"title": "Quillet"');
    const browser = await chromium.connectOverCDP(origin, { noDefaults: true });
    const [context] = browser.contexts();
    const page = await waitFor("the page", () => context?.pages().find((each) => each.url().startsWith("file:")));
    const field = page.getByRole("textbox").first();
    await field.focus();
    await field.evaluate((field) =>
      field.addEventListener(
        "keydown",
        (event) => event instanceof KeyboardEvent && event.key === "1" && event.preventDefault(),
      ),
    );
    const session = await page.context().newCDPSession(page);
    for (const key of ["1", "2"]) {
      // The view sends a key and its letter one after the other.
      await session.send("Input.dispatchKeyEvent", { type: "keyDown", key });
      await session.send("Input.dispatchKeyEvent", { type: "char", key, text: key });
    }
    // "2" shows that keys do arrive, so the absent "1" is due to preventDefault.
    expect(await field.inputValue()).toBe("2");
  });
});
