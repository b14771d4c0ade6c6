/** Tests of the kit that need a real browser: frames and their permissions, scrolling, dragging. */
import { pathToFileURL } from "node:url";
import { type GalleryFiles, openGalleryFiles } from "@tests/support/openGalleryFiles";
import { afterAll, beforeAll, expect, onTestFinished, test } from "vitest";

let gallery: GalleryFiles;

beforeAll(async () => {
  gallery = await openGalleryFiles();
});
afterAll(() => gallery?.close());

/**
 * Finds a specimen by the name of its region, so that queries don't meet its neighbours in the
 * section. The page comes along for the mouse, the keyboard and whatever is drawn outside the
 * specimen.
 */
async function openSpecimen(section: string, name: string) {
  const page = await gallery.open(section);
  return { page, specimen: page.getByRole("region", { name }) };
}

test("an HTML text runs its scripts and is heard, but reaches neither the page, its storage nor files", async () => {
  const { specimen } = await openSpecimen("Web", "HTML text");
  const button = specimen.frameLocator("iframe").getByRole("button", { name: "Send a message" });
  await button.click();
  await specimen.getByText("Hello from the text").waitFor();

  // Runs inside the frame, because the button belongs to it, so parent and localStorage are what
  // the text's own scripts would see. The function is sent to the browser and can't use variables
  // from here, hence the file's address as an argument.
  const reached = await button.evaluate(
    async (_, file) => {
      const attempts = {
        page: () => parent.document.title,
        storage: () => localStorage.length,
        database: () => indexedDB.open("any"),
        fetchedFile: async () => (await fetch(file)).text(),
        requestedFile() {
          const request = new XMLHttpRequest();
          request.open("GET", file, false);
          request.send();
        },
      };
      const succeeded: string[] = [];
      for (const [name, attempt] of Object.entries(attempts)) {
        // Starting from a resolved promise turns an attempt that throws at once, such as reading
        // the parent's document, into a rejection like the others. The name of an attempt is noted
        // only if it succeeds.
        await Promise.resolve()
          .then<unknown>(attempt)
          .then(
            () => succeeded.push(name),
            () => undefined,
          );
      }
      return succeeded;
    },
    pathToFileURL(import.meta.filename).href,
  );
  // Names the barriers that gave way, so a failure tells which one it was.
  expect(reached).toEqual([]);
});

test("full-width digits that an input method composes are entered once", async () => {
  const { page, specimen } = await openSpecimen("Inputs", "Numbers, phones and searches");
  const field = specimen.getByLabel("Phone, underlined");
  await field.focus();
  // The keyboard of Playwright does not compose text, so the steps of an input method are sent
  // through the browser's own protocol.
  const session = await page.context().newCDPSession(page);
  // The composition grows from one digit to three before insertText commits it. The field must end
  // with "010" in plain digits; counting both the composition and the commit would give "010010".
  for (const text of ["０", "０１", "０１０"])
    await session.send("Input.imeSetComposition", { text, selectionStart: text.length, selectionEnd: text.length });
  await session.send("Input.insertText", { text: "０１０" });
  await expect.poll(() => field.inputValue()).toBe("010");
});

test("a plain wheel turns a row that scrolls sideways", async () => {
  const { page, specimen } = await openSpecimen("Rows", "Weekdays and picked people");
  const row = specimen.getByRole("list");
  // Narrow enough that the row has something to scroll; "flex: none" keeps the layout from
  // stretching it again.
  await row.evaluate((list) => Object.assign(list.style, { width: "60px", flex: "none" }));
  const offset = () => row.evaluate((list) => Math.round(list.scrollLeft));
  await row.hover();
  await page.mouse.wheel(0, 40);
  // The wheel turned 40 down, and the row must move 40 sideways.
  await expect.poll(offset).toBe(40);
  await page.mouse.wheel(0, -40);
  await expect.poll(offset).toBe(0);
});

test("a page that cannot be loaded says so", async () => {
  const { specimen } = await openSpecimen("Web", "A page that cannot be loaded");
  await specimen.getByRole("alert").getByRole("button", { name: "Try again" }).waitFor();
});

test("the keys walk a long list, of which only a few rows are drawn", async () => {
  const { page, specimen } = await openSpecimen("Lists", "10,000 rows");
  const focused = () => page.evaluate(() => document.activeElement?.textContent);
  await specimen.getByRole("button").first().focus();
  // Starts on Person 1, so 30 presses lead to Person 31, past the rows drawn at first.
  for (let step = 0; step < 30; step++) await page.keyboard.press("ArrowDown");
  expect(await focused()).toBe("Person 31");

  await page.keyboard.press("End");
  // End goes to the last row, Person 10000, and one step up from there is 9999.
  await page.keyboard.press("ArrowUp");
  expect(await focused()).toBe("Person 9999");
  // Asks what is drawn 20 pixels inside the row's corner. That is the row or something in it only
  // if the row is neither scrolled away nor covered.
  const isInView = () =>
    page.evaluate(() => {
      const row = document.activeElement;
      const { x = 0, y = 0 } = row?.getBoundingClientRect() ?? {};
      return row?.contains(document.elementFromPoint(x + 20, y + 20));
    });
  await expect.poll(isInView).toBe(true);
  expect(await specimen.getByRole("listitem").count()).toBeLessThan(50);
});

test("the scroll bar takes no room, and is dragged without taking the keyboard", async () => {
  const { page, specimen } = await openSpecimen("Lists", "10,000 rows");
  const row = specimen.getByRole("listitem").first();
  // The list's second ancestor is the frame that scrolls. A first row as wide as the frame shows
  // that the bar lies over the rows and takes no width from them.
  const frame = await specimen.getByRole("list").locator("../..").boundingBox();
  expect((await row.boundingBox())?.width).toBe(frame?.width);

  await row.getByRole("button").focus();
  await row.hover();
  const thumb = await page.locator(".scroll-thumb").boundingBox();
  await page.mouse.move((thumb?.x ?? 0) + 5, (thumb?.y ?? 0) + 5);
  await page.mouse.down();
  // Far below the thumb and at the left edge of the window, so the drag must go on after the
  // pointer has left the bar.
  await page.mouse.move(0, 860, { steps: 5 });
  await page.mouse.up();
  await specimen.getByText("Person 10000").waitFor();
  // The first row is far out of view by now, yet it must still exist and have the focus.
  expect(await page.evaluate(() => document.activeElement?.textContent)).toBe("Person 1");
});

test("a finger drags the scroll bar on from where it stands once rows have come in front", async () => {
  const { page, specimen } = await openSpecimen("Lists", "10,000 rows");
  await specimen.getByRole("listitem").first().hover();
  const getTop = async () => (await page.locator(".scroll-thumb").boundingBox())?.y ?? 0;
  const session = await page.context().newCDPSession(page);
  // One object for the whole gesture: touch sends its present place, so changing y moves the
  // finger.
  const finger = { x: ((await page.locator(".scroll-thumb").boundingBox())?.x ?? 0) + 5, y: (await getTop()) + 5 };
  const touch = (type: "touchStart" | "touchMove") =>
    session.send("Input.dispatchTouchEvent", { type, touchPoints: [finger] });
  const first = await getTop();
  await touch("touchStart");
  // Scrolls while the finger rests on the thumb, which pushes the thumb down without the finger,
  // as rows added in front would.
  await specimen.getByRole("list").evaluate((list) => list.parentElement?.parentElement?.scrollBy(0, 100_000));
  await expect.poll(getTop).toBeGreaterThan(first + 20);
  const moved = await getTop();
  // Ten steps of 5 make 50 pixels. The thumb must go 50 on from where it was pushed to; counting
  // from where the touch began would make it jump.
  for (let step = 0; step < 10; step++) {
    finger.y += 5;
    await touch("touchMove");
  }
  await expect.poll(async () => Math.round((await getTop()) - moved)).toBe(50);
  await session.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
});

test("the scroll bar stays under a slow pointer, and reaches the end with it although it was held back", async () => {
  const { page, specimen } = await openSpecimen("Inputs", "Fields");
  const field = specimen.getByLabel("Note");
  await field.fill("\n".repeat(6));
  await field.hover();
  const scrollToTop = () => field.evaluate((box) => box.scrollTo(0, 0));
  // Filling may leave the field scrolled to its end, and the thumb has to be measured at the top.
  await scrollToTop();
  const thumb = page.locator(".scroll-thumb");
  const { x = 0, y = 0 } = (await thumb.boundingBox()) ?? {};
  await page.mouse.move(x + 5, y + 5);
  await page.mouse.down();
  // Fifteen steps of a single pixel. If each step lost a tenth, the thumb would lag by 1.5, more
  // than the half pixel that the comparison allows.
  for (let step = 1; step <= 15; step++) await page.mouse.move(x + 5, y + 5 + step);
  expect((await thumb.boundingBox())?.y).toBeCloseTo(y + 15, 0);

  await page.mouse.move(x + 5, y + 110);
  // Holds the field back in the middle of the drag. The next move must still bring it to the very
  // end, where nothing is left below.
  await scrollToTop();
  await page.mouse.move(x + 5, y + 200);
  expect(await field.evaluate((box) => box.scrollHeight - box.clientHeight - box.scrollTop)).toBe(0);
  await page.mouse.up();
});

test("a text field shows its scroll bar as soon as it is full", async () => {
  const { page, specimen } = await openSpecimen("Inputs", "Fields");
  const field = specimen.getByLabel("Note");
  await field.click();
  const thumb = page.locator(".scroll-thumb");
  for (let line = 0; line < 30; line++) await page.keyboard.press("Enter");
  // The right edge of a place, or null while it is not visible, which keeps the poll waiting for
  // the thumb.
  const right = async (place: typeof field) => {
    const box = await place.boundingBox();
    return box && box.x + box.width;
  };
  await expect.poll(() => right(thumb)).toBe(await right(field));
});

test("a held Enter opens a menu, marks its first entry and does not choose it", async () => {
  const { page, specimen } = await openSpecimen("Dialogs", "Sheets and small modals");
  await specimen.getByRole("button", { name: "Menu in the corner" }).focus();
  await page.keyboard.down("Enter");
  const entry = page.getByRole("menuitem").first();
  const isMarked = () => entry.evaluate((element) => element.matches(":focus-visible"));
  await expect.poll(isMarked).toBe(true);
  // Further presses without a release count as repeats of a held key. They must not choose the
  // entry, and only a new press after the release may.
  for (let repeat = 0; repeat < 3; repeat++) await page.keyboard.down("Enter");
  expect(await isMarked()).toBe(true);
  await page.keyboard.up("Enter");
  await page.keyboard.press("Enter");
  await entry.waitFor({ state: "detached" });
});

test("a dialog that was opened by a double click, while its code was loading, gives the keyboard back", async () => {
  // A gallery of its own, because in the shared one the dialog's code might have been loaded
  // already, and the second click would then not fall into the loading.
  const own = await openGalleryFiles();
  onTestFinished(own.close);
  const page = await own.open("Dialogs");
  const opener = page.getByRole("button", { name: "Two fields" });
  await opener.dblclick();
  await page.getByRole("dialog").waitFor();
  await page.keyboard.press("Escape");
  await expect.poll(() => opener.evaluate((button) => button === document.activeElement)).toBe(true);
});

test("scrolling brings every page, also the one that failed at first", async () => {
  const { page, specimen } = await openSpecimen("Lists", "Pages, of which the third fails once");
  // The failed page may be requested by the press or by the list itself, depending on the time of the failure.
  const goOnAndCount = async () => {
    await specimen.hover();
    await page.mouse.wheel(0, 3000);
    await specimen
      .getByRole("button", { name: "Try again" })
      .evaluateAll((buttons: HTMLElement[]) => buttons[0]?.click());
    return specimen.getByRole("listitem").last().getAttribute("aria-setsize");
  };
  await expect.poll(goOnAndCount).toBe("65");
});

test("the carousel follows keys and a drag, and wraps around", async () => {
  const { page, specimen } = await openSpecimen("Pictures", "Carousel, still");
  // Left from the first picture leads to the third, which shows the wrap at one end.
  await specimen.getByRole("button", { name: "Picture 1 of 3" }).press("ArrowLeft");
  await specimen.getByText("3/3").waitFor();
  await specimen.getByRole("button", { name: "Picture 3 of 3" }).hover({ position: { x: 280, y: 100 } });
  const { x = 0, y = 0 } = (await specimen.boundingBox()) ?? {};
  await page.mouse.down();
  // Drags to the left, from about x 280 to 30, which asks for the next picture. After the third
  // that is the first, the wrap at the other end.
  await page.mouse.move(x + 30, y + 140, { steps: 8 });
  await page.mouse.up();
  await specimen.getByText("1/3").waitFor();
});

test("the carousel plays on every five seconds, except while it is paused", async () => {
  // In a separate tab, because the fake clock cannot be removed again.
  const own = await openGalleryFiles();
  onTestFinished(own.close);
  const page = await own.open("Pictures");
  const specimen = page.getByRole("region", { name: "Carousel, playing" });
  // The clock must be in place before the page sets its timers, hence the reload.
  await page.clock.install();
  await page.reload();
  await specimen.getByRole("button", { name: "Pause" }).click();
  const counter = specimen.getByText("/3");
  const shown = await counter.innerText();
  // Longer than the five seconds between pictures, so a carousel that was not paused would have
  // moved on.
  await page.clock.fastForward(6000);
  expect(await counter.innerText()).toBe(shown);
  await specimen.getByRole("button", { name: "Play" }).click();
  await page.clock.fastForward(5000);
  await expect.poll(() => counter.innerText()).not.toBe(shown);
});
