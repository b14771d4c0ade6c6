/*
 * Runs whole updates against a local HTTPS server, with Electron's `app` and `shell` mocked and
 * its `net` replaced by a local module. Each test picks a path that `answer` serves in its own
 * way, then judges the update by the progress the page would hear, the files left in the downloads
 * folder, and the calls to open or quit. `update` itself does not reject on a failed download, so
 * these traces are the only evidence.
 */
import type { RequestListener } from "node:http";
import { globalAgent } from "node:https";
import { join } from "node:path";
import { setTimeout } from "node:timers/promises";
import { serve, serveSecurely } from "@tests/support/serve";
import { readFolder, temporaryFolder } from "@tests/support/temporaryFolder";
import { beforeEach, expect, test, vi } from "vitest";
import { DOWNLOAD_FAILED } from "@/bridge/records";
import { Updater, type UpdaterSurroundings } from "./Updater";

const { app, shell } = vi.hoisted(() => ({
  app: { quit: vi.fn(), getPath: vi.fn() },
  shell: { openPath: vi.fn(async () => ""), openExternal: vi.fn(async () => undefined) },
}));
vi.mock("electron", async () => ({ ...(await import("@local/host/net")), app, shell }));

let downloads: string;
beforeEach(() => {
  // Otherwise an `openPath` that one test made fail would carry over into the next.
  vi.resetAllMocks();
  vi.spyOn(console, "error").mockReturnValue();
  downloads = temporaryFolder();
  app.getPath.mockReturnValue(downloads);
});

const answer: RequestListener = ({ url }, response) => {
  // The slash in the query is deliberate: cutting the whole address at its last slash would name
  // the file "b" instead of "Setup.exe".
  if (url === "/app/link") response.writeHead(302, { Location: "files/Setup.exe?token=a/b" }).end();
  else if (url === "/app/files/Setup.exe?token=a/b") response.end("installer");
  else if (url === "/moved") response.writeHead(301, { Location: "/app/link" }).end();
  else if (url === "/ring") response.writeHead(302, { Location: url }).end();
  else if (url?.startsWith("/to/")) response.writeHead(302, { Location: url.slice("/to/".length) }).end();
  else if (url === "/slow") response.writeHead(200, { "Content-Length": 8 }).write("half");
  else if (url === "/cut") response.writeHead(200, { "Content-Length": 8 }).write("half", () => response.destroy());
  else response.writeHead(404).end();
};

async function setUp(changes: Partial<UpdaterSurroundings> = {}) {
  const origin = await serveSecurely(answer);
  const progress: number[] = [];
  const onProgress = (fraction: number) => progress.push(fraction);
  const updater = new Updater({ system: "win32", isTrusted: async () => true, onProgress, ...changes });
  // Quitting stops the updater here, so a successful hand-over must not turn into a reported
  // failure.
  app.quit.mockImplementation(() => updater.stop());
  return { origin, updater, progress };
}

test("follows a relative redirect, names the file by the path alone, opens it and quits afterwards", async () => {
  const { origin, updater, progress } = await setUp();
  shell.openPath.mockImplementation(async () => {
    await setTimeout(20);
    // A failure of this check rejects into `update`, which catches it and reports DOWNLOAD_FAILED,
    // so it surfaces in the progress assertion below.
    expect(app.quit).not.toHaveBeenCalled();
    return "";
  });
  // The first call sets `download` before its first await, so the second returns at once.
  await Promise.all([updater.update(`${origin}/app/link`), updater.update(`${origin}/app/link`)]);
  expect(readFolder(downloads)).toEqual({ "Setup.exe": "installer" });
  // A body given whole to `end` gets a Content-Length, here 9, so its one chunk reports 9 / 9.
  expect(progress).toEqual([1]);
  expect(app.quit).toHaveBeenCalledOnce();
  expect(shell.openPath.mock.calls).toEqual([[join(downloads, "Setup.exe")]]);
});

// The plain server and "/moved" would both lead on to a working installer, so only the updater's
// own rules on protocol and status can stop those two cases.
test.each([
  ["a 404", async () => "/missing", {}],
  ["a cut", async () => "/cut", {}],
  ["endless redirects", async () => "/ring", {}],
  ["a redirect away from HTTPS", async () => `/to/${await serve(answer)}/app/link`, {}],
  ["a redirect of another kind", async () => "/moved", {}],
  [
    "an unknown certificate",
    async () => {
      globalAgent.options.ca = undefined;
      return "/app/link";
    },
    {},
  ],
  ["a bad signature", async () => "/app/link", { isTrusted: async () => false }],
  ["a signature check that breaks", async () => "/app/link", { isTrusted: () => Promise.reject(new Error()) }],
])("%s tells the page once, leaves no file and opens nothing", async (_case, getPath, changes) => {
  const { origin, updater, progress } = await setUp(changes);
  await updater.update(origin + (await getPath()));
  // Fractions may come first, as 0.5 does for the cut, but the failure must be single and last.
  // Without one, `indexOf` gives -1 and the slice holds a fraction or nothing, which fails too.
  expect(progress.slice(progress.indexOf(DOWNLOAD_FAILED))).toEqual([DOWNLOAD_FAILED]);
  // With a bad signature the file already has its real name, so the clean-up must remove that path
  // and not the partial one.
  expect(readFolder(downloads)).toEqual({});
  expect(app.quit).not.toHaveBeenCalled();
  expect(shell.openPath).not.toHaveBeenCalled();
});

// The field that blocks parallel updates has to be cleared after a failure too, or the second call
// would return without downloading.
test("the next request after a failure starts anew", async () => {
  const { origin, updater } = await setUp();
  await updater.update(`${origin}/cut`);
  await updater.update(`${origin}/app/link`);
  expect(readFolder(downloads)).toEqual({ "Setup.exe": "installer" });
});

test("quitting ends the download without a word, and the partial file does not pass for an installer", async () => {
  const { origin, updater, progress } = await setUp();
  const update = updater.update(`${origin}/slow`);
  // Waits until half has arrived, so that `stop` hits a transfer in progress.
  await expect.poll(() => progress).toEqual([0.5]);
  updater.stop();
  await update;
  expect(progress).toEqual([0.5]);
  // An aborted download skips both the renaming and the clean-up, so the file keeps its random
  // name.
  expect(Object.keys(readFolder(downloads))).toEqual([expect.stringMatching(/\.download$/)]);
  expect(shell.openPath).not.toHaveBeenCalled();

  // The app was opened again while it quitted.
  await updater.update(`${origin}/app/link`);
  // Each update has its own AbortController, so the earlier abort does not reach this one.
  expect(shell.openPath).toHaveBeenCalledOnce();
});

test("an installer that does not open leaves the app running, and the page hears of it", async () => {
  const { origin, updater, progress } = await setUp();
  // `openPath` reports a failure by resolving with a message, not by rejecting.
  shell.openPath.mockResolvedValue("Failed to open path");
  await updater.update(`${origin}/app/link`);
  // The 1 belongs to the finished download; only the opening failed.
  expect(progress).toEqual([1, DOWNLOAD_FAILED]);
  expect(app.quit).not.toHaveBeenCalled();
});

test("Linux opens the address and downloads nothing", async () => {
  const { origin, updater } = await setUp({ system: "linux" });
  await updater.update(`${origin}/app/link`);
  expect(shell.openExternal).toHaveBeenCalledWith(`${origin}/app/link`);
  expect(readFolder(downloads)).toEqual({});
});
