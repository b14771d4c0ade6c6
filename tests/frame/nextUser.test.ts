/** Mina uses every tab and signs out. Then somebody signs in who has nothing in common with her. */
import { readdirSync } from "node:fs";
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, mina, minh, SAMPLE_PIN } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { board, boardTab } from "@tests/support/board";
import { chatWindow, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { floatItem, NO_PLACEHOLDER, openPlanner } from "@tests/support/plannerTab";
import { readAllStored, readStateStore } from "@tests/support/readAllStored";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The tests build on each other and must run in this order: the first leaves traces, the second
 * signs out, and the third signs in as minh in the same app and against the same service.
 */
const service = await startService();
const { steer } = service;
let app: RunningApp;
let page: Page;

/** Everything that she types contains "secret". The other words are in sample data that only she gets. */
const TRACES = new RegExp(
  [
    ...["secret", mina.id, mina.name, mina.nationalNumber, daniel.id, daniel.name, "Henry Walsh"],
    ...[sampleChatIds.studio, sampleChatIds.lockedMemo, "Design studio", "Diary", "Location scouting"],
    ...["Hanging plan", "Call the print shop"],
  ].join("|"),
  "gi",
);
/**
 * These keys belong to the installation and not to a user, so they may outlive a sign-out.
 */
const KEPT_KEYS = ["KEMA_LANGUAGE", "FONT_SIZE", "LAST_CHANNEL_TAB_INDEX", "APP_VERSION", "APP_LAST_VERSION"];
/**
 * Lists each distinct trace once: "secret memo, secret draft" gives ["secret"]. Without a match
 * the set is built from null, which gives an empty list.
 */
const tracesIn = (text: string) => [...new Set(text.match(TRACES))];

beforeAll(async () => {
  app = await launchApp({ service, timeouts: NO_PLACEHOLDER });
  page = app.page;
  await signIn(page, mina);
  await waitFor("the socket", () => steer.isRegistered(mina.id));
});

// The app is undefined if the launch failed, and the service still has to be closed then.
afterAll(async () => {
  await app?.close();
  await service.close();
});

/**
 * Playwright ignores exact when the name is a regular expression, so such names need their own
 * anchors.
 */
const button = (name: string | RegExp, place: Page | Locator = page) =>
  place.getByRole("button", { name, exact: true });
/**
 * A tab's name may be followed by a count or by "Unread". The anchors let "Chat" match "Chat 3"
 * but not "Chat myself".
 */
const openTab = (name: string) => button(new RegExp(`^${name}( \\d.*| Unread.*)?$`), mainMenu(page)).click();
const dialog = (name: string) => page.getByRole("dialog", { name });
const search = (text: string) => page.getByRole("searchbox", { name: "Search", exact: true }).fill(text);
const picture = (name: string) => ({ name, mimeType: "image/png", buffer: drawLandscape(0).png });
/**
 * Searches the profile folder on disk, since a copied picture is a file and not a row in the
 * page's storage.
 */
const copiedPictures = () =>
  readdirSync(app.profile, { recursive: true, encoding: "utf8" }).filter((path) => path.includes("copied-picture"));

/**
 * Dialogs can lie on top of each other, so each round of the poll presses Escape once and counts
 * what is left. With none open, Escape is still pressed once.
 */
async function closeDialogs(): Promise<void> {
  await expect
    .poll(async () => {
      await page.keyboard.press("Escape");
      return page.getByRole("dialog").count();
    })
    .toBe(0);
}

async function useMemos(): Promise<void> {
  await openTab("Chat");
  await openTab("Chat myself");
  await openChat(page, "Diary");
  await button("Unlock").click();
  // The keyboard types into whatever has the focus, so the PIN must wait until its field has it.
  await page.getByLabel("PIN code", { exact: true }).and(page.locator(":focus")).waitFor();
  await page.keyboard.type(SAMPLE_PIN);
  // The selector matches once the submit button has the focus, so Enter is not pressed too early.
  await page.locator("[type=submit]:focus").press("Enter");
  await sendText(page, "secret memo");
  await chatWindow(page).getByText("secret memo").waitFor();
}

async function useChatAndAlbum(): Promise<void> {
  await openTab("Chat");
  await openChat(page, "Design studio");
  // The draft is left unsent on purpose, as text that the sign-out has to remove.
  await messageField(page).fill("secret draft");
  // The message goes to another chat than the open one, so it raises a notification, which stays
  // until the sign-out.
  steer.as(daniel.id).send(sampleChatIds.minaAndDaniel, "secret news");
  await expect.poll(app.notifications).toHaveLength(1);
  // The copied picture must come from an http address, and copying it leaves the file that
  // copiedPictures finds.
  const address = await chatWindow(page).locator("img[src^=http]").first().getAttribute("src");
  await page.evaluate((address) => window.desktopBridge.copyImageFromUrl(address), address ?? "");

  await button("Group Settings").click();
  await button(/Location scouting/, page.getByRole("group", { name: "Album" })).click();
  // The hold is set before the files are chosen, so the first upload reaches the service and gets
  // no answer. The second picture is still waiting when the list is paused.
  const upload = steer.hold("upload");
  await dialog("Location scouting")
    .locator("input[type=file]")
    .setInputFiles([picture("secret 1.png"), picture("secret 2.png")]);
  await upload.arrived;
  await button("Upload List").click();
  await button("Pause upload", dialog("Upload List")).click();
  // The Resume button shows that the pause has taken effect, so the unfinished uploads are still
  // there at the sign-out.
  await button("Resume upload", dialog("Upload List")).waitFor();
  await closeDialogs();
}

async function useBoard(): Promise<void> {
  await boardTab(page).last().click();
  await button(/Hanging plan/, board(page))
    .first()
    .press("Enter");
  // Typed but not sent, like the draft in the chat.
  await page.getByRole("textbox", { name: "Write a comment" }).fill("secret comment");
}

async function useOpenChats(): Promise<void> {
  await openTab("Community");
  await page.getByRole("radio", { name: "Business" }).click();
  await search("secret community");
  await page.keyboard.press("Enter");
  await button("Create new").click();
  await button("Add Multi-profile").click();
  await dialog("Create multi-profile").getByRole("textbox").fill("secret mask");
  await page.keyboard.press("Enter");
  // The new profile is created and chosen, but the dialogs are then closed without creating a
  // community.
  await page.getByRole("radio", { name: "secret mask", checked: true }).waitFor();
  await closeDialogs();
}

async function usePlanner(): Promise<void> {
  const { planner } = steer.as(mina.id);
  const { statuses } = planner.post<{ statuses: { id: string }[] }>("event-status/list", { user_id: mina.id });
  // The status is renamed before the planner opens, so the planner loads it under the new name.
  planner.post("event-status/update", { status_id: statuses[1]?.id, name: "secret step" });
  await openPlanner(page);
  const { id } = planner.create("secret task", { priority: "S" });
  // The floated note is a window of its own. It stays open, so that the sign-out has a window to
  // close.
  await (await floatItem(app, "secret task", id)).getByText("secret task").waitFor();
}

test("she uses every tab, and floats a sticky note", async () => {
  await openTab("Friends");
  await page.getByText("Henry Walsh").waitFor();
  await search("secret friend");
  await useMemos();
  await useChatAndAlbum();
  await useBoard();
  await useOpenChats();
  await usePlanner();
  steer.notify(mina.id, "secret notice", "For her alone.");
  await openTab("Notification");
  await dialog("Notifications").getByText("secret notice").waitFor();
  await closeDialogs();

  // Proves that the next test searches in the right places: before the sign-out, the traces are there.
  const stored = await readAllStored(page);
  // The second picture is looked for because it is still queued, and the step because it came from
  // the service and was never typed in the app.
  for (const trace of ["secret memo", "secret 2.png", "secret task", "secret step", "Henry Walsh"])
    expect(stored).toContain(trace);
  // The notice is looked for in the state store, which is read separately from the stored data.
  expect(await readStateStore(page)).toContain("secret notice");
  expect(copiedPictures()).not.toEqual([]);
});

test("her sign-out leaves no row, no file and no window, and only the keys of the installation", async () => {
  await signOut(page);
  // One window remains, so the sticky note must have closed by itself.
  await expect.poll(() => app.windows().length).toBe(1);
  await expect.poll(app.notifications).toEqual([]);
  await expect.poll(copiedPictures).toEqual([]);
  // Read once and not polled: when the window, notifications and files are gone, the stored data
  // must be gone too.
  expect(tracesIn((await readAllStored(page)) + (await readStateStore(page)))).toEqual([]);
  // Merges the keys of both storages into one list, so a leftover in either of them fails the
  // test.
  const keys = await page.evaluate(() => Object.keys({ ...localStorage, ...sessionStorage }));
  expect(keys.filter((key) => !KEPT_KEYS.includes(key))).toEqual([]);
});

test("the next user meets nothing of her in any tab, and nothing of hers is sent in his name", async () => {
  // Remembers how many requests came before him, so that the check at the end covers his session
  // alone.
  const earlierRequests = steer.requests().length;
  await signIn(page, minh);
  await waitFor("the socket", () => steer.isRegistered(minh.id));
  const readScreen = () =>
    page.evaluate(() => {
      // innerHTML does not contain what a field currently holds, so the values are read
      // separately.
      const fields = document.querySelectorAll<HTMLInputElement>("input, textarea");
      return [document.body.innerHTML, ...[...fields].map(({ value }) => value)].join();
    });

  // Each landmark is something the tab shows to him, so the screen is not read while it is still
  // empty.
  for (const [tab, landmark] of [
    ["Friends", button("Find friends")],
    ["Chat", button("Add Chat Room")],
    ["Chat myself", button("Add Chat Room")],
    ["Community", page.getByText("Morning runners")],
    ["Planner", button("Create To-Do")],
    ["Notification", page.getByText("Welcome to Quillet")],
    ["Settings", dialog("Settings")],
  ] as const) {
    // Notifications and settings open as dialogs, which would otherwise cover the next tab.
    await closeDialogs();
    await openTab(tab);
    await landmark.waitFor();
    expect(tracesIn(await readScreen()), tab).toEqual([]);
  }
  expect(tracesIn(await readAllStored(page))).toEqual([]);
  expect(tracesIn(await readStateStore(page))).toEqual([]);
  expect(tracesIn(JSON.stringify(steer.requests().slice(earlierRequests)))).toEqual([]);
  // Still the one upload that was held in her session: her second picture was never sent, not even
  // after he signed in.
  expect(steer.requests("upload")).toHaveLength(1);
});
