/** Finds the browser for the whole-app tests and the stand-in, and brings one to a machine that has none. */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { existsSync } from "node:fs";
import { createRequire } from "node:module";
import { join } from "node:path";
import { type Ending, explainFailedStart } from "@local/host/explainFailedStart";
import { canUseSandbox, findChromium } from "@local/host/findChromium";
import type * as Playwright from "playwright-core";

const PLAYWRIGHT = [process.execPath, join(import.meta.dirname, "../../node_modules/playwright-core/cli.js")];
const PACKAGE_MANAGER = "/usr/bin/apt-get";
/** With the sandbox for users on a kernel that gives them none, and with fonts, since the browser brings no letter. */
const DEBIAN_PACKAGES = ["chromium", "chromium-sandbox", "fonts-liberation", "fonts-noto-color-emoji"];

/** Not every system that has the others has this one, which only makes the tests quicker. */
const DEBIAN_SHELL = "chromium-headless-shell";

async function run(command: string[], signal?: AbortSignal, onOutput?: (text: string) => void): Promise<Ending> {
  signal?.throwIfAborted();
  const [program = "", ...options] = command;
  const child = spawn(program, options, { stdio: ["ignore", "pipe", "pipe"] });
  const stop = () => child.kill();
  signal?.addEventListener("abort", stop);
  let output = "";
  child.stdout.setEncoding("utf8").on("data", (text) => onOutput?.(text));
  child.stderr.setEncoding("utf8").on("data", (text) => {
    output += text;
  });
  try {
    const [code, endedBy] = await once(child, "close");
    return { code, signal: endedBy, output };
  } catch (error) {
    return { code: null, signal: null, output: String(error) };
  } finally {
    signal?.removeEventListener("abort", stop);
  }
}

/** Resolves with the path of Playwright's own browser, which is fetched only once, or with nothing. */
async function fetchBrowser(signal?: AbortSignal): Promise<string | undefined> {
  // The installer tries five times, so its usual patience would make a dead network cost minutes.
  process.env.PLAYWRIGHT_DOWNLOAD_CONNECTION_TIMEOUT ??= "10000";
  let isAnnounced = false;
  await run([...PLAYWRIGHT, "install", "--no-shell", "chromium"], signal, (text) => {
    if (!isAnnounced) console.log("Fetching Chromium…");
    isAnnounced = true;
    for (const line of text.split("\n")) if (line.includes("%")) console.log(line);
  });
  // Loaded here, since few machines need it and it is large. Vite's runner, which runs this, can no longer import.
  const { chromium }: typeof Playwright = createRequire(import.meta.url)("playwright-core");
  const program = chromium.executablePath();
  // The exit code also tells of a video encoder, which comes along and is not needed.
  return existsSync(program) ? program : undefined;
}

/** Why a fetched browser does not start: it can lack libraries, or be refused its sandbox. */
async function findFault(program: string, signal?: AbortSignal): Promise<string | undefined> {
  const sandbox = canUseSandbox() ? [] : ["--no-sandbox"];
  const ending = await run([program, "--headless", ...sandbox, "--dump-dom", "about:blank"], signal);
  return ending.code === 0 ? undefined : explainFailedStart(ending);
}

/** What a command begins with to install packages. Undefined where that is impossible or needs a password. */
async function findRights(signal?: AbortSignal): Promise<string[] | undefined> {
  if (!existsSync(PACKAGE_MANAGER)) return undefined;
  if (process.getuid?.() === 0) return [];
  const asRoot = ["sudo", "--non-interactive"];
  return (await run([...asRoot, "true"], signal)).code === 0 ? asRoot : undefined;
}

async function installFromDebian(asRoot: string[], signal?: AbortSignal): Promise<void> {
  const manager = [...asRoot, "env", "DEBIAN_FRONTEND=noninteractive", PACKAGE_MANAGER, "-qq"];
  const install = [...manager, "install", "--no-install-recommends", ...DEBIAN_PACKAGES];
  await run([...manager, "update"], signal);
  const { code } = await run([...install, DEBIAN_SHELL], signal);
  if (code !== 0) await run(install, signal);
}

function isInstalled(): boolean {
  try {
    return Boolean(findChromium());
  } catch (error) {
    // Whoever names a browser wants that one.
    if (process.env.CHROMIUM) throw error;
    return false;
  }
}

/**
 * When it resolves, `findChromium` finds a browser, also in all that this process starts. The message of a rejection
 * says what the user can do.
 */
export async function obtainChromium(signal?: AbortSignal): Promise<void> {
  if (isInstalled()) return;
  const fetched = await fetchBrowser(signal);
  let fault = fetched && (await findFault(fetched, signal));
  const asRoot = fetched && !fault ? undefined : await findRights(signal);
  if (asRoot) console.log("Installing Chromium from the system's packages…");
  if (asRoot && fetched) {
    // Comes first, because Ubuntu's package of the browser itself does not work in a container.
    await run([...PLAYWRIGHT, "install-deps", "chromium"], signal);
    fault = await findFault(fetched, signal);
  }
  if (asRoot && (!fetched || fault)) {
    await installFromDebian(asRoot, signal);
    if (isInstalled()) return;
  }
  if (fault) throw new Error(`The fetched Chromium does not start: ${fault}. Install one or set CHROMIUM to its path.`);
  // Without any browser, this throws.
  process.env.CHROMIUM = fetched ?? findChromium();
}
