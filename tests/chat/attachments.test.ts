/*
 * Sends files from Mina's app by picker, clipboard and drag, and compares the bytes at the service
 * and on Daniel's disk with those that were written here. One service and two apps serve the whole
 * run, and the tests share the chat, its messages and the open windows. So each test counts from
 * the number of messages it found, and tidies up where a leftover text or send time would disturb
 * the next one.
 */
import { randomBytes } from "node:crypto";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { basename, dirname, join } from "node:path";
import { sampleChatIds } from "@local/service/sample/addSampleChats";
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { chatWindow, chooseWindowCount, messageField, openChat, sendText } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { mainMenu, signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from "vitest";

const { studio, hike, bookClub } = sampleChatIds;
const MEGABYTE = 1024 * 1024;
/**
 * Holds the source files and is deleted at the end. One test also drops the folder itself, next to
 * files that can be sent.
 */
const folder = mkdtempSync(join(tmpdir(), "quillet-attachments-"));

/**
 * The bytes by full path, kept as the measure for what arrives.
 */
const contents = new Map<string, Buffer>();

function createFile(name: string, content: Buffer): string {
  const path = join(folder, name);
  writeFileSync(path, content);
  contents.set(path, content);
  return path;
}

const picture = createFile("Hills.png", drawLandscape(0).png);
const pdf = createFile("Plan 계획.pdf", randomBytes(300 * 1024));
/**
 * A lone percent sign: decoding this name without having encoded it throws, so it shows whether
 * both ends treat names alike.
 */
const percent = createFile("100%.pdf", randomBytes(512));
const program = createFile("setup.exe", randomBytes(2048));

let service: LocalService;
/**
 * The crash test puts the restarted app into app and page, so the helpers read these at the time
 * of use. firstRun keeps the first launch for afterAll.
 */
let firstRun: RunningApp;
let app: RunningApp;
let page: Page;
/** Daniel's app, with the same chat open. */
let atDaniel: RunningApp;
let earlierMessages: number;

beforeAll(async () => {
  service = await startService();
  [firstRun, atDaniel] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  app = firstRun;
  page = app.page;
  await Promise.all([signIn(page, mina), signIn(atDaniel.page, daniel)]);
  await Promise.all([openChat(page, "Design studio"), openChat(atDaniel.page, "Design studio")]);
});

afterAll(async () => {
  await Promise.all([firstRun?.close(), atDaniel?.close()]);
  await service.close();
  rmSync(folder, { recursive: true });
});

beforeEach(() => {
  earlierMessages = service.steer.messages(studio).length;
});

// Faults and limits belong to the shared service and would otherwise reach into the next test,
// also after a failure.
afterEach(() => {
  service.steer.clearFaults();
  service.steer.limitUploads(Infinity);
});

const sent = () => service.steer.messages(studio).slice(earlierMessages);
const sendDialog = () => page.getByRole("dialog", { name: "File Transfer" });
async function confirmDialog(): Promise<void> {
  await sendDialog()
    .getByRole("button", { name: /^Send \d+ file/ })
    .click();
  await sendDialog().waitFor({ state: "detached" });
}
const attachedFiles = () => page.getByRole("list", { name: "Attached files" }).getByRole("listitem");
const lastRow = (text: string) => chatWindow(page).getByRole("article").filter({ hasText: text }).last();

/** Expects exactly these new messages at the service, in any order, each with the bytes of its file. */
async function expectSent(...expected: [type: string, path: string][]): Promise<void> {
  await expect.poll(sent, { timeout: 60_000 }).toHaveLength(expected.length);
  const held = sent().map(async ({ type, content }) => {
    const [{ url, origin_name }] = content.files as [{ url: string; origin_name: string }];
    // The service holds the name in encoded form. Decoded and joined to the folder, it gives the
    // key under which the bytes were kept.
    const path = join(folder, decodeURIComponent(origin_name));
    return [type, path, contents.get(path)?.equals(await service.steer.readUpload(url))];
  });
  const meant = expected.map(([type, path]) => [type, path, true]);
  expect((await Promise.all(held)).sort()).toEqual(meant.sort());
  // Moves the mark on, so that a second call in the same test sees only what came after this one.
  earlierMessages += expected.length;
}

const waitUntilDanielHasAll = () =>
  chatWindow(atDaniel.page)
    .locator(`[data-message-number="${service.steer.messages(studio).at(-1)?.message_id}"]`)
    .waitFor();

/**
 * Daniel saves the newest file of that name and gets the same bytes. Returns the path of the saved file, and what was
 * opened.
 */
async function saveAtDaniel(path: string): Promise<{ saved: string; opened: string | undefined }> {
  // From here on, page is Daniel's and hides the outer one, which is Mina's.
  const { page, notifications, openedPaths } = atDaniel;
  const downloads = () => notifications().filter(({ title }) => title === "Download completed");
  const [downloadsBefore, openedBefore] = [downloads().length, openedPaths().length];
  const viewer = page.getByRole("dialog", { name: "Preview" });
  // Pictures and videos open in the viewer and are downloaded from there. For other files the
  // click itself leads to the question of where to save.
  const isMedia = /\.(png|mp4)$/.test(path);

  await chatWindow(page)
    .getByRole("button", { name: basename(path) })
    .last()
    .click();
  if (isMedia) await viewer.getByRole("button", { name: "Download" }).first().click();
  await page.getByRole("radio", { name: "Open file after download" }).click();
  await page.getByRole("button", { name: "Default folder" }).click();
  await expect.poll(() => [downloads().length, openedPaths().length]).toEqual([downloadsBefore + 1, openedBefore + 1]);
  if (isMedia) await page.keyboard.press("Escape");
  await viewer.waitFor({ state: "detached" });

  const saved = downloads().at(-1)?.body ?? "";
  expect(contents.get(path)?.equals(readFileSync(saved))).toBe(true);
  return { saved, opened: openedPaths().at(-1) };
}

/**
 * Sets the files by path, like the system's dialog. The test library would copy their content, and refuses large files.
 */
async function pick(kind: "media" | "documents", ...files: string[]): Promise<void> {
  const session = await app.context.newCDPSession(page);
  // The input is found by the start of its accept list: image for media, .pdf for documents. The
  // result is a handle, whose objectId the next command takes in place of the element.
  const expression = `document.querySelector('input[type=file][accept^="${kind === "media" ? "image" : ".pdf"}"]')`;
  const { result } = await session.send("Runtime.evaluate", { expression });
  await session.send("DOM.setFileInputFiles", { files, objectId: result.objectId });
  await session.detach();
}

interface Dragged {
  files?: string[];
  text?: string;
}

/** The pointer comes in at the corner. In the middle, it enters another element in the moment of the drop. */
async function drop(target: Locator, { files, text }: Dragged, whileOver?: () => Promise<unknown>): Promise<void> {
  const box = await target.boundingBox();
  if (!box) throw new Error("The target is not shown");
  const data = { files, items: text ? [{ mimeType: "text/plain", data: text }] : [], dragOperationsMask: 1 };
  const corner = { x: box.x + 5, y: box.y + 5, data };
  const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2, data };
  const session = await app.context.newCDPSession(page);
  await session.send("Input.dispatchDragEvent", { type: "dragEnter", ...corner });
  await session.send("Input.dispatchDragEvent", { type: "dragOver", ...corner });
  // Runs with the drag still held over the target, the one moment in which the drop zone can be
  // photographed.
  await whileOver?.();
  await session.send("Input.dispatchDragEvent", { type: "drop", ...middle });
  await session.detach();
}

/** Fires the event that pasting copied files would cause, because a page cannot put files on the clipboard. */
const pasteFiles = (...paths: string[]) =>
  messageField(page).evaluate(
    (field, files) => {
      // Built inside the page, because a DataTransfer cannot be passed in from the test. Of the
      // files, just the picture comes with a type. For the others it is empty, so the app cannot
      // rely on it.
      const clipboardData = new DataTransfer();
      for (const { name, type, bytes } of files) {
        clipboardData.items.add(new File([new Uint8Array(bytes)], name, { type }));
      }
      field.dispatchEvent(new ClipboardEvent("paste", { clipboardData, bubbles: true, cancelable: true }));
    },
    paths.map((path) => ({
      name: basename(path),
      type: path === picture ? "image/png" : "",
      bytes: new Uint8Array(readFileSync(path)),
    })),
  );

async function copyPicture(text?: string): Promise<void> {
  // The browser lets a page write to the clipboard only while it has the focus.
  await messageField(page).click();
  await page.evaluate(
    ({ bytes, text }) => {
      // Without a text, the spread adds nothing and the item holds the picture alone. With one,
      // the same item offers both forms, as copied spreadsheet cells do.
      const contents = { "image/png": new Uint8Array(bytes), ...(text && { "text/plain": text }) };
      const blobs = Object.entries(contents).map(([type, content]) => [type, new Blob([content], { type })]);
      return navigator.clipboard.write([new ClipboardItem(Object.fromEntries(blobs))]);
    },
    { bytes: new Uint8Array(readFileSync(picture)), text },
  );
}

/** Returns a function that counts the object addresses that the page has created since and not released. */
async function watchObjectAddresses(): Promise<() => Promise<number>> {
  // The set stays in the page, and the test holds a handle to it. The wrappers are not taken off,
  // and a later call wraps them again. Each set knows just the addresses made after its own call.
  const live = await page.evaluateHandle(() => {
    const addresses = new Set<string>();
    const { createObjectURL, revokeObjectURL } = URL;
    URL.createObjectURL = (content) => {
      const address = createObjectURL(content);
      addresses.add(address);
      return address;
    };
    URL.revokeObjectURL = (address) => {
      addresses.delete(address);
      revokeObjectURL(address);
    };
    return addresses;
  });
  return () => live.evaluate((addresses) => addresses.size);
}

test("picked files go out, also the same one twice, and leave the typed text alone", async () => {
  await messageField(page).fill("Half a thought");
  const chooser = page.waitForEvent("filechooser");
  await page.getByRole("button", { name: "Send photos or videos" }).click();
  await (await chooser).setFiles(picture);
  await pick("documents", pdf);
  await expectSent(["MEDIA", picture], ["DOCUMENT", pdf]);
  // The same path a second time has to be a new message, not a choice that changed nothing.
  await pick("documents", pdf);
  await expectSent(["DOCUMENT", pdf]);
  expect(await messageField(page).inputValue()).toBe("Half a thought");
  await messageField(page).fill("");
});

test("pasted files wait in the input, and their addresses end once they are sent", async () => {
  const countAddresses = await watchObjectAddresses();
  await pasteFiles(picture, pdf, program, createFile("Mistake.txt", randomBytes(9)));
  await attachedFiles().last().hover();
  await photograph(page, "input-attached-files");
  await page.getByRole("button", { name: "Remove Mistake.txt" }).click();
  // Four files were pasted and one removed: three addresses, one for each file that waits.
  expect(await countAddresses()).toBe(3);

  await page.keyboard.press("Enter");
  await expectSent(["MEDIA", picture], ["DOCUMENT", pdf], ["DOCUMENT", program]);
  await expect.poll(countAddresses).toBe(0);
});

test.each(["keyboard", "menu"])("pasting by %s takes a screenshot as a file and cells as text", async (way) => {
  async function paste(): Promise<void> {
    if (way === "keyboard") return page.keyboard.press("ControlOrMeta+v");
    await messageField(page).click({ button: "right" });
    await page.getByRole("menuitem", { name: "Paste" }).click();
  }
  await copyPicture();
  await paste();
  await page.getByRole("button", { name: "Screen short.png", exact: true }).waitFor();
  await copyPicture("12\t34");
  await paste();
  // The clipboard now holds picture and text. The text wins, and the one attached file is left
  // from the first paste.
  await expect.poll(() => messageField(page).inputValue()).toBe("12\t34");
  expect(await attachedFiles().count()).toBe(1);

  await page.getByRole("button", { name: "Delete All" }).click();
  await messageField(page).fill("");
});

test("dropped files gather in the dialog, cancelled ones stay away, and the other side saves the rest", async () => {
  const countAddresses = await watchObjectAddresses();
  await drop(chatWindow(page), { files: [createFile("Cancelled.txt", randomBytes(9))] });
  await sendDialog().getByRole("button", { name: "Cancel", exact: true }).click();
  await drop(chatWindow(page), { files: [picture, pdf] }, () => photograph(page, "drop-zone"));
  // The PDF is dropped a second time, and the folder along with it. Neither adds a message:
  // expectSent counts four, with the PDF once.
  await drop(sendDialog(), { files: [pdf, percent, program, folder] });
  await sendDialog().getByText("setup.exe").waitFor();
  await photograph(page, "send-dialog");
  await confirmDialog();
  await expectSent(["MEDIA", picture], ["DOCUMENT", pdf], ["DOCUMENT", percent], ["DOCUMENT", program]);
  await expect.poll(countAddresses).toBe(0);

  await waitUntilDanielHasAll();
  for (const file of [picture, pdf, percent]) {
    const { saved, opened } = await saveAtDaniel(file);
    expect(opened).toBe(saved);
    if (file !== picture) expect(basename(saved)).toBe(basename(file));
  }
  // A program is not opened after the download. Its folder is opened instead, which is why it
  // stands apart from the loop.
  const { saved, opened } = await saveAtDaniel(program);
  expect(opened).toBe(dirname(saved));
});

test("a dropped file waits for the send time, which the dialog names", async () => {
  const button = (name: string) => chatWindow(page).getByRole("button", { name, exact: true });
  await button("Schedule message").click();
  const picker = page.getByRole("dialog");
  // The 15th of next month lies ahead on whatever day the test runs.
  await picker.getByRole("button", { name: "Next month" }).click();
  await picker.getByText("15", { exact: true }).first().click();
  await picker.getByRole("button", { name: "Select" }).click();
  await drop(chatWindow(page), { files: [percent] });
  await sendDialog()
    .getByText(/^Scheduled Send Time/)
    .waitFor();
  await photograph(page, "send-dialog-scheduled");
  await confirmDialog();
  await expect.poll(() => service.steer.scheduledMessages(studio)).toMatchObject([{ type: "DOCUMENT" }]);
  expect(sent()).toEqual([]);

  // Left in place, the send time would also hold back what the following tests send.
  await button("Remove send time").click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Yes" }).click();
});

test("a 200 MB video shows its progress, holds up no text, can be cancelled, and arrives whole", async () => {
  // The random pattern is one byte longer than a megabyte, so its repeats shift by one byte
  // against the megabyte borders. Pieces of that size joined in the wrong order would change the
  // bytes, which a pattern of exactly a megabyte would hide.
  const video = createFile("Opening.mp4", Buffer.alloc(200 * MEGABYTE, randomBytes(MEGABYTE + 1)));
  const progress = () => lastRow("Opening.mp4").locator("[aria-valuenow]").getAttribute("aria-valuenow").then(Number);
  const countAddresses = await watchObjectAddresses();
  const uploads = service.steer.uploads().length;
  // The limit has to keep the upload running until the text, the photograph and the recall below
  // are done.
  service.steer.limitUploads(5 * MEGABYTE);
  await pick("media", video);
  await expect.poll(progress).toBeGreaterThan(0);
  await sendText(page, "It is coming");
  await expect.poll(sent).toHaveLength(1);
  // The text is the one message so far. The next expectSent is to see the video alone.
  earlierMessages += 1;
  await photograph(page, "upload-progress");
  await lastRow("Opening.mp4").click({ button: "right" });
  await page.getByRole("menuitem", { name: "Recall" }).click();
  await page.getByRole("alertdialog").getByRole("button", { name: "Confirm" }).click();
  await lastRow("Opening.mp4").waitFor({ state: "detached" });

  service.steer.limitUploads(Infinity);
  await pick("media", video);
  await expectSent(["MEDIA", video]);
  await messageField(page).fill("");
  await drop(chatWindow(page), { files: [video] });
  await sendDialog().press("Enter");
  await expectSent(["MEDIA", video]);
  // The Enter that confirms the dialog must not reach the message field behind it.
  expect(await messageField(page).inputValue()).toBe("");
  // Three uploads were begun, but the recalled one does not count, so two are added.
  expect(service.steer.uploads()).toHaveLength(uploads + 2);
  await expect.poll(countAddresses).toBe(0);

  await waitUntilDanielHasAll();
  await saveAtDaniel(video);
  // On a busy machine, its copies alone take minutes.
}, 300_000);

test("many pictures on a slow line each show name and size, and leave room for a text", async () => {
  const pictures = Array.from({ length: 8 }, (_, index) => createFile(`Slow ${index}.png`, randomBytes(500_000)));
  service.steer.limitUploads(20_000);
  await pick("media", ...pictures);
  // All eight pictures share one row, so the row with the last name shows the size eight times. A
  // kilobyte is 1000 bytes here: 500,000 bytes give 500 KB, where 1024 would give 488.
  await expect.poll(() => lastRow("Slow 7.png").getByText("500 KB").count()).toBe(8);
  await sendText(page, "They are coming");
  await expect.poll(sent).toMatchObject([{ type: "TEXT" }]);

  service.steer.limitUploads(Infinity);
  const files = pictures.map((path) => ({ origin_name: encodeURIComponent(basename(path)) }));
  // The text has gone ahead of the pictures, though it was typed later. The eight then arrive as
  // one message, in the order in which they were picked.
  await expect.poll(sent).toMatchObject([{ type: "TEXT" }, { content: { files } }]);
});

test("held, refused or cut off by a crash, a file shows its name and size, and says when it failed", async () => {
  const failure = (name: string) => lastRow(name).getByText("Not sent");
  const [held, refused, killed] = ["Held.pdf", "Refused.pdf", "Killed.png"].map((name) =>
    createFile(name, randomBytes(2048)),
  ) as [string, string, string];

  const answer = service.steer.hold("upload");
  await pick("documents", held);
  // At this point the service has the upload but has not answered, so the row must exist without
  // being marked as failed.
  await answer.arrived;
  await lastRow("Held.pdf")
    .getByText(/^2.* KB/)
    .waitFor();
  expect(await failure("Held.pdf").count()).toBe(0);
  answer.release();
  await expectSent(["DOCUMENT", held]);

  service.steer.fail("upload", { status: 500 });
  await pick("documents", refused);
  await failure("Refused.pdf").waitFor();
  await lastRow("Refused.pdf")
    .getByText(/^2.* KB/)
    .waitFor();

  const lastAnswer = service.steer.hold("upload");
  await pick("media", killed);
  await lastAnswer.arrived;
  // Killed between request and answer. The service has no message for this file, so after the
  // restart the row with its name and size has to come from what the app itself has kept.
  await app.kill();
  app = await app.restart();
  page = app.page;
  await openChat(page, "Design studio");
  await lastRow("Killed.png")
    .getByText(/^2.* KB/)
    .waitFor();
  await failure("Killed.png").waitFor();
  await photograph(page, "upload-failed");
  expect(sent()).toEqual([]);
});

test("a drop does only what was meant, in each window", async () => {
  const emptySlot = () => page.getByText("Click on the chat room you wish to check");
  const shows = (position: number, title: string) =>
    chatWindow(page, position).getByText(title, { exact: true }).first().waitFor();
  const strayTexts = [{ text: "poster" }, { text: "https://paper.example/" }];
  // A dragged chat carries its id as text. With a file beside it, the file counts and the id must
  // not open Book club.
  const withFiles = [{ files: [program] }, { files: [program], text: bookClub }];
  await chooseWindowCount(page, 2);

  // None of these four may open a chat, a dialog or a link from the empty slot. The bare chat id
  // after them does open its chat.
  for (const dragged of [...strayTexts, ...withFiles]) await drop(emptySlot(), dragged);
  await drop(emptySlot(), { text: hike });
  await shows(2, "Weekend hike");
  expect(await page.getByRole("dialog").count()).toBe(0);

  for (const [position, groupId] of [
    [1, studio],
    [2, hike],
  ] as const) {
    for (const dragged of strayTexts) await drop(chatWindow(page, position), dragged);
    for (const dragged of withFiles) {
      const count = service.steer.messages(groupId).length;
      await drop(chatWindow(page, position), dragged);
      await confirmDialog();
      await expect.poll(() => service.steer.messages(groupId).slice(count)).toMatchObject([{ type: "DOCUMENT" }]);
    }
  }
  await shows(1, "Design studio");
  await shows(2, "Weekend hike");

  await drop(messageField(page, 2), { text: "poster" });
  await expect.poll(() => messageField(page, 2).inputValue()).toBe("poster");
  // Window 2 now has a draft. A chat dropped there brings an alert, and Weekend hike stays.
  // Dropped on the empty field of window 1, the same id opens Book club and is not typed in.
  await drop(chatWindow(page, 2), { text: bookClub });
  await page.getByRole("alertdialog").getByRole("button").click();
  await drop(messageField(page), { text: bookClub });
  await shows(1, "Book club");
  await shows(2, "Weekend hike");
  await openChat(page, "Design studio");
  expect(await messageField(page).inputValue()).toBe("");
  expect([app.openedLinks(), app.openedPaths()]).toEqual([[], []]);
});

test("a file that is pasted into a memo can be had from its note", async () => {
  await mainMenu(page).getByRole("button", { name: "Chat myself" }).click();
  await openChat(page, "Ideas");
  await pasteFiles(pdf);
  await page.keyboard.press("Enter");
  await expect.poll(() => attachedFiles().count()).toBe(0);
  await page
    .getByRole("article")
    .filter({ has: page.getByRole("img", { name: "Photo/Video 0" }) })
    .getByRole("button", { name: "View details" })
    .press("Enter");
  await page.getByRole("button", { name: basename(pdf) }).click();
  // The list was still empty at the end of the last test, so this one link is the note's file. The
  // test fetches it itself to compare the bytes.
  await expect.poll(() => app.openedLinks()).toHaveLength(1);
  const answer = await fetch(app.openedLinks()[0] ?? "");
  expect(Buffer.from(await answer.arrayBuffer()).equals(readFileSync(pdf))).toBe(true);
  await page.getByRole("button", { name: "Back", exact: true }).click();
  await mainMenu(page).getByRole("button", { name: "Chat", exact: true }).click();
  await openChat(page, "Design studio");
});
