import { appStorage } from "./appStorage";

interface StoredEntry {
  value?: unknown;
  /** Milliseconds since the epoch; null for a value that never expires. */
  expiry: number | null;
}

export function setLocalStorageItem(key: string, value: unknown, timeToLive?: number): void {
  const entry: StoredEntry = { value, expiry: timeToLive ? Date.now() + timeToLive : null };
  appStorage.set(key, JSON.stringify(entry));
}

function parseEntry(text: string): Partial<StoredEntry> {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return { value: text };
  }
}

/** Never throws: a text that is not JSON is returned as it is. `Value` is the type that the key's writer stores. */
export function getLocalStorageItem<Value>(key: string): Value | undefined {
  const text = appStorage.getString(key);
  if (!text) return undefined;

  const { value, expiry } = parseEntry(text);
  if (typeof expiry === "number" && expiry !== 0 && Date.now() > expiry) {
    appStorage.delete(key);
    return undefined;
  }
  return value as Value | undefined;
}

/** The reader and the writer of one key. */
export const accessorsOf = <Value>(key: string) =>
  [() => getLocalStorageItem<Value>(key), (value: Value | undefined) => setLocalStorageItem(key, value)] as const;
