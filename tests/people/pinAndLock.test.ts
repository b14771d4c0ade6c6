/** All tests share one app, and each continues from the state of the previous one. */
import { daniel, mina, SAMPLE_PIN } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { chatRow, chatWindow, messageField, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * Matches pieces of the folder's notes and of the unsent draft. "recycled" is also the word
 * searched for, so a search result left on screen would be caught as well.
 */
const NOTES = /recycled|small prints|Exhibition|unsent thought/;

let service: LocalService;
let firstRun: RunningApp;
let app: RunningApp;

beforeAll(async () => {
  service = await startService();
  firstRun = await launchApp({ service });
  app = firstRun;
  await signIn(app.page, mina);
});

afterAll(async () => {
  await firstRun?.close();
  await service.close();
});

const button = (name: string) => app.page.getByRole("button", { name, exact: true });
const dialog = (name: string) => app.page.getByRole("dialog", { name, exact: true });
const showMemos = () => mainMenu(app.page).getByRole("button", { name: "Chat myself" }).click();

/** Uses only the keyboard: the cells have the focus, and the last digit moves it to the button. */
async function enterPin(digits: string) {
  // Both conditions must hold for the same element. Without this wait, digits typed before the
  // dialog has taken the focus would go elsewhere.
  await app.page.getByLabel("PIN code", { exact: true }).and(app.page.locator(":focus")).waitFor();
  await app.page.keyboard.type(digits);
  await app.page.locator("[type=submit]:focus").waitFor();
  await app.page.keyboard.press("Enter");
}

/** Returns a function that tells whether the page has contained a note since, even for one frame. */
async function watchForNotes() {
  const sighting = await app.page.evaluateHandle((notes) => {
    const seen = { hasNotes: false };
    const look = () => {
      // Once true, this stays true, so a note that was visible only briefly is still reported
      // later. It reads the HTML of the whole body, which includes text that is present but
      // hidden.
      seen.hasNotes ||= notes.test(document.body.innerHTML);
    };
    new MutationObserver(look).observe(document.body, { childList: true, characterData: true, subtree: true });
    // The observer reports only changes, so the state at the start needs a look of its own.
    look();
    return seen;
  }, NOTES);
  return () => sighting.evaluate(({ hasNotes }) => hasNotes);
}

test("a folder that is locked while it is open and searched shows none of its notes, also after a restart", async () => {
  await showMemos();
  await openChat(app.page, "Ideas");
  // The draft and the search are there when the folder gets locked, because both show content of
  // the folder outside the list of notes.
  await messageField(app.page).fill("An unsent thought");
  await chatWindow(app.page).getByRole("searchbox").fill("recycled");
  await app.page.getByRole("heading", { name: "Search Results" }).waitFor();
  await chatWindow(app.page).getByRole("button", { name: "Lock Chat Room" }).click();
  await button("Unlock").waitFor();
  await chatRow(app.page, "Ideas").getByRole("img", { name: "Locked" }).waitFor();

  // The watch may start only after the lock is visible, since the notes were rightly on screen
  // before. Going to another folder and back then makes the app draw the locked one anew.
  let hasShownNotes = await watchForNotes();
  await openChat(app.page, "Diary");
  await openChat(app.page, "Ideas");
  await photograph(app.page, "people-locked-folder");
  expect(await hasShownNotes()).toBe(false);

  app = await app.restart();
  // The old watch ended with the old page. The new one has to run before the folder is opened, or
  // a note shown for a moment during opening would be missed.
  hasShownNotes = await watchForNotes();
  await showMemos();
  await openChat(app.page, "Ideas");
  await button("Unlock").waitFor();
  expect(await hasShownNotes()).toBe(false);
});

test("a wrong PIN says so, the right one brings the notes back, and the row's menu locks without one", async () => {
  await button("Unlock").click();
  await enterPin("000000");
  await dialog("Security Verification").getByText("Wrong PIN code").waitFor();
  await photograph(app.page, "people-pin-wrong");
  // The second entry needs no click, because enterPin waits until the PIN field has the focus
  // again after the wrong attempt.
  await enterPin(SAMPLE_PIN);
  await chatWindow(app.page).getByText("Ask the printer about recycled paper.").waitFor();
  expect(await app.page.getByText("Wrong PIN code").count()).toBe(0);

  // The first request to lock gets no answer, which has to end in an alert. The second one is
  // held, so that the progress bar can be seen before the lock takes effect. Neither asks for a
  // PIN.
  service.steer.drop("member/lock");
  const lockFromRow = async () => {
    await chatRow(app.page, "Ideas").click({ button: "right" });
    await app.page.getByRole("menuitem", { name: "Lock Chat Room" }).click();
  };
  await lockFromRow();
  await app.page.getByRole("alertdialog").getByRole("button").click();
  const held = service.steer.hold("member/lock");
  await lockFromRow();
  await held.arrived;
  await app.page.getByRole("progressbar").waitFor();
  held.release();
  await button("Unlock").waitFor();
});

test("the next user has no PIN: he sets one, changes it and recovers it by his password", async () => {
  await signOut(app.page);
  await signIn(app.page, daniel);
  await mainMenu(app.page).getByRole("button", { name: "Settings" }).click();
  await dialog("Settings")
    .getByRole("button", { name: /^Security/ })
    .click();
  await button("Set pin code").click();
  // The first setup fails on the connection. The dialog has to stay open with an alert and take
  // the same PIN again from the beginning.
  service.steer.drop("pincode/setup");
  await enterPin("111111");
  await dialog("Set pin code").getByRole("alert").waitFor();
  await photograph(app.page, "people-pin-setup");
  await enterPin("111111");

  await button("Change PIN Code").click();
  // The current PIN comes first and the new one second. A wrong current PIN is reported only after
  // both were entered, and then both have to be entered again.
  await enterPin("999999");
  await enterPin("222222");
  await dialog("Change PIN Code").getByText("The PIN code is incorrect.").waitFor();
  await enterPin("111111");
  await enterPin("222222");
  await app.page.getByText("PIN code changed successfully").waitFor();

  await button("Find PIN Code").click();
  // The password replaces the current PIN here, so the new PIN needs to be entered only once.
  await dialog("Find PIN Code").getByPlaceholder("Enter password").fill(daniel.password);
  await photograph(app.page, "people-pin-password");
  await app.page.keyboard.press("Enter");
  await enterPin("333333");
  await app.page.getByText("PIN code set successfully").waitFor();
  // Only one dialog may remain after the three PIN dialogs have done their work, the settings from
  // which they were opened.
  await expect.poll(() => app.page.getByRole("dialog").count()).toBe(1);
});
