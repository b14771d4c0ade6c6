/*
 * Builds the gallery into a temporary folder, serves it and opens its sections in a browser, each
 * in a page of its own. Errors are gathered from before the page loads until the end of the test,
 * so those caused by opening a dialog count too. One group of tests goes through the sections and
 * their dialogs, the other measures text in four languages.
 */
import { execFile } from "node:child_process";
import { readdirSync } from "node:fs";
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { promisify } from "node:util";
import { launchBrowser } from "@tests/support/browser";
import { photograph } from "@tests/support/photograph";
import type { Browser, Page } from "playwright-core";
import { type PreviewServer, preview } from "vite";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";

const GALLERY = join(import.meta.dirname, "../local/gallery");
const VITE = join(import.meta.dirname, "../node_modules/vite/bin/vite.js");
/**
 * Read while the file loads, because test.each needs the names before any hook runs.
 * "Languages.tsx" becomes "Languages".
 */
const SECTIONS = readdirSync(join(GALLERY, "sections")).map((file) => file.replace(/\.tsx$/, ""));

let outDir: string;
let server: PreviewServer;
let browser: Browser;

beforeAll(async () => {
  outDir = await mkdtemp(join(tmpdir(), "gallery-"));
  const configFile = join(GALLERY, "vite.config.ts");
  // In a process of its own: inside the test runner, the bundler writes the runner's variables into the page's code.
  await promisify(execFile)(process.execPath, [VITE, "build", "--config", configFile, "--outDir", outDir]);
  // Port 0 lets the system choose a free port, so the address is read from the server later.
  server = await preview({ configFile, build: { outDir }, preview: { port: 0 } });
  browser = await launchBrowser();
});

// The browser and the server may be undefined if the set-up failed halfway, and the folder must
// still be removed.
afterAll(async () => {
  await browser?.close();
  await server?.close();
  await rm(outDir, { recursive: true, force: true });
});

async function openSection(section: string, language = "en") {
  const page = await browser.newPage({ viewport: { width: 1280, height: 860 } });
  onTestFinished(() => page.close());
  const errors: string[] = [];
  page.on("pageerror", (error) => errors.push(error.message));
  page.on("console", (message) => {
    // Some pictures are broken on purpose.
    if (message.type() === "error" && !message.text().startsWith("Failed to load")) errors.push(message.text());
  });
  await page.goto(`${server.resolvedUrls?.local[0]}?section=${section}&language=${language}`);
  const drawn = page.locator("[data-section] > *");
  // An error ends the wait as well as a drawn element does, so the next line shows the message
  // instead of a timeout.
  await expect.poll(async () => errors.length + (await drawn.count()), { timeout: 30_000 }).toBeGreaterThan(0);
  expect(errors).toEqual([]);
  // The same array keeps filling after the return, so the caller checks it again at the end.
  return { page, errors };
}

/**
 * allSettled lets a broken picture pass. Lazy pictures are left out, since one that is out of view
 * may not load at all.
 */
async function photographLoaded(page: Page, name: string) {
  await page.evaluate(() =>
    Promise.allSettled([
      document.fonts.ready,
      ...[...document.images].filter((image) => image.loading !== "lazy").map((image) => image.decode()),
    ]),
  );
  // Runs of other characters become one hyphen: "Languages en" is saved as "gallery/Languages-en".
  await photograph(page, `gallery/${name.replace(/\W+/g, "-")}`);
}

test.each(SECTIONS)("%s is drawn without errors, and what it opens closes on Escape", async (section) => {
  const { page, errors } = await openSection(section);
  // The dialog is the element right after the backdrop.
  const dialog = page.locator("[data-backdrop] + *");
  for (const opener of await page.locator("[data-opener]").all()) {
    await opener.press("Enter");
    await dialog.waitFor();
    await photographLoaded(page, `${section} ${await opener.innerText()}`);
    await page.keyboard.press("Escape");
    await dialog.waitFor({ state: "detached" });
    // Closing must return the focus to the button that opened the dialog.
    expect(await opener.evaluate((button) => button === document.activeElement)).toBe(true);
  }
  // The window grows to the height of the content, so one picture shows the whole section.
  await page.setViewportSize({
    width: 1280,
    height: await page.getByRole("main").evaluate((main) => main.scrollHeight),
  });
  await photographLoaded(page, section);
  expect(errors).toEqual([]);
});

test.each(["en", "ko", "vi", "cn"])("no text of sign-in, menu or chat is cut off in %s", async (language) => {
  const { page, errors } = await openSection("Languages", language);
  await photographLoaded(page, `Languages ${language}`);
  // A text is cut off when its content is wider than its box, for example 120 pixels in a box of
  // 100.
  const cutOff = await page
    .locator("[data-section] span")
    .evaluateAll((texts) =>
      texts.filter((text) => text.scrollWidth > text.clientWidth).map((text) => text.textContent),
    );
  // Both lists are compared at once, so a failure shows the errors and the cut texts together.
  expect([...errors, ...cutOff]).toEqual([]);
});
