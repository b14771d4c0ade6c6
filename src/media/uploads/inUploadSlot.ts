import { isOnline, waitForLine } from "@/services/waitForLine";

/**
 * The browser opens at most six connections to one host. If uploads used all of them, texts and fetches would have to
 * wait, and a seventh file would time out before its first byte.
 */
const SLOTS = 4;

let running = 0;
const waiting: (() => void)[] = [];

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
