/**
 * On Linux, each test file that opens Electron's windows gets a screen of its own, which exists in memory only. On a
 * common one, the windows would take the focus and the clipboard from each other, and from whoever works there.
 */
import { spawn, spawnSync } from "node:child_process";
import { once } from "node:events";

/** The end of this process, however it comes, ends the shell's input and with it the screen. */
const SERVER = "Xvfb -displayfd 1 -screen 0 1920x1200x24 -nolisten tcp & read -r _; kill $!";

export const canOpenScreen = (): boolean =>
  process.platform === "linux" && spawnSync("sh", ["-c", "command -v Xvfb && command -v openbox"]).status === 0;

async function openScreen(): Promise<void> {
  if (!canOpenScreen()) return;
  const signal = AbortSignal.timeout(30_000);
  const server = spawn("sh", ["-c", SERVER], { stdio: ["pipe", "pipe", "ignore"] });
  const [number] = await once(server.stdout, "data", { signal });
  Object.assign(process.env, { DISPLAY: `:${String(number).trim()}`, XDG_SESSION_TYPE: "x11" });
  // Without a window manager, a window cannot be maximised.
  const manager = spawn("openbox", ["--startup", "echo ready"], { stdio: ["ignore", "pipe", "ignore"] });
  await once(manager.stdout, "data", { signal });
  for (const program of [server, manager]) {
    program.stdout.destroy();
    program.unref();
  }
}

let opened: Promise<void> | undefined;

/** Everything that this process starts afterwards is shown on its own screen, if the computer can have one. */
export function takeOwnScreen(): Promise<void> {
  opened ??= openScreen();
  return opened;
}
