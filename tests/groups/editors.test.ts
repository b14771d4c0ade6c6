/**
 * What Mina enters for groups, folders and notes: it stands once when answers are lost, outlives stray clicks, and undoes
 * nothing that her other device has changed.
 */
import { daniel, emma, mina, SAMPLE_PIN } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { untilIdle } from "@tests/support/board";
import { button } from "@tests/support/button";
import { chatWindow, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { mainMenu, signIn, signOut } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The service starts while the module loads, so the memo folder and the chat folder below exist,
 * and their ids are known, before the app is launched and Mina signs in.
 */
const service = await startService();
const { steer } = service;
const ideas = steer.addChat({ name: "Sketches", type: "MYSELF_FOLDER", memberIds: [mina.id] });
const shop = steer.addFolder({ name: "Shop", feeType: "FREE", staffIds: [mina.id, daniel.id], customerIds: [] });

let app: RunningApp;
let page: Page;

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
  await waitFor("the socket", () => steer.isRegistered(mina.id));
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

const dialog = () => page.getByRole("dialog");
const field = (name?: string | RegExp) => dialog().getByRole("textbox", { name }).first();
/**
 * Posts to the service as Mina without passing through the app, and so plays her other device. The
 * answer is cast to whatever type the caller names, without a check.
 */
const asMina = <Answer>(path: string, body: object = {}) =>
  steer.as(mina.id).post(`/chat/v1/${path}`, { ...body }) as Answer;
/**
 * The body of the latest request to that path, or undefined if there has been none.
 */
const lastBody = (path: string) => steer.requests(path).at(-1)?.body;

/** Longer than the time in which a button takes repeated presses for one. */
const HUMAN_PACE = { interval: 700 };

async function openFrom(tab: string, opener: string): Promise<void> {
  // Any dialog left over is closed first, since it would lie over the menu. Escape does not
  // discard what was written in it, which the second test relies on.
  while (await dialog().count()) await page.keyboard.press("Escape");
  await button(mainMenu(page), tab).click();
  // A press can come too soon after an earlier one and be taken for its repetition, so it is tried
  // again at each poll. It is made only while no dialog stands, so that it cannot hit the page
  // behind an open editor.
  const press = async () => {
    if (!(await dialog().count())) await button(page, opener).first().click();
    return dialog().isVisible();
  };
  await expect.poll(press, HUMAN_PACE).toBe(true);
}

async function openNote(): Promise<void> {
  while (await dialog().count()) await page.keyboard.press("Escape");
  await button(mainMenu(page), "Chat myself").click();
  await openChat(page, "Sketches");
  await expect
    .poll(async () => {
      if (!(await dialog().count())) await button(chatWindow(page), "Write a note").click();
      return dialog().isVisible();
    }, HUMAN_PACE)
    .toBe(true);
}

/**
 * Each entry tells how to reach an editor from any tab and which button sends it. The keys also
 * become the texts that are typed, and their order matters: the second test ends its loop with the
 * note still open.
 */
const editors = {
  group: { open: () => openFrom("Chat", "Add Chat Room"), submit: "Done" },
  "memo folder": { open: () => openFrom("Chat myself", "Add Chat Room"), submit: "Create" },
  "chat folder": { open: () => openFrom("Shop", "Edit Folder"), submit: "Edit" },
  note: { open: openNote, submit: "Confirm" },
};

test.each(["group", "memo folder"] as const)(
  "a new %s is made once by two presses, whatever becomes of the answers, and twice on purpose",
  async (name) => {
    const { open, submit } = editors[name];
    // Counts on the service and by the exact name, so that a group made twice is found even if the
    // app shows it once.
    const countOf = (text: string) =>
      asMina<{ groups: { name: string }[] }>("group/list").groups.filter((group) => group.name === text).length;
    // `force` skips the checks that Playwright makes before a click, so the second press is made
    // even if the button is disabled while the first is being answered.
    const press = () => button(dialog(), submit).last().click({ force: true });
    async function write(text: string): Promise<void> {
      await open();
      // A memo folder's icons are fetched first, and what is pressed meanwhile is lost.
      await untilIdle(page);
      await field().fill(text);
      if (name === "group") await dialog().getByRole("checkbox", { name: daniel.name }).click();
    }

    // The second round writes the very same name on purpose. The first round's two presses must
    // leave 1 group and the second's 2, so equal names alone must not count as a repetition.
    for (const count of [1, 2]) {
      await write(`Slow ${name}`);
      const held = steer.hold("group/create");
      await press();
      // The second press has to fall between the request and its answer, so it waits until the
      // first has reached the service.
      await held.arrived;
      await press();
      held.release();
      await dialog().waitFor({ state: "detached" });
      expect(countOf(`Slow ${name}`)).toBe(count);
    }

    await write(`Lost ${name}`);
    // The group is made and only the answer is lost, so the app cannot tell this from a request
    // that never arrived. A blind second attempt would leave two groups.
    steer.drop("group/create", { afterActing: true });
    // The app then looks for its own group, and gets no answer to that either.
    steer.drop("group/list", { times: Infinity });
    await press();
    await dialog().getByText("Cannot connect").first().waitFor();
    steer.clearFaults();
    // With the faults gone, pressing goes on until the dialog closes. The count of 1 below then
    // shows that the new attempt found the group made by the first.
    const pressAgain = async () => {
      if (await dialog().count()) await press();
      return dialog().count();
    };
    await expect.poll(pressAgain, HUMAN_PACE).toBe(0);
    expect(countOf(`Lost ${name}`)).toBe(1);
  },
);

test("what is being written outlives a stray click and Escape, but neither Close nor a sign-out", async () => {
  const ways = [() => page.mouse.click(5, 5), () => page.keyboard.press("Escape")];
  for (const [name, { open }] of Object.entries(editors)) {
    await open();
    await field().fill(`Half a ${name}`);
    for (const leave of ways) {
      // The way out is tried again only while the dialog still stands; a further click at the
      // corner would otherwise land on the page itself.
      const isClosed = async () => {
        if (await dialog().count()) await leave();
        return (await dialog().count()) === 0;
      };
      await expect.poll(isClosed, HUMAN_PACE).toBe(true);
      // Opening again after each way both checks the text and sets the stage for the next way.
      await open();
      await expect.poll(() => field().inputValue(), { message: name }).toBe(`Half a ${name}`);
    }
  }

  // The loop has left the note's editor open with its text. Close must discard that text, so the
  // editor comes back empty.
  await button(dialog(), "Close").click();
  await openNote();
  expect(await field().inputValue()).toBe("");
  await field().fill("Half a note");
  // The note is left half-written again, like the other three, so that the sign-out has something
  // to forget in all four editors.
  while (await dialog().count()) await page.keyboard.press("Escape");
  await signOut(page);
  await signIn(page, mina);
  for (const [name, { open }] of Object.entries(editors)) {
    await open();
    // The chat folder's editor changes an existing folder, so its untouched field holds the name
    // "Shop". The other three make something new and start empty.
    expect(await field().inputValue(), name).toBe(name === "chat folder" ? "Shop" : "");
  }
});

test("the half-written note of a locked folder shows only after the PIN", async () => {
  await openNote();
  await field().fill("A secret");
  asMina("member/lock", { group_id: ideas, is_lock: true });
  // A lock is not pushed, but a new name is. The app then fetches the group, and so learns of the lock.
  asMina("group/update", { group_id: ideas, name: "Sketches" });
  const unlock = dialog().getByRole("button", { name: "Unlock" });
  await unlock.waitFor();
  // Looked for in the whole page and not just in the dialog, so that the title cannot stand behind
  // the request to unlock either.
  expect(await page.getByRole("textbox", { name: "Title" }).count()).toBe(0);
  await unlock.click();
  // The keyboard types into whatever has the focus, so the PIN must wait until its field has it.
  await page.getByLabel("PIN code", { exact: true }).and(page.locator(":focus")).waitFor();
  await page.keyboard.type(SAMPLE_PIN);
  await page.keyboard.press("Enter");
  await expect.poll(() => field("Title").inputValue()).toBe("A secret");
  await button(dialog(), "Cancel").click();
});

// Three editors are saved after a change made elsewhere. What Mina has touched goes out as she
// wrote it, and what she has left alone goes out as the other device set it.
test("a save keeps what another device has changed since the editor was opened", async () => {
  steer.as(mina.id).send(ideas, "", { type: "EXTEND_MESSAGE", content: { title: "Plan", message: "Old" } });
  await button(mainMenu(page), "Chat myself").click();
  await openChat(page, "Sketches");
  await chatWindow(page).getByRole("article").filter({ hasText: "Plan" }).click({ button: "right" });
  await page.getByRole("menuitem", { name: "Edit", exact: true }).click();
  await field("Title").fill("My plan");
  const [message] = steer.messages(ideas).slice(-1);
  const content = { title: "Plan", message: "New" };
  asMina("message/update", { group_id: ideas, message_id: message?.message_id, content });
  // The app must have received the other change before the save. Mina changed the title and the
  // other device the message, so "Plan"/"Old" has to end as "My plan"/"New".
  await chatWindow(page).getByText("New", { exact: true }).waitFor();
  await button(dialog(), "Confirm").click();
  await dialog().waitFor({ state: "detached" });
  expect(steer.messages(ideas).at(-1)?.content).toMatchObject({ title: "My plan", message: "New" });

  await editors["chat folder"].open();
  await field().fill("Shops");
  const staff = [mina.id, daniel.id, emma.id];
  // Here both sides change the name: Mina's "Shops" must win over "Store", while the added
  // consultant and the suggestion, which she did not touch, must survive her save.
  asMina("group-folder/update", { group_id: shop, name: "Store", members: staff, suggestions: ["Hello"] });
  await expect
    .poll(async () => {
      if (await dialog().count()) await button(dialog(), "Edit").click();
      return dialog().count();
    }, HUMAN_PACE)
    .toBe(0);
  expect(lastBody("group-folder/update")).toMatchObject({ name: "Shops", members: staff, suggestions: ["Hello"] });

  await button(mainMenu(page), "Chat myself").click();
  await openChat(page, "Sketches");
  await button(chatWindow(page), "Edit name and icon").click();
  // Mina picks an icon and leaves the name alone. The save must therefore carry "Thoughts" and not
  // the "Sketches" with which the editor was opened.
  await button(dialog(), "Travel").click();
  asMina("group/update", { group_id: ideas, name: "Thoughts" });
  await chatWindow(page).getByText("Thoughts", { exact: true }).waitFor();
  await button(dialog(), "Edit").click();
  await dialog().waitFor({ state: "detached" });
  expect(lastBody("group/update")).toMatchObject({ name: "Thoughts" });
});
