/** Checks the main screens of all features with `axe-core`. */
import { mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { openShop, plusOf } from "@tests/business/openShop";
import { findAccessibilityFaults } from "@tests/support/accessibility";
import { board, boardTab } from "@tests/support/board";
import { launchBrowser } from "@tests/support/browser";
import { button } from "@tests/support/button";
import { chatRow, chatWindow, openChat } from "@tests/support/chat";
import { launchApp } from "@tests/support/launchApp";
import { floatItem, itemCard, NO_PLACEHOLDER, openPlanner } from "@tests/support/plannerTab";
import { loginForm, mainMenu, signIn } from "@tests/support/signIn";
import type { Locator } from "playwright-core";
import { expect, onTestFinished, test } from "vitest";

/** `content` appears last on that screen. The faults of one screen do not prevent the check of the next one. */
async function check(screen: string, content: Locator): Promise<void> {
  // Without this wait, a screen that is only half drawn could pass.
  await content.first().waitFor();
  // Move the pointer away, because the element under it has its hover colour.
  await content.page().mouse.move(0, 0);
  // All screens fail on this same line, so the message carries the screen's name.
  expect.soft(await findAccessibilityFaults(content.page()), screen).toEqual([]);
}

test("the app's screens have no fault but the contrasts of the brand's colours", async () => {
  const service = await startService();
  // Vitest runs these in reverse order, so the app closes before the service it talks to.
  onTestFinished(service.close);
  const app = await launchApp({ service, timeouts: NO_PLACEHOLDER });
  onTestFinished(app.close);
  const { page } = app;
  // Patterns such as /^Friends/ also fit when the label goes on after the word.
  const openTab = (name: string | RegExp) => button(mainMenu(page), name).click();

  await check("login", loginForm(page));
  await signIn(page, mina);
  await check("chat list", chatRow(page, "Design studio"));
  await openChat(page, "Design studio");
  await check("chat", button(chatWindow(page), /People Who Reacted/));

  await button(page, "Group Settings").click();
  const album = button(page.getByRole("group", { name: "Album" }), /Location scouting/);
  await check("group panel", album);
  await album.click();
  const picture = button(page.getByRole("dialog"), /, Hills 26\.png, /);
  await check("album", picture);
  await picture.click();
  await check("viewer", page.getByRole("dialog", { name: "Preview" }));
  // Escape closes the preview first, then the album beneath it. Each has to be gone before the
  // next key press, or both presses could meet the same dialog, and the board is opened only when
  // neither covers the page.
  for (const name of ["Preview", "Location scouting"]) {
    await page.keyboard.press("Escape");
    await page.getByRole("dialog", { name }).waitFor({ state: "detached" });
  }

  await boardTab(page).last().click();
  await check("board", board(page).getByText("Hanging plan"));
  await openTab("Chat myself");
  await openChat(page, "Ideas");
  await check("memos", chatWindow(page).getByText("Ask the printer about recycled paper."));
  await openTab(/^Friends/);
  await check("friends", page.getByText("Henry Walsh"));
  await openTab("Community");
  await check("open chats", page.getByText("Morning runners"));

  await openPlanner(page);
  await check("planner", itemCard(page, "Call the print shop"));
  // Made on the service, under Mina's name, only after the planner has been checked; `floatItem`
  // gets its id along with its title.
  const { id } = service.steer.as(mina.id).planner.create("Float me", { priority: "S" });
  // `check` examines the page its locator belongs to, so a locator from what `floatItem` returns
  // is enough to have the note checked where it is shown.
  await check("sticky note", (await floatItem(app, "Float me", id)).getByText("Float me"));

  await openTab(/^Notification/);
  await check("notifications", page.getByText("Welcome to Quillet"));
  // Puts the notifications away before the next entry of the menu is clicked.
  await page.keyboard.press("Escape");
  await openTab(/^Settings/);
  await check("settings", button(page, /^General/));
});

test("nor has the sample shop", async () => {
  const browser = await launchBrowser();
  onTestFinished(() => browser.close());
  const { page } = await openShop(browser, mina);
  // One click adds one tea, and the button that then reads "Cart 1" tells `check` that the cart
  // has been drawn.
  await plusOf(page, "Barley tea").click();
  await check("shop", button(page, "Cart 1"));
  // `check` moves the pointer away to avoid hover colours. Here they are the point, so the pointer
  // rests on the button and the faults are looked up directly.
  await button(page, "Order").hover();
  expect(await findAccessibilityFaults(page), "a filled button under the pointer").toEqual([]);
});
