/** Electron's real installer, against a mirror on this machine whose archive holds a text in place of the program. */
import { createHash } from "node:crypto";
import { copyFileSync, mkdirSync, readFileSync, symlinkSync, writeFileSync } from "node:fs";
import type { RequestListener } from "node:http";
import { join } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { serve } from "@tests/support/serve";
import { temporaryFolder } from "@tests/support/temporaryFolder";
import { zip } from "@tests/support/zip";
import { afterEach, expect, test, vi } from "vitest";
import { fetchElectron, findElectron } from "./fetchElectron";

const PACKAGES = join(import.meta.dirname, "../../node_modules");
/**
 * For limits that a case does not test: 50 seconds, so that they do not end the download first.
 */
const LONG = 50_000;

const ARCHIVE = zip("electron", "the program");
/**
 * Without a length, the progress would carry a total of 0.
 */
const HEADERS = { "Content-Length": ARCHIVE.length };

/**
 * Builds an Electron package around the real installer, with the mirror as its source, and returns
 * the folder to pass to `fetchElectron`.
 */
async function prepare(mirror: RequestListener) {
  const root = temporaryFolder();
  const folder = join(root, "electron");
  mkdirSync(folder);
  // The copied installer looks for its own imports in the folders above it, so the packages must
  // stand beside it.
  symlinkSync(PACKAGES, join(root, "node_modules"), "junction");
  copyFileSync(join(PACKAGES, "electron/install.js"), join(folder, "install.js"));
  writeFileSync(join(folder, "package.json"), JSON.stringify({ version: "45.0.0" }));
  // The name must fit the version above and the platform stubbed below. The sum fits only
  // `ARCHIVE`, so another file counts as damaged.
  const checksums = { "electron-v45.0.0-linux-x64.zip": createHash("sha256").update(ARCHIVE).digest("hex") };
  writeFileSync(join(folder, "checksums.json"), JSON.stringify(checksums));
  vi.stubEnv("ELECTRON_INSTALL_PLATFORM", "linux");
  vi.stubEnv("ELECTRON_INSTALL_ARCH", "x64");
  // An empty cache for each test, so that an archive from an earlier one cannot replace the
  // download. The installer inherits these variables.
  vi.stubEnv("electron_config_cache", join(root, "cache"));
  vi.stubEnv("no_proxy", "127.0.0.1");
  // Of all settings that name a mirror, the installer prefers this one.
  vi.stubEnv("npm_config_electron_mirror", `${await serve(mirror)}/`);
  return folder;
}

afterEach(() => vi.unstubAllEnvs());

test("waits for a download that is slow to begin once a server has answered, and reports its progress", async () => {
  const onProgress = vi.fn();
  const first = 3_000;
  const folder = await prepare(async (request, response) => {
    // The redirect already counts as an answer, which changes the limit from `first` to `later`.
    // The file then begins after 3,200 ms, which would be too late under the 3,000 ms of `first`.
    if (request.url !== "/slow") return response.writeHead(302, { Location: "/slow" }).end();
    await delay(first + 200);
    return response.writeHead(200, HEADERS).end(ARCHIVE);
  });
  const { signal } = new AbortController();
  const program = await fetchElectron(folder, { onProgress, signal, patience: { first, later: LONG } });

  expect(readFileSync(program, "utf8")).toBe("the program");
  expect(findElectron(folder)).toBe(program);
  expect(onProgress).toHaveBeenLastCalledWith(ARCHIVE.length, ARCHIVE.length);
});

test("a program whose unpacking was cut short is not taken for whole", async () => {
  const folder = await prepare(() => undefined);
  // Stands for an earlier installation. If `fetchElectron` did not remove it before the installer
  // runs, it would point to the half-written program, which would then be returned despite the
  // error.
  writeFileSync(join(folder, "path.txt"), "electron");
  const cutShort = `
    require("fs").mkdirSync(__dirname + "/dist");
    require("fs").writeFileSync(__dirname + "/dist/electron", "the pro");
    throw new Error("no space left")`;
  writeFileSync(join(folder, "install.js"), cutShort);
  const { signal } = new AbortController();
  await expect(fetchElectron(folder, { onProgress: vi.fn(), signal })).rejects.toThrow("no space left");
  expect(findElectron(folder)).toBeUndefined();
});

/**
 * Sent under headers that announce the whole length, so the installer keeps waiting for the rest.
 */
const half = ARCHIVE.subarray(0, 40);

// Each silent mirror gets 100 ms for one limit only: without an answer `first` must end the wait,
// after the first bytes `later`. The other cases fail by themselves, and their reason is read from
// the installer's error output.
test.each<[string, RequestListener, { first?: number; later?: number }, RegExp]>([
  ["hangs up", (request) => request.socket.destroy(), {}, /^no connection to 127\.0\.0\.1:\d+$/],
  ["lacks the file", (_request, response) => response.writeHead(404).end(), {}, /answered 404$/],
  ["never answers", () => undefined, { first: 100 }, /does not move/],
  ["stalls", (_request, response) => response.writeHead(200, HEADERS).write(half), { later: 100 }, /does not move/],
  ["sends another file", (_request, response) => response.end(zip("electron", "other")), {}, /damaged/],
])("says why when the mirror %s, and installs nothing", async (_case, mirror, limits, reason) => {
  const folder = await prepare(mirror);
  const patience = { first: LONG, later: LONG, ...limits };
  const { signal } = new AbortController();
  await expect(fetchElectron(folder, { onProgress: vi.fn(), signal, patience })).rejects.toThrow(reason);
  expect(findElectron(folder)).toBeUndefined();
});
