/*
 * Runs the main window's sizing, placing and developer-tools code against a stubbed Electron, so
 * no real window opens. A test sets the shared display and shown objects, calls createWindow, and
 * reads what reached the mocks. These objects and the remembered window outlive a single test, so
 * each test has to set the state it depends on and clear a mock before counting its calls.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { endApp } from "@/shell/endApp";
import { createWindow, getMainWindow, resizeWindow, setMinimumWidth, showMainWindow } from "./mainWindow";

/**
 * vi.mock is moved above the imports, so whatever its factories use has to come from vi.hoisted to
 * exist by then.
 */
const { app, display, openDevTools, openWindow, setBounds, setMinimumSize, shown } = vi.hoisted(() => {
  const shown = { state: "normal", x: 0, y: 0, zoomFactor: 1 };
  const setBounds = vi.fn();
  const setMinimumSize = vi.fn();
  const openDevTools = vi.fn();
  return {
    app: { isPackaged: false, quit: vi.fn() },
    openDevTools,
    display: { workAreaSize: { width: 0, height: 0 }, workArea: { x: 0, y: 0, width: 0, height: 0 } },
    openWindow: vi.fn(() => ({
      isDestroyed: () => false,
      // State and place are read from shown at each call, but zoomFactor is copied when openWindow
      // runs, so it must be set before createWindow.
      isMaximized: () => shown.state === "maximised",
      isFullScreen: () => shown.state === "full-screen",
      getBounds: () => ({ x: shown.x, y: shown.y, width: 830, height: 955 }),
      setBounds,
      setMinimumSize,
      webContents: { openDevTools, on: vi.fn(), zoomFactor: shown.zoomFactor },
    })),
    setBounds,
    setMinimumSize,
    shown,
  };
});
vi.mock("electron", () => ({ app, screen: { getPrimaryDisplay: () => display, getDisplayMatching: () => display } }));
vi.mock("./openWindow", () => ({ openWindow }));

function placeDisplay(size: { width: number; height: number }, x = 0) {
  Object.assign(display, { workAreaSize: size, workArea: { x, y: 0, ...size } });
}

// The height stays 40 below the work area: 728 - 40 = 688 replaces both 960 and 950, while 1040 -
// 40 = 1000 has room for them. The width may fill the screen, so 1580 becomes 1366.
test.each([
  [{ width: 1920, height: 1040 }, { width: 1500, height: 960, minWidth: 620, minHeight: 950 }, [1580, 950]],
  [{ width: 1366, height: 728 }, { width: 1366, height: 688, minWidth: 620, minHeight: 688 }, [1366, 688]],
])("neither the main window nor its minimum outgrows a screen of %j", (workAreaSize, opened, minimum) => {
  placeDisplay(workAreaSize);
  createWindow();
  expect(openWindow).toHaveBeenLastCalledWith(opened);
  setMinimumWidth(1580);
  expect(setMinimumSize).toHaveBeenLastCalledWith(...minimum);
});

// The stub reports 830 by 955. A minimum of 1000 exceeds 830, so the window widens and keeps its
// 955; resizeWindow then asks for a height of 960.
test.each([
  [
    "normal",
    [
      [1000, 955],
      [1205, 960],
    ],
  ],
  ["maximised", []],
  ["full-screen", []],
])("a larger minimum and a new width give a %s window the sizes %j", (state, sizes) => {
  placeDisplay({ width: 1920, height: 1040 });
  shown.state = state;
  createWindow();
  setBounds.mockClear();
  setMinimumWidth(1000);
  resizeWindow(1205, getMainWindow() ?? null);
  expect(setBounds.mock.calls.map(([{ width, height }]) => [width, height])).toEqual(sizes);
});

// The display spans x from 1920 to 3840, so a width of 1200 fits up to x = 3840 - 1200 = 2640, and
// a height of 960 up to y = 1040 - 960 = 80.
test.each([
  ["past the edge", { x: 2900, y: 30 }, { x: 2640, y: 30 }],
  ["in a corner", { x: 3800, y: 900 }, { x: 2640, y: 80 }],
  ["partly beside it", { x: 1700, y: 0 }, { x: 1920, y: 0 }],
  ["where it has room", { x: 2000, y: 10 }, { x: 2000, y: 10 }],
])("a window on a second display, %s, becomes wider inside it", (_case, place, expected) => {
  placeDisplay({ width: 1920, height: 1040 }, 1920);
  Object.assign(shown, { state: "normal", ...place });
  createWindow();
  resizeWindow(1200, getMainWindow() ?? null);
  expect(setBounds).toHaveBeenLastCalledWith({ ...expected, width: 1200, height: 960 });
});

test("a window whose text is larger gets room for it, as far as the screen has any", () => {
  placeDisplay({ width: 1920, height: 1040 });
  Object.assign(shown, { state: "normal", x: 0, y: 0, zoomFactor: 1.5 });
  onTestFinished(() => void Object.assign(shown, { zoomFactor: 1 }));
  createWindow();
  for (const width of [830, 1580]) resizeWindow(width, getMainWindow() ?? null);
  // 830 * 1.5 = 1245 fits, while 1580 * 1.5 = 2370 is cut to the screen's 1920.
  expect(setBounds.mock.calls.slice(-2).map(([{ width }]) => width)).toEqual([1245, 1920]);
});

test.each([
  { isPackaged: false, options: ["--dev-tools"], times: 1 },
  { isPackaged: false, options: [], times: 0 },
  { isPackaged: true, options: ["--dev-tools"], times: 0 },
])("only a development run that asks for them gets the developer tools: %j", ({ isPackaged, options, times }) => {
  const argv = vi.spyOn(process, "argv", "get").mockReturnValue(options);
  onTestFinished(() => argv.mockRestore());
  app.isPackaged = isPackaged;
  openDevTools.mockClear();
  createWindow();
  expect(openDevTools).toHaveBeenCalledTimes(times);
});

test("nobody gets a window by starting the app while an update or a log-off ends it", () => {
  endApp();
  openWindow.mockClear();
  showMainWindow();
  expect(openWindow).not.toHaveBeenCalled();
});
