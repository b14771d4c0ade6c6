/** The copy of the session row in local storage, which can be read synchronously. */
import { SESSION_ROW_ID, SessionModel, type StoredSession } from "@/database/records/StoredSession";
import { accessorsOf } from "@/foundation/storage/entries";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { seal, unseal } from "@/foundation/storage/sealing";
import {
  getAnonymousToken,
  getAwaitedLoginRequest,
  getRefreshToken,
  getSalt,
  getToken,
  getUid,
  setAnonymousToken,
  setAwaitedLoginRequest,
  setRefreshToken,
  setSalt,
  setToken,
  setUid,
} from "@/foundation/storage/session";

/** The number of the session that the copy and all fetch cursors belong to. */
export const [getCopiedSessionNumber, setCopiedSessionNumber] = accessorsOf<number>(StorageKey.SESSION_NUMBER);

/**
 * A missing or blank token becomes null, so an unused token slot is not sealed as if it held one.
 */
export const sealToken = (token: string | undefined): string | null => (token ? seal(token) : null);
export const unsealToken = (sealed: string | null): string | undefined => (sealed ? unseal(sealed) : undefined);

export function writeLocalCopy(session: StoredSession): void {
  const token = unsealToken(session.sealed_token);
  // The token goes into one slot and the other is blanked, because `readLocalCopy` derives
  // `is_anonymous` from the slot that is filled.
  setToken(session.is_anonymous ? "" : token);
  setAnonymousToken(session.is_anonymous ? token : "");
  setRefreshToken(unsealToken(session.sealed_refresh_token));
  setUid(session.uid ?? undefined);
  setSalt(session.salt ?? undefined);
  setAwaitedLoginRequest(session.awaited_login_request ?? undefined);
  // At the next start, `alignLocalStorage` compares this number with the row's and deletes the
  // fetch progress if they differ.
  setCopiedSessionNumber(session.number);
}

/**
 * Lets the session go on when the database cannot be opened: `openInMemory` puts this row into the
 * memory store.
 */
export const readLocalCopy = (): StoredSession =>
  SessionModel.toRow({
    id: SESSION_ROW_ID,
    number: getCopiedSessionNumber(),
    uid: getUid(),
    is_anonymous: !getToken() && Boolean(getAnonymousToken()),
    sealed_token: sealToken(getToken() || getAnonymousToken()),
    sealed_refresh_token: sealToken(getRefreshToken()),
    salt: getSalt(),
    awaited_login_request: getAwaitedLoginRequest(),
  });
