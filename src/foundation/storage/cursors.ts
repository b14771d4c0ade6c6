/** How far each fetch has come. A cursor only moves forward, and has to be deleted with the rows that it covers. */
import { appStorage } from "./appStorage";
import { getLocalStorageItem, setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";
import { toUserKey } from "./session";

/** A date as the service wrote it, or milliseconds since the epoch. */
export type CursorDate = string | number;

const FETCH_PROGRESS_PREFIXES = [
  StorageKey.LAST_FETCHED_GROUP,
  StorageKey.KEMA_LAST_FETCH_MESSAGE,
  StorageKey.KEMA_NEED_FETCH_BUSINESS_CATEGORIES,
];

const read = (key: string) => getLocalStorageItem<CursorDate>(key);
const toTime = (date: CursorDate) => new Date(date).getTime();

function advance(key: string, date: CursorDate | null | undefined): void {
  if (!date || Number.isNaN(toTime(date))) return;
  const stored = read(key);
  const isAhead = stored !== undefined && toTime(stored) >= toTime(date);
  if (!isAhead) setLocalStorageItem(key, date);
}

const groupsKey = () => toUserKey(StorageKey.LAST_FETCHED_GROUP);
export const getLastFetchedGroup = () => read(groupsKey());
export const setLastFetchedGroup = (date?: CursorDate | null) => advance(groupsKey(), date);

const messagesKey = (groupId: string) => toUserKey(`${StorageKey.KEMA_LAST_FETCH_MESSAGE}_${groupId}`);
export const getLastFetchMessage = (groupId: string) => read(messagesKey(groupId));
export const setLastFetchMessage = (groupId: string, date?: CursorDate | null) => advance(messagesKey(groupId), date);
export const clearLastFetchMessage = (groupId: string) => appStorage.delete(messagesKey(groupId));

export const getNotiLatestDate = () => read(StorageKey.HOME_NOTI_LATEST_DATE);
export const setNotiLatestDate = (date?: CursorDate | null) => advance(StorageKey.HOME_NOTI_LATEST_DATE, date);

export const setNeedFetchBusinessCategories = (date?: CursorDate | null) =>
  advance(StorageKey.KEMA_NEED_FETCH_BUSINESS_CATEGORIES, date);

/** Deletes the fetch cursors of every user, so that everything is fetched again. */
export function deleteFetchProgress(): void {
  for (const key of appStorage.getAllKeys()) {
    if (FETCH_PROGRESS_PREFIXES.some((prefix) => key.startsWith(prefix))) appStorage.delete(key);
  }
}

/** For a run whose database is in memory only: deletes the stored cursors, and lets new ones end with the page. */
export function keepFetchProgressInMemory(): void {
  deleteFetchProgress();
  for (const prefix of FETCH_PROGRESS_PREFIXES) appStorage.keepInMemory(prefix);
}
