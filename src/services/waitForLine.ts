import { heldWorkDone, isClosing } from "@/foundation/closing";
import { delay } from "@/foundation/delay";
import { isInternetReachable } from "@/foundation/sessionGlobals";
import { waitFor } from "@/foundation/waitFor";
import { getSocketState, SocketState } from "./socket/SocketState";

/** In milliseconds. */
const LINE_PATIENCE = 60_000;
const PATIENCE_AT_SIGN_OUT = 2000;

export const isOnline = (): boolean => isInternetReachable() && getSocketState() === SocketState.REGISTERED;

let isSigningOut = false;

/** A closing window or session has no time to wait, and requests may get through before the socket is back. */
const isOver = (): boolean => isOnline() || isClosing() || isSigningOut;

/** Shared by all that wait, so that a line that stays away costs them one minute together. */
let lineReturn: Promise<void> | undefined;

const forgetReturn = (): void => {
  lineReturn = undefined;
};

export async function waitForLine(): Promise<void> {
  if (isOver()) return forgetReturn();
  lineReturn ??= waitFor(isOver, LINE_PATIENCE).then(forgetReturn, () => {});
  await lineReturn;
}

/** For a sign-out: what waits for the line goes out now, because it is erased afterwards. */
export async function sendWaiting(): Promise<void> {
  if (!lineReturn) return;
  isSigningOut = true;
  await Promise.race([heldWorkDone(), delay(PATIENCE_AT_SIGN_OUT)]);
  isSigningOut = false;
}
