import { expect, onTestFinished, test, vi } from "vitest";
import { createWindow, getMainWindow, resizeWindow, setMinimumWidth } from "./mainWindow";

const { app, display, openDevTools, openWindow, setMinimumSize, setSize, shown } = vi.hoisted(() => {
  const shown = { state: "normal" };
  const setSize = vi.fn();
  const setMinimumSize = vi.fn();
  const openDevTools = vi.fn();
  return {
    app: { isPackaged: false },
    openDevTools,
    display: { workAreaSize: { width: 0, height: 0 } },
    openWindow: vi.fn(() => ({
      isDestroyed: () => false,
      isMaximized: () => shown.state === "maximised",
      isFullScreen: () => shown.state === "full-screen",
      getBounds: () => ({ width: 830, height: 955 }),
      setSize,
      setMinimumSize,
      webContents: { openDevTools },
    })),
    setMinimumSize,
    setSize,
    shown,
  };
});
vi.mock("electron", () => ({ app, screen: { getPrimaryDisplay: () => display, getDisplayMatching: () => display } }));
vi.mock("./openWindow", () => ({ openWindow }));

test.each([
  [{ width: 1920, height: 1040 }, { width: 1500, height: 960, minWidth: 620, minHeight: 950 }, [1580, 950]],
  [{ width: 1366, height: 728 }, { width: 1366, height: 688, minWidth: 620, minHeight: 688 }, [1366, 688]],
])("neither the main window nor its minimum outgrows a screen of %j", (workAreaSize, opened, minimum) => {
  display.workAreaSize = workAreaSize;
  createWindow();
  expect(openWindow).toHaveBeenLastCalledWith(opened);
  setMinimumWidth(1580);
  expect(setMinimumSize).toHaveBeenLastCalledWith(...minimum);
});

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
  display.workAreaSize = { width: 1920, height: 1040 };
  shown.state = state;
  createWindow();
  setSize.mockClear();
  setMinimumWidth(1000);
  resizeWindow(1205, getMainWindow() ?? null);
  expect(setSize.mock.calls).toEqual(sizes);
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
