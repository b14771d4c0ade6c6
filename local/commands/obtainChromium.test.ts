/** Playwright's real installer, against a mirror on this machine whose archive holds a script in place of the browser. */
import { mkdtempSync, rmSync } from "node:fs";
import type { RequestListener } from "node:http";
import { tmpdir } from "node:os";
import { basename, join, relative, sep } from "node:path";
import { serve } from "@tests/support/serve";
import { zip } from "@tests/support/zip";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { obtainChromium } from "./obtainChromium";

// One for the whole file, since Playwright reads the setting only once, when it is imported.
const cache = mkdtempSync(join(tmpdir(), "quillet-browsers-"));
process.env.PLAYWRIGHT_BROWSERS_PATH = cache;

beforeEach(() => {
  vi.spyOn(console, "log").mockReturnValue();
  // No browser is installed, and the user may not install packages.
  vi.stubEnv("CHROMIUM", undefined);
  vi.stubEnv("PATH", "");
  vi.spyOn(process as { getuid(): number }, "getuid").mockReturnValue(1000);
});
afterEach(() => {
  vi.unstubAllEnvs();
  vi.restoreAllMocks();
  rmSync(cache, { recursive: true, force: true });
});

/** Lets the mirror serve this script as the browser, and returns where it will stand. */
async function offer(script: string): Promise<string> {
  const { chromium } = await import("playwright-core");
  const program = chromium.executablePath();
  // The first folder is named after the version, and the archive unpacked into it.
  const [, ...path] = relative(cache, program).split(sep);
  const answer: RequestListener = ({ url = "" }, response) => {
    response.end(url.includes("ffmpeg") ? zip(basename(url, ".zip"), "") : zip(path.join("/"), script));
  };
  vi.stubEnv("PLAYWRIGHT_DOWNLOAD_HOST", await serve(answer));
  return program;
}

// Only there can a script take the place of a program.
test.runIf(process.platform === "linux")(
  "fetches a browser when none is installed, and all others find it",
  async () => {
    const program = await offer("#!/bin/sh\n");
    await obtainChromium();
    expect(process.env.CHROMIUM).toBe(program);
  },
);

test.runIf(process.platform === "linux")("says why a fetched browser does not start, and what to do", async () => {
  await offer("#!/bin/sh\necho 'chrome: error while loading shared libraries: libnss3.so: no such file' >&2; exit 127");
  await expect(obtainChromium()).rejects.toThrow(/the library libnss3\.so is missing.*CHROMIUM/);
  expect(process.env.CHROMIUM).toBeUndefined();
});

test.runIf(process.platform === "linux")("says what to do when no browser can be fetched", async () => {
  vi.stubEnv("PLAYWRIGHT_DOWNLOAD_HOST", await serve((_request, response) => response.writeHead(404).end()));
  await expect(obtainChromium()).rejects.toThrow(/^No Chromium.*apt-get install chromium/);
});
