/**
 * The browser opens six connections to one host. Were they all taken by uploads, texts and fetches would wait behind
 * them, and a seventh file would run out of time before its first byte.
 */
const SLOTS = 4;

let running = 0;
const waiting: (() => void)[] = [];

/** Runs the upload when a slot is free, in the order of asking. */
export async function inUploadSlot<Result>(upload: () => Promise<Result>): Promise<Result> {
  if (running < SLOTS) running++;
  else await new Promise<void>((resume) => waiting.push(resume));
  try {
    return await upload();
  } finally {
    const next = waiting.shift();
    if (next) next();
    else running--;
  }
}
