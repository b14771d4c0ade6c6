/** A copy of the session that can be read synchronously. The session row of the local database is the original. */
import { ServicePath } from "@/foundation/constants/ServicePath";
import { isNotNullOrEmpty } from "@/foundation/emptiness";
import { accessorsOf, getLocalStorageItem, setLocalStorageItem } from "./entries";
import { StorageKey } from "./StorageKey";
import { isSealed, seal, unseal } from "./sealing";

function sealedAccessorsOf(key: StorageKey) {
  const write = (secret: string | undefined) => setLocalStorageItem(key, secret && seal(secret));
  const read = (): string | undefined => {
    const stored = getLocalStorageItem(key);
    if (typeof stored !== "string") return undefined;
    if (isSealed(stored)) return unseal(stored);
    if (stored !== "") write(stored);
    return stored;
  };
  return [read, write] as const;
}

export const [getToken, setToken] = sealedAccessorsOf(StorageKey.KEMA_TOKEN);
export const [getRefreshToken, setRefreshToken] = sealedAccessorsOf(StorageKey.KEMA_REFRESH_TOKEN);
export const [getTempToken, setTempToken] = sealedAccessorsOf(StorageKey.KEMA_TOKEN_TEMP);
export const [getAnonymousToken, setAnonymousToken] = sealedAccessorsOf(StorageKey.KEMA_TOKEN_ANONYMOUS);
export const [getUid, setUid] = accessorsOf<string>(StorageKey.KEMA_UID);
export const [getSalt, setSalt] = accessorsOf<string>(StorageKey.KEMA_SALT);

/** The id of the sign-in request that another device has yet to approve. */
export const [getAwaitedLoginRequest, setAwaitedLoginRequest] = accessorsOf<string>(StorageKey.AWAITED_LOGIN_REQUEST);

/** Set while the former user's database could not be erased. It survives a sign-out. */
export const [getNeedClearData, setNeedClearData] = accessorsOf<boolean>(StorageKey.NEED_CLEAR_DATA);

/** Whether somebody is signed in. A sign-in that awaits approval has a token already, but does not count. */
export const hasToken = (): boolean => isNotNullOrEmpty(getToken()) && !getAwaitedLoginRequest();

export const isMyUid = (uid: string | null | undefined): boolean => isNotNullOrEmpty(uid) && uid === getUid();

export const toUserKey = (key: string): string => `${key}_${getUid() ?? ""}`;

export const getRequestToken = (path?: string): string | undefined =>
  path === ServicePath.PASSWORD_SETUP ? getTempToken() : getToken();

export interface LoginTokens {
  token?: string;
  refresh_token?: string;
  expired_at?: string | number;
  uid?: string;
  salt?: string;
}

export function saveLoginResponse(answer: LoginTokens, isAnonymous = false): void {
  setAnonymousToken(isAnonymous ? answer.token : "");
  setToken(isAnonymous ? "" : answer.token);
  setLocalStorageItem(StorageKey.KEMA_TOKEN_EXPIRED_AT, answer.expired_at);
  if (isNotNullOrEmpty(answer.refresh_token)) setRefreshToken(answer.refresh_token);
  if (isNotNullOrEmpty(answer.uid)) setUid(answer.uid);
  if (isNotNullOrEmpty(answer.salt)) setSalt(answer.salt);
}
