/**
 * Gives a Map in memory and a browser Storage object the same interface, so that callers can use
 * either. In both, a missing key reads as undefined.
 */
export interface KeyValueStore {
  getString(key: string): string | undefined;
  set(key: string, text: string): void;
  delete(key: string): void;
  getAllKeys(): string[];
}

export function createMemoryStore(): KeyValueStore {
  const texts = new Map<string, string>();
  return {
    getString: (key) => texts.get(key),
    set: (key, text) => void texts.set(key, text),
    delete: (key) => void texts.delete(key),
    getAllKeys: () => [...texts.keys()],
  };
}

export const createPageStore = (storage: Storage): KeyValueStore => ({
  // getItem returns null for a missing key. Only that becomes undefined; a stored empty text stays
  // as it is.
  getString: (key) => storage.getItem(key) ?? undefined,
  // setItem throws when the quota is exceeded, and the error reaches the caller.
  set: (key, text) => storage.setItem(key, text),
  delete: (key) => storage.removeItem(key),
  getAllKeys: () => Object.keys(storage),
});
