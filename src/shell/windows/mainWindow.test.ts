import { expect, test, vi } from "vitest";
import { createWindow, setMinimumWidth } from "./mainWindow";

const { display, openWindow, setMinimumSize } = vi.hoisted(() => {
  const setMinimumSize = vi.fn();
  return {
    display: { workAreaSize: { width: 0, height: 0 } },
    openWindow: vi.fn(() => ({ isDestroyed: () => false, getBounds: () => ({}), setMinimumSize })),
    setMinimumSize,
  };
});
vi.mock("electron", () => ({ screen: { getPrimaryDisplay: () => display, getDisplayMatching: () => display } }));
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
