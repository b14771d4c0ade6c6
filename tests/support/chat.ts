/** Actions in the chat tab, for the English interface. */
import type { Page } from "playwright-core";

export const chatList = (page: Page) => page.getByRole("listbox", { name: "Chats" });

/** Finds only rows in and near view, since others are not drawn. */
export const chatRow = (page: Page, title: string) =>
  chatList(page)
    .getByRole("option")
    .filter({ has: page.getByText(title, { exact: true }) });

/** Counted from 1. An empty window is not found. */
export const chatWindow = (page: Page, position = 1) => page.getByRole("region", { name: `Chat window ${position}` });

export const chooseWindowCount = (page: Page, count: number) =>
  page.getByRole("button", { name: `Chat windows: ${count}` }).click();

/** Opens a chat, and resolves when a window shows its title. */
export async function openChat(page: Page, title: string): Promise<void> {
  await chatRow(page, title).click();
  await page
    .getByRole("region", { name: /^Chat window/ })
    .getByText(title, { exact: true })
    .first()
    .waitFor();
}

export const messageField = (page: Page, position = 1) =>
  chatWindow(page, position).getByRole("textbox", { name: /^Message to / });

/** Resolves right after Enter, before the message is stored. */
export async function sendText(page: Page, text: string, position = 1): Promise<void> {
  await messageField(page, position).fill(text);
  await messageField(page, position).press("Enter");
}
