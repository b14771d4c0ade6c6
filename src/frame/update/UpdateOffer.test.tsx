/*
 * Plays through a failed and a repeated installer download in the real update modal. The shell is
 * replaced by a stub whose listeners the test calls itself, and fake timers stand in for the
 * waiting.
 */
import { act, cleanup, fireEvent, render, screen } from "@testing-library/react";
import { afterEach, expect, it, vi } from "vitest";
import { DOWNLOAD_FAILED } from "@/bridge/records";
import { Providers } from "@/frame/Providers";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { ModalHost } from "@/kit/modals/ModalHost";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { UpdateVersionModal } from "./UpdateVersionModal";

afterEach(() => {
  // Unmounted first, while the timers and the stubbed bridge are still in place.
  cleanup();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it("gives the window back after a failed download, and starts anew at the next press", () => {
  vi.useFakeTimers();
  const listeners: ((fraction: number) => void)[] = [];
  const handleUpdateNewVersion = vi.fn();
  // Each registered listener lands in the array, so its length shows how often the app subscribed.
  vi.stubGlobal("desktopBridge", { handleUpdateNewVersion, onDownloadProgressData: listeners.push.bind(listeners) });
  const report = (fraction: number) =>
    act(() => {
      for (const listener of listeners) listener(fraction);
    });
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
  // Undefined if no progress bar is shown.
  const shownPercent = () => screen.queryByRole("progressbar")?.getAttribute("aria-valuenow");

  modalManager.setup({ [ModalName.ALERT]: MyAlertDialog, [ModalName.UPDATE_APP_VERSION_MODAL]: UpdateVersionModal });
  modalManager.open(ModalName.UPDATE_APP_VERSION_MODAL, { version: 2 });
  render(<ModalHost />, { wrapper: Providers });

  press("Update Now");
  report(0.426);
  // Escape must not end the display of a running download.
  fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" });
  expect(shownPercent()).toBe("42");

  report(DOWNLOAD_FAILED);
  expect(shownPercent()).toBeUndefined();
  expect(screen.getByRole("alertdialog").textContent).toContain("could not be downloaded");
  press("OK");

  act(() => vi.advanceTimersByTime(1000));
  press("Update Now");
  expect(handleUpdateNewVersion).toHaveBeenCalledTimes(2);
  // The second download reuses the first subscription; another one would report everything twice.
  expect(listeners).toHaveLength(1);
  report(1);
  expect(shownPercent()).toBe("100");
  act(() => vi.advanceTimersByTime(1000));
  // At 100 percent the overlay is still shown, but it must be gone within a second.
  expect(shownPercent()).toBeUndefined();
});
