/** Runs the built app on Electron, or on the stand-in when Electron cannot be fetched or does not start. */
import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { dirname, join } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { type Ending, explainFailedStart, SANDBOX_REFUSED } from "@local/host/explainFailedStart";
import { canUseSandbox, hasDisplay } from "@local/host/findChromium";
import { fetchElectron, findElectron } from "./fetchElectron";
import { obtainChromium } from "./obtainChromium";

export interface Launch {
  /** The folder of the app's `package.json`. */
  root: string;
  /** Command-line options for the main process. */
  options: string[];
  serviceUrl: string;
  /** Aborted when the user ends the command. */
  signal: AbortSignal;
}

/** Only an app that fails within this time is started again on the stand-in; one that fails later has crashed. */
const START_MILLISECONDS = 10_000;
/** How long to wait for the end of the error output, which Electron's child processes may keep open. */
const LAST_WORDS_MILLISECONDS = 500;
const INTERRUPTIONS = ["SIGINT", "SIGTERM", "SIGHUP"];

/** When there is no Chromium either, throws an error that gives both reasons. */
async function prepareStandIn(reason: string, signal: AbortSignal, advice = ""): Promise<void> {
  await obtainChromium(signal).catch((error) => {
    throw new Error(`${reason}${advice}. ${error.message}`);
  });
  console.log(`${reason}, so Chromium stands in for it${advice}.`);
}

/** In a terminal, one line that counts up; in a log file, a line for every 10 percent. */
function createProgressLine() {
  const { isTTY } = process.stdout;
  const megabytes = (bytes: number) => Math.round(bytes / 1e6);
  let shownStep: number | undefined;
  return {
    show(received: number, total: number) {
      const percent = total ? Math.floor((received / total) * 100) : undefined;
      const step = Math.floor((percent ?? megabytes(received)) / (isTTY ? 1 : 10));
      if (step === shownStep) return;
      shownStep = step;
      const line = percent === undefined ? `  ${megabytes(received)} MB` : `  ${percent} % of ${megabytes(total)} MB`;
      process.stdout.write(isTTY ? `\r${line}` : `${line}\n`);
    },
    end() {
      if (isTTY && shownStep !== undefined) process.stdout.write("\n");
    },
  };
}

/** Resolves with the path of Electron, which is fetched if need be. The message of a rejection says why it is missing. */
export async function requireElectron(root: string, signal: AbortSignal): Promise<string> {
  const packageFolder = join(root, "node_modules/electron");
  const installed = findElectron(packageFolder);
  if (installed) return installed;

  console.log("Fetching Electron…");
  const progress = createProgressLine();
  try {
    return await fetchElectron(packageFolder, { onProgress: progress.show, signal }).finally(progress.end);
  } catch (error) {
    throw new Error(`Electron could not be fetched (${(error as Error).message})`);
  }
}

/** Resolves with nothing when the stand-in has to do, or when the user interrupts it. */
export async function obtainElectron(root: string, signal: AbortSignal): Promise<string | undefined> {
  try {
    if (!hasDisplay()) throw new Error("Electron needs a display");
    return await requireElectron(root, signal);
  } catch (error) {
    if (!signal.aborted) await prepareStandIn((error as Error).message, signal);
    return undefined;
  }
}

function startProgram(
  program: string,
  before: string[],
  launch: Launch,
  errorOutput: "pipe" | "inherit",
): ChildProcess {
  const child = spawn(program, [...before, ...launch.options], {
    cwd: launch.root,
    // Terminals in Electron-based editors may set ELECTRON_RUN_AS_NODE, with which Electron would run as plain Node.
    env: { ...process.env, ELECTRON_RUN_AS_NODE: undefined, QUILLET_SERVICE_URL: launch.serviceUrl },
    stdio: ["inherit", "inherit", errorOutput],
  });
  launch.signal.addEventListener("abort", () => child.kill());
  return child;
}

/** Resolves with the exit code or, when the start failed, with its error output, which has not been printed yet. */
async function runElectron(program: string, launch: Launch): Promise<number | Ending> {
  const child = startProgram(program, canUseSandbox() ? ["."] : [".", "--no-sandbox"], launch, "pipe");
  let heldOutput: string | undefined = "";
  child.stderr?.setEncoding("utf8").on("data", (chunk: string) => {
    if (heldOutput === undefined) process.stderr.write(chunk);
    else heldOutput += chunk;
  });
  const releaseOutput = () => {
    if (heldOutput) process.stderr.write(heldOutput);
    heldOutput = undefined;
  };
  const closed = new Promise((resolve) => child.on("close", resolve));
  const startTimer = setTimeout(releaseOutput, START_MILLISECONDS);
  const [code, signal] = await once(child, "exit").finally(() => clearTimeout(startTimer));
  await Promise.race([closed, delay(LAST_WORDS_MILLISECONDS)]);

  const wasWanted = code === 0 || launch.signal.aborted || INTERRUPTIONS.includes(signal);
  if (heldOutput !== undefined && !wasWanted) return { code, signal, output: heldOutput };
  releaseOutput();
  return code ?? 1;
}

/** Ubuntu 24.04 and later allow a sandbox only to installed programs, and to those whose helper belongs to root. */
function adviseOnSandbox(electron: string): string {
  const helper = JSON.stringify(join(dirname(electron), "chrome-sandbox"));
  return ` (to allow the sandbox: sudo chown root ${helper} && sudo chmod 4755 ${helper})`;
}

/** Resolves with the app's exit code. The message of a rejection is for the user. */
export async function runApp(electron: string | undefined, launch: Launch): Promise<number> {
  if (electron) {
    const ending = await runElectron(electron, launch).catch(
      (error: Error): Ending => ({ code: null, signal: null, output: error.message }),
    );
    if (typeof ending === "number") return ending;
    const reason = explainFailedStart(ending);
    const advice = reason === SANDBOX_REFUSED ? adviseOnSandbox(electron) : "";
    await prepareStandIn(`Electron did not start: ${reason}`, launch.signal, advice);
  }
  const [code] = await once(startProgram(process.execPath, ["dist/host/start.js", "."], launch, "inherit"), "exit");
  return code ?? 1;
}
