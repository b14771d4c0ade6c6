/*
 * Remembers the download paths and what to open afterwards, as entries without expiry.
 */
import { accessorsOf, getLocalStorageItem, setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";

/** What is opened when a download has finished. */
export type OpenOption = "FOLDER" | "FILE";

/** Inside the profile. */
export const DEFAULT_FOLDER_NAME = "QuilletFile";

/**
 * Undefined until written; no reader here falls back to DEFAULT_FOLDER_NAME.
 */
export const [getDefaultPath, setDefaultPath] = accessorsOf<string>(StorageKey.DEFAULT_PATH);
export const [getRecentPath, setRecentPath] = accessorsOf<string>(StorageKey.RECENT_PATH);

/**
 * The stored text is not checked against OpenOption.
 */
export const getOpenOption = (): OpenOption => getLocalStorageItem<OpenOption>(StorageKey.OPEN_OPTION) ?? "FOLDER";
export const setOpenOption = (option: OpenOption): void => setLocalStorageItem(StorageKey.OPEN_OPTION, option);
