import { mkdirSync } from "node:fs";
import { Chromium, type Session } from "./Chromium";
import { canUseSandbox } from "./findChromium";
import { announceWindow, getViewOptions } from "./remoteView";

interface WindowRequest {
  address: string;
  isPressed: boolean;
  isFromFrame: boolean;
}

/** One window of the browser. */
export interface Target {
  id: string;
  session: Session;
  /** Called in place of a window that its page wanted to open. */
  onWindowRefused?(request: WindowRequest): void;
  onClosed?(): void;
}

const OWN_WINDOW_ADDRESS = "about:blank#host";

const browserOptions = (profile: string, viewPort: number | undefined): string[] => [
  `--user-data-dir=${profile}`,
  "--app=data:text/html,",
  "--allow-file-access-from-files",
  "--no-first-run",
  "--no-default-browser-check",
  "--hide-crash-restore-bubble",
  "--disable-background-networking",
  "--disable-component-update",
  "--disable-sync",
  "--disable-quic",
  "--disable-popup-blocking",
  "--password-store=basic",
  // Root cannot have the sandbox; the second option hides the warning bar about that.
  ...(canUseSandbox() ? [] : ["--no-sandbox", "--test-type"]),
  ...(viewPort === undefined ? [] : getViewOptions(viewPort)),
];

/** Opens browser windows without tabs and address bar. Any window that the host did not ask for is closed at once. */
export class Desktop {
  readonly chromium: Chromium;
  workArea = { x: 0, y: 0, width: 0, height: 0 };
  readonly #targets = new Map<string, Target>();
  readonly #viewPort: number | undefined;
  readonly #announced: (WindowRequest & { opener: Target })[] = [];
  readonly #refusedIds = new Set<string>();
  #onOwnTarget: ((target: Target) => void) | undefined;
  #lastTarget: Promise<Target>;
  #isFirstTaken = false;

  constructor(program: string, profile: string, viewPort: number | undefined) {
    this.#viewPort = viewPort;
    mkdirSync(profile, { recursive: true });
    this.chromium = new Chromium(program, browserOptions(profile, viewPort));
    this.#lastTarget = this.#nextOwnTarget();
    const { browser } = this.chromium;
    browser.on("Target.attachedToTarget", ({ sessionId, targetInfo }) => {
      this.#admit(sessionId, targetInfo.targetId, targetInfo.openerId !== undefined);
    });
    browser.on("Target.detachedFromTarget", ({ sessionId }) => {
      const target = this.#targets.get(sessionId);
      this.#targets.delete(sessionId);
      target?.onClosed?.();
    });
    // A new window is paused for its debuggers, but any of them can resume it, as a test driver does. So the requests
    // of a refused window are blocked as well, until it is closed.
    browser.on("Fetch.requestPaused", ({ requestId, frameId }) => {
      const answer = this.#refusedIds.has(frameId)
        ? browser.send("Fetch.failRequest", { requestId, errorReason: "Aborted" })
        : browser.send("Fetch.continueRequest", { requestId });
      // Fails when the page has cancelled the request meanwhile.
      answer.catch(() => undefined);
    });
  }

  /** Resolves when the first window is open and has reported the size of its screen. */
  async start(): Promise<void> {
    await this.chromium.browser.send("Fetch.enable", { patterns: [{ urlPattern: "http*", resourceType: "Document" }] });
    await this.chromium.browser.send("Target.setAutoAttach", {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter: [{ type: "page" }],
    });
    const { session } = await this.#lastTarget;
    const { result } = await session.send("Runtime.evaluate", {
      expression: "({ x: screen.availLeft, y: screen.availTop, width: screen.availWidth, height: screen.availHeight })",
      returnByValue: true,
    });
    this.workArea = result.value;
  }

  /** Opens windows one after another, since only their order tells which one belongs to which call. */
  openTarget(width: number, height: number): Promise<Target> {
    if (this.#isFirstTaken) this.#lastTarget = this.#lastTarget.then(() => this.#openPopup(width, height));
    this.#isFirstTaken = true;
    return this.#lastTarget;
  }

  /** Closes a window once those are open that were asked for before, because an open one has to open them. */
  async closeTarget(targetId: string): Promise<void> {
    await this.#lastTarget;
    await this.chromium.browser.send("Target.closeTarget", { targetId });
  }

  /** Opened from an existing app window, because only then the new one has no tabs and no address bar either. */
  async #openPopup(width: number, height: number): Promise<Target> {
    const target = this.#nextOwnTarget();
    const [opener] = this.#targets.values();
    await opener?.session.send("Runtime.evaluate", {
      expression: `open("${OWN_WINDOW_ADDRESS}", "", "popup,width=${width},height=${height}")`,
      userGesture: true,
    });
    return target;
  }

  #nextOwnTarget(): Promise<Target> {
    return new Promise((resolve) => {
      this.#onOwnTarget = resolve;
    });
  }

  /** A frame of another origin runs in its own process and reports its window requests in its own debugging session. */
  #hearWindowRequests(session: Session, opener: Target): void {
    session.on("Page.windowOpen", ({ url, userGesture }) => {
      this.#announced.push({ address: url, isPressed: userGesture, isFromFrame: session !== opener.session, opener });
    });
    session.on("Target.attachedToTarget", ({ sessionId }) => {
      this.#hearWindowRequests(this.chromium.openSession(sessionId), opener);
    });
    const frames = { autoAttach: true, waitForDebuggerOnStart: false, flatten: true, filter: [{ type: "iframe" }] };
    // The frame may be gone already.
    Promise.all([session.send("Page.enable"), session.send("Target.setAutoAttach", frames)]).catch(() => undefined);
  }

  #admit(sessionId: string, targetId: string, hasOpener: boolean): void {
    const request = hasOpener ? this.#announced.shift() : undefined;
    const isOwn = hasOpener ? request?.address === OWN_WINDOW_ADDRESS : !this.#isFirstTaken;
    if (!isOwn || !this.#onOwnTarget) {
      this.#refusedIds.add(targetId);
      const { browser } = this.chromium;
      // Resumed before it is closed, because closing a paused window can leave its opener paused for ever.
      void this.chromium
        .openSession(sessionId)
        .send("Runtime.runIfWaitingForDebugger")
        .then(() => browser.send("Target.closeTarget", { targetId }));
      request?.opener.onWindowRefused?.(request);
      return;
    }
    const target: Target = { id: targetId, session: this.chromium.openSession(sessionId) };
    this.#targets.set(sessionId, target);
    if (this.#viewPort) announceWindow(this.#viewPort, targetId);
    this.#hearWindowRequests(target.session, target);
    void target.session.send("Runtime.runIfWaitingForDebugger");
    this.#onOwnTarget(target);
    this.#onOwnTarget = undefined;
  }
}
