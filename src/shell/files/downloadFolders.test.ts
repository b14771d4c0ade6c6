/*
 * Takes the folder rules through one run: a cancelled pick, two real picks, a filter over allowed
 * and refused paths, then the sign-out, with the dialog mocked and the list kept in a temporary
 * profile.
 */
import { join } from "node:path";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import type { BrowserWindow } from "electron";
import { expect, test, vi } from "vitest";
import { forgetPickedFolders, mayDownloadInto, pickDownloadFolder } from "./downloadFolders";

const { app, dialog } = vi.hoisted(() => ({ app: { getPath: vi.fn() }, dialog: { showOpenDialog: vi.fn() } }));
vi.mock("electron", () => ({ app, dialog }));

test("a page may download into picked folders and those of the profile, and nowhere else", async () => {
  const profile = temporaryFolder();
  app.getPath.mockReturnValue(profile);
  const window = {} as BrowserWindow;
  // The cancelled answer still carries a path, so ignoring `canceled` would allow a folder that is
  // refused below.
  dialog.showOpenDialog.mockResolvedValueOnce({ canceled: true, filePaths: ["/home/anna/.config/autostart"] });
  expect(await pickDownloadFolder("Save to", window)).toBeUndefined();
  for (const folder of ["/home/anna/Plans", "/home/anna/Pictures"]) {
    dialog.showOpenDialog.mockResolvedValueOnce({ canceled: false, filePaths: [folder] });
    expect(await pickDownloadFolder("Save to", window)).toBe(folder);
  }
  expect(dialog.showOpenDialog).toHaveBeenLastCalledWith(window, expect.anything());

  const allowed = ["/home/anna/Plans", "/home/anna/Pictures", join(profile, "QuilletFile")];
  // Picks match as exact strings, so a detour through a picked folder fails. The profile itself
  // holds the list of picks, and the "-other" sibling catches a bare prefix comparison.
  const refused = [
    "/home/anna/.config/autostart",
    "/home/anna/Plans/../.config/autostart",
    `${join(profile, "QuilletFile")}/../../.config`,
    profile,
    `${profile}/`,
    `${profile}-other`,
  ];
  expect([...allowed, ...refused].filter(mayDownloadInto)).toEqual(allowed);
  forgetPickedFolders();
  expect(allowed.filter(mayDownloadInto)).toEqual([join(profile, "QuilletFile")]);
});
