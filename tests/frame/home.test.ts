/*
 * Signs mina in against a fresh service for each test and checks what the main window fetches,
 * stores and shows. Results are read from three sides: the requests that the service counted, rows
 * in the page's IndexedDB, and the visible interface. Tests that restart the app put the new one
 * into the shared variable that the helpers read, so the helpers follow the restart.
 */
import { daniel, mina, minh } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterEach, beforeEach, expect, test } from "vitest";

let service: LocalService;
/**
 * Keeps the first launch for the clean-up, because a test may replace app with a restarted one.
 */
let firstRun: RunningApp;
let app: RunningApp;

beforeEach(async () => {
  service = await startService();
  firstRun = await launchApp({ service });
  app = firstRun;
  await signIn(app.page, mina);
  await waitUntilCaughtUp();
});

afterEach(async () => {
  await firstRun.close();
  await service.close();
});

const countRequests = (path: string) => service.steer.requests(path).length;
const connectedDot = () => mainMenu(app.page).getByRole("button", { name: "Connected", exact: true });
const settings = () => app.page.getByRole("dialog", { name: "Settings" });
const openSettings = () => mainMenu(app.page).getByRole("button", { name: "Settings" }).click();

/**
 * Runs inside the page and reads one row by its key. A missing row gives undefined, which the
 * friend request test relies on.
 */
const readStoredRow = (page: Page, table: string, id: string) =>
  page.evaluate(
    async ({ table, id }) => {
      // Turns an IndexedDB request into a promise. It listens for success alone, so a failed
      // request would leave the caller waiting until the test times out.
      const answerOf = <Value>(request: IDBRequest<Value>) =>
        new Promise<Value>((resolve) => request.addEventListener("success", () => resolve(request.result)));
      const store = await answerOf(indexedDB.open("Quillet"));
      const row: unknown = await answerOf(store.transaction(table).objectStore(table).get(id));
      // An open connection would hold up a later upgrade or deletion of the database.
      store.close();
      return row;
    },
    { table, id },
  );

/**
 * The dot shows that the socket is connected, and the button with her name shows that her profile
 * has arrived.
 */
async function waitUntilCaughtUp(): Promise<void> {
  await connectedDot().waitFor();
  await mainMenu(app.page).getByRole("button", { name: mina.name }).waitFor();
}

test("a start fetches everything once, and the settings only ask whether there is a PIN", async () => {
  const paths = ["account/profile", "friend-and-request-list", "event-priority/list", "group-folder/list"];
  await expect.poll(() => paths.map(countRequests)).toEqual([1, 1, 1, 1]);

  app = await app.restart();
  await waitUntilCaughtUp();
  await photograph(app.page, "home");
  await openSettings();
  for (const section of ["Security", "Privacy", "Version", "General"]) {
    await settings().getByRole("button", { name: section }).click();
    await photograph(app.page, `settings-${section.toLowerCase()}`);
  }
  // Two starts ask for each path once, which makes 2. The visit to the settings adds one more
  // request for the profile, which makes 3.
  await expect.poll(() => paths.map(countRequests)).toEqual([3, 2, 2, 2]);
});

test("a friend request sent while the socket is cut is there afterwards", async () => {
  // Waits until the first friend list is stored, so that it cannot bring in the later request by
  // accident.
  await expect.poll(() => readStoredRow(app.page, "profiles", daniel.id)).toMatchObject({ type: "FRIEND" });
  const restore = service.steer.suspendSocket(mina.id);
  // The request is sent after the app has noticed the cut, so it cannot travel over the old
  // socket.
  await connectedDot().waitFor({ state: "detached" });
  await service.steer.as(minh.id).requestFriendship(mina.id);
  // Proves that the row is absent before the reconnection, so its later arrival comes from
  // catching up.
  expect(await readStoredRow(app.page, "profiles", minh.id)).toBeUndefined();

  restore();
  await expect.poll(() => readStoredRow(app.page, "profiles", minh.id)).toMatchObject({ type: "INVITATIONS" });
  expect(await readStoredRow(app.page, "users", minh.id)).toMatchObject({ name: minh.name });
});

test("an announced version marks the settings, which lead to its download", async () => {
  await openSettings();
  await settings().getByRole("button", { name: "Version" }).click();
  await settings().getByText("This is the latest version.").waitFor();

  // The largest safe integer is above any real version number, so the announcement counts as
  // newer.
  service.steer.push(mina.id, "UpdateAppVersion", { version: Number.MAX_SAFE_INTEGER });
  // Skip dismisses the announcement, and the settings beneath it must still offer the update.
  await app.page.getByRole("button", { name: "Skip" }).click();
  await settings().getByRole("button", { name: "Install Update" }).click();
  await expect.poll(app.openedLinks).toEqual([`${service.url}/social/v1/app-version/pc-link`]);
  await mainMenu(app.page).getByRole("img", { name: "An update is available" }).waitFor();
  await photograph(app.page, "settings-update");
});

test("a chosen language survives a service that refuses it, and a restart", async () => {
  const path = "update-target-language";
  const sentLanguages = () => service.steer.requests(path).map(({ body }) => body.target_language);
  // The field is the button's label as shown at that moment, so it depends on the current
  // language. The choice takes effect after the OK in the alert.
  async function choose(field: string, language: string) {
    await app.page.getByRole("button", { name: field }).click();
    await app.page.getByRole("menuitemradio", { name: language, exact: true }).click();
    await app.page.getByRole("alertdialog").getByRole("button", { name: "OK" }).click();
  }

  await expect.poll(sentLanguages).toEqual(["en"]);
  service.steer.fail(path, { code: 500 });
  await openSettings();
  await choose("Select Language", "Tiếng Việt");
  // The dialog's Vietnamese name shows that the interface changed although the service answered
  // with an error.
  await app.page.getByRole("dialog", { name: "Cài đặt" }).waitFor();
  await photograph(app.page, "settings-vietnamese");

  app = await app.restart();
  // "en" comes from the first start, the first "vi" from the refused choice and the second "vi"
  // from the restart, which sends the kept language again.
  await expect.poll(sentLanguages).toEqual(["en", "vi", "vi"]);
  await app.page.getByRole("button", { name: "Cài đặt" }).click();
  await choose("Tiếng Việt", "English");
  await settings().waitFor();
});
