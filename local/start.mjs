/**
 * `npm start [-- --profile NAME] [--delay MILLISECONDS] [--dev-tools]`: installs, builds, starts the local service and
 * opens the app. The delay concerns this app only, so that two people can have different lines.
 */
import { parseArgs } from "node:util";
import { giveUp, importTypeScript, installMissingPackages, isDelay, ROOT, runTool } from "./commands/project.mjs";
import { hostService, joinService, printAccounts, takeTurnToPrepare } from "./commands/sharedService.mjs";

const USAGE = "Usage: npm start [-- [--profile NAME] [--delay MILLISECONDS] [--dev-tools]]";

function readOptions() {
  try {
    const options = {
      profile: { type: "string" },
      delay: { type: "string" },
      "dev-tools": { type: "boolean" },
      help: { type: "boolean" },
    };
    return parseArgs({ options }).values;
  } catch {
    return giveUp(USAGE);
  }
}

const { profile, delay = "0", "dev-tools": wantsDeveloperTools, help } = readOptions();
if (help) {
  console.log(USAGE);
  process.exit();
}
if (profile === "" || !isDelay(delay)) giveUp(USAGE);
const options = [...(profile ? [`--profile=${profile}`] : []), ...(wantsDeveloperTools ? ["--dev-tools"] : [])];

const passTurn = await takeTurnToPrepare();
installMissingPackages();
const { obtainElectron, runApp } = await importTypeScript("local/commands/runApp.ts");

/** While the work runs, Ctrl+C aborts its signal instead of ending the command at once. */
async function interruptibly(work) {
  const interruption = new AbortController();
  const interrupt = () => interruption.abort();
  process.on("SIGINT", interrupt).on("SIGTERM", interrupt);
  try {
    return { result: await work(interruption.signal), wasInterrupted: interruption.signal.aborted };
  } finally {
    process.off("SIGINT", interrupt).off("SIGTERM", interrupt);
  }
}

async function openLine(serviceUrl, delay) {
  const { openSlowLine } = await importTypeScript("local/service/openSlowLine.ts");
  return openSlowLine(serviceUrl, delay);
}

const { result: electron, wasInterrupted } = await interruptibly((signal) =>
  obtainElectron(ROOT, signal).catch((error) => {
    if (!signal.aborted) giveUp(error.message);
  }),
);
if (wasInterrupted) process.exit(130);

// A running app loads its screens from the build on demand, so only the first start may replace the build.
const runningService = await joinService({ opensApp: true });
const isFirst = !runningService?.hasRunningApp;
if (!isFirst) console.log("Another window is open, so this one shows the same build.");
else if (!runTool("vite", "vite", "build", "--app", "--logLevel", "error")) giveUp("The build failed.");
const service = runningService ?? (await hostService({ opensApp: true }));
passTurn();
printAccounts(service);
// With a delay, each start reaches the service by an address of its own, but it is the same run of it.
process.env.QUILLET_SERVICE_RUN = service.url;
const line = Number(delay) > 0 ? await openLine(service.url, Number(delay)) : service;

const { result: exitCode } = await interruptibly((signal) =>
  runApp(electron, { root: ROOT, options, serviceUrl: line.url, signal }).catch((error) => {
    if (!signal.aborted) console.error(error.message);
    return 1;
  }),
);
await service.leave();
process.exit(exitCode);
