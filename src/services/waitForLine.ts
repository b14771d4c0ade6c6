import { isClosing } from "@/foundation/closing";
import { isInternetReachable } from "@/foundation/sessionGlobals";
import { waitFor } from "@/foundation/waitFor";
import { getSocketState, SocketState } from "./socket/SocketState";

/** In milliseconds. */
const LINE_PATIENCE = 60_000;

export const isOnline = (): boolean => isInternetReachable() && getSocketState() === SocketState.REGISTERED;

/** A closing window or session has no time to wait, and requests may get through before the socket is back. */
const isOver = (): boolean => isOnline() || isClosing() || getSocketState() === SocketState.DISCONNECTED;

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
