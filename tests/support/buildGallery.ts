import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { runBuild } from "./runBuild";

const APP_PAGE = join(import.meta.dirname, "../../index.html");

async function addPolicyOfApp(page: string): Promise<void> {
  const policy = (await readFile(APP_PAGE, "utf8")).match(/<meta\s+http-equiv="Content-Security[^>]+>/);
  if (!policy) throw new Error("The app's page has no policy");
  await writeFile(page, (await readFile(page, "utf8")).replace("<head>", `<head>${policy[0]}`));
}

/**
 * Builds the gallery and its shop once for this test run. They are loaded like the app's page: from files, with its
 * content security policy. Returns the function that removes them.
 */
export async function buildGallery(): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), "quillet-gallery-"));
  const page = join(folder, "index.html");
  try {
    await runBuild(["--config", "local/gallery/vite.config.ts", "--base", "./", "--outDir", folder]);
    await Promise.all([page, join(folder, "shop/index.html")].map(addPolicyOfApp));
    process.env.QUILLET_BUILT_GALLERY = page;
  } catch (error) {
    process.env.QUILLET_GALLERY_FAILURE = String(error).slice(0, 4000);
  }
  return () => rm(folder, { recursive: true, force: true });
}
