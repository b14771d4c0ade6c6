import { type ChildProcess, fork } from "node:child_process";
import { join } from "node:path";
import type { HostReport, TestCommand } from "@local/host/testChannel";
import { getBuiltApp } from "./buildApp";
import { killBrowser } from "./killBrowser";
import { waitFor } from "./waitFor";

type Report<Kind> = Extract<HostReport, { kind: Kind }>;

/** The built app's main process on the stand-in, and everything that it has reported. */
export class HostProcess {
  /** Resolves with the exit code. */
  readonly ended: Promise<number | null>;
  /** What the main process has written to its console. */
  output = "";
  readonly #child: ChildProcess;
  readonly #reports: HostReport[] = [];

  constructor(profile: string, serviceUrl: string, timeouts = {}) {
    const app = getBuiltApp();
    this.#child = fork(join(app, "dist/host/start.js"), [app], {
      execArgv: [],
      silent: true,
      env: {
        ...process.env,
        XDG_CONFIG_HOME: profile,
        XDG_DOWNLOAD_DIR: join(profile, "downloads"),
        QUILLET_SERVICE_URL: serviceUrl,
        QUILLET_TIMEOUTS: JSON.stringify(timeouts),
      },
    });
    for (const name of ["stdout", "stderr"] as const) {
      this.#child[name]?.on("data", (chunk: Buffer) => {
        this.output += chunk;
        process[name].write(chunk);
      });
    }
    this.#child.on("message", (report: HostReport) => this.#reports.push(report));
    this.ended = new Promise((resolve) => this.#child.on("exit", resolve));
  }

  get isRunning(): boolean {
    return this.#child.exitCode === null && this.#child.signalCode === null;
  }

  reported<Kind extends HostReport["kind"]>(kind: Kind): Report<Kind>[] {
    return this.#reports.filter((report): report is Report<Kind> => report.kind === kind);
  }

  waitForBrowser(): Promise<Report<"browser">> {
    return waitFor("the browser", () => {
      if (!this.isRunning) throw new Error("The app ended before its window opened");
      return this.reported("browser")[0];
    });
  }

  /** Resolves when the host has executed the command. */
  async command(command: TestCommand): Promise<void> {
    const earlier = this.reported("done").length;
    this.#child.send(command);
    await waitFor(command.kind, () => this.reported("done")[earlier]);
  }

  async quit(): Promise<void> {
    this.#child.kill("SIGTERM");
    await this.ended;
  }

  /** Kills the browser and all its processes. The main process then ends by itself. */
  async kill(): Promise<void> {
    const { processId, profile } = await this.waitForBrowser();
    if (processId) killBrowser(processId, profile);
    await this.ended;
  }
}
