/*
 * Keeps facts about the user in local storage. The badge count lies under a key that ends in the
 * stored user id; the other values have one key each, shared by all users.
 */
import { accessorsOf, getLocalStorageItem, setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";
import { toUserKey } from "./session";

/**
 * Writing undefined through these setters leaves an entry without a value, which reads back as
 * undefined.
 */
export const [getUserName, setUserName] = accessorsOf<string>(StorageKey.KEMA_USER_NAME);
export const [getMyCountry, setMyCountry] = accessorsOf<string>(StorageKey.KEMA_MY_COUNTRY);
export const [getReferralCode, setReferralCode] = accessorsOf<string>(StorageKey.REFERRAL_CODE);

/**
 * A missing link overwrites the former one with an empty text instead of keeping it.
 */
export const setDynamicLink = (link?: string | null): void =>
  setLocalStorageItem(StorageKey.KEMA_DYNAMIC_LINK, link ?? "");
export const setReferralLink = (link?: string | null): void =>
  setLocalStorageItem(StorageKey.KEMA_REFERRAL_LINK, link ?? "");

/** Without a category, forgets the choice. */
export const setHomeCategorySelected = (category?: string): void =>
  setLocalStorageItem(StorageKey.HOME_CATEGORY_SELECTED, category);

/** The number of unseen notifications. */
export const getHomeBadge = (): number => getLocalStorageItem<number>(toUserKey(StorageKey.HOME_BADGE)) ?? 0;
/**
 * The user id has to be stored first: the key is built at each call, so a count saved before
 * setUid is not found after it.
 */
export const setHomeBadge = (count: number): void => setLocalStorageItem(toUserKey(StorageKey.HOME_BADGE), count);

/** What the user last searched for among businesses, newest first. */
export const setRecentlyResearch = (terms: readonly string[]): void =>
  setLocalStorageItem(StorageKey.KEMA_RECENTLY_RESEARCH, terms);
