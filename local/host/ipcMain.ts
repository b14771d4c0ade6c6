/*
 * Sorts what pages send by channel, in two ways. One-way messages are events of the emitter, so a
 * channel can have several listeners, while an invocation goes to the single handler kept for its
 * channel. Its outcome, failure included, comes back as plain data.
 */
import { EventEmitter } from "node:events";
import type { WebContents } from "./WebContents";

export interface IpcMainEvent {
  sender: WebContents;
  senderFrame: { url: string; parent: null } | null;
}
export type IpcMainInvokeEvent = IpcMainEvent;

type Handler = (event: IpcMainInvokeEvent, ...values: unknown[]) => unknown;

class IpcMain extends EventEmitter<Record<string, [event: IpcMainEvent, ...values: unknown[]]>> {
  readonly #handlers = new Map<string, Handler>();

  handle(channel: string, handler: Handler): void {
    if (this.#handlers.has(channel)) throw new Error(`Attempted to register a second handler for '${channel}'`);
    this.#handlers.set(channel, handler);
  }

  /** Puts Electron's prefix before an error's message, so that no page comes to rely on the bare message. */
  async invoke(channel: string, event: IpcMainEvent, values: unknown[]): Promise<{ value?: unknown; error?: string }> {
    try {
      const handler = this.#handlers.get(channel);
      if (!handler) throw new Error(`No handler registered for '${channel}'`);
      // Awaited inside the `try`, so a rejection is caught like a throw.
      return { value: await handler(event, ...values) };
    } catch (error) {
      return { error: `Error invoking remote method '${channel}': ${error}` };
    }
  }
}

export const ipcMain = new IpcMain();
