import { useSyncExternalStore } from "react";
import { createSignal } from "@/foundation/events/createSignal";

const SECOND = 1000;
const MINUTE = 60_000;

const minuteChanged = createSignal();
const getMinute = () => Math.floor(Date.now() / MINUTE);
let timer: ReturnType<typeof setInterval> | undefined;

/** Looks each second, because a timer for the next full minute would stand still while the computer sleeps. */
function start(): void {
  let minute = getMinute();
  timer = setInterval(() => {
    if (minute === getMinute()) return;
    minute = getMinute();
    minuteChanged.next();
  }, SECOND);
}

function subscribe(listener: () => void): () => void {
  if (!minuteChanged.isHeard()) start();
  const unsubscribe = minuteChanged.subscribe(listener);
  return () => {
    unsubscribe();
    if (!minuteChanged.isHeard()) clearInterval(timer);
  };
}

/** A plain value that depends on the time of day. It is read again when the minute has changed. */
export const useClock = <Value extends string | boolean>(read: () => Value): Value =>
  useSyncExternalStore(subscribe, read);
