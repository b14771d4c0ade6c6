import { basename, join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Page } from "playwright-core";
import { launchBrowser } from "./browser";
import { getBuiltGallery } from "./builtFiles";

const FLAGS = join(import.meta.dirname, "../../node_modules/flag-icons/flags/4x3");
const SERVICE = "http://service.test";

export interface GalleryFiles {
  /** Draws a section anew. All tests share one page, because loading it takes longer than most tests. */
  open(section: string, language?: string): Promise<Page>;
  /** The errors that were thrown or logged since `open`. */
  errors: string[];
  close(): Promise<void>;
}

/** Opens the gallery that `buildGallery` has built in a browser. */
export async function openGalleryFiles(): Promise<GalleryFiles> {
  const address = pathToFileURL(getBuiltGallery());
  const browser = await launchBrowser();
  const page = await browser.newPage();
  const errors: string[] = [];
  let visits = 0;
  page.on("pageerror", (error) => errors.push(error.message));
  page.on("console", (message) => {
    // Ignored, because some pictures are broken on purpose.
    if (message.type() === "error" && !message.text().startsWith("Failed to load")) errors.push(message.text());
  });
  await page.route(`${SERVICE}/**`, (route) =>
    route.fulfill({ path: join(FLAGS, basename(route.request().url()).toLowerCase()) }),
  );
  return {
    errors,
    async open(section, language = "en") {
      // The last test may have ended during a drag.
      await page.mouse.up();
      await page.mouse.move(0, 0);
      await page.setViewportSize({ width: 1280, height: 860 });
      errors.length = 0;
      const hash = `#section=${section}&language=${language}&visit=${++visits}`;
      await page.goto(`${address}?service=${SERVICE}${hash}`);
      await page.waitForFunction((drawn) => document.querySelector(drawn), `[data-shown="${hash}"] [data-section] > *`);
      return page;
    },
    close: () => browser.close(),
  };
}
