import type { WorldEvents } from "./worldMessages";

/**
 * Rebuilds in the page's own world what the bridge script exposes. Values cross as copies, as they do in Electron.
 * It is sent to the page as text, so it can use nothing from outside itself.
 */
export function pageWorld(): void {
  if (window !== top) return;
  const callbacks: ((...values: unknown[]) => void)[] = [];
  const promises = new Map<number, PromiseWithResolvers<unknown>>();
  let returned: WorldEvents["return"] = {};

  const on = <Name extends keyof WorldEvents>(name: Name, act: (detail: WorldEvents[Name]) => void) =>
    addEventListener(`host:${name}`, (event) => {
      event.stopImmediatePropagation();
      if (event instanceof CustomEvent) act(event.detail);
    });

  const pack = (value: unknown) =>
    typeof value === "function" ? { callback: callbacks.push((...values) => value(...values)) - 1 } : { value };

  function call(member: string, values: unknown[]): unknown {
    const detail: WorldEvents["call"] = structuredClone({ member, values: values.map(pack) });
    dispatchEvent(new CustomEvent("host:call", { detail }));
    if (returned.error !== undefined) throw new Error(returned.error);
    if (returned.promise === undefined) return returned.value;
    const later = Promise.withResolvers<unknown>();
    promises.set(returned.promise, later);
    return later.promise;
  }

  on("expose", ({ name, members }) => {
    const entries = members.map((member) => [member, (...values: unknown[]) => call(member, values)]);
    Object.defineProperty(window, name, { value: Object.freeze(Object.fromEntries(entries)), enumerable: true });
  });
  on("return", (detail) => {
    returned = detail;
  });
  on("settle", ({ promise, error, value }) => {
    if (error === undefined) promises.get(promise)?.resolve(value);
    else promises.get(promise)?.reject(new Error(error));
    promises.delete(promise);
  });
  on("callback", ({ callback, values }) => callbacks[callback]?.(...values));

  // In Electron, `open` returns null for a refused window; "noopener" gives the same result. Without it, the page would
  // also freeze while the new window waits for its debugger, and for ever if that window is closed first.
  const openWindow = window.open;
  // The features are kept, because the host opens its own windows through this too: without them they would be tabs.
  window.open = (address, _name, features = "") => openWindow(address, "", `${features},noopener`);

  // The remote view sends each key's letter by itself, also when the page has prevented the key: without this, Enter
  // would send a message and leave a blank line behind.
  let lastKey: Event | undefined;
  const remember = (event: Event) => {
    lastKey = event;
  };
  addEventListener("keydown", remember, true);
  addEventListener("keypress", (event) => lastKey?.defaultPrevented && event.preventDefault(), true);

  // Electron has no context menu of its own.
  addEventListener("contextmenu", (event) => event.preventDefault());
}
