import { expect, onTestFinished, test, vi } from "vitest";
import { createWindow, setMinimumWidth } from "./mainWindow";

const { app, display, openDevTools, openWindow, setMinimumSize } = vi.hoisted(() => {
  const setMinimumSize = vi.fn();
  const openDevTools = vi.fn();
  return {
    app: { isPackaged: false },
    openDevTools,
    display: { workAreaSize: { width: 0, height: 0 } },
    openWindow: vi.fn(() => ({
      isDestroyed: () => false,
      getBounds: () => ({}),
      setMinimumSize,
      webContents: { openDevTools },
    })),
    setMinimumSize,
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
