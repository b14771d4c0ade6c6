/*
 * Compares the folders chosen for packaged and unpackaged runs under the same profile names. The
 * stub's `setPath` changes what `getPath` returns, so the choice can be read back.
 */
import { existsSync } from "node:fs";
import { join } from "node:path";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { expect, test, vi } from "vitest";
import { chooseProfileFolder } from "./profile";

const app = vi.hoisted(() => ({
  isPackaged: false,
  userData: "",
  getPath: () => app.userData,
  setPath: (_name: string, path: string) => {
    app.userData = path;
  },
}));
vi.mock("electron", () => ({ app }));

test("no unpackaged run shares a folder with the installed app, whatever its profile is called", () => {
  const installed = join(temporaryFolder(), "Quillet");
  const choose = (isPackaged: boolean, ...options: string[]) => {
    // The suffix is added to the current folder, so each choice has to start from the installed
    // one again.
    Object.assign(app, { isPackaged, userData: installed });
    chooseProfileFolder(options);
    return app.userData;
  };
  // ".development" gives "Quillet-.development" when packaged, which differs from the unnamed
  // development run's "Quillet.development". The slash in "../Quillet" is encoded and cannot lead
  // elsewhere.
  const named = ["anna", "development", ".development", "../Quillet"].map((name) => `--profile=${name}`);
  const others = [choose(false), ...named.flatMap((option) => [choose(true, option), choose(false, option)])];

  expect(choose(true)).toBe(installed);
  // One unnamed and eight named choices make nine folders, ten with the installed one.
  expect(new Set([installed, ...others]).size).toBe(others.length + 1);
  expect(others.filter((folder) => !existsSync(folder))).toEqual([]);
});
