/** `npm start [-- --profile NAME] [--dev-tools]`: installs, builds, starts the local service and opens the app. */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { parseArgs } from "node:util";
import { giveUp, installMissingPackages, ROOT, requireChromium, runTool } from "./commands/project.mjs";
import { hostService, joinService, printAccounts } from "./commands/sharedService.mjs";

const ELECTRON_PACKAGE = join(ROOT, "node_modules/electron");

/** Asking the package itself would start its download and wait for it. */
function findElectron() {
  const pointer = join(ELECTRON_PACKAGE, "path.txt");
  if (!existsSync(pointer)) return undefined;
  const program = join(ELECTRON_PACKAGE, "dist", readFileSync(pointer, "utf8"));
  return existsSync(program) ? program : undefined;
}

async function chooseProgram() {
  const electron = findElectron();
  if (electron) return [electron, ".", ...(process.getuid?.() === 0 ? ["--no-sandbox"] : [])];
  // The download may fail or hang for minutes, so nobody waits for it: a later start finds the program.
  spawn(process.execPath, [join(ELECTRON_PACKAGE, "install.js")], { detached: true, stdio: "ignore" }).unref();
  console.log("Electron is not here yet and is being fetched for a later start; Chromium stands in for it.");
  await requireChromium();
  return [process.execPath, "dist/host/start.js", "."];
}

const { profile, "dev-tools": wantsDeveloperTools } = parseArgs({
  options: { profile: { type: "string" }, "dev-tools": { type: "boolean" } },
}).values;

installMissingPackages();
if (process.platform === "linux" && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY) {
  giveUp('Quillet needs a display: run this on a desktop, or set DISPLAY ("npm test" needs none).');
}
const [program, ...options] = await chooseProgram();

// A running app loads its screens from the build on demand, so only the first start may replace the build.
const runningService = await joinService({ opensApp: true });
const isFirst = !runningService?.hasRunningApp;
if (isFirst && !runTool("vite", "vite", "build", "--app", "--logLevel", "error")) giveUp("The build failed.");
const service = runningService ?? (await hostService({ opensApp: true }));
if (isFirst) printAccounts(service);

if (profile) options.push(`--profile=${profile}`);
if (wantsDeveloperTools) options.push("--dev-tools");
const app = spawn(program, options, {
  cwd: ROOT,
  env: { ...process.env, QUILLET_SERVICE_URL: service.url },
  stdio: "inherit",
});
for (const signal of ["SIGINT", "SIGTERM"]) process.once(signal, () => app.kill(signal));
const [exitCode] = await once(app, "exit");
await service.leave();
process.exit(exitCode ?? 1);
