/** Starts Chromium and speaks its debugging protocol over two pipes: JSON texts, each ended by a zero byte. */
import { spawn } from "node:child_process";
import { EventEmitter } from "node:events";
import type { Readable, Writable } from "node:stream";
import type { CDPSession } from "playwright-core";
import type { Ending } from "./explainFailedStart";

/** A debugging session with the browser or with one of its windows. Playwright only lends the protocol's types. */
export type Session = Pick<CDPSession, "send" | "on">;

interface Message {
  id?: number;
  result?: unknown;
  error?: { message: string };
  method?: string;
  params?: unknown;
  sessionId?: string;
}

const BROWSER_SESSION = "";
/** How much of the browser's error output is kept, to explain a failed start. */
const KEPT_OUTPUT_LENGTH = 20_000;
const WINDOW_IS_GONE =
  /Session with given id|Target crashed|Not attached to an active page|No target with given id|window not found/;

export class Chromium {
  readonly processId: number | undefined;
  readonly ended: Promise<Ending>;
  readonly browser: Session;
  readonly #commands: Writable;
  readonly #sessions = new Map<string, EventEmitter>();
  readonly #waiting = new Map<number, { resolve(result: unknown): void; reject(error: Error): void }>();
  #lastId = 0;

  constructor(program: string, options: readonly string[]) {
    const child = spawn(program, ["--remote-debugging-pipe", ...options], {
      stdio: ["ignore", "ignore", "pipe", "pipe", "pipe"],
      // In a process group of its own, it is not killed by Ctrl+C. We close it in order, so that it saves its storage.
      detached: process.platform !== "win32",
    });
    this.processId = child.pid;
    let output = "";
    child.stderr?.setEncoding("utf8").on("data", (chunk: string) => {
      if (output.length < KEPT_OUTPUT_LENGTH) output += chunk;
    });
    this.ended = new Promise((resolve) =>
      child
        .on("error", ({ message }) => resolve({ code: null, signal: null, output: message }))
        .on("exit", (code, signal) => resolve({ code, signal, output })),
    );
    // A broken pipe means that the browser has ended, which `ended` reports.
    this.#commands = (child.stdio[3] as Writable).on("error", () => undefined);
    const answers = (child.stdio[4] as Readable).on("error", () => undefined);
    let rest = "";
    answers.setEncoding("utf8").on("data", (chunk: string) => {
      const texts = chunk.split("\0");
      texts[0] = rest + texts[0];
      rest = texts.pop() ?? "";
      for (const text of texts) this.#receive(JSON.parse(text));
    });
    this.browser = this.openSession(BROWSER_SESSION);
    this.browser.on("Target.detachedFromTarget", ({ sessionId }) => this.#sessions.delete(sessionId));
  }

  openSession(sessionId: string): Session {
    const events = new EventEmitter().setMaxListeners(0);
    this.#sessions.set(sessionId, events);
    const send = (method: string, params?: object) =>
      new Promise((resolve, reject) => {
        const id = ++this.#lastId;
        this.#waiting.set(id, { resolve, reject });
        this.#commands.write(`${JSON.stringify({ id, method, params, sessionId: sessionId || undefined })}\0`);
      });
    return Object.assign(events, { send }) as unknown as Session;
  }

  #receive({ id, result, error, method = "", params, sessionId = BROWSER_SESSION }: Message): void {
    if (id === undefined) {
      this.#sessions.get(sessionId)?.emit(method, params);
      return;
    }
    const waiting = this.#waiting.get(id);
    this.#waiting.delete(id);
    if (!error) waiting?.resolve(result);
    // Calls to a window that has closed stay pending on purpose: no caller has to handle that error.
    else if (!WINDOW_IS_GONE.test(error.message)) waiting?.reject(new Error(error.message));
  }
}
