/** The way in and out of the app, for an interface in English. */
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

/** Fills the login screen in and submits it, whatever comes of that. */
export async function submitLogin(page: Page, { dialCode, nationalNumber, password }: Account): Promise<void> {
  const form = loginForm(page);
  await chooseDialCode(page, dialCode);
  await form.getByLabel("Phone number").fill(nationalNumber);
  await form.getByLabel(/^Password/).fill(password);
  await form.getByRole("button", { name: "Log In" }).click();
}

/** Resolves when the main screen is shown. */
export async function signIn(page: Page, account: Account): Promise<void> {
  await submitLogin(page, account);
  await mainMenu(page).waitFor();
}

/** Resolves when the login screen is shown. */
export async function signOut(page: Page): Promise<void> {
  await mainMenu(page).getByRole("button", { name: "Settings" }).click();
  await page.getByRole("dialog").getByText("Sign Out").click();
  await loginForm(page).waitFor();
}
