/** Calendar days as one person has them. A day is a number: how many have passed since 1 January 1970. */

export const DAY_MS = 86_400_000;
const MINUTE_MS = 60_000;

/** Minutes east of Greenwich all year round, or this machine's zone with its clock changes. */
export type Zone = number | "local";

const localOffsetAt = (time: number) => -new Date(time).getTimezoneOffset();

/** A client tells only its present offset, in hours. When that is this machine's, it is taken to run here. */
export function toZone(hours: number): Zone {
  const offset = Math.round(hours * 60);
  return offset === localOffsetAt(Date.now()) ? "local" : offset;
}

/** What the clock shows at that time, as if it were UTC. */
export const toClock = (time: number, zone: Zone): number =>
  time + (zone === "local" ? localOffsetAt(time) : zone) * MINUTE_MS;

/** A time text without its "Z" is read as local. */
export const fromClock = (clock: number, zone: Zone): number =>
  zone === "local" ? Date.parse(toTimeText(clock).slice(0, -1)) : clock - zone * MINUTE_MS;

export const dayOf = (time: number, zone: Zone): number => Math.floor(toClock(time, zone) / DAY_MS);

export const toTimeText = (time: number): string => new Date(time).toISOString();

/** "YYYY-MM-DD". */
export const toDayText = (day: number): string => toTimeText(day * DAY_MS).slice(0, 10);
