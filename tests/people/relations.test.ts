/** All tests share one app, and each continues from the state of the previous one. */
import { daniel, mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatRow, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The first three variables are set once in beforeAll and used by the tests in order, so a test
 * run on its own finds another state than the one it expects.
 */
let service: LocalService;
/**
 * The clean-up closes this handle. `app` starts as the same object, but the last test replaces it
 * with the result of restart().
 */
let firstRun: RunningApp;
let app: RunningApp;

beforeAll(async () => {
  service = await startService();
  firstRun = await launchApp({ service });
  app = firstRun;
  await signIn(app.page, mina);
  // The tests below change relations on the service and expect the open page to follow, so they
  // start only when Mina is registered there.
  await waitFor("the socket", () => service.steer.isRegistered(mina.id));
});

afterAll(async () => {
  // The optional call covers a set-up that failed before the launch, when firstRun is still
  // undefined.
  await firstRun?.close();
  await service.close();
});

/**
 * Reads `app` at each call, so it keeps pointing at the current page. hasText matches any part of
 * a row's text.
 */
const row = (name: string) => app.page.getByRole("listitem").filter({ hasText: name });

test("a friend is found by the number that his row shows", async () => {
  const { page } = app;
  await button(page, "Add Chat Room").click();
  const form = page.getByRole("dialog");
  await form.getByRole("searchbox").fill("010-2000-00");
  await form.getByText(daniel.name).waitFor();
  await photograph(page, "people/search-by-number");
  await page.keyboard.press("Escape");

  await button(mainMenu(page), "Friends").click();
  await page.getByRole("searchbox").fill("(+84) 91");
  await row("Phạm Quốc Bảo").waitFor();
  // count() does not wait. The zero means something only because the matching row has already
  // appeared, which shows that the filter has been applied.
  expect(await row(daniel.name).count()).toBe(0);
  await page.getByRole("searchbox").fill("");
});

test("a nickname ends with the friendship, also as the name of a chat", async () => {
  const { page } = app;
  await page.getByRole("searchbox").fill("tennis");
  await row("Ben from tennis").getByRole("button").first().press("Enter");
  await button(page.getByRole("dialog", { name: "Account Info" }), "1:1 Chat").press("Enter");
  await sendText(page, "Same court?");
  await chatRow(page, "Ben from tennis").waitFor();

  await expect.poll(() => service.steer.requests("message/send").length).toBe(1);
  // The id of a one-to-one chat joins two user ids with "&", and Mina's may be either half. For
  // "a&b" with Mina as "a", the friend is "b".
  const [first = "", second = ""] = String(service.steer.requests("message/send")[0]?.body.group_id).split("&");
  // The friend ends it from his side, so the page can only learn of it from the service.
  service.steer.as(first === mina.id ? second : first).post("/social/v1/friend/delete", { uid: mina.id });
  await chatRow(page, "Ben Carter").waitFor();
  await photograph(page, "people/former-friend");
  expect(await page.getByText("Ben from tennis").count()).toBe(0);
});

test("somebody new gets a name while relations change all the time", async () => {
  const { page } = app;
  await button(mainMenu(page), "Friends").click();
  await button(page, "Received invites").click();
  // An answer is delayed by 700 while a push comes every 400 ms. A list that gave up its running
  // fetch at each push would never be finished, and the new row would miss its 3000 ms limit.
  service.steer.delay("friend/friend-and-request-list", 700, { times: Infinity });
  let isCancelled = false;
  const restless = setInterval(() => {
    // The actions alternate, beginning with a cancellation: false sends the cancel, true the
    // request.
    const action = isCancelled ? "FRIEND_ADD_REQUEST" : "FRIEND_CANCEL_REQUEST";
    isCancelled = !isCancelled;
    service.steer.push(mina.id, "FriendAction", { action, from_user: "restless" });
  }, 400);
  service.steer.as(minh.id).requestFriendship(mina.id);
  await row(minh.name).waitFor({ timeout: 3000 });
  clearInterval(restless);
  service.steer.clearFaults();
});

test("a language chosen elsewhere wins over an earlier choice that was never sent", async () => {
  const { page } = app;
  // The choice is lost on its way each time, so the service never learns of the Korean that the
  // page already shows.
  service.steer.drop("update-target-language", { times: Infinity });
  await button(mainMenu(page), "Settings").click();
  await page.getByRole("button", { name: "Select Language" }).click();
  await page.getByRole("menu").getByText("한국어", { exact: true }).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "OK" }).click();
  await page.getByRole("dialog", { name: "설정" }).waitFor();

  service.steer.clearFaults();
  service.steer.as(mina.id).post("/social/v1/account/update-target-language", { target_language: "vi" });
  app = await app.restart();
  await button(app.page, "Cài đặt").waitFor();
  // The page has to take over "vi" from the service without ever having sent it itself.
  expect(service.steer.requests("update-target-language").map(({ body }) => body.target_language)).not.toContain("vi");
});
