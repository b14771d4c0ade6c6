import { createSignal } from "./events/createSignal";

/** Sent when the window is about to close, before it waits for unfinished work. */
export const closing$ = createSignal();

/** What the closing window waits for: work that has yet to write something that the user entered. */
const unfinished = new Set<Promise<unknown>>();

export function holdClosing<Result>(work: Promise<Result>): Promise<Result> {
  unfinished.add(work);
  return work.finally(() => unfinished.delete(work));
}

export const heldWorkDone = (): Promise<unknown> => Promise.allSettled(unfinished);
