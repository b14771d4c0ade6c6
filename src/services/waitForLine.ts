import { isInternetReachable } from "@/foundation/sessionGlobals";
import { waitFor } from "@/foundation/waitFor";
import { getSocketState, SocketState } from "./socket/SocketState";

/** In milliseconds. */
const LINE_PATIENCE = 60_000;

export const isOnline = (): boolean => isInternetReachable() && getSocketState() === SocketState.REGISTERED;

/** Shared by all that wait, so that a line that stays away costs them one minute together. */
let lineReturn: Promise<void> | undefined;

const forgetReturn = (): void => {
  lineReturn = undefined;
};

export async function waitForLine(): Promise<void> {
  if (isOnline()) return forgetReturn();
  lineReturn ??= waitFor(isOnline, LINE_PATIENCE).then(forgetReturn, () => {});
  await lineReturn;
}
