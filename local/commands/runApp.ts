/** Runs the built app on Electron where that can be had and starts, and on the stand-in where not. */
import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { dirname, join } from "node:path";
import { setTimeout as delay } from "node:timers/promises";
import { type Ending, explainFailedStart, SANDBOX_REFUSED } from "@local/host/explainFailedStart";
import { canUseSandbox, findChromium } from "@local/host/findChromium";
import { fetchElectron, findElectron } from "./fetchElectron";

export interface Launch {
  /** The folder of the app's `package.json`. */
  root: string;
  /** For the main process. */
  options: string[];
  serviceUrl: string;
  /** Tells that the user wants the command to end. */
  signal: AbortSignal;
}

/** A failure within this time is a failure to start. A later one is a crash, after which nothing opens by itself. */
const START_MILLISECONDS = 10_000;
/** Processes that Electron has started may keep its error output open for long. */
const LAST_WORDS_MILLISECONDS = 500;
const INTERRUPTIONS = ["SIGINT", "SIGTERM", "SIGHUP"];

/** Throws when there is no browser either, with both reasons. */
function announceStandIn(reason: string, advice = ""): void {
  try {
    findChromium();
  } catch (error) {
    throw new Error(`${reason}${advice}. ${(error as Error).message}`);
  }
  console.log(`${reason}, so Chromium stands in for it${advice}.`);
}

/** A terminal gets one line that counts up, a log file a line for every tenth. */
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

/** The path of Electron, fetched if need be. Nothing when the stand-in has to do, or when the user has interrupted. */
export async function obtainElectron(root: string, signal: AbortSignal): Promise<string | undefined> {
  const packageFolder = join(root, "node_modules/electron");
  const installed = findElectron(packageFolder);
  if (installed) return installed;

  console.log("Fetching Electron…");
  const progress = createProgressLine();
  try {
    return await fetchElectron(packageFolder, { onProgress: progress.show, signal }).finally(progress.end);
  } catch (error) {
    if (!signal.aborted) announceStandIn(`Electron could not be fetched (${(error as Error).message})`);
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
    // Editors that are built on Electron hand this down, and it would make ours a plain Node.
    env: { ...process.env, ELECTRON_RUN_AS_NODE: undefined, QUILLET_SERVICE_URL: launch.serviceUrl },
    stdio: ["inherit", "inherit", errorOutput],
  });
  launch.signal.addEventListener("abort", () => child.kill());
  return child;
}

/** Resolves with the exit code, or with the ending of a start that failed, whose output nobody has been shown. */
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
    announceStandIn(`Electron did not start: ${reason}`, reason === SANDBOX_REFUSED ? adviseOnSandbox(electron) : "");
  }
  const [code] = await once(startProgram(process.execPath, ["dist/host/start.js", "."], launch, "inherit"), "exit");
  return code ?? 1;
}
