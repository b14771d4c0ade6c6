import { appStorage } from "./appStorage";
import { StorageKey } from "./StorageKey";

const KEPT_PREFIXES = [
  StorageKey.KEMA_LANGUAGE,
  StorageKey.FONT_SIZE,
  StorageKey.LAST_CHANNEL_TAB_INDEX,
  StorageKey.NEED_CLEAR_DATA,
  StorageKey.APP_VERSION,
  StorageKey.APP_LAST_VERSION,
  "URI_CACHE_",
];

/** Deletes every key, whoever wrote it, except those that belong to the installation. */
export function clearStorageOnLogout(): void {
  for (const key of appStorage.getAllKeys()) {
    if (!KEPT_PREFIXES.some((prefix) => key.startsWith(prefix))) appStorage.delete(key);
  }
}
