/*
 * Registers a handler through answer with a mocked ipcMain, then calls the guarded listener
 * directly with made-up sender frames and arguments.
 */
import { expect, test, vi } from "vitest";
import { Channel } from "@/bridge/Channel";
import { PAGE_ADDRESS } from "@/shell/applicationFiles";
import { text } from "./argumentForms";
import { answer } from "./guardedChannels";

const { handle } = vi.hoisted(() => ({ handle: vi.fn() }));
vi.mock("electron", () => ({ ipcMain: { handle }, BrowserWindow: { fromWebContents: () => null } }));

function call(senderFrame: object | null, value: unknown): Promise<unknown> {
  answer(Channel.OPEN_LINK, text, (given) => `acted on ${given}`);
  // Electron's handle takes the channel and then the listener, so index 1 is the function that
  // guard returned.
  return handle.mock.lastCall?.[1]({ senderFrame }, value);
}

test("our own page is served, whatever its query", async () => {
  expect(await call({ parent: null, url: `${PAGE_ADDRESS}?screenName=planner` }, "x")).toBe("acted on x");
});

// The first four cases fail at the sender; the last has a good sender, so only its argument can
// fail it.
test.each([
  ["a web page", { parent: null, url: "https://example.com/" }, "x"],
  ["another file", { parent: null, url: `${PAGE_ADDRESS}.other.html` }, "x"],
  ["a frame, even with our address", { parent: {}, url: PAGE_ADDRESS }, "x"],
  ["a frame that is gone", null, "x"],
  ["an argument of another type", { parent: null, url: PAGE_ADDRESS }, 7],
])("%s is refused", async (_case, senderFrame, value) => {
  await expect(call(senderFrame, value)).rejects.toThrow(/not allowed|does not fit/);
});
