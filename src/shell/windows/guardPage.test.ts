/*
 * Drives `guardPage` through stubs: event emitters take the place of a window's contents and of
 * the session. The tests emit presses and navigations, call the handlers that were registered, and
 * look at what was granted, prevented or handed to the system. All windows share the one session,
 * so `lastCall` gives the handlers set by the window opened last. Fake timers let a press grow old
 * without waiting.
 */
import { EventEmitter } from "node:events";
import type { WebContents } from "electron";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { PAGE_ADDRESS } from "@/shell/applicationFiles";
import { guardPage } from "./guardPage";

/**
 * Has to return a promise, because `openLink` attaches a `catch` to the result.
 */
const { openExternal } = vi.hoisted(() => ({ openExternal: vi.fn(async (_address: string) => undefined) }));
vi.mock("electron", () => ({ shell: { openExternal } }));

const LINK = "https://example.com/";
const session = Object.assign(new EventEmitter(), {
  setPermissionRequestHandler: vi.fn(),
  setPermissionCheckHandler: vi.fn(),
});

function openGuardedWindow() {
  const contents = Object.assign(new EventEmitter(), {
    session,
    setWindowOpenHandler: vi.fn(),
    focusedFrame: { parent: {} as object | null },
  });
  guardPage(contents as unknown as WebContents);
  return contents;
}
type Contents = ReturnType<typeof openGuardedWindow>;

/**
 * Returns the answer given to `grant`, or `undefined` if there was none. The handler may have been
 * set by another window, so the asking contents are passed along.
 */
function request(contents: Contents, permission: string, details: object): unknown {
  const grant = vi.fn();
  session.setPermissionRequestHandler.mock.lastCall?.[0](contents, permission, grant, details);
  return grant.mock.lastCall?.[0];
}

const click = (contents: Contents) => contents.emit("before-mouse-event", {}, { type: "mouseUp" });
const type = (contents: Contents, key: string) => contents.emit("before-input-event", {}, { type: "keyDown", key });

beforeEach(() => {
  vi.useFakeTimers();
  openExternal.mockClear();
});
afterEach(() => void vi.useRealTimers());

// A permission needs three things at once: it is on the list, the main frame asks, and the address
// is our own page. "media" fails only the first, the embedded "clipboard-read" only the second,
// and the one at the foreign link only the third.
test.each([
  ["clipboard-read", true, `${PAGE_ADDRESS}?screenName=planner`, true],
  ["fullscreen", true, PAGE_ADDRESS, true],
  ["media", true, PAGE_ADDRESS, false],
  ["geolocation", false, LINK, false],
  ["clipboard-read", false, PAGE_ADDRESS, false],
  ["clipboard-read", true, LINK, false],
  ["clipboard-read", true, undefined, false],
])("%s for a frame (main: %s) at %s, asked or checked: %s", (permission, isMainFrame, requestingUrl, isGranted) => {
  const contents = openGuardedWindow();
  const details = { isMainFrame, requestingUrl };
  expect(request(contents, permission, details)).toBe(isGranted);
  expect(session.setPermissionCheckHandler.mock.lastCall?.[0](contents, permission, "", details)).toBe(isGranted);
});

// A press is good for one link, so two requests after one click open one. Navigation of a frame,
// or focus outside the embedded frame, makes the press count for nothing.
test.each<[string, number, (contents: Contents) => unknown]>([
  ["a click", 1, click],
  ["Enter", 1, (contents) => type(contents, "Enter")],
  ["nothing", 0, () => undefined],
  ["a letter", 0, (contents) => type(contents, "a")],
  ["a move of the mouse", 0, (contents) => contents.emit("before-mouse-event", {}, { type: "mouseMove" })],
  ["a click long ago", 0, (contents) => [click(contents), vi.advanceTimersByTime(5000)]],
  ["the click that brought it up", 0, (contents) => [click(contents), contents.emit("did-frame-navigate")]],
  ["a click beside it", 0, (contents) => [click(contents), Object.assign(contents.focusedFrame, { parent: null })]],
])("after %s, a frame that asks for two windows gets %i link opened", (_case, count, act) => {
  const contents = openGuardedWindow();
  act(contents);
  const openWindow = () => contents.setWindowOpenHandler.mock.lastCall?.[0]({ url: LINK });
  // The answer is "deny" even when the link opens, since the link goes to the system and not into
  // a new window.
  expect([openWindow(), openWindow()]).toEqual([{ action: "deny" }, { action: "deny" }]);
  expect(openExternal).toHaveBeenCalledTimes(count);
});

test.each([
  [false, false, 1],
  [true, false, 0],
  [false, true, 0],
])("a download (gesture: %s, press: %s) with two windows open is refused %i times", (hasGesture, isPressed, count) => {
  // Both windows register the same download listener on the shared session. It is taken off before
  // it is added again; otherwise one refused download would be counted twice.
  const [contents] = [openGuardedWindow(), openGuardedWindow()];
  if (isPressed) click(contents);
  const preventDefault = vi.fn();
  // The last argument names the window whose presses count, here the one opened first.
  session.emit("will-download", { preventDefault }, { hasUserGesture: () => hasGesture }, contents);
  expect(preventDefault).toHaveBeenCalledTimes(count);
});

test("another application is reached only by a press in that very window, and only for mail and calls", () => {
  const [contents, laterWindow] = [openGuardedWindow(), openGuardedWindow()];
  const leaveFor = (externalURL: string) => request(contents, "openExternal", { isMainFrame: false, externalURL });
  // The handler in use was set by this later window. Its press must not count for the first one,
  // so the lookup has to go by the contents that ask.
  click(laterWindow);
  expect(leaveFor("mailto:unasked@example.com")).toBe(false);
  for (const address of ["smb://example.com/share/run.exe", "mailto:mina@example.com"]) {
    // Each address needs a press of its own: the first is used up although "smb:" is then dropped
    // by `openLink`.
    click(contents);
    // The permission itself is refused even for mail. The address has by then been handed over by
    // `openLink`, which the last check shows.
    expect(leaveFor(address)).toBe(false);
  }
  expect(openExternal.mock.calls).toEqual([["mailto:mina@example.com"]]);
});
