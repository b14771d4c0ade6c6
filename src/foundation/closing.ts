import { createSignal } from "./events/createSignal";

/** Sent when the window is about to close, before it waits for unfinished work. */
export const closing$ = createSignal();

let hasBegun = false;
closing$.subscribe(() => {
  hasBegun = true;
});

/** A page that closes never comes back. */
export const isClosing = (): boolean => hasBegun;

/** Keeps the promises that it is given until they have settled. */
function createWaitingRoom() {
  const unfinished = new Set<Promise<unknown>>();
  function hold<Result>(work: Promise<Result>): Promise<Result> {
    unfinished.add(work);
    return work.finally(() => unfinished.delete(work));
  }
  async function done(): Promise<void> {
    // What ends may have begun more, such as the next text of a chat.
    while (unfinished.size > 0) await Promise.allSettled(unfinished);
  }
  return { hold, done };
}

const requests = createWaitingRoom();
const saves = createWaitingRoom();
const writes = createWaitingRoom();

/** For a request with something that the user entered. The closing window waits for it, but not long. */
export const holdClosing = requests.hold;
export const heldWorkDone = requests.done;

/** For the save of a form, also of one that the user has left. The closing window waits for it for half a minute. */
export const finishBeforeClosing = saves.hold;
export const heldSavesDone = saves.done;

/** For work that stores on this device what the user entered. The closing window waits until it is done. */
export const storeBeforeClosing = writes.hold;
export const heldWritesDone = writes.done;
