import { createSignal } from "./events/createSignal";

/** Given when the window is about to close, before it waits for anything. */
export const closing$ = createSignal();

/** Work that the closing of the window waits for, because it holds what the user entered and has yet to write it. */
const unfinished = new Set<Promise<unknown>>();

export function holdClosing<Result>(work: Promise<Result>): Promise<Result> {
  unfinished.add(work);
  return work.finally(() => unfinished.delete(work));
}

export const heldWorkDone = (): Promise<unknown> => Promise.allSettled(unfinished);
