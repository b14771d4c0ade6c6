import { createSignal } from "@/foundation/events/createSignal";
import { createMemoryStore, createPageStore } from "./KeyValueStore";

const pageStorage = globalThis.window?.localStorage;
const lasting = pageStorage ? createPageStore(pageStorage) : createMemoryStore();
const passing = createMemoryStore();
const passingPrefixes = new Set<string>();
const changes = createSignal<string>();

const storeOf = (key: string) => ([...passingPrefixes].some((prefix) => key.startsWith(prefix)) ? passing : lasting);

globalThis.window?.addEventListener?.("storage", ({ key }) => {
  if (key !== null) changes.next(key);
});

export const appStorage = {
  getString: (key: string): string | undefined => storeOf(key).getString(key),

  set(key: string, text: string): void {
    storeOf(key).set(key, text);
    changes.next(key);
  },

  delete(key: string): void {
    passing.delete(key);
    lasting.delete(key);
    changes.next(key);
  },

  getAllKeys: (): string[] => [...new Set([...lasting.getAllKeys(), ...passing.getAllKeys()])],

  /** From now on, values whose key has this prefix are kept in memory and end with the page. */
  keepInMemory(prefix: string): void {
    passingPrefixes.add(prefix);
  },

  /** Hears the keys that this window or another one changes. Returns the function that ends the subscription. */
  addListener: changes.subscribe,
};
