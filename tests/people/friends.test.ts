/*
 * Runs the apps of Mina and Minh side by side on one service, and checks that what one of them
 * does appears at the other without a reload. The first test takes the pair from search and
 * invitation through classifying and chatting to a block. It leaves Minh's app with a card open,
 * and the second test starts by closing that card, so the order of the tests matters. The helpers
 * take the page as a parameter because each step has to say in whose app it happens.
 */
import { mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatRow, chatWindow, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, test } from "vitest";

let service: LocalService;
let apps: RunningApp[] = [];
let atMina: Page;
let atMinh: Page;

beforeAll(async () => {
  service = await startService();
  const [hers, his] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  apps = [hers, his];
  [atMina, atMinh] = [hers.page, his.page];
  await Promise.all([signIn(atMina, mina), signIn(atMinh, minh)]);
});

afterAll(async () => {
  await Promise.all(apps.map((app) => app.close()));
  await service.close();
});

const row = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });
const card = (page: Page) => page.getByRole("dialog", { name: "Account Info" });

/**
 * The same choice of kinds serves twice, first to classify a friend and then to filter the list,
 * so the caller has to open it beforehand.
 */
async function tick(page: Page, kind: string): Promise<void> {
  await page.getByRole("checkbox", { name: kind }).click();
  await button(page, "Select").click();
}

test("Mina finds Minh, he accepts, she classifies him and writes to him; a block reaches his open card", async () => {
  // Minh has his received invites open before Mina adds him, so her request has to appear in a
  // list that is already on screen.
  for (const page of [atMina, atMinh]) await button(mainMenu(page), "Friends").click();
  await button(atMinh, "Received invites").click();

  await button(atMina, "Find friends").click();
  const search = atMina.getByRole("dialog", { name: "Find friends" });
  await search.getByRole("button", { name: /\+\d/ }).click();
  await atMina.getByRole("dialog").getByText(`(${minh.dialCode})`).first().click();
  // The digits are typed one by one, with spaces and the leading zero, and must still find Minh
  // together with the dial code chosen above.
  await search.getByRole("textbox").pressSequentially("0912 000 006");
  await search.getByText(minh.name).waitFor();
  await photograph(atMina, "friends-search");
  await button(search, "Add").click();
  await button(search, "Add").waitFor({ state: "detached" });
  await button(search, "Close").click();

  await button(row(atMinh, mina.name), "Accept").click();
  await atMina.getByRole("heading", { name: "Friends (Friends: 35)" }).waitFor();
  await photograph(atMina, "friends-list");

  await button(row(atMina, minh.name), "Relationship type").click();
  await tick(atMina, "Customer");
  await button(atMina, "Filter").click();
  await tick(atMina, "Customer");
  // The size of the set tells that the filter works: the list has shrunk from all friends to four,
  // and Minh is among them only because he was just classified.
  await atMina.locator('li[aria-setsize="4"]').filter({ hasText: minh.name }).waitFor();

  await row(atMina, minh.name).getByRole("button").first().press("Enter");
  await card(atMina).getByText(minh.name).waitFor();
  await photograph(atMina, "friends-card");
  await button(card(atMina), "1:1 Chat").press("Enter");
  await chatWindow(atMina).getByText(minh.name).first().waitFor();
  await sendText(atMina, "Good to have you here");
  await button(mainMenu(atMinh), "Chat").click();
  await chatRow(atMinh, mina.name).getByText("Good to have you here").waitFor();

  // Each of them opens the other's card before the block, so that the change has to reach a card
  // that is already open.
  for (const [page, other] of [
    [atMina, minh],
    [atMinh, mina],
  ] as const) {
    await button(mainMenu(page), "Friends").click();
    await row(page, other.name).getByText(other.name).click();
  }
  await button(card(atMina), "Block").click();
  await button(atMina.getByRole("alertdialog"), "Accept").click();
  await button(card(atMinh), "Add Friend").waitFor();
  await button(card(atMina), "Unblock").click();
  // Lifting the block does not bring the friendship back. Mina's card offers to add him again,
  // just as his card did after the block.
  await button(card(atMina), "Add Friend").waitFor();
});

test("the avatar leads to the own card and the editor, and takes the saved name", async () => {
  await atMinh.keyboard.press("Escape");
  await button(mainMenu(atMinh), minh.name).click();
  await button(card(atMinh), "Edit").click();
  const editor = atMinh.getByRole("dialog", { name: "Update Personal Info" });
  await editor.getByLabel("Display Name").fill("Minh Trần");
  await editor.getByRole("button", { name: /^Gender/ }).click();
  await button(atMinh, "Male").click();
  await photograph(atMinh, "friends-editor");
  await button(editor, "Edit").click();

  await card(atMinh).getByText("Male").waitFor();
  await card(atMinh).getByRole("heading", { name: "Minh Trần" }).waitFor();
  await atMinh.keyboard.press("Escape");
  // The button in the menu is named after the user. Finding it by the new name shows that the
  // saved name has reached the menu too, not only the card.
  await button(mainMenu(atMinh), "Minh Trần").waitFor();
});
