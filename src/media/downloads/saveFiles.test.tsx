/*
 * Runs `saveFiles` through the real action sheet, with the desktop bridge replaced by mocks. The
 * requests that reach `downloadFile` are the result to check, since nothing is fetched or written.
 */
import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppConfig } from "@/foundation/config";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { saveFiles } from "./saveFiles";

const bridge = { downloadFile: vi.fn(), selectFolder: vi.fn(), createFileFolder: vi.fn() };

// The empty storage leaves no recent or default folder, so the default one has to be requested
// from the bridge.
beforeEach(() => {
  localStorage.clear();
  vi.resetAllMocks();
  vi.stubGlobal("desktopBridge", bridge);
  renderWithModals(null, { [ModalName.MY_ACTION_SHEET]: MyActionSheet });
});
afterEach(() => vi.unstubAllGlobals());

async function saveTo(option: string) {
  act(() => saveFiles([{ url: "hill.jpg" }, { url: "walk.mp4" }]));
  await userEvent.click(await screen.findByRole("button", { name: option }));
}

test("each file is fetched from its own kind of address, into a default folder that was not stored", async () => {
  bridge.createFileFolder.mockResolvedValue("/profile/QuilletFile");
  await saveTo("Default folder");
  const folder = "/profile/QuilletFile";
  // Each call has one argument, so `flat` gives the list of requests. Only the last file is
  // announced.
  expect(bridge.downloadFile.mock.calls.flat()).toEqual([
    { url: `${AppConfig.MEDIA_HOST}photo/hill.jpg`, name: "hilljpg.jpg", folder, isShowNoti: false },
    { url: `${AppConfig.MEDIA_HOST}video/walk.mp4`, name: "walkmp4.mp4", folder, isShowNoti: true },
  ]);
});

test("a cancelled folder dialog ends it", async () => {
  // `selectFolder` has no result set, so it returns undefined, just as after a cancelled dialog.
  await saveTo("Select folder");
  expect(bridge.selectFolder).toHaveBeenCalledOnce();
  expect(bridge.downloadFile).not.toHaveBeenCalled();
  expect(modalManager.isShowingModal()).toBe(false);
});
