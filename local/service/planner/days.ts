/** Calendar days in one person's time zone. A day is the number of days since 1 January 1970. */

export const DAY_MS = 86_400_000;
const MINUTE_MS = 60_000;

/** A fixed offset in minutes east of UTC, or this machine's own zone with its daylight saving time. */
export type Zone = number | "local";

const localOffsetAt = (time: number) => -new Date(time).getTimezoneOffset();

/** A client sends only its present offset, in hours. If this machine has the same, the client is taken to run on it. */
export function toZone(hours: number): Zone {
  const offset = Math.round(hours * 60);
  return offset === localOffsetAt(Date.now()) ? "local" : offset;
}

/** Returns the local wall-clock time as if it were a time in UTC. */
export const toClock = (time: number, zone: Zone): number =>
  time + (zone === "local" ? localOffsetAt(time) : zone) * MINUTE_MS;

/** A time text without its "Z" is read as local. */
export const fromClock = (clock: number, zone: Zone): number =>
  zone === "local" ? Date.parse(toTimeText(clock).slice(0, -1)) : clock - zone * MINUTE_MS;

export const dayOf = (time: number, zone: Zone): number => Math.floor(toClock(time, zone) / DAY_MS);

export const toTimeText = (time: number): string => new Date(time).toISOString();

/** Returns "YYYY-MM-DD". */
export const toDayText = (day: number): string => toTimeText(day * DAY_MS).slice(0, 10);
