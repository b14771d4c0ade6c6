/** npm installs only Electron's types and its installer. The program itself is fetched by the first start. */
import { fork } from "node:child_process";
import { once } from "node:events";
import { existsSync, mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { text } from "node:stream/consumers";
import { pathToFileURL } from "node:url";

type Report = { kind: "asked" | "answered" | "arrived" } | { kind: "moved"; received: number; total: number };

interface FetchOptions {
  /** In bytes. `total` is 0 when the server does not tell it. */
  onProgress(received: number, total: number): void;
  signal: AbortSignal;
  /** Milliseconds of silence before giving up: `first` until a server answers, so that a dead network costs little. */
  patience?: { first: number; later: number };
}

/** The file that names the program. The installer writes it last, so it marks a complete installation. */
const POINTER = "path.txt";

/** Looks at the files, since importing the package would start its download and wait for it. */
export function findElectron(packageFolder: string): string | undefined {
  const pointer = join(packageFolder, POINTER);
  if (!existsSync(pointer)) return undefined;
  const program = join(packageFolder, "dist", readFileSync(pointer, "utf8"));
  return existsSync(program) ? program : undefined;
}

/** The installer uses a proxy only when this variable tells it to, and it does not know the proxy set in npm. */
function getProxySettings(): NodeJS.ProcessEnv {
  const { env } = process;
  if (env.https_proxy || env.HTTPS_PROXY || env.http_proxy || env.HTTP_PROXY) return { ELECTRON_GET_USE_PROXY: "1" };
  const proxy = env.npm_config_https_proxy || env.npm_config_proxy;
  return proxy ? { ELECTRON_GET_USE_PROXY: "1", https_proxy: proxy } : {};
}

function explainFailure(output: string): string {
  const message = /^\w*Error: (.+?)\.?\r?$/m.exec(output)?.[1] ?? "its installer failed";
  if (message.includes("checksum")) return "the download was damaged";
  return message === "terminated" ? "the download broke off" : message;
}

/** Resolves with the program's path. The message of a rejection says why, as a part of a sentence. */
export async function fetchElectron(
  packageFolder: string,
  { onProgress, signal, patience = { first: 5_000, later: 30_000 } }: FetchOptions,
): Promise<string> {
  // A pointer left by a deleted program would make a half unpacked one look complete.
  rmSync(join(packageFolder, POINTER), { force: true });
  // In a folder of its own, because an installer that is stopped leaves a part of the archive behind.
  const scratch = mkdtempSync(join(tmpdir(), "quillet-electron-"));
  const installer = fork(join(packageFolder, "install.js"), {
    execArgv: ["--import", pathToFileURL(join(import.meta.dirname, "reportDownload.mjs")).href],
    env: { ...process.env, ...getProxySettings(), ELECTRON_GET_NO_PROGRESS: "1", TMPDIR: scratch, TEMP: scratch },
    stdio: ["ignore", "ignore", "pipe", "ipc"],
  });
  const stop = () => installer.kill("SIGKILL");
  signal.addEventListener("abort", stop);

  // Only the network is timed: checking and unpacking take as long as the disk needs.
  let watchdog: NodeJS.Timeout | undefined;
  installer.on("message", (report: Report) => {
    clearTimeout(watchdog);
    if (report.kind !== "arrived")
      watchdog = setTimeout(stop, report.kind === "asked" ? patience.first : patience.later);
    if (report.kind === "moved") onProgress(report.received, report.total);
  });

  try {
    const [output] = await Promise.all([installer.stderr ? text(installer.stderr) : "", once(installer, "close")]);
    const program = findElectron(packageFolder);
    if (program) return program;
    throw new Error(installer.killed ? "the download does not move" : explainFailure(output));
  } finally {
    clearTimeout(watchdog);
    signal.removeEventListener("abort", stop);
    rmSync(scratch, { recursive: true, force: true, maxRetries: 5 });
  }
}
