import { getLocalStorageItem, setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";

const HEADER_LANGUAGES = new Map([
  ["vi", "vi"],
  ["en", "en"],
  ["ko", "ko"],
  ["cn", "cn"],
  // The service keeps the texts under review beneath the codes of languages that it does not offer.
  ["en_dev", "ug"],
  ["vi_dev", "ur"],
  ["ko_dev", "uz"],
  ["cn_dev", "udm"],
]);

export function getStoredLanguage(): string {
  const stored = getLocalStorageItem(StorageKey.KEMA_LANGUAGE);
  return (typeof stored === "string" && stored) || "en";
}

export const setStoredLanguage = (language: string): void => setLocalStorageItem(StorageKey.KEMA_LANGUAGE, language);

/** The value of the "Accept-Language" header. */
export const getHeaderLanguage = (): string => HEADER_LANGUAGES.get(getStoredLanguage()) ?? "ko";
