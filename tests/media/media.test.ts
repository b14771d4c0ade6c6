/** Viewing and saving received pictures, videos and files. */
import { mkdir, readFile } from "node:fs/promises";
import { join } from "node:path";
import { startService } from "@local/service/startService";
import { messageField, openChat } from "@tests/support/chat";
import { launchApp, type RunningApp } from "@tests/support/launchApp";
import { photograph } from "@tests/support/photograph";
import { serve } from "@tests/support/serve";
import { signIn, signOut } from "@tests/support/signIn";
import type { Page } from "playwright-core";
import { afterAll, afterEach, beforeAll, expect, test } from "vitest";
import { RequestHeader } from "@/services/http/RequestHeader";

/**
 * Started while the module loads, not in beforeAll, because the chats and pictures below are
 * created on it at once. Without sample chats it holds just what these tests add.
 */
const service = await startService({ sampleChats: false });
const { steer } = service;
const [mina, daniel] = service.accounts;
const sender = steer.as(daniel.id);
const addChat = (name: string, pictures = 0) =>
  steer.addChat({ name, memberIds: [mina.id, daniel.id], messages: pictures, content: "pictures" });
const chats = {
  Trip: addChat("Trip"),
  Years: addChat("Years", 300),
  Papers: addChat("Papers"),
  Grids: addChat("Grids"),
  Odd: addChat("Odd"),
};
/**
 * Sends as Daniel, while the app is signed in as Mina, so these files reach the app as received
 * ones. The sent message is returned for callers that need its id.
 */
const send = (groupId: string, type: string, files: object[]) => sender.send(groupId, "", { type, content: { files } });
const [hills, recalled, lake] = [steer.addPicture(0), steer.addPicture(1), steer.addPicture(2)];
/**
 * The service keeps the original name percent-encoded, whereas the labels on the page show it
 * decoded.
 */
const nameOf = (file: { origin_name: string }) => decodeURIComponent(file.origin_name);
const report = Buffer.from("%PDF-1.4 the year in numbers");
let app: RunningApp;
let page: Page;
let clip: Buffer;

async function upload(name: string, type: string, bytes: Buffer): Promise<object> {
  const body = new FormData();
  body.append("files", new File([Uint8Array.from(bytes)], name, { type }));
  const headers = { [RequestHeader.ACCESS_TOKEN]: steer.signIn(daniel.id).token };
  await fetch(`${service.url}/file/v1/upload`, { method: "POST", headers, body });
  // The record is taken from the end of the service's list, not from the response, so uploads have
  // to run one after another, as the awaits in the callers ensure.
  return steer.uploads().at(-1) ?? {};
}

/** Runs in the page. */
async function recordClip(): Promise<number[]> {
  // Playwright passes the function to the page as text, so it can use browser globals but nothing
  // from this module.
  const canvas = document.createElement("canvas");
  const pen = canvas.getContext("2d");
  const recorder = new MediaRecorder(canvas.captureStream(), { mimeType: "video/webm" });
  // The listener is in place before recording starts. Since start() gets no time slice, the
  // recorder hands over its data after stop(), and the first event holds the whole clip.
  const recorded = new Promise<BlobEvent>((resolve) => recorder.addEventListener("dataavailable", resolve));
  recorder.start();
  // Each pass paints a new colour and waits for the next animation frame, so the clip gets real
  // changes over time: about one second at 60 frames a second, with hues from 0 to 236.
  for (let frame = 0; pen && frame < 60; frame++) {
    pen.fillStyle = `hsl(${frame * 4} 60% 60%)`;
    pen.fillRect(0, 0, canvas.width, canvas.height);
    await new Promise(requestAnimationFrame);
  }
  recorder.stop();
  // The bytes leave the page as an array of plain numbers, which survives the serialization of
  // evaluate; the caller turns them back into a Buffer.
  return [...new Uint8Array(await (await recorded).data.arrayBuffer())];
}

beforeAll(async () => {
  app = await launchApp({ service });
  page = app.page;
  // The recording needs a browser page, so the app must be launched before the clip can be
  // uploaded and sent.
  clip = Buffer.from(await page.evaluate(recordClip));
  send(chats.Trip, "MEDIA", [hills]);
  send(chats.Trip, "MEDIA", [await upload("Walk.webm", "video/webm", clip)]);
  send(chats.Trip, "MEDIA", [recalled]);
  send(chats.Trip, "MEDIA", [lake]);
  send(chats.Papers, "DOCUMENT", [await upload("Report 2026.pdf", "application/pdf", report)]);
  send(chats.Papers, "DOCUMENT", [await upload("Setup.exe", "application/octet-stream", Buffer.from("MZ"))]);
  // Nothing was uploaded under this address and no original name is given, which the test of a
  // failed download relies on.
  send(chats.Papers, "DOCUMENT", [{ url: "gone_for_good.zip", size: 52_000 }]);
  send(chats.Papers, "DOCUMENT", [hills]);
  await signIn(page, mina);
});

afterEach(async () => {
  // The tests share one page. Dialogs can lie on top of each other, so Escape is repeated until
  // none is left to cover the chat for the next test.
  while (await page.getByRole("dialog").count()) await page.keyboard.press("Escape");
});

afterAll(async () => {
  await app?.close();
  await service.close();
});

/**
 * The locators are wrapped in functions because `page` gets its value only in beforeAll.
 */
const list = () => page.getByRole("region", { name: /^Messages in / });
/** A file, a card or a suggestion, but not the button of its message's menu, which is named after the message. */
const bubble = (name: string) =>
  list().getByRole("button", { name }).and(page.locator(':not([title="Message actions"])'));
const viewer = () => page.getByRole("dialog", { name: "Preview" });
const counter = () => viewer().getByRole("status").innerText();
/**
 * A CSS transform changes the drawn width but not offsetWidth, so the quotient is the zoom: 1200
 * drawn pixels over a layout width of 300 give 4.
 */
const scaleOf = (image: HTMLElement) => image.getBoundingClientRect().width / image.offsetWidth;
const folderChoice = () => page.getByRole("dialog", { name: "Select folder to save" });
const chooseFolder = (name: string) => folderChoice().getByRole("button", { name }).click();
const completed = () => app.notifications().filter(({ title }) => title === "Download completed");

/** Returns the path of the file that these steps save. */
async function save(opener: () => Promise<void>, folder: string): Promise<string> {
  // Counted before the steps run, so that earlier downloads cannot pass for this one.
  const [notified, opened] = [completed().length, app.openedPaths().length];
  await opener();
  await chooseFolder(folder);
  // Both lists must grow by exactly one: from [2, 2] the poll waits for [3, 3]. The steps in
  // `opener` must therefore start a single download and lead to the folder dialog.
  await expect.poll(() => [completed().length, app.openedPaths().length]).toEqual([notified + 1, opened + 1]);
  return completed().at(-1)?.body ?? "";
}

test("the viewer pages through what is not recalled, and plays a video only while it is shown", async () => {
  await openChat(page, "Trip");
  await bubble(nameOf(recalled)).waitFor();
  // The chat's opening history line counts as message 1, so the hills are 2, the clip 3 and this
  // picture 4. It was awaited on the page first, so its disappearance is a real change.
  sender.recall(chats.Trip, 4);
  await bubble(nameOf(recalled)).waitFor({ state: "detached" });
  await photograph(page, "media-video");

  await bubble(nameOf(hills)).click();
  // Pages are counted from the newest: the lake is 1, the clip 2, and the hills, sent first, 3.
  // The recalled picture no longer counts.
  await expect.poll(counter).toBe("3/3");
  await viewer()
    .getByRole("img", { name: nameOf(hills) })
    .waitFor();
  await photograph(page, "media-viewer");
  const player = () =>
    viewer()
      .locator("video")
      .evaluate((video: HTMLVideoElement) => [video.paused, video.currentTime > 0]);
  expect(await player()).toEqual([true, false]);

  // The clip lasts about a second and could end, and so be paused, before the poll looks at it;
  // looping prevents that. The trailing `.loop` returns a plain boolean instead of the element.
  await viewer()
    .locator("video")
    .evaluate((video: HTMLVideoElement) => Object.assign(video, { loop: true }).loop);
  // The hills are the last page, so ArrowDown stays there and ArrowUp leads to the video at 2/3.
  // Had the viewer wrapped around to the first page, the counter would end at 3/3.
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowUp");
  await expect.poll(counter).toBe("2/3");
  await expect.poll(player).toEqual([false, true]);
  await photograph(page, "media-viewer-video");

  await viewer().getByRole("option").first().click();
  await viewer()
    .getByRole("img", { name: nameOf(lake) })
    .waitFor();
  // Leaving the page not only pauses the video but also puts it back to its start.
  await expect.poll(player).toEqual([true, false]);

  await page.keyboard.press("Escape");
  await viewer().waitFor({ state: "detached" });
  const isArrowFree = () =>
    document.body.dispatchEvent(new KeyboardEvent("keydown", { key: "ArrowDown", cancelable: true }));
  expect(await page.evaluate(isArrowFree)).toBe(true);
});

test("the wheel zooms a picture between its limits, and turns the page of a video", async () => {
  await openChat(page, "Trip");
  await bubble("Walk.webm").click();
  await viewer().locator("video").hover();
  await page.mouse.wheel(0, -700);
  await expect.poll(counter).toBe("1/3");

  const picture = viewer().getByRole("img", { name: nameOf(lake) });
  const scaleAfter = async (distance: number) => {
    await page.mouse.wheel(0, distance);
    return picture.evaluate(scaleOf);
  };
  await page.mouse.move(300, 300);
  // Every attempt of the poll turns the wheel again, so the scale is driven up to its limit of 4,
  // and below down to 0.95, however many turns that takes.
  await expect.poll(() => scaleAfter(-600)).toBeCloseTo(4);
  await expect.poll(() => scaleAfter(600)).toBeCloseTo(0.95);
});

test("a click hides the panel, and a double click zooms and leaves the panel alone", async () => {
  await openChat(page, "Trip");
  await bubble(nameOf(hills)).click();
  const picture = viewer().getByRole("img", { name: nameOf(hills) });
  await picture.waitFor();
  await page.mouse.click(300, 300);
  await viewer().getByRole("status").waitFor({ state: "hidden" });
  await page.mouse.click(300, 300);
  await viewer().getByRole("status").waitFor();
  await page.mouse.dblclick(300, 300);
  await expect.poll(() => picture.evaluate(scaleOf)).toBeGreaterThan(1.5);
  // The panel might be fading out just now and still count as visible, so running animations are
  // awaited first. A cancelled animation rejects its promise, hence allSettled, and Boolean
  // reduces the result to a value that can leave the page.
  const finishFading = () => Promise.allSettled(document.getAnimations().map(({ finished }) => finished)).then(Boolean);
  await page.evaluate(finishFading);
  expect(await viewer().getByRole("status").isVisible()).toBe(true);
});

test("Escape closes the viewer also from the player's own buttons", async () => {
  await openChat(page, "Trip");
  await bubble("Walk.webm").click();
  const player = viewer().locator("video");
  await expect.poll(() => player.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0);
  await player.focus();
  // Tab moves the focus from the video into its built-in controls, where the Escape key press then
  // starts.
  await page.keyboard.press("Tab");
  await page.keyboard.press("Escape");
  await viewer().waitFor({ state: "detached" });
});

test("the viewer knows pictures that the list has not loaded, draws few thumbnails, and keeps its page in a resized window", async () => {
  await openChat(page, "Years");
  const open = async () => {
    // Closes the viewer that a previous attempt may have left open, as it would cover the bubble.
    await page.keyboard.press("Escape");
    await bubble("Hills 301.png").click();
    await viewer().waitFor();
    return counter();
  };
  // Repeated, because the history is still being stored at first. A second press within 555 ms would be ignored.
  await expect.poll(open, { interval: 600 }).toBe("1/300");
  // Thirty steps from page 1 lead to page 31. Names go down by one with each page towards older
  // pictures, so 301 - 30 gives "Hills 271.png".
  for (let step = 0; step < 30; step++) await page.keyboard.press("ArrowDown");
  await expect.poll(counter).toBe("31/300");
  expect(await viewer().getByRole("option").count()).toBeLessThan(25);
  await viewer().getByRole("img", { name: "Hills 271.png" }).waitFor();
  await photograph(page, "media-viewer-strip");

  const size = await page.evaluate(() => ({ width: innerWidth, height: innerHeight }));
  const picture = viewer().getByRole("img", { name: "Hills 271.png" });
  const isInView = () => picture.evaluate((image) => Math.abs(image.getBoundingClientRect().top) < 120);
  for (const height of [500, size.height]) {
    await page.setViewportSize({ ...size, height });
    // The callback of the first frame runs before that frame is drawn; the second one comes after
    // it, when the new window size has been laid out.
    await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))));
    expect([await counter(), await isInView()]).toEqual(["31/300", true]);
  }
});

test("a bubble has its size before its pictures have come", async () => {
  const pictures = Array.from({ length: 10 }, (_, index) => steer.addPicture(index));
  // The messages carry 10, 9 and so on down to 1 picture, which makes 55 in all, with the single
  // picture at the bottom.
  for (let count = 10; count >= 1; count--) send(chats.Grids, "MEDIA", pictures.slice(-count));
  let release = () => {};
  // The executor runs at once, so `release` is the real resolver before anything can call it. All
  // held thumbnails wait for the same promise and are freed by one call.
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  // Must be set before the chat is opened, or the first thumbnails would get through and the
  // heights would be measured too late.
  await page.route("**/thumbnail_*", (route) => held.then(() => route.continue()));
  await openChat(page, "Grids");
  await expect.poll(() => bubble("Hills").count()).toBe(55);
  // Ten pushed pictures, and the first history line, which comes with the fetch.
  await expect.poll(() => list().getByRole("article").count()).toBe(11);
  const heights = () =>
    list()
      .getByRole("article")
      .evaluateAll((rows) => rows.map((row) => row.clientHeight));
  const isLoaded = () =>
    list()
      .locator("img[src*=thumbnail_]")
      .last()
      .evaluate((image: HTMLImageElement) => image.naturalWidth > 0);
  const before = await heights();
  // Makes sure that the heights were measured while the last picture was still missing; otherwise
  // comparing them would prove nothing.
  expect(await isLoaded()).toBe(false);

  release();
  await expect.poll(isLoaded).toBe(true);
  expect(await heights()).toEqual(before);
  // Waits for handlers still at work, so that none of them touches its request after the route has
  // gone.
  await page.unrouteAll({ behavior: "wait" });
  for (const count of [1, 6, 10]) {
    // Counted from the end, the position equals the number of pictures: -1 is the row with one,
    // -10 the row with ten.
    await list().getByRole("article").nth(-count).scrollIntoViewIfNeeded();
    await photograph(page, `media-bubbles-${count}`);
  }
});

test("a cancelled folder dialog saves nothing; a chosen folder gets the same bytes and is offered again", async () => {
  await openChat(page, "Papers");
  await bubble("Report 2026.pdf").waitFor();
  await photograph(page, "media-documents");
  await bubble("Setup.exe").click();
  await chooseFolder("Select folder");
  // No answer has been set for the system's dialog yet, so it counts as cancelled. The list covers
  // the app's whole run, so no earlier test may have opened such a dialog.
  await expect.poll(app.dialogs).toEqual(["Select folder"]);
  await folderChoice().getByRole("button", { name: "Close" }).click();

  const folder = join(app.downloads, "chosen");
  await mkdir(folder);
  await app.answerFolderDialog(folder);
  const path = await save(() => bubble("Report 2026.pdf").click(), "Select folder");
  expect(path).toBe(join(folder, "Report 2026.pdf"));
  expect(await readFile(path)).toEqual(report);

  await openChat(page, "Trip");
  await bubble("Walk.webm").click();
  const video = await save(async () => {
    await viewer().getByRole("button", { name: "Download" }).click();
    await folderChoice().waitFor();
    // The folder dialog lies over the viewer and must keep this key to itself: the counter below
    // still has to say 2/3.
    await page.keyboard.press("ArrowDown");
    await photograph(page, "media-folder-choice");
  }, "Recent folders");
  expect(await readFile(video)).toEqual(clip);
  expect(await counter()).toBe("2/3");
  // This compares all paths opened since the launch, so the test must stay ahead of the others
  // that save a file.
  expect(app.openedPaths()).toEqual([folder, folder]);
});

test("a file opens after its download when that is wanted, but of a program only the folder", async () => {
  await openChat(page, "Papers");
  const pdf = await save(async () => {
    await bubble("Report 2026.pdf").click();
    await folderChoice().getByRole("radio", { name: "Open file after download" }).click();
  }, "Default folder");
  const program = await save(() => bubble("Setup.exe").click(), "Default folder");
  // Joining ".." to the file's path gives its folder: the PDF itself was opened, but of the
  // program only the place where it lies.
  expect(app.openedPaths().slice(-2)).toEqual([pdf, join(program, "..")]);
});

test("a failed download is announced, under its short name when the file has none", async () => {
  await openChat(page, "Papers");
  await bubble("gone_for_good.zip").click();
  await chooseFolder("Default folder");
  // Without an original name the title comes from the address: "gone_for_good.zip" loses its
  // underscores and dot, and the extension is added again. `save` would not do here, as it waits
  // for a completed download.
  await expect
    .poll(() => app.notifications().at(-1))
    .toMatchObject({ title: "Download failed", body: "goneforgoodzip.zip" });
});

test("a picture that was sent as a document is shown alone, and saved from there", async () => {
  await openChat(page, "Papers");
  await bubble(nameOf(hills)).click();
  await viewer().getByText(nameOf(hills)).waitFor();
  expect(await viewer().getByRole("option").count()).toBe(0);
  await photograph(page, "media-viewer-document");
  const path = await save(() => viewer().getByRole("button", { name: "Download" }).click(), "Default folder");
  expect(await readFile(path)).toEqual(await steer.readUpload(hills.url));
});

test("a copied picture is handed to the system as a file, and a chat takes it as one", async () => {
  await openChat(page, "Trip");
  await bubble(nameOf(lake)).click({ button: "right" });
  await page.getByRole("menuitem", { name: "Copy" }).click();
  const copy = join(app.profile, "Quillet.development/copied-picture", lake.url);
  // Until the file exists, reading it fails; the catch turns that into undefined, so the poll
  // tries again.
  await expect.poll(() => readFile(copy).catch(() => undefined)).toEqual(await steer.readUpload(lake.url));

  // The clipboard is written after the file, so the first attempts may come too early.
  const attached = page.getByRole("button", { name: lake.url, exact: true });
  await expect
    .poll(async () => {
      await messageField(page).press("ControlOrMeta+v");
      return attached.count();
    })
    .toBeGreaterThan(0);
  expect(await messageField(page).inputValue()).toBe("");
  // The message field is shared with later tests, so the attachments are removed again.
  await page.getByRole("button", { name: "Delete All" }).click();
});

test("odd files from others are drawn, a sound among the media can be saved, and a failed copy is told", async () => {
  const sound = Buffer.from("ID3 a short tune");
  // The name is an object and the size a word, so the label has to come from the address. The next
  // message has a usable name but wrong types elsewhere, and no stored file, which makes copying
  // it fail.
  send(chats.Odd, "DOCUMENT", [{ url: "odd.pdf", origin_name: { a: 1 }, size: "large" }]);
  send(chats.Odd, "MEDIA", [{ url: "gone.png", origin_name: "Gone.png", ratio: "wide", cropUri: [1] }]);
  send(chats.Odd, "MEDIA", [await upload("Tune.mp3", "audio/mpeg", sound)]);
  const share = send(chats.Odd, "MEDIA", [{ url: "file://stranger/a.png", file_type: "photo" }]);
  // Quoting the message brings the foreign address to the page a second time, inside a reply.
  sender.send(chats.Odd, "", { content: { message: "This", quoteMessage: { message_id: share.message_id } } });
  const requested: string[] = [];
  // Listening starts before the chat is opened, so that requests made while drawing it are
  // recorded as well.
  page.on("request", (request) => requested.push(request.url()));
  await openChat(page, "Odd");
  await bubble("odd.pdf").waitFor();
  await bubble("Reply to Daniel").waitFor();
  await photograph(page, "media-odd");

  await bubble("Gone.png").click({ button: "right" });
  await page.getByRole("menuitem", { name: "Copy" }).click();
  await page.getByText("Cannot copy to clipboard.").waitFor();

  await bubble("Tune.mp3").click();
  await photograph(page, "media-viewer-sound");
  const path = await save(() => viewer().getByRole("button", { name: "Download" }).click(), "Default folder");
  expect(await readFile(path)).toEqual(sound);
  expect(requested.filter((address) => address.includes("stranger"))).toEqual([]);
});

test("pictures and a video keep their size while they go out, and a picture is cancelled on its way", async () => {
  await openChat(page, "Papers");
  await bubble("Setup.exe").click({ button: "right" });
  await page.getByRole("menuitem", { name: "Reply" }).click();
  const picture = { mimeType: "image/png", buffer: await steer.readUpload(hills.url) };
  const video = { mimeType: "video/webm", buffer: clip };
  async function sendHeld(...names: string[]) {
    // The hold is set before the files are chosen, so the upload cannot be answered before the
    // caller has looked at the row. The caller has to release it.
    const held = steer.hold("upload");
    await page
      .locator("input[type=file][accept*=image]")
      .setInputFiles(names.map((name) => ({ name, ...(name.endsWith(".webm") ? video : picture) })));
    await held.arrived;
    await list().getByRole("progressbar").first().waitFor();
    return held;
  }
  const height = () =>
    list()
      .getByRole("article")
      .last()
      .evaluate((row) => row.clientHeight);

  const answer = await sendHeld("One.png", "Two.png", "Three.webm", "Four.png");
  const before = await height();
  await photograph(page, "media-uploading");
  answer.release();
  // The cancel button goes away when the sending is over, so the second height is that of the
  // finished message.
  await bubble("Cancel sending").waitFor({ state: "detached" });
  expect(await height()).toBe(before);

  const regretted = await sendHeld("Five.png");
  await bubble("Cancel sending").click();
  await bubble("Five.png").waitFor({ state: "detached" });
  // The picture had to vanish while the service was still holding the upload; only then is the
  // held request let go.
  regretted.release();
});

test("the clock beside a waiting file offers to send it now", async () => {
  await openChat(page, "Odd");
  // An hour ahead, so the message is still waiting when its clock is clicked. It is sent as Mina
  // because she is the one signed in.
  const schedule_at = new Date(Date.now() + 3_600_000).toISOString();
  steer.as(mina.id).send(chats.Odd, "", { type: "DOCUMENT", content: { files: [lake] }, schedule_at });
  await bubble("Pending Delivery").click();
  await photograph(page, "media-waiting");
  await page.getByRole("menuitem", { name: "Send Now" }).click();
  await expect.poll(() => steer.messages(chats.Odd).at(-1)?.content.files).toMatchObject([{ url: lake.url }]);
});

test("a suggestion of the support bot is sent as one's own text", async () => {
  const content = { data: { message: "How can we help?", suggestions: ["Opening hours", "Book a table"] } };
  await openChat(page, "Papers");
  sender.send(chats.Papers, "", { type: "BOT_SUPPORT", content });
  await bubble("Book a table").click();
  const answer = { creator_id: mina.id, type: "TEXT", content: { message: "Book a table" } };
  // The last message must be a plain text by Mina, not by the bot's account. toMatchObject ignores
  // the remaining fields, such as ids and times.
  await expect.poll(() => steer.messages(chats.Papers).at(-1)).toMatchObject(answer);
  await photograph(page, "media-support");
});

// The stand-in's browser lets nobody refuse a redirect.
test.skipIf(!process.env.QUILLET_ELECTRON)("no redirect carries an upload to another host", async () => {
  const asked: unknown[] = [];
  // Both servers admit any origin, so a refusal cannot come from the browser's cross-origin rules.
  const allowed = { "Access-Control-Allow-Origin": "*" };
  const stranger = await serve(({ method }, response) =>
    response.writeHead(200, allowed).end(String(asked.push(method))),
  );
  // Status 307 keeps method and body, so a browser that follows it would send the POST on to the
  // other host.
  const host = await serve((_request, response) => response.writeHead(307, { ...allowed, Location: stranger }).end());
  const upload = (address: string) =>
    new Promise((resolve) => {
      const request = new XMLHttpRequest();
      request.onload = () => resolve("followed");
      request.onerror = () => resolve("refused");
      request.open("POST", address);
      request.send(new FormData());
    });
  expect(await page.evaluate(upload, `${host}/file/v1/upload`)).toBe("refused");
  expect(asked).toEqual([]);
  // The same redirect goes through on another path, so the refusal above depends on the upload
  // address. This comes last because it adds an entry to `asked`.
  expect(await page.evaluate(upload, `${host}/elsewhere`)).toBe("followed");
});

test("the default folder works after signing out and in", async () => {
  await signOut(page);
  await signIn(page, mina);
  await openChat(page, "Papers");
  // By now the chat may also show replies naming this file; the size, two bytes for "MZ", picks
  // out the file's own bubble.
  const path = await save(() => bubble("Setup.exe 2 Bytes").click(), "Default folder");
  // Only the beginning of the name is compared, because an earlier test has already saved the same
  // file to the default folder.
  expect(path).toContain(join("QuilletFile", "Setup"));
});
