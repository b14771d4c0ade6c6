/*
 * Downloads from small local hosts into a temporary folder and compares the whole folder, the
 * notifications and the opened paths with what is expected. Electron, the download mark and the
 * notifications are mocked, while requests and files are real. The later tests hold the host's
 * answers back to see the order in which an album is requested, and what happens when the windows
 * close, the user signs out or the line breaks.
 */
import { appendFileSync, writeFileSync } from "node:fs";
import type { ServerResponse } from "node:http";
import { dirname, extname, join } from "node:path";
import { serve } from "@tests/support/serve";
import { readFolder, temporaryFolder } from "@tests/support/temporaryFolder";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { endWhenIdle } from "@/shell/endApp";
import { downloadFile, forgetDownloads } from "./downloadFile";

const { markAsDownload, openPath, quit, showNotification } = vi.hoisted(() => ({
  markAsDownload: vi.fn(),
  openPath: vi.fn(async (_path: string) => ""),
  quit: vi.fn(),
  showNotification: vi.fn<(title: string, body: string, onClick?: () => void) => void>(),
}));
// The profile is the parent of the test folder, so liesInProfile holds for the folder but not for
// the parent itself. With no windows, only running downloads keep endWhenIdle from quitting.
vi.mock("electron", async () => ({
  ...(await import("@local/host/net")),
  app: { getPath: () => dirname(folder), quit },
  BrowserWindow: { getAllWindows: () => [] },
  shell: { openPath },
}));
// Waits from this module end at once, so repeated attempts cost no time. The global setTimeout is
// another function and stays as it is.
vi.mock("node:timers/promises", () => ({ setTimeout: async () => {} }));
vi.mock("./markAsDownload", () => ({ markAsDownload }));
vi.mock("@/shell/notifications/showNotification", () => ({ showNotification }));

let folder: string;
beforeEach(() => {
  vi.clearAllMocks();
  vi.spyOn(console, "error").mockReturnValue();
  folder = temporaryFolder();
});

const serveText = (text: string) => serve((_request, response) => response.end(text));

test("saves under the name when it is free, and silently when asked to", async () => {
  // The name brings folders along, and only its last part may count.
  await downloadFile({ url: await serveText("new"), name: "../a/plan.txt", folder, isShowNoti: false });
  // The whole folder is compared, so a temporary file left behind would fail the test too.
  expect(readFolder(folder)).toEqual({ "plan.txt": "new" });
  expect(showNotification).not.toHaveBeenCalled();
  expect(openPath).not.toHaveBeenCalled();
});

test("a file that comes faster than it is written arrives whole", async () => {
  // Five million bytes, more than the stream buffers hold at once.
  const text = "0123456789".repeat(500_000);
  await downloadFile({ url: await serveText(text), name: "long.txt", folder, isShowNoti: false });
  // Compared outside of expect, so that a failure prints one word and not the whole text.
  expect(readFolder(folder)["long.txt"] === text).toBe(true);
});

test("asks for the bytes as they are, because the length of a compressed answer says nothing of the progress", async () => {
  // The host sends the request's own accept-encoding header back as the content of the file.
  const url = await serve(({ headers }, response) => response.end(headers["accept-encoding"]));
  await downloadFile({ url, name: "plan.txt", folder, isShowNoti: false });
  expect(readFolder(folder)).toEqual({ "plan.txt": "identity" });
});

test("a file is marked as a download before it has a name under which it could be opened", async () => {
  // The mock writes the extension that it sees into the file itself, so the content tells which
  // name the file had when it was marked.
  markAsDownload.mockImplementationOnce((path) => appendFileSync(path, ` marked as ${extname(path)}`));
  await downloadFile({ url: await serveText("new"), name: "plan.docm", folder, isShowNoti: false });
  expect(readFolder(folder)).toEqual({ "plan.docm": "new marked as .download" });
});

test("leaves files of the same name alone and announces the name that it took", async () => {
  writeFileSync(join(folder, "plan.txt"), "old");
  writeFileSync(join(folder, "plan (1).txt"), "older");
  await downloadFile({ url: await serveText("new"), name: "plan.txt", folder, isShowNoti: true });
  expect(readFolder(folder)).toEqual({ "plan.txt": "old", "plan (1).txt": "older", "plan (2).txt": "new" });
  expect(showNotification.mock.calls).toEqual([
    ["Download completed", join(folder, "plan (2).txt"), expect.anything()],
  ]);
});

test("two downloads of one name at once give two whole files", async () => {
  const waiting: ServerResponse[] = [];
  const origin = await serve((request, response) => {
    response.write(request.url);
    // Push returns the new length, so both answers end only once the second request is in.
    // Downloads that ran one after the other would wait here forever.
    if (waiting.push(response) === 2) for (const each of waiting) each.end(" end");
  });
  await Promise.all(
    ["/one", "/two"].map((path) => downloadFile({ url: origin + path, name: "plan.txt", folder, isShowNoti: false })),
  );
  expect(Object.keys(readFolder(folder)).sort()).toEqual(["plan (1).txt", "plan.txt"]);
  expect(Object.values(readFolder(folder)).sort()).toEqual(["/one end", "/two end"]);
});

test.each([
  ["a 404", () => serve((_request, response) => response.writeHead(404).end("Not found"))],
  [
    "a cut half-way",
    () =>
      serve((_request, response) => {
        // Eight bytes are promised and four sent before the connection is cut, so the file is
        // recognisably incomplete.
        response.writeHead(200, { "Content-Length": 8 }).write("half", () => response.destroy());
      }),
  ],
  ["an address that is not on the web", async () => "data:text/plain,secret"],
])("%s is announced as failed and changes no file", async (_case, getUrl) => {
  writeFileSync(join(folder, "plan.txt"), "old");
  // The download is a silent one, yet its failure must still be announced.
  await downloadFile({ url: await getUrl(), name: "plan.txt", folder, isShowNoti: false });
  expect(readFolder(folder)).toEqual({ "plan.txt": "old" });
  expect(showNotification.mock.calls).toEqual([["Download failed", "plan.txt"]]);
});

test("nothing is saved into a folder that the user has not picked", async () => {
  // The parent exists and can be written to, so only the check of the folder can stop this
  // download.
  const foreign = dirname(folder);
  await downloadFile({ url: await serveText("new"), name: "plan.txt", folder: foreign, isShowNoti: true });
  expect(Object.keys(readFolder(folder))).toEqual([]);
  expect(showNotification.mock.calls).toEqual([["Download failed", "plan.txt"]]);
});

test("a folder that is gone is announced as a failure", async () => {
  await downloadFile({ url: await serveText("new"), name: "plan.txt", folder: join(folder, "gone"), isShowNoti: true });
  expect(showNotification.mock.calls).toEqual([["Download failed", "plan.txt"]]);
});

test.each([
  ["plan.pdf", true, "plan.pdf"],
  ["plan.pdf", undefined, ""],
  ["plan.pdf.EXE", true, ""],
  ["plan.bat. ", true, ""],
  ["plan.XLSX", true, "plan.XLSX"],
  ["plan.xlsm", true, ""],
  ["plan.svg", true, ""],
  ["plan.unheard-of", true, ""],
  ["plan", true, ""],
])('"%s" with isOpenFile %s opens "%s" of the folder, and again on a click', async (name, isOpenFile, opened) => {
  // An empty expected name stands for the folder itself, since joining it with "" gives the folder
  // back. The download opens the path once, and calling the notification's callback opens it
  // again.
  await downloadFile({ url: await serveText("new"), name, folder, isShowNoti: true, isOpenFile });
  showNotification.mock.lastCall?.[2]?.();
  expect(openPath.mock.calls).toEqual([[join(folder, opened)], [join(folder, opened)]]);
});

const announcements = () => showNotification.mock.calls.map(([title, body]) => [title, body]);

/** Begins to save an album from a host that answers when it is told to. */
async function saveAlbum(...names: string[]) {
  // Entries stay after they are answered, so requested lists everything that was ever asked for.
  const waiting = new Map<string, ServerResponse>();
  const origin = await serve(({ url = "" }, response) => void waiting.set(url.slice(1), response));
  const save = (name: string, isShowNoti = true) =>
    downloadFile({ url: `${origin}/${name}`, name, folder, isShowNoti });
  // Only the last file asks for a notification, which then speaks for the whole album.
  const saved = Promise.all(names.map((name, index) => save(name, index === names.length - 1)));
  const requested = () => [...waiting.keys()].sort();
  // Does nothing for a name that has not been requested yet, so tests poll for the request first.
  const answer = (name: string, status = 200) => waiting.get(name)?.writeHead(status).end(name);
  return { saved, save, requested, answer };
}

test("an album is requested a few files at a time, lets a single file pass, and is announced once", async () => {
  const { saved, save, requested, answer } = await saveAlbum("a", "b", "c", "d", "e", "f");
  await expect.poll(requested).toEqual(["a", "b", "c"]);
  // All three places of the album are taken and unanswered here, so the single file can only
  // arrive by passing it.
  const single = save("single");
  await expect.poll(requested).toEqual(["a", "b", "c", "single"]);
  answer("single");
  await single;
  expect(announcements()).toEqual([["Download completed", join(folder, "single")]]);

  showNotification.mockClear();
  for (const name of ["a", "b", "c", "d", "e", "f"]) {
    await expect.poll(requested).toContain(name);
    // "a" and "b" fail. The failures are announced together, as one name and the count of the
    // others: "a +1" or "b +1", whichever came first.
    answer(name, name < "c" ? 404 : 200);
  }
  await saved;
  expect(Object.keys(readFolder(folder))).toEqual(["c", "d", "e", "f", "single"]);
  expect(announcements()).toEqual([
    ["Download failed", expect.stringMatching(/^[ab] \+1$/)],
    ["Download completed", expect.stringContaining(folder)],
  ]);
  // One opening belongs to the single file and one to the album; only the notifications were
  // cleared in between.
  expect(openPath.mock.calls).toEqual([[folder], [folder]]);
});

test("an app whose windows have closed saves the rest of an album, and ends when its notification has been read", async () => {
  // Only these two are faked, so the network and the files go on in real time.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  const names = ["a", "b", "c", "d", "e"];
  const { saved, requested, answer } = await saveAlbum(...names);
  await expect.poll(requested).toHaveLength(3);
  // Three files are under way and two still wait, so this call must not quit.
  endWhenIdle();
  for (const name of names) {
    await expect.poll(requested).toContain(name);
    answer(name);
  }
  await saved;
  expect(Object.keys(readFolder(folder))).toEqual(names);
  // Nine seconds after the album is saved the app still runs, and the tenth ends it.
  vi.advanceTimersByTime(9_000);
  expect(quit).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1_000);
  expect(quit).toHaveBeenCalledOnce();
});

test("a sign-out drops what has not begun, and tells nobody of the rest", async () => {
  const { saved, requested, answer } = await saveAlbum("a", "b", "c", "d", "e");
  await expect.poll(requested).toHaveLength(3);
  forgetDownloads();
  // These three were requested before the sign-out and run to their end; "d" and "e" never reach
  // the host. The 404 for "a" checks that a failure stays silent as well.
  for (const name of ["a", "b", "c"]) answer(name, name === "a" ? 404 : 200);
  await saved;
  expect(Object.keys(readFolder(folder))).toEqual(["b", "c"]);
  expect([showNotification.mock.calls, openPath.mock.calls]).toEqual([[], []]);
});

// Eight lost requests among five files mean that at least one file fails twice, so a single new
// attempt would not be enough.
test.each([
  ["breaks for a while", 8, undefined, ["a", "b", "c", "d", "e"], ["Download completed"]],
  ["is good, but for one file", 0, "/b", ["a", "c", "d", "e"], ["Download failed", "Download completed"]],
  ["never comes back", Infinity, undefined, [], ["Download failed"]],
])("when the line %s, an album brings all that can be had, once", async (_case, lost, broken, saved, titles) => {
  let requests = 0;
  const origin = await serve(({ url }, response) => {
    // The count runs over all files together, and the connection is cut without a status, as on a
    // broken line.
    if (++requests <= lost || url === broken) response.destroy();
    else response.end(url);
  });
  await Promise.all(
    ["a", "b", "c", "d", "e"].map((name) =>
      downloadFile({ url: `${origin}/${name}`, name, folder, isShowNoti: name === "e" }),
    ),
  );
  expect(Object.keys(readFolder(folder))).toEqual(saved);
  // However many files failed or needed new attempts, each title appears once at most.
  expect(announcements().map(([title]) => title)).toEqual(titles);
});
