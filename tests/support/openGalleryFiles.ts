import { mkdtemp, readFile, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Page } from "playwright-core";
import { build } from "vite";
import { launchBrowser } from "./browser";

const ROOT = join(import.meta.dirname, "../..");

export interface GalleryFiles {
  open(section: string): Promise<Page>;
  close(): Promise<void>;
}

/** The gallery as the app's page runs: built, loaded from files, and under the page's own policy. */
export async function openGalleryFiles(): Promise<GalleryFiles> {
  const policy = (await readFile(join(ROOT, "index.html"), "utf8")).match(/<meta\s+http-equiv="Content-Security[^>]+>/);
  if (!policy) throw new Error("The page has no policy");
  const outDir = await mkdtemp(join(tmpdir(), "quillet-gallery-"));
  await build({
    configFile: join(ROOT, "local/gallery/vite.config.ts"),
    base: "./",
    logLevel: "error",
    build: { outDir },
    plugins: [{ name: "policy", transformIndexHtml: (html) => html.replace("<head>", `<head>${policy[0]}`) }],
  });
  const browser = await launchBrowser();
  return {
    async open(section) {
      const page = await browser.newPage({ viewport: { width: 1280, height: 860 } });
      await page.goto(`${pathToFileURL(join(outDir, "index.html"))}?section=${section}`);
      return page;
    },
    async close() {
      await browser.close();
      await rm(outDir, { recursive: true, force: true });
    },
  };
}
