import { EventEmitter } from "node:events";
import { app } from "./app";
import type { Target } from "./Desktop";
import { type Event, WebContents } from "./WebContents";

export interface BrowserWindowConstructorOptions {
  width?: number;
  height?: number;
  minWidth?: number;
  minHeight?: number;
  webPreferences?: {
    preload?: string;
    contextIsolation?: true;
    sandbox?: true;
    nodeIntegration?: false;
    disableDialogs?: true;
    spellcheck?: false;
  };
  // Accepted and ignored, since a browser window cannot do any of these.
  title?: string;
  icon?: string;
  frame?: boolean;
  maximizable?: boolean;
  transparent?: boolean;
  hasShadow?: boolean;
  skipTaskbar?: boolean;
}

type Size = [width: number, height: number];

interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
}

type WindowState = "normal" | "minimized" | "maximized" | "fullscreen";

interface WindowEvents {
  /** Not sent when the user closes the window by the browser's own button, which cannot be intercepted. */
  close: [event: Event];
  /** Sent by tests only. */
  "query-session-end": [event: Event];
}

const openWindows = new Set<BrowserWindow>();
let lastId = 0;

export class BrowserWindow extends EventEmitter<WindowEvents> {
  static getAllWindows(): BrowserWindow[] {
    return [...openWindows];
  }

  static fromWebContents(contents: WebContents): BrowserWindow | null {
    return [...openWindows].find((window) => window.webContents === contents) ?? null;
  }

  readonly id = ++lastId;
  readonly webContents = new WebContents();
  readonly #target: Promise<Target>;
  #size: Size;
  #minimumSize: Size;
  #isResizable = true;
  #state: WindowState = "normal";

  constructor({
    width = 800,
    height = 600,
    minWidth = 0,
    minHeight = 0,
    webPreferences,
  }: BrowserWindowConstructorOptions) {
    super();
    this.#size = [width, height];
    this.#minimumSize = [minWidth, minHeight];
    openWindows.add(this);
    app.on("close-windows", this.#closeForQuit);
    app.emit("web-contents-created", {}, this.webContents);
    this.webContents.on("resized", () => void this.#onResized());
    this.#target = this.#open(webPreferences?.preload);
    this.#setSize(width, height);
  }

  async loadURL(url: string): Promise<void> {
    await this.#target;
    await this.webContents.load(url);
  }

  setBounds({ x, y, width, height }: Rectangle): void {
    this.webContents.place = { x, y };
    this.#setSize(width, height, { left: x, top: y });
  }

  getBounds(): Rectangle {
    return { ...this.webContents.place, width: this.#size[0], height: this.#size[1] };
  }

  setMinimumSize(width: number, height: number): void {
    this.#minimumSize = [width, height];
  }

  setResizable(isResizable: boolean): void {
    this.#isResizable = isResizable;
  }

  isDestroyed(): boolean {
    return !openWindows.has(this);
  }

  isMinimized(): boolean {
    return this.#state === "minimized";
  }

  isMaximized(): boolean {
    return this.#state === "maximized";
  }

  isFullScreen(): boolean {
    return this.#state === "fullscreen";
  }

  minimize(): void {
    this.#setState("minimized");
  }

  restore(): void {
    this.#setState("normal");
  }

  maximize(): void {
    this.#setState("maximized");
  }

  unmaximize(): void {
    this.#setState("normal");
  }

  setFullScreen(isFullScreen: boolean): void {
    this.#setState(isFullScreen ? "fullscreen" : "normal");
  }

  show(): void {
    this.focus();
  }

  focus(): void {
    void this.#target.then(({ id }) => app.desktop.chromium.browser.send("Target.activateTarget", { targetId: id }));
  }

  close(): void {
    if (!this.#isCloseHeldBack()) this.destroy();
  }

  destroy(): void {
    void this.#target.then(({ id }) => app.desktop.closeTarget(id));
  }

  #isCloseHeldBack(): boolean {
    let isPrevented = false;
    const preventDefault = () => {
      isPrevented = true;
    };
    this.emit("close", { preventDefault });
    return isPrevented;
  }

  readonly #closeForQuit = (callQuitOff: () => void): void => {
    if (this.#isCloseHeldBack()) callQuitOff();
    else this.destroy();
  };

  async #open(bridgeScript: string | undefined): Promise<Target> {
    const target = await app.desktop.openTarget(...this.#size);
    target.onClosed = () => {
      openWindows.delete(this);
      app.off("close-windows", this.#closeForQuit);
      if (openWindows.size > 0) return;
      app.emit("window-all-closed");
      // Electron can go on. A browser needs a window to open the next one.
      app.quit();
    };
    await this.webContents.attach(target, bridgeScript);
    return target;
  }

  #setSize(width: number, height: number, place?: { left: number; top: number }): void {
    this.#size = [Math.max(width, this.#minimumSize[0]), Math.max(height, this.#minimumSize[1])];
    if (this.#state === "normal") void this.#setBounds({ width: this.#size[0], height: this.#size[1], ...place });
  }

  #isTooSmall([width, height]: Size): boolean {
    return width < this.#minimumSize[0] || height < this.#minimumSize[1];
  }

  /** A browser window has no minimum size, so one that the user made too small is set back to the minimum. */
  async #onResized(): Promise<void> {
    // Asked of the browser, because the size that the page reports is late and does not show a maximised window.
    const { width = 0, height = 0, windowState = "normal" } = (await this.#findWindow()).bounds;
    const size: Size = [width, height];
    this.#state = windowState;
    if (this.#state !== "normal") return;
    if (!this.#isResizable) this.#setSize(...this.#size);
    else if (this.#isTooSmall(size)) this.#setSize(...size);
    else this.#size = size;
  }

  #setState(windowState: WindowState): void {
    this.#state = windowState;
    void this.#setBounds({ windowState });
  }

  async #findWindow() {
    return app.desktop.chromium.browser.send("Browser.getWindowForTarget", { targetId: (await this.#target).id });
  }

  async #setBounds(
    bounds: { width: number; height: number; left?: number; top?: number } | { windowState: WindowState },
  ): Promise<void> {
    try {
      const { windowId, bounds: present } = await this.#findWindow();
      // Setting a size would end the maximised state.
      if ("width" in bounds && present.windowState !== "normal") return;
      await app.desktop.chromium.browser.send("Browser.setWindowBounds", { windowId, bounds });
    } catch (error) {
      console.error(`[host] The window kept its bounds: ${error}`);
    }
  }
}
