/** Mina fills an album in the three ways and through a crash, and Daniel gets it. */
import { appendFileSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { drawLandscape } from "@local/service/sample/drawLandscape";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { button } from "@tests/support/button";
import { chatWindow, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { signIn } from "@tests/support/signIn";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

/**
 * A folder of its own for each run, which is removed at the end.
 */
const folder = mkdtempSync(join(tmpdir(), "quillet-albums-"));

/**
 * The name is appended to the picture, so two files with the same drawing still differ in their
 * bytes, and the same name and variant give the same bytes again. Passed to map, it takes the
 * index as the variant: the second file of a list gets drawing 1.
 */
function createFile(name: string, variant = 0): string {
  const path = join(folder, name);
  writeFileSync(path, Buffer.concat([drawLandscape(variant).png, Buffer.from(name)]));
  return path;
}

let service: LocalService;
let firstRun: RunningApp;
/**
 * Replaced whenever a test restarts the app, so the helpers read it at each call instead of
 * keeping a page. The tests build on each other and must run in this order.
 */
let app: RunningApp;
let atDaniel: RunningApp;
let groupId: string;

beforeAll(async () => {
  service = await startService({ sampleChats: false });
  // The group exists before either app signs in, and starts without messages, so the counts below
  // begin at zero.
  groupId = service.steer.addChat({ name: "Studio", memberIds: [mina.id, daniel.id], messages: 0 });
  [firstRun, atDaniel] = await Promise.all([launchApp({ service }), launchApp({ service })]);
  app = firstRun;
  await Promise.all([signIn(app.page, mina), signIn(atDaniel.page, daniel)]);
  await Promise.all([openChat(app.page, "Studio"), openChat(atDaniel.page, "Studio")]);
});

afterAll(async () => {
  // The apps close before the service they talk to. Either may be missing if the setup failed
  // early.
  await Promise.all([firstRun?.close(), atDaniel?.close()]);
  await service.close();
  rmSync(folder, { recursive: true });
});

const detail = (page: Page) => page.getByRole("dialog", { name: "Trip" });
/**
 * Matches the messages that tell of added pictures, not other buttons that merely name the album.
 */
const bubbles = (page: Page) => chatWindow(page).getByRole("button", { name: /Trip.*added to album/ });
const albumMessages = () => service.steer.messages(groupId).filter(({ type }) => type === "ALBUM");
/**
 * Empty until the first album message exists, so the polls below can ask before the album is
 * there.
 */
const albumId = () => (albumMessages()[0]?.content.data as { id: string } | undefined)?.id ?? "";
const pictures = () => service.steer.albumPictures(albumId());
const pick = (page: Page, ...paths: string[]) => detail(page).locator("input[type=file]").setInputFiles(paths);

/**
 * Sends the drag through the browser's debugging protocol, which accepts paths of real files. The
 * events come in the order of a real drag, at a point 20 pixels inside the target's upper left
 * corner.
 */
async function drop(target: Locator, files: string[]): Promise<void> {
  // The position is measured within the window, so the target has to be in view before it is read.
  await target.scrollIntoViewIfNeeded();
  const { x = 0, y = 0 } = (await target.boundingBox()) ?? {};
  const drag = { x: x + 20, y: y + 20, data: { files, items: [], dragOperationsMask: 1 } };
  const session = await app.context.newCDPSession(app.page);
  for (const type of ["dragEnter", "dragOver", "drop"] as const) {
    await session.send("Input.dispatchDragEvent", { type, ...drag });
  }
  await session.detach();
}

test("a message's pictures go into a new album, whose refused name comes back", async () => {
  const { page } = app;
  service.steer.as(daniel.id).send(groupId, "", { type: "MEDIA", content: { files: [service.steer.addPicture(1)] } });
  await button(page, "Add to album").click();
  const sheet = page.getByRole("dialog", { name: "Add media to this album" });
  // No album is chosen yet, so there is nowhere to send the picture.
  expect(await button(sheet, "Send").isDisabled()).toBe(true);

  // Refuses one creation. The empty name is tried first and does not use this up, which shows that
  // it never reaches the service.
  service.steer.fail("album/create", { code: 400, message: "Not now." });
  await button(sheet, "Create New Album").click();
  const name = page.getByRole("textbox", { name: "Album name" });
  await name.press("Enter");
  await page.getByText("Name is required").waitFor();
  await name.fill("Trip");
  await name.press("Enter");
  await page.getByRole("dialog", { name: "Set Album Name" }).getByText("Not now.").waitFor();
  // The typed name survives the refusal, so a further Enter is enough to try again.
  expect(await name.inputValue()).toBe("Trip");
  await name.press("Enter");

  // The new album is already selected, and Send can follow directly.
  await sheet.getByRole("radio", { name: /Trip/, checked: true }).waitFor();
  await button(sheet, "Send").click();
  await button(detail(page), /^Mina Park, Hills 2\.png, \d/).waitFor();
  await button(detail(page), "Back").click();
  await button(sheet, "Back").click();
  await expect.poll(pictures).toEqual(["Hills 2.png"]);
});

test("a drop on the tile takes the pictures, and names what it passes over", async () => {
  const { page } = app;
  await button(chatWindow(page), "Group Settings").click();
  const tile = page.getByRole("group", { name: "Album" }).getByRole("button", { name: /Trip/ });
  // Plan.pdf contains a picture as well, so it is left out because of its name and not its bytes.
  await drop(tile, [createFile("Dropped.png", 2), createFile("Plan.pdf")]);
  await page.getByText("Left out: Plan.pdf").waitFor();
  // The newest picture comes first.
  await expect.poll(pictures).toEqual(["Dropped.png", "Hills 2.png"]);
  await tile.getByText("2", { exact: true }).waitFor();
  // Leaves the album open, because the next test picks its files there.
  await tile.click();
});

/** How many files the app has copied for its album uploads. */
const countKept = () =>
  app.page.evaluate(async () => {
    // Defined inside the callback because that runs in the page, where nothing from this module
    // can be reached.
    const answerOf = <Value>(request: IDBRequest<Value>) =>
      new Promise<Value>((resolve) => request.addEventListener("success", () => resolve(request.result)));
    const store = await answerOf(indexedDB.open("Quillet-files"));
    // The connection is closed even after a failed count, since an open one could block the app
    // from upgrading or deleting the database.
    return answerOf(store.transaction("contents").objectStore("contents").count()).finally(() => store.close());
  });

test("picked files outlast a pause and a crash, also when the originals are gone", async () => {
  const paths = ["One.png", "Two 둘.png", "Three.png"].map(createFile);
  // The delay of zero is used up by the first upload, so that the hold meets the second one.
  service.steer.delay("upload", 0);
  const second = service.steer.hold("upload");
  await pick(app.page, ...paths);
  // One picture is finished and one is under way, the state in which the pause is interesting.
  await second.arrived;
  await button(app.page, "Upload List").click();
  const list = app.page.getByRole("dialog", { name: "Upload List" });
  await button(list, "Pause upload").click();
  await list.getByText("1/3").waitFor();
  await button(list, "Resume upload").waitFor();
  await photograph(app.page, "album-pending-en");

  // The message in the chat shows the pause too. Being attached is enough, as the open dialogs may
  // cover it.
  await chatWindow(app.page)
    .getByRole("button", { name: /Trip.*Pause/ })
    .waitFor({ state: "attached" });
  // Breaks the connection for as long as it takes, so that resuming fails and the remaining files
  // stay waiting.
  service.steer.drop("album/check-duplicate-photos", { times: Infinity });
  // The same button has just been pressed to pause, and takes no second press for half a second.
  await app.page.waitForTimeout(600);
  await button(list, "Resume upload").click();
  await app.page.getByText("Cannot connect").waitFor();
  await button(app.page, "OK").click();

  // Three files were picked and one has arrived, so its copy is gone and two are left.
  await expect.poll(countKept).toBe(2);
  await app.kill();
  // From here on the copies are the only source of the two missing pictures.
  for (const path of paths) rmSync(path);
  service.steer.clearFaults();
  // The restarted app has a new page, which the helpers find through this variable.
  app = await app.restart();

  // One message each for the picture from the chat, the drop and the picked files. The three files
  // share a single message despite the pause and the crash.
  await expect.poll(albumMessages, { timeout: 30_000 }).toHaveLength(3);
  // The batch stands in front of the older pictures, and keeps the order in which it was picked.
  expect(pictures()).toEqual(["One.png", "Two 둘.png", "Three.png", "Dropped.png", "Hills 2.png"]);
  // Copies do not pile up: they go once their pictures have arrived.
  await expect.poll(countKept).toBe(0);
  await openChat(app.page, "Studio");
  await expect.poll(() => bubbles(app.page).count()).toBe(3);
});

test("Daniel has one message for each, downloads the album, and deletes only his own picture", async () => {
  const { page, downloads } = atDaniel;
  await expect.poll(() => bubbles(page).count()).toBe(3);
  // Cuts off the first request for the pictures, so that the album opens with an error and a way
  // to repeat.
  service.steer.drop("album/get-images");
  await bubbles(page).last().click();
  await page
    .getByRole("dialog")
    .getByText(/Cannot connect/)
    .waitFor();
  await button(page.getByRole("dialog"), "Try again").click();
  await button(detail(page), /, Dropped\.png, /).waitFor();

  // Prepared before the download starts, because the folder dialog belongs to the system and
  // cannot be clicked from the page.
  await atDaniel.answerFolderDialog(downloads);
  await button(detail(page), "Album menu").click();
  const sheet = page.getByRole("dialog", { name: "Select" });
  await sheet.getByText("Download Album").waitFor();
  // The album is Mina's, so Daniel may download it but not delete it. The wait for the other entry
  // makes sure that the menu is there when this is counted.
  expect(await sheet.getByText("Delete Album").count()).toBe(0);
  await sheet.getByText("Download Album").click();
  await page.getByText("Select folder", { exact: true }).click();
  // Compares contents rather than names, so it does not matter what the saved files are called.
  const saved = () => readdirSync(downloads).map((name) => readFileSync(join(downloads, name), "base64"));
  // The originals were deleted in the crash test. The same names at the same indexes give the same
  // bytes, while Dropped.png is still in the folder.
  const expected = ["One.png", "Two 둘.png", "Three.png"].map(createFile).concat(join(folder, "Dropped.png"));
  // The picture from the chat came from the service and has no name appended, so it is drawn
  // directly.
  const contents = [...expected.map((path) => readFileSync(path, "base64")), drawLandscape(1).png.toString("base64")];
  await expect.poll(() => saved().sort(), { timeout: 20_000 }).toEqual(contents.sort());

  await pick(page, createFile("His.png", 3));
  await button(detail(page), /, His\.png, /).waitFor();
  await photograph(page, "album-detail-en");
  await button(detail(page), "Menu for One.png").click();
  await sheet.getByText("Edit").waitFor();
  // Mina added this picture, so Daniel gets Edit but no Delete.
  expect(await sheet.getByText("Delete").count()).toBe(0);
  await page.keyboard.press("Escape");
  await button(detail(page), "Menu for His.png").click();
  await sheet.getByText("Delete").click();
  await button(page, "OK").click();
  await button(detail(page), /, His\.png, /).waitFor({ state: "detached" });
  // The five pictures from before remain, so only his own has gone.
  expect(pictures()).toHaveLength(5);
});

test("a large album whose answer breaks off keeps its first pictures, and lets them be deleted once all have come", async () => {
  const { page } = app;
  const id = service.steer.addAlbum({ groupId, ownerId: mina.id, name: "Archive", pictures: 200 });
  service.steer.as(mina.id).send(groupId, "", { type: "ALBUM", content: { data: { id, name: "Archive" } } });
  // What the service is made to answer when the app asks for the albums of the group. It states
  // 200 pictures, so the app can tell that a shorter list is incomplete.
  const listed = { id, group_id: groupId, name: "Archive", total_images: 200 };
  service.steer.answer("album/get-all-album", { album_list: [listed] });
  // Replaces the page's fetch to cut one answer in the middle, which the service's own faults,
  // used above, do not do.
  await page.evaluate(() => {
    const wholeFetch = fetch;
    window.fetch = async (address, options) => {
      const response = await wholeFetch(address, options);
      if (!String(address).endsWith("album/get-images")) return response;
      // Restored before the cut answer is returned, so "Try again" gets the whole list.
      window.fetch = wholeFetch;
      const head = new Uint8Array(await response.arrayBuffer()).slice(0, 20_000);
      return new Response(
        new ReadableStream({
          type: "bytes",
          start: (line) => line.enqueue(head),
          // The error waits until more is asked for after the first 20,000 bytes. Raised at once,
          // it would discard what is still queued, and no picture would show.
          pull: (line) => line.error(new Error("The line is cut")),
        }),
      );
    };
  });
  await chatWindow(page).getByRole("button", { name: "Archive" }).click();
  const album = page.getByRole("dialog").first();
  // Opens the menu of the first picture and tells whether it offers Delete. The wait for Edit
  // keeps it from counting before the menu is drawn, and Escape closes the menu so that the next
  // call can open it again.
  async function canDelete(): Promise<boolean> {
    await button(album, /^Menu for/)
      .first()
      .click();
    const sheet = page.getByRole("dialog", { name: "Select" });
    await sheet.getByText("Edit").waitFor();
    const entries = await sheet.getByText("Delete").count();
    await page.keyboard.press("Escape");
    return entries > 0;
  }

  await button(album, "Try again").waitFor();
  // Pictures are shown, but the list is incomplete, so deleting is not offered even to the owner.
  expect(await canDelete()).toBe(false);
  await button(album, "Try again").click();
  await album.getByText("Archive").waitFor();
  // Asked repeatedly, because the remaining pictures may still be loading when the title is there.
  await expect.poll(canDelete).toBe(true);
  await page.keyboard.press("Escape");
});

/** Unlike Playwright's own way, it hands over files of any size. */
async function pickLarge(page: Page, files: string[]): Promise<void> {
  // The input is hidden, so being attached is all that can be waited for.
  await page.locator("[role=dialog] input[type=file]").waitFor({ state: "attached" });
  const session = await page.context().newCDPSession(page);
  const expression = "document.querySelector('[role=dialog] input[type=file]')";
  // Yields a handle to the element in the page, which the next command needs to set its files.
  const { result } = await session.send("Runtime.evaluate", { expression });
  await session.send("DOM.setFileInputFiles", { files, objectId: result.objectId });
  await session.detach();
}

/**
 * Mina owns the album, while Daniel sends the message, always to the group of these tests. For
 * another chat the album starts with one picture, so there is something to see; otherwise it
 * starts empty.
 */
function offerAlbum(name: string, chatId = groupId): string {
  const id = service.steer.addAlbum({ groupId: chatId, ownerId: mina.id, name, pictures: chatId === groupId ? 0 : 1 });
  service.steer.as(daniel.id).send(groupId, "", { type: "ALBUM", content: { data: { id, name } } });
  return id;
}

test("an album whose creation got no answer stands once", async () => {
  const { page } = app;
  // Asks the service itself as Mina, because the app's own list could hide a duplicate.
  const countOf = () => {
    const body = { group_id: groupId };
    const { album_list } = service.steer.as(mina.id).post("/chat/v1/album/get-all-album", body) as {
      album_list: { name: string }[];
    };
    return album_list.filter(({ name }) => name === "Once").length;
  };
  await button(chatWindow(page), "Add to album").first().click();
  await button(page.getByRole("dialog"), "Create New Album").click();
  const name = page.getByRole("textbox", { name: "Album name" });
  await name.fill("Once");
  // The album is created, but the app never hears of it.
  service.steer.drop("album/create", { afterActing: true });
  // The app then looks for its own album, and gets no answer to that either.
  service.steer.drop("album/get-all-album", { times: Infinity });
  await name.press("Enter");
  await page.getByText("Cannot connect").first().waitFor();
  service.steer.clearFaults();
  // The repeated attempt has to find the album of the first one instead of creating another.
  await name.press("Enter");
  await page.getByRole("radio", { name: /Once/, checked: true }).waitFor();
  expect(countOf()).toBe(1);
  await page.keyboard.press("Escape");
});

test("a refused picture is named with the reason, and the others are added", async () => {
  const { page } = app;
  const id = offerAlbum("Mixed");
  await chatWindow(page).getByRole("button", { name: /Mixed/ }).click();
  // Meets only the first upload, which is Huge.png; the refusal depends on this and not on the
  // file's size.
  service.steer.fail("upload", { code: 400, message: "This file is too large." });
  await page.getByRole("dialog").locator("input[type=file]").setInputFiles(["Huge.png", "Small.png"].map(createFile));
  await page.getByText("Not added to the album: Huge.png (This file is too large.)").waitFor();
  // The refused picture does not stop the one behind it.
  await expect.poll(() => service.steer.albumPictures(id)).toEqual(["Small.png"]);
  await page.keyboard.press("Escape");
});

test("an album of another group, which a message can name, takes no pictures here", async () => {
  const { page } = app;
  // The album belongs to "Family", although the message about it appears in "Studio".
  offerAlbum("Private", service.steer.addChat({ name: "Family", memberIds: [mina.id, daniel.id] }));
  await chatWindow(page)
    .getByRole("button", { name: /Private/ })
    .click();
  const album = page.getByRole("dialog");
  // Waits until the album has loaded, because the counts of zero below would also hold for an
  // empty dialog.
  await button(album, /, Hills 1\.png, /).waitFor();
  expect(await album.locator("input[type=file]").count()).toBe(0);
  expect(await button(album, "Album menu").count()).toBe(0);
  await page.keyboard.press("Escape");
});

test("photos reach the album although their card is pulled out while they wait", async () => {
  const id = offerAlbum("Card");
  await chatWindow(app.page).getByRole("button", { name: /Card/ }).click();
  const paths = ["Left.png", "Middle.png", "Right.png"].map(createFile);
  // Keeps the first upload from finishing, so that all three files are waiting when their
  // originals disappear.
  const first = service.steer.hold("upload");
  await pickLarge(app.page, paths);
  await first.arrived;
  // The originals may go only after the app has copied all three, one waiting under the hold and
  // two behind it.
  await expect.poll(countKept).toBe(paths.length);
  // Deleting the files has the same effect as pulling out the card.
  for (const path of paths) rmSync(path);
  first.release();
  await expect.poll(() => service.steer.albumPictures(id)).toEqual(["Left.png", "Middle.png", "Right.png"]);
  await app.page.keyboard.press("Escape");
});

test("photos that were picked right before a quit all reach the album", async () => {
  const id = offerAlbum("Harvest");
  await chatWindow(app.page)
    .getByRole("button", { name: /Harvest/ })
    .click();
  // Forty files of more than 750 kB each, about 30 MB together, so that copying them takes a
  // noticeable time. The filling bytes run from 0 to 39 and make the contents differ further.
  const paths = Array.from({ length: 40 }, (_, index) => {
    const path = createFile(`Photo ${index}.png`);
    appendFileSync(path, Buffer.alloc(750_000, index));
    return path;
  });
  await pickLarge(app.page, paths);
  // Follows the picking at once, without waiting for copies or uploads as the tests above do.
  app = await app.restart();
  // The count must reach 40, whether a picture was uploaded before the quit or after the restart.
  await expect.poll(() => service.steer.albumPictures(id)?.length, { timeout: 60_000 }).toBe(paths.length);
});
