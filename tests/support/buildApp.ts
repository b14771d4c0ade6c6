import { mkdtemp, readFile, rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { build } from "vite";
import { runBuild } from "./runBuild";

const ROOT = join(import.meta.dirname, "../..");

/** Bundles the module with which the main process under test begins. */
const buildProbe = (folder: string) =>
  build({
    configFile: false,
    logLevel: "error",
    resolve: { tsconfigPaths: true },
    build: {
      ssr: join(import.meta.dirname, "desktopProbe.ts"),
      outDir: folder,
      emptyOutDir: false,
      target: "node20",
      rolldownOptions: { external: ["electron"], output: { entryFileNames: "probe.js" } },
    },
  });

/**
 * Builds the app for this test run into a temporary folder, so that parallel runs do not share one, and stores its path
 * for `launchApp`. Returns the function that removes the folder.
 */
export async function buildApp(): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), "quillet-build-"));
  const manifest = JSON.parse(await readFile(join(ROOT, "package.json"), "utf8"));
  await writeFile(join(folder, "package.json"), JSON.stringify({ ...manifest, main: "probe.js" }));
  try {
    await Promise.all([runBuild(["--app"], { QUILLET_DIST: join(folder, "dist") }), buildProbe(folder)]);
    process.env.QUILLET_BUILT_APP = folder;
  } catch (error) {
    // Tests without the app can still run. The others fail when they launch it, with this text.
    process.env.QUILLET_BUILD_FAILURE = String(error).slice(0, 4000);
  }
  return () => rm(folder, { recursive: true, force: true });
}
