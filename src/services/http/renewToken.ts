/** Replaces an expired access token. All callers, in all windows, share one request. Only a refusal ends the session. */
import { readSessionTokens, renewSession } from "@/database/session/session";
import { ServicePath } from "@/foundation/constants/ServicePath";
import { AppEvent } from "@/foundation/events/AppEvent";
import { createSignal } from "@/foundation/events/createSignal";
import { eventBus } from "@/foundation/events/eventBus";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { getRefreshToken, getToken, type LoginTokens, setRefreshToken, setToken } from "@/foundation/storage/session";
import { translator } from "@/locales/translator";
import { ApiError, getErrorCode, isBlockingError } from "./ApiError";
import { getServiceUrl, ServiceName } from "./addresses";
import { ResponseCode } from "./ResponseCode";
import { assertSameSession, createNetworkError, sendRequest } from "./sendRequest";

const TRIES = 3;

/** Sent before and after a renewal: the requests that have met an expired token take three times as long. */
export const renewing$ = createSignal();

let pendingRefresh: { sessionNumber: number; done: Promise<void> } | undefined;
let refusedSessionNumber: number | undefined;

export const wasSessionRefused = (sessionNumber: number): boolean => refusedSessionNumber === sessionNumber;

const createExpiredError = () =>
  new ApiError(translator.t("msg_token_expired_please_login_again"), { code: ResponseCode.UNAUTHORIZED });

/** Whether the service has refused the token. Any other HTTP status may come from a proxy. */
function isTokenRefused(error: unknown): boolean {
  if (!(error instanceof ApiError) || error.code === undefined) return false;
  return error.status ? error.status === ResponseCode.UNAUTHORIZED : error.code >= 400 && error.code < 500;
}

async function getAccessToken(sessionNumber: number): Promise<void> {
  const url = getServiceUrl(ServiceName.AUTH, ServicePath.TOKEN_REFRESH);
  const answer = await sendRequest({ url, body: {}, token: getRefreshToken(), sessionNumber });
  const { token, refresh_token }: LoginTokens = answer ?? {};
  if (!token) throw new ApiError();
  await renewSession({ token, refresh_token }, sessionNumber);
}

/**
 * A refresh token can be used once, and another window may just have used it. Then the pair that it has stored is taken.
 */
async function takeRenewed(expiredToken: string | undefined, sessionNumber: number): Promise<boolean> {
  // While nothing can be read, as on a full disk, no other window has stored anything either.
  const stored = await readSessionTokens().catch(() => ({ token: expiredToken, refresh_token: undefined }));
  assertSameSession(sessionNumber);
  if (!stored) throw new SessionEndedError();
  if (!stored.token || stored.token === expiredToken) return false;
  setRefreshToken(stored.refresh_token);
  setToken(stored.token);
  return true;
}

function refuseSession(sessionNumber: number): never {
  refusedSessionNumber = sessionNumber;
  eventBus.emit(AppEvent.ACTION_LOGOUT, { key: "LOGOUT" });
  throw createExpiredError();
}

async function renew(expiredToken: string | undefined, sessionNumber: number): Promise<void> {
  // With a full disk, only local storage has the pair that another window has got meanwhile.
  if (getToken() !== expiredToken || (await takeRenewed(expiredToken, sessionNumber))) return;
  let blockingCode: number | undefined;
  for (let tries = 0; tries < TRIES; tries++) {
    try {
      return await getAccessToken(sessionNumber);
    } catch (error) {
      if (error instanceof SessionEndedError) throw error;
      if (isTokenRefused(error)) refuseSession(sessionNumber);
      if (isBlockingError(error)) blockingCode = getErrorCode(error);
    }
  }
  // The code tells callers not to navigate away from the maintenance or update screen.
  throw createNetworkError(blockingCode);
}

/** Only one window renews at a time: of two pairs from one refresh token, the service may accept only the later one. */
const renewInTurn = (expiredToken: string | undefined, sessionNumber: number): Promise<void> =>
  navigator.locks.request("quillet-renewal", () => renew(expiredToken, sessionNumber));

/** Resolves when a newer token than `expiredToken` is stored. */
export async function renewToken(expiredToken: string | undefined, sessionNumber: number): Promise<void> {
  assertSameSession(sessionNumber);
  if (wasSessionRefused(sessionNumber)) throw createExpiredError();
  if (pendingRefresh?.sessionNumber === sessionNumber) return pendingRefresh.done;
  if (getToken() !== expiredToken) return;

  const renewal = { sessionNumber, done: renewInTurn(expiredToken, sessionNumber) };
  pendingRefresh = renewal;
  renewing$.next();
  try {
    await renewal.done;
  } finally {
    if (pendingRefresh === renewal) pendingRefresh = undefined;
    renewing$.next();
  }
}
