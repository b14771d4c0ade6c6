/*
 * Draws the sections of the gallery in a real browser and photographs them, together with the
 * dialogs and screens they open. The list of sections is read from the folder when the tests are
 * collected, so a new section gets its test without being named here. The tests share one gallery,
 * and after each of them its list of page errors must be empty. Two more tests look for cut-off
 * texts in four languages and follow the keyboard through a field that opens a screen.
 */
import { readdirSync } from "node:fs";
import { join } from "node:path";
import { type GalleryFiles, openGalleryFiles } from "@tests/support/openGalleryFiles";
import { photograph } from "@tests/support/photograph";
import type { Page } from "playwright-core";
import { afterAll, afterEach, beforeAll, expect, test } from "vitest";

/**
 * "Languages" is left out because it has a test of its own, which opens it once for each language.
 */
const SECTIONS = readdirSync(join(import.meta.dirname, "../../local/gallery/sections"))
  .map((file) => file.replace(/\.tsx$/, ""))
  .filter((section) => section !== "Languages");

let gallery: GalleryFiles;
beforeAll(async () => {
  gallery = await openGalleryFiles();
});
afterEach(() => expect(gallery.errors).toEqual([]));
afterAll(() => gallery?.close());

/**
 * Waits for fonts and pictures, so that photographs don't depend on loading times. A picture that
 * fails does not stop it, and lazy ones are left out, since they may not load while out of view.
 */
async function photographLoaded(page: Page, name: string) {
  await page.evaluate(() =>
    Promise.allSettled([
      document.fonts.ready,
      ...[...document.images].filter((image) => image.loading !== "lazy").map((image) => image.decode()),
    ]),
  );
  await photograph(page, `gallery/${name.replace(/\W+/g, "-")}`);
}

const focusedText = (page: Page) => page.evaluate(() => document.activeElement?.textContent);

test.each(SECTIONS)("%s is drawn without errors, and what it opens closes on Escape", async (section) => {
  const page = await gallery.open(section);
  // Makes the window as high as the content, so that one photograph shows the whole section.
  const height = await page.getByRole("main").evaluate((main) => main.scrollHeight);
  await page.setViewportSize({ width: 1280, height });
  await photographLoaded(page, section);

  // As small as the largest dialog allows, because large screenshots take longer.
  await page.setViewportSize({ width: 640, height: 860 });
  const openers = page.locator("[data-opener]");
  for (const [index, title] of (await openers.allTextContents()).entries()) {
    await openers.nth(index).press("Enter");
    // Waits until the focus is inside the element right after a backdrop. Escape pressed earlier
    // might not reach what was opened.
    await page.waitForFunction(() => document.activeElement?.closest("[data-backdrop] + *"));
    await photographLoaded(page, `${section} ${title}`);
    await page.keyboard.press("Escape");
    await expect.poll(() => focusedText(page)).toBe(title);
  }
});

test.each(["en", "ko", "vi", "cn"])("no text of sign-in, menu or chat is cut off in %s", async (language) => {
  const page = await gallery.open("Languages", language);
  await photographLoaded(page, `Languages ${language}`);
  const cutOff = await page
    .locator("[data-section] span")
    .evaluateAll((texts) =>
      texts.filter((text) => text.scrollWidth > text.clientWidth).map((text) => text.textContent),
    );
  expect(cutOff).toEqual([]);
});

test("a field that opens a screen gets its answer, and the keyboard goes on from that field", async () => {
  const page = await gallery.open("Inputs");
  await page.getByRole("button", { name: "Choose Country +84" }).press("Enter");
  await page.getByRole("radiogroup", { name: "Choose Country" }).waitFor();
  await page.keyboard.type("japan");
  await page.keyboard.press("Enter");
  await page.getByRole("button", { name: "Choose Country +81" }).waitFor();
  // Typed without a click, so the digits arrive only if the focus came back by itself.
  await page.keyboard.type("12");
  expect(await page.getByRole("textbox", { name: "Phone or mail" }).inputValue()).toMatch(/12$/);
});
