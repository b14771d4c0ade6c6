/** Begins, renews and ends the session. Each change is stored in the session row first, then in local storage. */
import { database } from "@/database/database";
import { storageReturned$ } from "@/database/gate/outage";
import { tableOf, transact } from "@/database/gate/store";
import { SESSION_ROW_ID, SessionModel, type StoredSession } from "@/database/records/StoredSession";
import { logFailure } from "@/foundation/logFailure";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { clearStorageOnLogout } from "@/foundation/storage/clearStorageOnLogout";
import {
  getNeedClearData,
  getRefreshToken,
  type LoginTokens,
  saveLoginResponse,
  setRefreshToken,
  setToken,
} from "@/foundation/storage/session";
import { sealToken, unsealToken, writeLocalCopy } from "./localCopy";
import { nextSessionNumber, readSessionRow, resetDatabase } from "./resetDatabase";
import { getSessionNumber, setSessionNumber } from "./sessionNumber";

let turn: Promise<unknown> = Promise.resolve();

/** Sign-ins and sign-outs run one after the other. */
function inTurn(work: () => Promise<void>): Promise<void> {
  const done = turn.then(work, work);
  turn = done;
  return done;
}

async function putSessionRow(session: Partial<StoredSession>): Promise<StoredSession> {
  const row = SessionModel.toRow({ ...session, id: SESSION_ROW_ID });
  await tableOf(SessionModel).put(row);
  return row;
}

export interface SessionOptions {
  isAnonymous?: boolean;
  /** Set when another device has to approve the sign-in: the user id that the approval will contain. */
  awaitedLoginRequest?: string;
}

/** First erases all rows, unless they belong to the same user. If that fails, it rejects and nobody is signed in. */
export const beginSession = (answer: LoginTokens, options: SessionOptions = {}): Promise<void> =>
  inTurn(async () => {
    const uid = answer.uid || options.awaitedLoginRequest;
    const former = await readSessionRow();
    const isSameUser = Boolean(uid) && former?.uid === uid && !getNeedClearData();
    if (!isSameUser) {
      await resetDatabase();
      if (former?.uid) clearStorageOnLogout();
    }

    const kept = isSameUser ? former : undefined;
    const session = await transact("rw", [SessionModel], async () =>
      putSessionRow({
        number: nextSessionNumber(await readSessionRow()),
        uid,
        is_anonymous: options.isAnonymous,
        sealed_token: sealToken(answer.token),
        sealed_refresh_token: sealToken(answer.refresh_token) ?? kept?.sealed_refresh_token,
        salt: answer.salt || kept?.salt,
        awaited_login_request: options.awaitedLoginRequest,
      }),
    );
    setSessionNumber(session.number);
    saveLoginResponse(answer, options.isAnonymous);
    writeLocalCopy(session);
  });

async function changeSession(change: Partial<StoredSession>, sessionNumber: number): Promise<void> {
  const session = await database.write(
    [],
    async () => {
      const stored = await readSessionRow();
      if (!stored) throw new SessionEndedError();
      return putSessionRow({ ...stored, ...change });
    },
    sessionNumber,
  );
  if (sessionNumber !== getSessionNumber()) throw new SessionEndedError();
  writeLocalCopy(session);
}

interface RenewedTokens {
  token: string;
  refresh_token?: string;
}

/** The renewed tokens that could not be stored yet. Losing them would end the session, since the old ones are used. */
let unstored: { tokens: RenewedTokens; sessionNumber: number } | undefined;

const getUnstored = () => (unstored?.sessionNumber === getSessionNumber() ? unstored.tokens : undefined);

/** Without a new refresh token, the stored one is kept. Rejects with `SessionEndedError` if the session has ended. */
export async function renewSession(tokens: RenewedTokens, sessionNumber = getSessionNumber()): Promise<void> {
  const { token, refresh_token = getUnstored()?.refresh_token } = tokens;
  try {
    await changeSession(
      { sealed_token: sealToken(token), ...(refresh_token && { sealed_refresh_token: sealToken(refresh_token) }) },
      sessionNumber,
    );
    unstored = undefined;
  } catch (error) {
    if (error instanceof SessionEndedError || sessionNumber !== getSessionNumber()) throw error;
    logFailure("renewSession", error);
    unstored = { tokens: { token, refresh_token }, sessionNumber };
    setToken(token);
    if (refresh_token) setRefreshToken(refresh_token);
  }
}

storageReturned$.subscribe(() => {
  const tokens = getUnstored();
  if (tokens) void renewSession(tokens);
});

/** Call it when the awaited approval has come. From then on, the user counts as signed in. */
export const approveSession = (): Promise<void> => changeSession({ awaited_login_request: null }, getSessionNumber());

/** Call it when the user signs out. Should the app be killed before `endSession`, the next start erases everything. */
export const markSessionEnding = (): Promise<void> => changeSession({ is_ending: true }, getSessionNumber());

/** Reads the stored tokens, which another window may have renewed. Returns nothing if the session has ended. */
export async function readSessionTokens(): Promise<Pick<LoginTokens, "token" | "refresh_token"> | undefined> {
  const tokens = getUnstored();
  if (tokens) return { refresh_token: getRefreshToken(), ...tokens };
  const session = await readSessionRow();
  if (!session || session.is_ended || session.number !== getSessionNumber()) return undefined;
  return { token: unsealToken(session.sealed_token), refresh_token: unsealToken(session.sealed_refresh_token) };
}

/**
 * Erases all rows and the user's part of local storage. The session number changes at once, so everything under way is
 * dropped. Rejects when the rows could not be erased; the next sign-in or start then erases them.
 */
export function endSession(): Promise<void> {
  setSessionNumber(getSessionNumber() + 1);
  return inTurn(() => resetDatabase().finally(clearStorageOnLogout));
}
