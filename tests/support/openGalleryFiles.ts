import { execFile } from "node:child_process";
import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { promisify } from "node:util";
import type { Page } from "playwright-core";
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
  // A process of its own: inside a test run the build would take React's slower development edition.
  const build = ["node_modules/vite/bin/vite.js", "build", "-c", "local/gallery/vite.config.ts", "--base", "./"];
  await promisify(execFile)(process.execPath, [...build, "--outDir", outDir, "-l", "error"], {
    cwd: ROOT,
    env: { ...process.env, NODE_ENV: "production" },
  });
  const index = join(outDir, "index.html");
  await writeFile(index, (await readFile(index, "utf8")).replace("<head>", `<head>${policy[0]}`));
  const browser = await launchBrowser();
  return {
    async open(section) {
      const page = await browser.newPage({ viewport: { width: 1280, height: 860 } });
      await page.goto(`${pathToFileURL(index)}?section=${section}`);
      return page;
    },
    async close() {
      await browser.close();
      await rm(outDir, { recursive: true, force: true });
    },
  };
}
