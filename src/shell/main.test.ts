/*
 * Runs the entry of the main process by importing it, because the start begins while the module is
 * evaluated. The modules around it are stubbed, and the outcome is read from the calls to `exit`,
 * `quit` and the error box. The start is not awaited by the module, so an import succeeds even
 * when the start fails, and the tests poll for the exit.
 */
import { beforeEach, expect, test, vi } from "vitest";

const { app, assertWritable, dialog, createWindow } = vi.hoisted(() => ({
  app: {
    isPackaged: true,
    commandLine: { removeSwitch: vi.fn() },
    requestSingleInstanceLock: vi.fn(() => true),
    whenReady: async () => undefined,
    setAppUserModelId: () => undefined,
    on: () => undefined,
    quit: vi.fn(),
    exit: vi.fn(),
  },
  assertWritable: vi.fn(),
  dialog: { showErrorBox: vi.fn() },
  createWindow: vi.fn(),
}));
vi.mock("electron", () => ({ app, dialog }));
vi.mock("./channels/registerChannels", () => ({ registerChannels: () => undefined }));
vi.mock("./profile", () => ({ assertWritable, chooseProfileFolder: () => undefined }));
vi.mock("./setApplicationMenu", () => ({ setApplicationMenu: () => undefined }));
vi.mock("./windows/guardPage", () => ({ guardPage: () => undefined }));
vi.mock("./windows/mainWindow", () => ({ createWindow, showMainWindow: () => undefined }));

beforeEach(() => {
  // A module is evaluated once and then cached. Without this, a later import would start nothing.
  vi.resetModules();
  // Drops only the recorded calls; the lock is still granted by default.
  vi.clearAllMocks();
});

test("the installed app lets nobody debug it, and a development run does", async () => {
  await import("./main");
  // The switches are removed while the module is evaluated, so no polling is needed.
  expect(app.commandLine.removeSwitch.mock.calls).toEqual([["remote-debugging-port"], ["remote-debugging-pipe"]]);
  vi.resetModules();
  app.commandLine.removeSwitch.mockClear();
  app.isPackaged = false;
  await import("./main");
  expect(app.commandLine.removeSwitch).not.toHaveBeenCalled();
});

test("a start that fails says so and ends the process", async () => {
  createWindow.mockImplementationOnce(() => {
    throw new Error("No display");
  });
  await import("./main");
  await expect.poll(() => app.exit.mock.calls).toEqual([[1]]);
  // The second argument is the bare message, without the "Error: " that `String(error)` would put
  // before it.
  expect(dialog.showErrorBox).toHaveBeenCalledExactlyOnceWith(expect.any(String), "No display");
});

test("a lock that was refused because the profile cannot be written is no app that is open already", async () => {
  // One refusal for each of the two imports below.
  app.requestSingleInstanceLock.mockReturnValueOnce(false).mockReturnValueOnce(false);
  await import("./main");
  // The refusal, the write check and `quit` all come before the first `await`, so the call is
  // recorded already.
  expect(app.quit).toHaveBeenCalledOnce();

  vi.resetModules();
  assertWritable.mockImplementationOnce(() => {
    throw new Error("Read-only");
  });
  await import("./main");
  await expect.poll(() => app.exit.mock.calls).toEqual([[1]]);
  expect(dialog.showErrorBox).toHaveBeenCalledExactlyOnceWith(expect.any(String), "Read-only");
  // Still the one call from the first import: the failed write check throws before `quit` is
  // reached.
  expect(app.quit).toHaveBeenCalledOnce();
});
