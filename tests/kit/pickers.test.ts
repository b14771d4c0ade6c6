/*
 * Drives the date, time and wheel pickers of a gallery in a browser and compares what they report
 * with the text labelled "Result". One gallery is opened before the tests and closed after them,
 * and each test asks it for the "Pickers" page. The wheel cases read the rendered geometry,
 * because a wheel counts as settled only when its chosen row sits in the middle. The dialog cases
 * go through a helper that clicks a button and waits for the dialog, then confirm and read the
 * result.
 */
import { button } from "@tests/support/button";
import { type GalleryFiles, openGalleryFiles } from "@tests/support/openGalleryFiles";
import type { Locator, Page } from "playwright-core";
import { afterAll, beforeAll, expect, test } from "vitest";

let gallery: GalleryFiles;
beforeAll(async () => {
  gallery = await openGalleryFiles();
});
afterAll(() => gallery?.close());

const result = (page: Page) => page.getByLabel("Result").innerText();

async function openPicker(title: string) {
  const page = await gallery.open("Pickers");
  await button(page, title).click();
  // A locator is resolved anew at each use, so once a further dialog opens behind this one in the
  // document, the same `dialog` means the newer one.
  const dialog = page.getByRole("dialog").last();
  await dialog.waitFor();
  return { page, dialog };
}

async function pressKeys(page: Page, keys: string) {
  for (const key of keys.split(" ")) await page.keyboard.press(key);
}

/** The text of the chosen row, once it is exactly in the middle of the wheel. */
const restingRow = (wheel: Locator) =>
  wheel.evaluate((list) => {
    const middleOf = (element: Element) => element.getBoundingClientRect().top + element.clientHeight / 2;
    const row = list.querySelector("[aria-selected=true]");
    // Less than one pixel of tolerance absorbs fractional scroll offsets. A missing selected row
    // also gives "moving", so a poll goes on instead of failing.
    return row && Math.abs(middleOf(row) - middleOf(list)) < 1 ? row.textContent : "moving";
  });

async function drag(page: Page, wheel: Locator, distance: number) {
  const { x = 0, y = 0 } = (await wheel.boundingBox()) ?? {};
  await page.mouse.move(x + 40, y + 60);
  await page.mouse.down();
  await page.mouse.move(x + 40, y + 60 + distance, { steps: 5 });
  await page.mouse.up();
}

async function swipeOnTrackpad(page: Page, wheel: Locator, distance: number) {
  const { x = 0, y = 0 } = (await wheel.boundingBox()) ?? {};
  const session = await page.context().newCDPSession(page);
  // The protocol scrolls up for a positive yDistance, hence the minus sign: a distance of 90 moves
  // the content on by 90 pixels, at 200 pixels a second.
  const gesture = { x: x + 40, y: y + 60, yDistance: -distance, speed: 200, gestureSourceType: "mouse" } as const;
  await session.send("Input.synthesizeScrollGesture", gesture);
}

// The distances fit rows of 40 pixels, starting from 20: dragging by 80 goes back two rows to 18,
// and by -110, or 2.75 rows, snaps three rows on to 23. A notch counts as one row, although its
// 120 pixels would span three.
test.each<[string, (page: Page, wheel: Locator) => Promise<unknown>, string]>([
  ["a notch of the mouse wheel", (page, wheel) => wheel.hover().then(() => page.mouse.wheel(0, 120)), "21"],
  ["a trackpad", (page, wheel) => swipeOnTrackpad(page, wheel, 90), "22"],
  ["a drag", (page, wheel) => drag(page, wheel, -110), "23"],
  ["a drag by whole rows", (page, wheel) => drag(page, wheel, 80), "18"],
  ["a click", (_, wheel) => wheel.click({ position: { x: 100, y: 20 } }), "19"],
  ["keys", (page, wheel) => wheel.focus().then(() => pressKeys(page, "End ArrowDown PageUp ArrowUp")), "54"],
  ["the program", (_, wheel) => wheel.evaluate((list) => list.scrollTo({ top: 175 })), "05"],
])("a wheel turned by %s snaps to a row and reports it", async (_, turn, row) => {
  const page = await gallery.open("Pickers");
  const wheel = page.getByRole("listbox");
  expect(await restingRow(wheel)).toBe("20");
  await turn(page, wheel);
  await expect.poll(() => restingRow(wheel)).toBe(row);
  // The wheel shows two digits but the result has no leading zero: "05" is reported as "5".
  await expect.poll(() => result(page)).toBe(String(Number(row)));
});

test("Select hands over the row in the middle of a wheel that has not come to rest", async () => {
  const { page, dialog } = await openPicker("Time");
  const hours = dialog.getByRole("listbox", { name: "Hour" });
  await hours.hover();
  await page.mouse.down();
  const { x = 0, y = 0 } = (await hours.boundingBox()) ?? {};
  await page.mouse.move(x + 40, y + 60 - 70, { steps: 5 });
  await hours.getByRole("option", { name: "11", selected: true }).waitFor();
  // The mouse button is still down, so the wheel is held between rows. A click here would release
  // it first; the key press does not.
  await button(dialog, "Select").press("Enter");
  expect(await result(page)).toBe("11:30");
});

test("a day and a time are chosen by keyboard alone", async () => {
  const { page, dialog } = await openPicker("Day and time");
  const focused = () => page.evaluate(() => document.activeElement?.ariaLabel);
  // Tab passes the close button, the month and the next arrow, and reaches the days.
  await pressKeys(page, "Tab Tab Tab Tab ArrowUp");
  expect(await focused()).toBe("10, 05/10/2024");
  // From 10 May this goes to 10 June, 24 June, the Saturday of that week, 29 June, and two days on
  // to 1 July.
  await pressKeys(page, "PageDown ArrowDown ArrowDown End ArrowRight ArrowRight");
  expect(await focused()).toBe("1, 07/01/2024");
  await pressKeys(page, "Enter Tab ArrowDown ArrowDown Tab End Tab Tab Enter");
  await dialog.waitFor({ state: "detached" });
  expect(await result(page)).toBe("2024-07-01 16:55");
});

test("a range over two years is chosen by mouse alone", async () => {
  const { page, dialog } = await openPicker("Many nights");
  await dialog.getByRole("gridcell", { name: "05/28/2024" }).click();
  await button(dialog, "May 2024").click();
  await page.getByRole("listbox", { name: "Year" }).getByRole("option", { name: "2025" }).click();
  await button(dialog, "Agree").click();
  await button(dialog, "Next month").click();
  await dialog.getByRole("gridcell", { name: "06/03/2025" }).click();
  // Only June 2025 is on display, so of the whole range just its last three days can be found as
  // selected.
  expect(await dialog.getByRole("gridcell", { selected: true }).allInnerTexts()).toEqual(["1", "2", "3"]);
  await button(dialog, "Select").click();
  expect(await result(page)).toBe("2024/05/28 to 2025/06/03");
});

test("in a low window the chosen time is in sight beside the days", async () => {
  const { page, dialog } = await openPicker("Day and time");
  await page.setViewportSize({ width: 400, height: 600 });
  const isInSight = await dialog.getByRole("option", { name: "14", selected: true }).evaluate((row) => {
    const { x, bottom } = row.getBoundingClientRect();
    // The point lies two pixels above the row's lower edge. Outside the window elementFromPoint
    // gives null, and contains(null) is false, so a row cut off below fails too.
    return row.contains(document.elementFromPoint(x + 20, bottom - 2));
  });
  expect(isInSight).toBe(true);
});
