/** Mina looks at cards, shares messages and a room's QR code, and reports a chat. */
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import { personalChatId } from "@local/service/chat/Chat";
import { startService } from "@local/service/startService";
import { chatWindow, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { readBack } from "@tests/support/readBack";
import { signIn } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel, jihoon] = service.accounts;
const memberIds = [mina.id, daniel.id];
const originId = steer.addChat({ name: "Poster", memberIds });
const picnicId = steer.addChat({ name: "Picnic", memberIds });
/**
 * Mina is the sole member of both folders, and the ids keep the order of the names.
 */
const memoIds = ["Ideas", "Drafts"].map((name) => steer.addChat({ name, type: "MYSELF_FOLDER", memberIds: [mina.id] }));
steer.addChat({ name: "Market", memberIds, messages: 100, content: "cards" });

let app: RunningApp;
let page: Page;

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
  await signIn(page, mina);
});

afterAll(async () => {
  await app.close();
  await service.close();
});

/**
 * When one dialog opens over another, the last in the page is the one meant. The helpers below
 * thus follow along without being told which dialog is open.
 */
const dialog = () => page.getByRole("dialog").last();
const press = (name: string) => dialog().getByRole("button", { name, exact: true }).click();
const closed = () => expect.poll(() => page.getByRole("dialog").count()).toBe(0);
/**
 * HISTORY entries are left out, so the lists hold just what people sent and can be compared in
 * full.
 */
const sentTo = (groupId: string) => steer.messages(groupId).filter(({ type }) => type !== "HISTORY");

async function chooseTargets(number: number, tab: string, names: string[]): Promise<void> {
  // The click lands near the card's corner, so it doesn't depend on which picture or button lies
  // in its middle.
  await page.locator(`[data-message-number="${number}"] article`).click({ button: "right", position: { x: 4, y: 4 } });
  await page.getByRole("menuitem", { name: "Forward" }).click();
  await dialog().getByRole("tab", { name: tab, exact: true }).click();
  for (const name of names) await dialog().getByRole("checkbox", { name }).click();
}

test("reading back through cards keeps the place", async () => {
  await openChat(page, "Market");
  // The newest card must be drawn before reading back starts from the bottom.
  await chatWindow(page).getByText("#101").waitFor();
  const list = page.getByRole("region", { name: /^Messages in / });
  // The function runs in the page and scrolls up by 250 pixels a frame to the first message. A
  // jump of up to 1 is let pass.
  expect((await list.evaluate(readBack, { until: 1, pixelsPerFrame: 250 })).largestJump).toBeLessThanOrEqual(1);
  await photograph(page, "cards");
});

test("a friend she has never written to, a group and two memo folders get one copy each", async () => {
  const content = { title: "Paper", message: "Matte, 170 g", files: [steer.addPicture()] };
  const { message_id } = steer.as(daniel.id).send(originId, "", { type: "EXTEND_MESSAGE", content });
  await openChat(page, "Poster");

  await chooseTargets(message_id, "Friends", [jihoon.name]);
  await photograph(page, "share-message");
  await press("To chatroom");
  // The dialog must be gone before the next round, or dialog() could still pick the old one.
  await closed();
  await chooseTargets(message_id, "Chat", ["Picnic"]);
  await press("To chatroom");
  await closed();
  await chooseTargets(message_id, "To me", ["Ideas", "Drafts"]);
  await press("To chatroom");
  // Memo folders need one more step: text boxes appear, and the copies go out with Save.
  await dialog().getByRole("textbox").first().waitFor();
  await press("Save");
  await closed();

  // The copy is Mina's although Daniel wrote the original. Of the file just the address is
  // compared, so other fields may differ.
  const copy = { creator_id: mina.id, content: { ...content, files: [{ url: content.files[0]?.url }] } };
  for (const groupId of [personalChatId(mina.id, jihoon.id), picnicId, ...memoIds]) {
    // Extra fields in a message are ignored, but the length of the array is not: a second copy in
    // a chat would fail. The personal chat is found by the ids of its two members.
    await expect.poll(() => sentTo(groupId)).toMatchObject([copy]);
  }
  expect(sentTo(originId)).toHaveLength(1);
});

test("the room's code is saved as a picture, and the room and a member are reported", async () => {
  await openChat(page, "Poster");
  await chatWindow(page).getByRole("button", { name: "Group Settings" }).click();
  await chatWindow(page).getByRole("button", { name: "Chat Room Link" }).click();
  await dialog().getByText("Scan to Join Channel").waitFor();
  await photograph(page, "share-channel");
  await press("Save QR");
  await page.getByText("QR code has been downloaded.").waitFor();
  // Read as latin1, each byte becomes one character. A PNG file starts with a byte that isn't
  // text, matched by the dot, followed by the letters PNG. The notice is awaited first, so the
  // file is there to read.
  expect(await readFile(join(app.downloads, "qrcode.png"), "latin1")).toMatch(/^.PNG/);
  await closed();

  await chatWindow(page).getByRole("button", { name: "Report" }).click();
  await dialog().getByRole("radio", { name: "Other Issues" }).click();
  // Nothing clicks the text box, so choosing "Other Issues" must have moved the focus into it.
  await page.keyboard.type("Too many posters");
  await photograph(page, "report");
  await press("Report");
  await closed();

  await page.getByRole("complementary").getByRole("button", { name: daniel.name }).click();
  // The first press opens the list of reasons from the member's card, and the press after the
  // choice sends the report. It carries the id of the personal chat with Daniel and, unlike the
  // first report, no text.
  await press("Report");
  await dialog().getByRole("radio", { name: "Hate Speech" }).click();
  await press("Report");
  await expect
    .poll(() => steer.requests("report/create").map(({ body }) => body))
    .toEqual([
      { report_type: "GROUP", report_id: originId, reason: "other", content: "Too many posters" },
      { report_type: "GROUP", report_id: personalChatId(mina.id, daniel.id), reason: "reasonTwo" },
    ]);
});
