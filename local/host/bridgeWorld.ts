/*
 * Runs beside the page and joins it to the main process. Calls from the page arrive as `host:call`
 * events and are answered by a `return` event before the page's own dispatch ends; promised
 * results follow later as `settle`. What the bridge script sends or invokes goes to `hostSend` as
 * JSON, and `hostReceive` takes messages and answers from the other side. Pending invocations and
 * promised results draw their ids from one counter.
 */
import type { MessageFromHost, MessageToHost, WorldEvents } from "./worldMessages";

declare const hostSend: (message: string) => void;

type Callback = (...values: unknown[]) => unknown;

/**
 * Gives the bridge script its `require("electron")`, in a world that the page cannot reach.
 * It is sent to the page as text, so it can use nothing from outside itself.
 */
export function bridgeWorld(bridgeScript: (require: (name: string) => unknown) => void): void {
  if (window !== top) return;
  const listeners: { channel: string; listener: Callback }[] = [];
  const invocations = new Map<number, PromiseWithResolvers<unknown>>();
  let lastId = 0;

  const post = (message: MessageToHost) => hostSend(JSON.stringify(message));
  const tell = <Name extends keyof WorldEvents>(name: Name, detail: WorldEvents[Name]) =>
    void dispatchEvent(new CustomEvent(`host:${name}`, { detail }));
  // Read anew for each message, since the address and the window's place can change.
  const sender = () => ({ url: location.href, place: { x: screenX, y: screenY } });
  const describe = (error: unknown) => (error instanceof Error ? error.message : String(error));

  const ipcRenderer = {
    on: (channel: string, listener: Callback) => void listeners.push({ channel, listener }),
    send: (channel: string, ...values: unknown[]) => post({ kind: "send", channel, values, ...sender() }),
    invoke(channel: string, ...values: unknown[]) {
      const later = Promise.withResolvers<unknown>();
      // Stored before the post, so the entry exists whenever the answer comes.
      invocations.set(++lastId, later);
      post({ kind: "invoke", channel, values, id: lastId, ...sender() });
      return later.promise;
    },
  };

  function serve(members: Record<string, Callback>, { member, values }: WorldEvents["call"]): WorldEvents["return"] {
    // Functions cannot be cloned between the worlds, so `{ callback: 2 }` becomes a function that
    // sends its arguments back under number 2 and returns nothing.
    const unpacked = values.map((packed) =>
      "callback" in packed
        ? (...given: unknown[]) => tell("callback", { callback: packed.callback, values: given })
        : packed.value,
    );
    try {
      const result = members[member]?.(...unpacked);
      if (!(result instanceof Promise)) return { value: result };
      const promise = ++lastId;
      // Neither reaction can run before the page has stored its promise under this id, since they
      // wait until the page's synchronous call is over.
      result.then(
        (value) => tell("settle", { promise, value }),
        (error) => tell("settle", { promise, error: describe(error) }),
      );
      return { promise };
    } catch (error) {
      return { error: describe(error) };
    }
  }

  const contextBridge = {
    exposeInMainWorld(name: string, members: Record<string, Callback>) {
      addEventListener("host:call", (event) => {
        if (event instanceof CustomEvent) tell("return", serve(members, event.detail));
      });
      tell("expose", { name, members: Object.keys(members) });
    },
  };

  function hostReceive(message: MessageFromHost): void {
    if (message.kind === "send") {
      // A copy, so that a listener added meanwhile first hears the next message.
      for (const { channel, listener } of [...listeners])
        if (channel === message.channel) listener({}, ...message.values);
      return;
    }
    if (message.error === undefined) invocations.get(message.id)?.resolve(message.value);
    else invocations.get(message.id)?.reject(new Error(message.error));
    invocations.delete(message.id);
  }

  Object.assign(globalThis, { hostReceive });
  addEventListener("resize", () => post({ kind: "resize" }));
  bridgeScript((name) => {
    if (name !== "electron") throw new Error(`module not found: ${name}`);
    return { contextBridge, ipcRenderer };
  });
}
