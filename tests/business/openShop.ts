/*
 * Prepares a page for the shop tests: each call starts a service, loads the built shop with that
 * service's address in the query, signs the account in, and hands back the page, the service's
 * controls and the console lines. Small helpers then press or find parts of that page.
 */
import { pathToFileURL } from "node:url";
import type { Account } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { getBuiltGallery } from "@tests/support/builtFiles";
import { button } from "@tests/support/button";
import { submitLogin } from "@tests/support/signIn";
import type { Browser, Locator, Page } from "playwright-core";
import { expect, onTestFinished } from "vitest";

/** Opens the built sample shop with its own local service. Both are closed when the test ends. */
export async function openShop(browser: Browser, account: Account, without = "") {
  const service = await startService({ print: () => {} });
  const page = await browser.newPage({ viewport: { width: 1280, height: 860 } });
  const logged: string[] = [];
  const thrown: string[] = [];
  page.on("console", (message) => logged.push(message.text()));
  page.on("pageerror", (error) => thrown.push(error.message));
  // Registered before the page loads, so a failed login is still cleaned up. The check comes last,
  // so that an uncaught error in the page fails the test without leaving either one open.
  onTestFinished(async () => {
    await page.close();
    await service.close();
    expect(thrown).toEqual([]);
  });

  const query = new URLSearchParams({ service: service.url, without });
  await page.goto(new URL(`shop/index.html?${query}`, pathToFileURL(getBuiltGallery())).href);
  await submitLogin(page, account);
  await page.getByText(/^[\d,]+ points$/).waitFor();
  return { page, steer: service.steer, logged };
}

export const choose = (page: Page, name: string) => page.getByRole("radio", { name }).click();

export const plusOf = (within: Page | Locator, name: string) =>
  button(within.getByRole("group", { name, exact: true }), "One more");
