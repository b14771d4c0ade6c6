/*
 * Follows a folder's link twice in one running app, first for an expired folder and then for an
 * open one, and ends in a chat between the customer and daniel. The service creates the folders
 * and later tells which user and group the customer's first message came from. That answer is
 * needed before daniel can reply, so the order of the steps matters.
 */
import { daniel, emma } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { launchApp } from "@tests/support/launchApp";
import { openScreen } from "@tests/support/openScreen";
import { photograph } from "@tests/support/photograph";
import { loginForm } from "@tests/support/signIn";
import { expect, it, onTestFinished } from "vitest";
import { RouteName } from "@/kit/navigation/RouteName";

it("lets a customer write to a folder by its link, unless it has expired", async () => {
  const service = await startService({ sampleChats: false, print() {} });
  const app = await launchApp({ service });
  onTestFinished(async () => {
    await app.close();
    await service.close();
  });
  const { page } = app;
  const { steer } = service;

  async function followLink(isExpired: boolean): Promise<void> {
    const id = steer.addFolder({
      name: "Print shop",
      feeType: "FREE",
      staffIds: [daniel.id],
      customerIds: [],
      isExpired,
    });
    // Changes the address without loading the page. The current history.state is handed back, so
    // what is stored there survives.
    await page.evaluate(
      (query) => history.replaceState(history.state, "", query),
      `?type=SUPPORT_FOLDER&folder_id=${id}`,
    );
    await openScreen(page, RouteName.WEB_SPLASH_SCREEN);
  }

  await loginForm(page).waitFor();
  await followLink(true);
  await page.getByText("This link is no longer available for chatting.").waitFor();
  await photograph(page, "folder-link-expired");

  await followLink(false);
  const form = page.getByRole("form", { name: "Print shop" });
  await form.getByLabel("Name (Nickname)").fill("Noa");
  await form.getByLabel("Phone number").fill(emma.nationalNumber);
  await photograph(page, "folder-link-form");
  await form.getByRole("button", { name: "Chat", exact: true }).click();

  const field = page.getByRole("textbox", { name: /^Message to / });
  await field.fill("Do you print posters?");
  await field.press("Enter");
  // The message is sent asynchronously, so the request is awaited before its userId and group_id
  // are read.
  await expect.poll(() => steer.requests("message/send")).toHaveLength(1);
  const [sent] = steer.requests("message/send");
  // The reply waits until the customer is registered with the service, otherwise it could be sent
  // before anyone listens.
  await expect.poll(() => steer.isRegistered(sent?.userId ?? "")).toBe(true);
  steer.as(daniel.id).send(String(sent?.body.group_id), "Up to A0.");
  await page.getByText("Up to A0.").waitFor();
  await photograph(page, "folder-link-chat");
});
