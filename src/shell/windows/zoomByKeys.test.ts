/*
 * Sends key events to stand-alone emitters and reads the zoom level they end up with. The level
 * travels in two ways: a key press sets it on every entry of the windows array, and a file in the
 * temporary folder hands it to windows opened later.
 */
import { EventEmitter } from "node:events";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import type { WebContents } from "electron";
import { beforeEach, expect, test, vi } from "vitest";
import { zoomByKeys } from "./zoomByKeys";

const { getPath, windows } = vi.hoisted(() => ({ getPath: vi.fn(), windows: [] as { webContents: object }[] }));
vi.mock("electron", () => ({ app: { getPath }, BrowserWindow: { getAllWindows: () => windows } }));

beforeEach(() => {
  getPath.mockReturnValue(temporaryFolder());
  // Emptied in place, because the mocked getAllWindows returns this very array.
  windows.length = 0;
});

/**
 * Emitting "did-navigate" makes the new window read the stored level, so a second call stands for
 * a restart. The returned press tells whether the key was kept from the page.
 */
function open(system: NodeJS.Platform = "linux") {
  const contents = Object.assign(new EventEmitter(), { zoomLevel: 0 });
  zoomByKeys(contents as unknown as WebContents, system);
  windows.push({ webContents: contents });
  contents.emit("did-navigate");
  const press = (key: string, modifiers: object = { control: true }) => {
    const preventDefault = vi.fn();
    contents.emit("before-input-event", { preventDefault }, { type: "keyDown", key, ...modifiers });
    return preventDefault.mock.calls.length > 0;
  };
  return { contents, press };
}

// The steps of 0.5 go 0.5, 1, 0.5, 1. The usual size must be stored as well, or the last window
// would open at 1.
test("the size outlasts a restart, also the usual one", () => {
  const { press } = open();
  for (const key of ["+", "=", "-", "+"]) expect(press(key)).toBe(true);
  const next = open();
  expect(next.contents.zoomLevel).toBe(1);
  next.press("0");
  expect(open().contents.zoomLevel).toBe(0);
});

test("all windows get the same size", () => {
  const [main, note] = [open(), open()];
  main.press("+");
  note.press("+");
  expect([main.contents.zoomLevel, note.contents.zoomLevel, open().contents.zoomLevel]).toEqual([1, 1, 1]);
});

// Fifty steps of 0.5 would come to 25, so both limits are reached.
test("it stays readable however long a key is held", () => {
  const { contents, press } = open();
  for (let presses = 0; presses < 50; presses++) press("-");
  expect(contents.zoomLevel).toBe(-3);
  for (let presses = 0; presses < 50; presses++) press("+");
  expect(contents.zoomLevel).toBe(5);
});

test.each([
  ["linux", "+", {}],
  ["linux", "a", { control: true }],
  ["win32", "0", { control: true, alt: true }],
  ["darwin", "+", { control: true }],
] as const)("on %s the page gets %s with %j", (system, key, modifiers) => {
  const { contents, press } = open(system);
  expect(press(key, modifiers)).toBe(false);
  expect(contents.zoomLevel).toBe(0);
});
