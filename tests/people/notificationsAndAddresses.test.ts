/** All tests share one app, and each continues from the state of the previous one. */
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { openScreen } from "@tests/support/openScreen";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import { afterAll, beforeAll, expect, test } from "vitest";

let service: LocalService;
let app: RunningApp;

beforeAll(async () => {
  service = await startService();
  app = await launchApp({ service });
  await signIn(app.page, mina);
  // Being signed in is not enough, because a notification pushed before the socket is registered
  // could not reach the open list.
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const notifications = () => app.page.getByRole("dialog", { name: "Notifications" });
/**
 * The exact match keeps "Tip 1" from also finding a title such as "Tip 10".
 */
const notice = (title: string) => notifications().getByText(title, { exact: true });
const openNotifications = () => mainMenu(app.page).getByRole("button", { name: "Notification" }).click();
const address = (text: RegExp) => app.page.getByRole("group", { name: text });

test("the notifications page to their end, and take in one that is pushed meanwhile", async () => {
  await openNotifications();
  await notice("A new version").waitFor();
  await photograph(app.page, "people-notifications");
  await notice("A new version").click();
  await app.page.getByText("You are using the latest version.").waitFor();
  await app.page.keyboard.press("Escape");

  service.steer.notify(mina.id, "Just in", "Pushed while the list is open.");
  // The pointer has to be over the list, since the wheel scrolls what lies under it.
  await notice("Just in").hover();
  // Each try scrolls further and then looks without waiting, so the polling itself moves the list
  // on until "Tip 1" has been loaded.
  const scrollOn = () => app.page.mouse.wheel(0, 2000).then(() => notice("Tip 1").isVisible());
  await expect.poll(scrollOn).toBe(true);
  await app.page.mouse.wheel(0, -10_000);
  await notice("Just in").waitFor();

  // Covers markup in a notification. The tags around "Ann" disappear, while the link notation
  // stays plain text, also when it is nested. The line break separates two texts that are found
  // one by one, and no link may result.
  service.steer.notify(mina.id, "Accepted", "<b>Ann</b> link[Support](https://a.example)\nlink[link[a](b)](c)");
  await notice("link[link[a](b)](c)").waitFor();
  await notifications().getByText("Ann link[Support](https://a.example)", { exact: true }).waitFor();
  expect(await notifications().getByRole("link").count()).toBe(0);
  // Requests with a latest_date are left aside, and the others load the pages. The sequence 1, 2,
  // 3 shows that the pushed notification made the list neither skip a page nor load one twice.
  const pages = service.steer.requests("message/get").filter(({ body }) => !body.latest_date);
  expect(pages.map(({ body }) => body.page_number)).toEqual([1, 2, 3]);
  await app.page.keyboard.press("Escape");
});

test("an address is added by place search, edited, chosen and deleted", async () => {
  const { page } = app;
  await openScreen(page, "ChooseAddressScreen");
  await page.getByRole("radio", { name: /Donggyo-ro/, checked: true }).waitFor();
  // Changes the choice from the address that was preselected. The new choice has to survive the
  // adding and editing of another address, which is checked further below.
  await address(/Seongsui-ro/).click();
  await photograph(page, "people-addresses");

  await button("Add address").click();
  await button("Save").click();
  await page.getByText("You must select an address").waitFor();
  await page.getByRole("button", { name: /^Delivery address/ }).click();
  await page.getByRole("searchbox", { name: "Search address" }).fill("seoul");
  await page.keyboard.press("Enter");
  await page.getByRole("button", { name: /Seongsui-ro/ }).waitFor();
  await photograph(page, "people-place-search");
  await page.getByRole("searchbox", { name: "Search address" }).fill("busan");
  await page.keyboard.press("Enter");
  await page.getByRole("button", { name: /Haeundae/ }).click();
  await page.getByRole("textbox", { name: "Detailed address" }).fill("Room 7");
  // The service refuses the first attempt, and its own message has to appear inside the form. The
  // form keeps what was entered, so pressing Enter in the same field is enough to save it the
  // second time.
  service.steer.fail("address/create", { code: 400, message: "We do not deliver there." });
  await button("Save").click();
  await page.locator("form").getByText("We do not deliver there.").waitFor();
  await photograph(page, "people-address-form");
  await page.getByRole("textbox", { name: "Detailed address" }).press("Enter");

  await address(/Room 7/)
    .getByRole("button", { name: "Edit address" })
    .click();
  await page.getByRole("textbox", { name: /^Name/ }).fill("Mina at the sea");
  await button("Save").click();
  await page.getByRole("radio", { name: /Seongsui-ro/, checked: true }).waitFor();
  await page.getByRole("radio", { name: /Mina at the sea/ }).click();
  await address(/Room 7/)
    .getByRole("button", { name: "Delete" })
    .click();
  await button("Confirm").click();
  // The chosen address was deleted, so the choice falls back to the one preselected at the start,
  // not to the one chosen before.
  await page.getByRole("radio", { name: /Donggyo-ro/, checked: true }).waitFor();
  await button("Send").click();
  await mainMenu(page).waitFor();
});

test("the next user meets neither, not even before his own have come", async () => {
  await signOut(app.page);
  await signIn(app.page, daniel);
  // Both answers are held before the screens open. What Daniel sees until the release can
  // therefore only be an empty state or something left over from Mina, and the latter would fail
  // the test.
  const held = [service.steer.hold("message/get"), service.steer.hold("address/list")] as const;
  await openNotifications();
  await held[0].arrived;
  expect(await notifications().innerText()).not.toMatch(/Just in|Tip/);
  await openScreen(app.page, "ChooseAddressScreen");
  await held[1].arrived;
  await app.page.getByText("Address (0/5)").waitFor();
  // The held requests are let go at the end, so that none is still waiting when the app and the
  // service close.
  for (const { release } of held) release();
});
