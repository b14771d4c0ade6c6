/** Signing in and out, for the English interface. */
import type { Account } from "@local/service/sample/samplePeople";
import type { Page } from "playwright-core";

export const loginForm = (page: Page) => page.getByRole("form", { name: "Login" });

export const mainMenu = (page: Page) => page.getByRole("navigation", { name: "Main menu" });

async function chooseDialCode(page: Page, dialCode: string): Promise<void> {
  const prefix = loginForm(page).getByRole("button", { name: /\+\d+$/ });
  if ((await prefix.innerText()).includes(`(${dialCode})`)) return;
  await prefix.click();
  await page.getByRole("dialog").getByText(`(${dialCode})`).first().click();
}

/** Fills in the login form and submits it, without waiting for the result. */
export async function submitLogin(page: Page, { dialCode, nationalNumber, password }: Account): Promise<void> {
  const form = loginForm(page);
  await chooseDialCode(page, dialCode);
  await form.getByLabel("Phone number").fill(nationalNumber);
  await form.getByLabel(/^Password/).fill(password);
  await form.getByRole("button", { name: "Log In" }).click();
}

/** Signs in, and resolves when the main screen is shown. */
export async function signIn(page: Page, account: Account): Promise<void> {
  await submitLogin(page, account);
  await mainMenu(page).waitFor();
}

/** Signs out, and resolves when the login screen is shown. */
export async function signOut(page: Page): Promise<void> {
  await mainMenu(page).getByRole("button", { name: "Settings" }).click();
  await page.getByRole("dialog").getByText("Sign Out").click();
  await loginForm(page).waitFor();
}
