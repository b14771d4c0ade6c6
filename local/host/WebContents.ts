import { EventEmitter, once } from "node:events";
import { readFileSync } from "node:fs";
import { app } from "./app";
import { bridgeWorld } from "./bridgeWorld";
import type { Target } from "./Desktop";
import { ipcMain } from "./ipcMain";
import { pageWorld } from "./pageWorld";
import type { MessageFromHost, MessageToHost } from "./worldMessages";

const BRIDGE_WORLD = "bridge";

interface Input {
  type: string;
  key: string;
  control: boolean;
  meta: boolean;
  alt: boolean;
}

interface WebContentsEvents {
  "did-finish-load": [];
  "will-navigate": [navigation: { url: string; preventDefault(): void }];
  "did-frame-navigate": [];
  "render-process-gone": [event: object, details: { reason: string }];
  /** Sent only for a press that opens a window, just before the window is requested: the browser reports no other. */
  "before-mouse-event": [event: object, mouse: { type: "mouseUp" }];
  // Never sent: the browser does not report keys, and remembers by itself how large the user wants its text.
  "did-navigate": [];
  "before-input-event": [event: Event, input: Input];
  "will-attach-webview": [event: Event];
  /** Not one of Electron's events: the page has noticed a new size of its window. */
  resized: [];
}

export interface Event {
  preventDefault(): void;
}

export interface DownloadItem {
  hasUserGesture(): boolean;
}

interface SessionEvents {
  "will-download": [event: Event, item: DownloadItem, contents: WebContents];
}

type WindowOpenHandler = (request: { url: string }) => { action: "deny" };

interface PermissionAsker {
  isMainFrame: boolean;
  requestingUrl: string;
  externalURL?: string;
}

type PermissionCheck = (contents: WebContents, permission: string, origin: string, asker: PermissionAsker) => boolean;

type PermissionHandler = (
  contents: WebContents,
  permission: string,
  grant: (isGranted: boolean) => void,
  asker: PermissionAsker,
) => void;

type HeaderListener = (
  request: { url: string; requestHeaders: Record<string, string> },
  send: (change: { requestHeaders: Record<string, string> }) => void,
) => void;

type AnswerListener = (answer: { statusCode: number }, decide: (decision: { cancel: boolean }) => void) => void;

/** The browser's names of the permissions that a page can ask for, each with Electron's. */
const PERMISSIONS = {
  "clipboard-read": "clipboard-read",
  "clipboard-write": "clipboard-sanitized-write",
  "local-network-access": "local-network-access",
  "local-network": "local-network",
  "loopback-network": "loopback-network",
  geolocation: "geolocation",
  notifications: "notifications",
  camera: "media",
  microphone: "media",
  midi: "midi",
  "idle-detection": "idle-detection",
  "window-management": "window-management",
};

/** The page of one window: its bridge, its messages and its navigations. */
export class WebContents extends EventEmitter<WebContentsEvents> {
  /** Not one of Electron's members: the window in which the user has most probably acted last. */
  static lastSender: WebContents | undefined;

  /** "will-download" is never sent: the browser applies its own rules to downloads. */
  readonly session = Object.assign(new EventEmitter<SessionEvents>(), {
    /** Never called: what the check below refuses is refused at once. */
    setPermissionRequestHandler(_handler: PermissionHandler): void {},
    setPermissionCheckHandler: (handler: PermissionCheck): void => {
      this.#mayUse = handler;
    },
    /** Never called: the browser lets nobody change the handshake of a socket, or refuse a redirect. */
    webRequest: {
      onBeforeSendHeaders(_filter: { urls: string[] }, _listener: HeaderListener): void {},
      onHeadersReceived(_filter: { urls: string[] }, _listener: AnswerListener): void {},
    },
  });
  /** The frame that last requested a window; the browser does not report the focus itself. */
  focusedFrame: { parent: object | null } | null = null;
  zoomLevel = 0;
  /** Always 1, since the browser does not tell how large the user has made its text. */
  readonly zoomFactor = 1;
  /** Not one of Electron's members: where the window was when its page last sent a message. */
  place = { x: 0, y: 0 };
  #target: Target | undefined;
  #bridgeContext: number | undefined;
  #announcedAddress: string | undefined;
  #hasPage = false;
  #windowOpenHandler: WindowOpenHandler | undefined;
  #mayUse: PermissionCheck = () => true;

  setWindowOpenHandler(handler: WindowOpenHandler): void {
    this.#windowOpenHandler = handler;
  }

  /** Opens the browser's own developer tools, always in a separate window. */
  openDevTools(_options: { mode: "detach" }): void {
    this.once("did-finish-load", () => {
      app.desktop.chromium.browser
        .send("Target.openDevTools", { targetId: this.#target?.id ?? "" })
        .catch((error) => console.error(`[host] This browser does not open its developer tools: ${error}`));
    });
  }

  forcefullyCrashRenderer(): void {
    void this.#target?.session.send("Page.crash");
  }

  reload(): void {
    void this.#target?.session.send("Page.reload");
  }

  send(channel: string, ...values: unknown[]): void {
    this.#deliver({ kind: "send", channel, values }, this.#bridgeContext);
  }

  async attach(target: Target, bridgeScript: string | undefined): Promise<void> {
    this.#target = target;
    const { session } = target;
    target.onWindowRefused = ({ address, isPressed, isFromFrame }) => {
      this.focusedFrame = { parent: isFromFrame ? {} : null };
      if (isPressed) this.emit("before-mouse-event", {}, { type: "mouseUp" });
      this.#windowOpenHandler?.({ url: address });
    };
    session.on("Runtime.executionContextCreated", ({ context }) => {
      if (context.name === BRIDGE_WORLD && context.auxData?.frameId === target.id) this.#bridgeContext = context.id;
    });
    session.on("Runtime.bindingCalled", ({ payload, executionContextId }) => {
      void this.#receive(JSON.parse(payload), executionContextId);
    });
    session.on("Inspector.targetCrashed", () => this.emit("render-process-gone", {}, { reason: "crashed" }));
    session.on("Page.loadEventFired", () => this.#hasPage && this.emit("did-finish-load"));
    session.on("Page.frameNavigated", ({ frame }) => {
      if (frame.id === target.id) this.#hasPage = !/^(about|data):/.test(frame.url);
      this.emit("did-frame-navigate");
    });
    session.on("Fetch.requestPaused", ({ requestId, frameId, request }) => {
      const isAllowed = frameId !== target.id || this.#mayNavigate(request.url + (request.urlFragment ?? ""));
      const answer = isAllowed
        ? session.send("Fetch.continueRequest", { requestId })
        : session.send("Fetch.failRequest", { requestId, errorReason: "Aborted" });
      // The page may have given the request up meanwhile.
      answer.catch(() => undefined);
    });

    const bridgeSource = bridgeScript ? readFileSync(bridgeScript, "utf8") : "";
    await Promise.all([
      session.send("Runtime.enable"),
      session.send("Fetch.enable", { patterns: [{ urlPattern: "*", resourceType: "Document" }] }),
      session.send("Runtime.addBinding", { name: "hostSend", executionContextName: BRIDGE_WORLD }),
      session.send("Page.addScriptToEvaluateOnNewDocument", { source: `(${pageWorld})()` }),
      session.send("Page.addScriptToEvaluateOnNewDocument", {
        worldName: BRIDGE_WORLD,
        source: `(${bridgeWorld})((require) => {${bridgeSource}\n})`,
      }),
    ]);
  }

  async load(url: string): Promise<void> {
    this.#announcedAddress = url;
    await this.#settlePermissions(url);
    await Promise.all([once(this, "did-finish-load"), this.#target?.session.send("Page.navigate", { url })]);
    // Otherwise going back would lead from the app to the window's empty first page.
    await this.#target?.session.send("Page.resetNavigationHistory");
  }

  /** Not one of Electron's members: runs an expression out of the page's reach. */
  async run(expression: string): Promise<unknown> {
    const options = { expression, contextId: this.#bridgeContext, awaitPromise: true, returnByValue: true };
    const answer = await this.#target?.session.send("Runtime.evaluate", options);
    if (answer?.exceptionDetails) throw new Error(answer.exceptionDetails.exception?.description);
    return answer?.result.value;
  }

  /** The browser would ask the user. Electron asks the main process only, so its answers are set beforehand. */
  async #settlePermissions(requestingUrl: string): Promise<void> {
    const asker = { isMainFrame: true, requestingUrl };
    const settings = Object.entries(PERMISSIONS).map(([name, permission]) => {
      const setting = this.#mayUse(this, permission, "file:///", asker) ? "granted" : "denied";
      return app.desktop.chromium.browser.send("Browser.setPermission", { permission: { name }, setting });
    });
    // An older browser does not know all of them.
    await Promise.allSettled(settings);
  }

  #mayNavigate(url: string): boolean {
    if (url === this.#announcedAddress) {
      this.#announcedAddress = undefined;
      return true;
    }
    let isAllowed = true;
    const preventDefault = () => {
      isAllowed = false;
    };
    this.emit("will-navigate", { url, preventDefault });
    return isAllowed;
  }

  async #receive(message: MessageToHost, context: number): Promise<void> {
    if (message.kind === "resize") {
      this.emit("resized");
      return;
    }
    this.place = message.place;
    WebContents.lastSender = this;
    const event = { sender: this, senderFrame: { url: message.url, parent: null } };
    if (message.kind === "send") {
      ipcMain.emit(message.channel, event, ...message.values);
      return;
    }
    const outcome = await ipcMain.invoke(message.channel, event, message.values);
    this.#deliver({ kind: "answer", id: message.id, ...outcome }, context);
  }

  /** A message for a page that has been reloaded since is lost, as in Electron. */
  #deliver(message: MessageFromHost, contextId: number | undefined): void {
    if (contextId === undefined) return;
    const expression = `hostReceive(${JSON.stringify(message)})`;
    this.#target?.session.send("Runtime.evaluate", { expression, contextId }).catch(() => undefined);
  }
}
