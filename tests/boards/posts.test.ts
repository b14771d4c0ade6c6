/** Two people write, edit and comment on a post. Mina has two windows, and posts from the second. */
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { startService } from "@local/service/startService";
import { boardTab, postItem } from "@tests/support/board";
import { button, outwaitDoublePress } from "@tests/support/button";
import { chatWindow, chooseWindowCount, messageField, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { signIn } from "@tests/support/signIn";
import { waitFor } from "@tests/support/waitFor";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * The await stands at the top level because the accounts and chat ids below are needed before a
 * test runs. Without sample chats, the chats here are the ones added in the next lines.
 */
const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel, jihoon] = service.accounts;
const posterId = steer.addChat({ name: "Poster", memberIds: [mina.id, daniel.id, jihoon.id] });
steer.addChat({ name: "Picnic", memberIds: [mina.id, daniel.id] });
// This text becomes the first content block of the post, so the last check of the second test
// repeats it word for word.
steer.as(daniel.id).send(posterId, "Three drafts for the spring");

let apps: RunningApp[] = [];
let atMina: Page;
let atDaniel: Page;

beforeAll(async () => {
  const [first, second] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  apps = [first, second];
  [atMina, atDaniel] = [first.page, second.page];
  await Promise.all([signIn(atMina, mina), signIn(atDaniel, daniel)]);
  await Promise.all([atMina, atDaniel].map((page) => chooseWindowCount(page, 2)));
  // One after the other, since the order decides the place: Picnic goes to Mina's first window and
  // Poster to her second. Daniel opens Poster alone, in his first.
  for (const title of ["Picnic", "Poster"]) await openChat(atMina, title);
  await openChat(atDaniel, "Poster");
});

afterAll(async () => {
  await Promise.all(apps.map((app) => app.close()));
  await service.close();
});

const editor = () => atMina.getByRole("dialog", { name: /^(Create|Edit) post$/ });
const blocks = () => editor().getByRole("textbox", { name: "Content" });
const detail = (page: Page) =>
  page.getByRole("article").filter({ has: page.getByRole("heading", { name: /^Comments/ }) });
const isFocused = (element: Locator) => element.evaluate((node) => node === document.activeElement);

async function pick(opener: string, files: { name: string; mimeType: string; buffer: Buffer }[]) {
  // The wait for the chooser starts together with the click. If it started after it, the event
  // could already be over.
  const [chooser] = await Promise.all([atMina.waitForEvent("filechooser"), button(editor(), opener).click()]);
  await chooser.setFiles(files);
}

async function save() {
  await button(editor(), "Save").last().press("Enter");
  await editor().waitFor({ state: "hidden" });
}

async function openPost(page: Page) {
  await boardTab(page, page === atMina ? 2 : 1).click();
  await postItem(page, "Drafts").getByText("Drafts").click();
  await detail(page).waitFor();
}

test("a message becomes a post of its own chat, with three pictures and two documents", async () => {
  // The focus goes to Picnic in window 1 before the message in window 2 is used. The group_id
  // below proves that the post follows the message's chat and not the focused one.
  await messageField(atMina, 1).click();
  await chatWindow(atMina, 2).getByText("Three drafts").click({ button: "right" });
  await atMina.getByRole("menuitem", { name: "Register as Post" }).click();
  await editor().getByText("General").waitFor();
  // The title is typed with the bare keyboard, which writes wherever the focus is, so the focus
  // has to be there first.
  await expect.poll(() => isFocused(editor().getByRole("textbox", { name: /^Title/ }))).toBe(true);
  await atMina.keyboard.type("Drafts");
  const picture = (number: number) => ({
    name: `초안 ${number}.png`,
    mimeType: "image/png",
    buffer: drawLandscape(number).png,
  });
  await pick("Add photo", [0, 1, 2].map(picture));
  await pick(
    "Attach Files",
    ["Sizes.txt", "Prices.txt"].map((name) => ({ name, mimeType: "text/plain", buffer: Buffer.from(name) })),
  );
  await editor().getByText("Prices").waitFor();
  await photograph(atMina, "post-editor");
  await save();
  // The match of an array also compares its length, so this means exactly one request to create.
  expect(steer.requests("event/create").map(({ body }) => body)).toMatchObject([
    { group_id: posterId, title: "Drafts" },
  ]);
});

test("two edits, while the other likes it, lose nothing and add no block", async () => {
  await Promise.all([openPost(atMina), openPost(atDaniel)]);
  for (const [place, text] of [
    [1, "The second"],
    [2, "The third"],
  ] as const) {
    await outwaitDoublePress();
    await button(detail(atMina), "Options").first().click();
    await button(atMina.getByRole("dialog"), "Edit").click();
    await blocks().nth(place).fill(text);
    if (place === 1) {
      await button(detail(atDaniel), "Like").click();
      // Likes are not pushed, so his must have arrived before her last edit, whose answer brings it to her.
      await waitFor("his like", () => steer.requests("event/like").length === 1);
    }
    // Three blocks with a picture and an empty one at the end make four. An edit that left another
    // empty block behind would make five.
    expect(await blocks().count()).toBe(4);
    await save();
  }
  // Index 1 is the second edit. It has to carry the text of the first edit as well as the pictures
  // and documents that neither edit touched.
  expect(steer.requests("event/update")[1]?.body).toMatchObject({
    attachment_files: [{ origin_name: "Sizes.txt" }, { origin_name: "Prices.txt" }],
    content_list: [
      { content: "Three drafts for the spring", image: { origin_name: "초안 0.png" } },
      { content: "The second", image: { origin_name: "초안 1.png" } },
      { content: "The third", image: { origin_name: "초안 2.png" } },
      { content: "" },
    ],
  });
  // Three pictures and two documents from the first test: the edits send none of them again.
  expect(steer.uploads()).toHaveLength(5);
  await detail(atMina).getByRole("img", { name: daniel.name }).waitFor();
});

test("a reply with a Korean mention, written by keyboard, shows as a name on both sides, also after an edit", async () => {
  const field = (page: Page) => page.getByRole("textbox", { name: "Write a comment" });
  const comments = (page: Page) => page.getByRole("list", { name: "Comments" });
  await field(atDaniel).fill("Who prints them?");
  await field(atDaniel).press("Enter");
  await comments(atDaniel).getByText("Who prints them?").waitFor();

  await button(comments(atDaniel), "Reply").press("Enter");
  // The option must be there before Enter, which then picks it. The next Enter sends the comment.
  // No space is typed before "can", so the one in the expected text comes with the mention.
  await atDaniel.keyboard.type("@김");
  await atDaniel.getByRole("option", { name: jihoon.name }).waitFor();
  await atDaniel.keyboard.press("Enter");
  await atDaniel.keyboard.type("can");
  await atDaniel.keyboard.press("Enter");
  await comments(atDaniel).getByText(`@${jihoon.name} can`).waitFor();
  await expect.poll(() => isFocused(field(atDaniel))).toBe(true);

  await button(comments(atDaniel), "Options").last().press("Enter");
  await button(atDaniel.getByRole("dialog"), "Edit").press("Enter");
  await expect.poll(() => isFocused(atDaniel.getByRole("textbox", { name: "Edit comment" }))).toBe(true);
  // Typed without a click into the field, so the caret has to stand at the end of the old text for
  // "can on Friday" to come out.
  await atDaniel.keyboard.type(" on Friday");
  await photograph(atDaniel, "post-comment-edit");
  await atDaniel.keyboard.press("Enter");
  await expect.poll(() => isFocused(field(atDaniel))).toBe(true);

  // Changes of posts are not pushed, so she gets the comments only with the answer to her like.
  await button(detail(atMina), "Like").click();
  for (const page of [atMina, atDaniel]) await comments(page).getByText(`@${jihoon.name} can on Friday`).waitFor();
});
