import { type ChildProcess, spawn } from "node:child_process";
import { join } from "node:path";
import { canUseSandbox } from "@local/host/findChromium";
import { getBuiltApp } from "./builtFiles";
import type { DesktopCommand, DesktopReport } from "./desktopMessages";
import { waitFor } from "./waitFor";

type Report<Kind> = Extract<DesktopReport, { kind: Kind }>;

/** Asks for any free port, and keeps the system's key ring out, which would ask for a password. */
const OPTIONS = ["--remote-debugging-port=0", "--password-store=basic", "--use-mock-keychain"];

/** What Electron writes to its error output when its debugging protocol is ready. */
const PORT = /DevTools listening on ws:\/\/127\.0\.0\.1:(\d+)/;

/** The command that runs an app's folder: Electron, if `npm test -- --electron` has named it, or the stand-in. */
function getDesktopProgram(app: string): string[] {
  const electron = process.env.QUILLET_ELECTRON;
  if (!electron) return [process.execPath, join(app, "dist/host/start.js"), app];
  return [electron, app, ...(canUseSandbox() ? [] : ["--no-sandbox"])];
}

/** The built app's main process, and everything that it has reported. */
export class MainProcess {
  /** Resolves with the exit code. */
  readonly ended: Promise<number | null>;
  /** What it has written to its console. */
  output = "";
  readonly #child: ChildProcess;
  readonly #reports: DesktopReport[] = [];

  constructor(folder: string, serviceUrl: string, timeouts = {}) {
    const [program = "", ...options] = getDesktopProgram(getBuiltApp());
    this.#child = spawn(program, [...options, ...OPTIONS], {
      stdio: ["ignore", "pipe", "pipe", "ipc"],
      // The leader of a process group, so that a test can end all processes of Electron at once.
      detached: process.platform !== "win32",
      env: {
        ...process.env,
        QUILLET_TEST_FOLDER: folder,
        QUILLET_SERVICE_URL: serviceUrl,
        QUILLET_TIMEOUTS: JSON.stringify(timeouts),
      },
    });
    for (const name of ["stdout", "stderr"] as const) {
      this.#child[name]?.setEncoding("utf8").on("data", (text: string) => {
        this.output += text;
        if (!PORT.test(text)) process[name].write(text);
      });
    }
    this.#child.on("message", (report: DesktopReport) => this.#reports.push(report));
    this.ended = new Promise((resolve) => this.#child.on("exit", resolve));
  }

  reported<Kind extends DesktopReport["kind"]>(kind: Kind): Report<Kind>[] {
    return this.#reports.filter((report): report is Report<Kind> => report.kind === kind);
  }

  /** Resolves with the port of the browser's debugging protocol. */
  waitForPort(): Promise<string> {
    return waitFor("the browser", () => {
      if (this.#child.exitCode !== null || this.#child.signalCode) {
        throw new Error("The app ended before its window opened");
      }
      return PORT.exec(this.output)?.[1];
    });
  }

  /** Resolves when the command has been executed. */
  async command(command: DesktopCommand): Promise<void> {
    const earlier = this.reported("done").length;
    this.#child.send(command);
    await waitFor(command.kind, () => this.reported("done")[earlier]);
  }

  /** The probe quits the app when nobody listens any more. A signal would end the process on Windows without asking. */
  async quit(): Promise<void> {
    if (this.#child.connected) this.#child.disconnect();
    await this.ended;
  }
}
