/*
 * Waits until the wanted screen is visible, then counts both screens with hidden ones included:
 * the wanted one must exist once, the other not at all. The counts themselves do not wait.
 */
import { loginForm, mainMenu } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { expect } from "vitest";

/** Also fails if another screen is covered by the visible one. */
export async function expectOnly(page: Page, screen: "login" | "main"): Promise<void> {
  await (screen === "login" ? loginForm(page) : mainMenu(page)).waitFor();
  expect(await page.getByRole("form", { name: "Login", includeHidden: true }).count()).toBe(screen === "login" ? 1 : 0);
  expect(await page.getByRole("navigation", { name: "Main menu", includeHidden: true }).count()).toBe(
    screen === "main" ? 1 : 0,
  );
}
