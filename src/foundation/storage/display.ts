/*
 * Keeps display settings as entries without expiry; the two numbers read as 1 until one is stored.
 */
import { accessorsOf, getLocalStorageItem, setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";

export const getFontScale = (): number => getLocalStorageItem<number>(StorageKey.FONT_SIZE) ?? 1;
export const saveFontScale = (scale: number): void => setLocalStorageItem(StorageKey.FONT_SIZE, scale);

/** The number of chat windows side by side. */
export const loadWindowCount = (): number => getLocalStorageItem<number>(StorageKey.WINDOW_COUNT) ?? 1;
export const saveWindowCount = (count: number): void => setLocalStorageItem(StorageKey.WINDOW_COUNT, count);

/**
 * Unlike the numbers above, both of these read as undefined until written.
 */
export const [getLastFolderId, setLastFolderId] = accessorsOf<string>(StorageKey.LAST_CHANNEL_TAB_INDEX);
/**
 * The LOCATION key holds a boolean here, not a place.
 */
export const [getTranslationExpanded, setTranslationExpanded] = accessorsOf<boolean>(StorageKey.LOCATION);
