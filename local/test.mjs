/**
 * `npm test [-- [--electron] [--delay MILLISECONDS] [PATH…]]`: installs, then checks types, lints and runs every test. A
 * failed check counts as one failure. With `--electron`, only the whole-app tests run, and on Electron itself; with
 * `--delay` too, and all that the local service sends is late.
 */
import { spawnSync } from "node:child_process";
import { existsSync, mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import {
  findTool,
  giveUp,
  importTypeScript,
  installMissingPackages,
  isDelay,
  ROOT,
  requireChromium,
  runTool,
} from "./commands/project.mjs";

const USAGE = 'Usage: npm test [-- [--electron] [--delay MILLISECONDS] PATH… [options of "vitest run"]]';

function check(name, ...tool) {
  const hasPassed = runTool(...tool);
  console.log(`${name}: ${hasPassed ? "fine" : "FAILED"}`);
  return hasPassed;
}

async function runTests(options) {
  const folder = mkdtempSync(join(tmpdir(), "quillet-results-"));
  // In it, the browsers share out the cores.
  if (options.length === 0) process.env.QUILLET_CORES = folder;
  const reportFile = join(folder, "report.json");
  const reporters = ["--reporter=default", "--reporter=json", `--outputFile.json=${reportFile}`];
  const hasExitedWell = runTool("vitest", "vitest", "run", ...reporters, ...options);
  const report = existsSync(reportFile) ? JSON.parse(readFileSync(reportFile, "utf8")) : { testResults: [] };
  rmSync(folder, { recursive: true });
  const { countResults } = await importTypeScript("local/commands/countResults.ts");
  return countResults(report, hasExitedWell);
}

/**
 * Lets Vitest parse its options before the long checks begin, since it reports a wrong one only by a stack trace, and
 * returns whether one of the chosen files drives a real browser.
 */
function choosesBrowserTests(options) {
  if (options.length === 0) return true;
  const listing = [findTool("vitest", "vitest"), "list", "--filesOnly", ...options, "--json"];
  const { stdout, stderr } = spawnSync(process.execPath, listing, { cwd: ROOT, encoding: "utf8" });
  if (stderr.includes("CACError")) giveUp(USAGE);
  return stdout.includes('"projectName": "app"');
}

/** Tells the tests where Electron is. */
async function prepareElectron() {
  const { hasDisplay } = await importTypeScript("local/host/findChromium.ts");
  const { canOpenScreen } = await importTypeScript("tests/support/ownScreen.ts");
  if (!hasDisplay() && !canOpenScreen()) giveUp("Electron needs a display: without one, install Xvfb and openbox.");
  const { requireElectron } = await importTypeScript("local/commands/runApp.ts");
  const { signal } = new AbortController();
  process.env.QUILLET_ELECTRON = await requireElectron(ROOT, signal).catch(({ message }) => giveUp(`${message}.`));
}

installMissingPackages();
const isForElectron = process.argv.includes("--electron");
const options = process.argv.slice(2).filter((option) => option !== "--electron");
const delayIndex = options.indexOf("--delay");
if (delayIndex >= 0) {
  const [, delay] = options.splice(delayIndex, 2, "--project=app");
  if (!isDelay(delay)) giveUp(USAGE);
  process.env.QUILLET_DELAY = delay;
}
if (isForElectron) {
  await prepareElectron();
  options.push("--project=app");
}
if (choosesBrowserTests(options)) await requireChromium();

const checks = [
  check("Types", "typescript", "tsc", "-b"),
  check("Types of the shell on the stand-in", "typescript", "tsc", "-p", "tsconfig.host.json"),
];
const isTidy = check("Lint and format", "@biomejs/biome", "biome", "check", "--error-on-warnings");
if (!isTidy) console.log('"npm run fix" repairs what a machine can.');
const tests = await runTests(options);
const failed = tests.failed + [...checks, isTidy].filter((hasPassed) => !hasPassed).length;

console.log(`${tests.passed} passed, ${failed} failed`);
process.exitCode = failed === 0 ? 0 : 1;
