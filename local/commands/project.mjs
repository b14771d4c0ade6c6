/** What every command needs. Plain JavaScript on Node alone, since it runs before anything is installed. */
import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

export const ROOT = fileURLToPath(new URL("../..", import.meta.url));

/** Whether the text is a number of whole milliseconds, as `--delay` takes it. */
export const isDelay = (text) => /^\d+$/.test(text);

const readJson = (...path) => JSON.parse(readFileSync(join(ROOT, ...path), "utf8"));

/** Ends the command with one sentence on what it lacks. */
export function giveUp(sentence) {
  console.error(sentence);
  process.exit(1);
}

function hasLockedPackages() {
  return Object.entries(readJson("package-lock.json").packages)
    .filter(([path, { optional }]) => path !== "" && !optional)
    .every(
      ([path, { version }]) =>
        existsSync(join(ROOT, path, "package.json")) && readJson(path, "package.json").version === version,
    );
}

export function installMissingPackages() {
  const [major, minor] = process.versions.node.split(".").map(Number);
  if (major < 20 || (major === 20 && minor < 19)) giveUp("Quillet needs Node 20.19 or newer: see https://nodejs.org.");
  if (hasLockedPackages()) return;
  console.error("Installing packages…");
  const command = "npm ci --include=dev --ignore-scripts --no-audit --no-fund --loglevel=error";
  const { status } = spawnSync(command, { cwd: ROOT, shell: true, stdio: ["ignore", 2, 2] });
  if (status !== 0) giveUp('The packages could not be installed: check the network and run "npm ci".');
}

/** The script of a command that an installed package brings. */
export function findTool(packageName, command) {
  const { bin } = readJson("node_modules", packageName, "package.json");
  return join(ROOT, "node_modules", packageName, bin[command]);
}

/** Returns whether the command succeeded. */
export function runTool(packageName, command, ...options) {
  const script = findTool(packageName, command);
  return spawnSync(process.execPath, [script, ...options], { cwd: ROOT, stdio: "inherit" }).status === 0;
}

/** Node 20 runs no TypeScript by itself. */
export async function importTypeScript(path) {
  const { NODE_ENV } = process.env;
  const { runnerImport } = await import("vite");
  const { module } = await runnerImport(join(ROOT, path), { root: ROOT, resolve: { tsconfigPaths: true } });
  // Importing Vite sets NODE_ENV to "development", with which a later build would contain React's slow version.
  if (NODE_ENV === undefined) delete process.env.NODE_ENV;
  return module;
}

export async function requireChromium() {
  const { obtainChromium } = await importTypeScript("local/commands/obtainChromium.ts");
  await obtainChromium().catch((error) => giveUp(error.message));
}
