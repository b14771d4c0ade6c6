import { copyFile, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { runBuild } from "./runBuild";

const ROOT = join(import.meta.dirname, "../..");

/**
 * Builds the app for this test run into a temporary folder, so that parallel runs do not share one, and stores its path
 * for `launchApp`. Returns the function that removes the folder.
 */
export async function buildApp(): Promise<() => Promise<void>> {
  const folder = await mkdtemp(join(tmpdir(), "quillet-build-"));
  await copyFile(join(ROOT, "package.json"), join(folder, "package.json"));
  try {
    await runBuild(["--app"], { QUILLET_DIST: join(folder, "dist") });
    process.env.QUILLET_BUILT_APP = folder;
  } catch (error) {
    // Tests without the app can still run. The others fail when they launch it, with this text.
    process.env.QUILLET_BUILD_FAILURE = String(error).slice(0, 4000);
  }
  return () => rm(folder, { recursive: true, force: true });
}

export function getBuiltApp(): string {
  const { QUILLET_BUILT_APP, QUILLET_BUILD_FAILURE = "buildApp has not run" } = process.env;
  if (!QUILLET_BUILT_APP) throw new Error(`The app is not built: ${QUILLET_BUILD_FAILURE}`);
  return QUILLET_BUILT_APP;
}
