/*
 * Checks which menu each system gets: a template on macOS, and `null`, which removes the menu, on
 * Windows.
 */
import { Menu } from "electron";
import { expect, test, vi } from "vitest";
import { setApplicationMenu } from "./setApplicationMenu";

// Returning the template unchanged lets the test compare its roles directly.
vi.mock("electron", () => ({ Menu: { setApplicationMenu: vi.fn(), buildFromTemplate: (items: unknown) => items } }));

test.each([
  ["darwin", expect.arrayContaining([{ role: "appMenu" }, { role: "editMenu" }])],
  ["win32", null],
] as const)("only macOS keeps the menus that carry its keys: %s", (system, menu) => {
  setApplicationMenu(system);
  expect(Menu.setApplicationMenu).toHaveBeenLastCalledWith(menu);
});
