import { isInternetReachable } from "@/foundation/sessionGlobals";
import { waitFor } from "@/foundation/waitFor";
import { getSocketState, SocketState } from "@/services/socket/SocketState";

/**
 * The browser opens at most six connections to one host. If uploads used all of them, texts and fetches would have to
 * wait, and a seventh file would time out before its first byte.
 */
const SLOTS = 4;

/** In milliseconds. */
const LINE_PATIENCE = 60_000;

let running = 0;
const waiting: (() => void)[] = [];

const isOnline = (): boolean => isInternetReachable() && getSocketState() === SocketState.REGISTERED;

/** Shared by all uploads, so that a line that stays away costs them one minute together. */
let lineReturn: Promise<void> | undefined;

const forgetReturn = (): void => {
  lineReturn = undefined;
};

async function waitForLine(): Promise<void> {
  if (isOnline()) return forgetReturn();
  lineReturn ??= waitFor(isOnline, LINE_PATIENCE).then(forgetReturn, () => {});
  await lineReturn;
}

/** Runs the upload when a slot is free, in the order of the calls, and waits if the line has broken since the call. */
export async function inUploadSlot<Result>(upload: () => Promise<Result>): Promise<Result> {
  const wasOnline = isOnline();
  if (running < SLOTS) running++;
  else await new Promise<void>((resume) => waiting.push(resume));
  try {
    if (wasOnline) await waitForLine();
    return await upload();
  } finally {
    const next = waiting.shift();
    if (next) next();
    else running--;
  }
}
