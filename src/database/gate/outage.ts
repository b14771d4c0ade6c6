/**
 * When the disk is full, the browser refuses writes or closes the database. Dexie then opens it once more, and answers
 * every later call with the failure of that single attempt. So it is tried again here until a write succeeds.
 */
import { create } from "zustand";
import { createSignal } from "@/foundation/events/createSignal";
import { logFailure } from "@/foundation/logFailure";

const PAUSE_MILLISECONDS = 2000;

/** True as long as nothing can be stored. */
export const useIsStorageFailing = create<boolean>(() => false);

/** Sent when the database can be written again. What was pushed meanwhile is missing. */
export const storageReturned$ = createSignal();

/** Sent when the browser has refused a write for lack of room, although the database is still open. */
export const roomMissing$ = createSignal();

let isTrying = false;

/** `write` opens the database, if necessary, and stores something. It is repeated until it succeeds. */
export async function endOutage(write: () => Promise<unknown>): Promise<void> {
  if (isTrying) return;
  isTrying = true;
  for (let isOver = false; !isOver; ) {
    // Even the first attempt is delayed, because a closing database reports its end before it is closed.
    await new Promise((resolve) => setTimeout(resolve, useIsStorageFailing.getState() ? PAUSE_MILLISECONDS : 0));
    try {
      await write();
      isOver = true;
    } catch (error) {
      if (!useIsStorageFailing.getState()) logFailure("endOutage", error);
      useIsStorageFailing.setState(true);
    }
  }
  isTrying = false;
  useIsStorageFailing.setState(false);
  storageReturned$.next();
}
