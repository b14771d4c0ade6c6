import { EventEmitter, once } from "node:events";
import { readFileSync } from "node:fs";
import { homedir } from "node:os";
import { basename, join, resolve } from "node:path";
import { Desktop } from "./Desktop";
import { explainFailedStart } from "./explainFailedStart";
import { findChromium } from "./findChromium";
import { announceDriverPort, chooseViewPort } from "./remoteView";
import { takeInstanceLock } from "./takeInstanceLock";
import type { WebContents } from "./WebContents";

interface AppEvents {
  ready: [];
  activate: [];
  "second-instance": [];
  "window-all-closed": [];
  "before-quit": [];
  /** Not one of Electron's events: a quit asks every window to close, and a window that stays open cancels the quit. */
  "close-windows": [callQuitOff: () => void];
  "web-contents-created": [event: object, contents: WebContents];
}

interface Dock {
  bounce(kind: "informational"): number;
  cancelBounce(id: number): void;
}

type PathName = "userData" | "downloads";

const folder = resolve(process.argv[2] ?? ".");
const manifest: { productName: string; version: string; main: string } = JSON.parse(
  readFileSync(join(folder, "package.json"), "utf8"),
);

class App extends EventEmitter<AppEvents> {
  readonly isPackaged: boolean = false;
  readonly dock: Dock | undefined;
  readonly mainModule = join(folder, manifest.main);
  readonly #ready = once(this, "ready");
  readonly #paths: Record<PathName, string> = {
    // Not the folder that Electron uses, since neither can read what the other has stored.
    userData: join(process.env.XDG_CONFIG_HOME ?? join(homedir(), ".config"), `${manifest.productName}-stand-in`),
    downloads: process.env.XDG_DOWNLOAD_DIR ?? join(homedir(), "Downloads"),
  };
  #desktop: Desktop | undefined;
  #isQuitting = false;

  get desktop(): Desktop {
    if (!this.#desktop) throw new Error("The app is not ready yet");
    return this.#desktop;
  }

  getVersion(): string {
    return manifest.version;
  }

  getPath(name: PathName): string {
    return this.#paths[name];
  }

  setPath(name: PathName, path: string): void {
    this.#paths[name] = path;
  }

  setAppUserModelId(_id: string): void {}

  /** For the installed app only, which never runs here. */
  readonly commandLine = { removeSwitch(_name: string): void {} };

  /** The browser ends as well, since its pipe breaks. */
  exit(code: number): void {
    process.exit(code);
  }

  async whenReady(): Promise<void> {
    await this.#ready;
  }

  requestSingleInstanceLock(): boolean {
    return takeInstanceLock(join(this.#paths.userData, "instance"), () => {
      if (!this.#isQuitting) this.emit("second-instance");
      return !this.#isQuitting;
    });
  }

  quit(): void {
    if (this.#isQuitting) return;
    this.#isQuitting = true;
    this.emit("before-quit");
    if (!this.#desktop) process.exit(0);
    this.emit("close-windows", () => {
      this.#isQuitting = false;
    });
    if (this.#isQuitting) void this.#desktop.chromium.browser.send("Browser.close");
  }

  /** A driver that attaches while the first window still changes its page can miss the new one, and wait for ever. */
  #announceDriverPortAfterLoad(profile: string): void {
    this.once("web-contents-created", (_event, contents) => {
      contents.once("did-finish-load", () => announceDriverPort(profile));
    });
  }

  /** Starts the browser; called after the main module has run, which may choose another profile folder. */
  async launch(): Promise<void> {
    const program = findChromium();
    const { userData } = this.#paths;
    // A browser installed as a snap may not write into hidden folders of the home directory.
    const profile = program.startsWith("/snap/")
      ? join(homedir(), "snap/chromium/common", basename(userData))
      : join(userData, "browser");
    const viewPort = await chooseViewPort();
    this.#desktop = new Desktop(program, profile, viewPort);
    const { ended } = this.#desktop.chromium;
    const hasStarted = await Promise.race([this.#desktop.start().then(() => true), ended.then(() => false)]);
    if (!hasStarted && this.#isQuitting) process.exit(0);
    if (!hasStarted) throw new Error(`The browser ${program} did not start: ${explainFailedStart(await ended)}.`);
    void ended.then(() => {
      this.quit();
      process.exit(0);
    });
    if (viewPort === 0) this.#announceDriverPortAfterLoad(profile);
    this.emit("ready");
  }
}

// No limit, because every open window adds listeners.
export const app = new App().setMaxListeners(0);
