import { setTimeout as pause } from "node:timers/promises";

const PATIENCE_MS = 30_000;

/** Polls until `find` returns something, for changes without an event. */
export async function waitFor<Found>(what: string, find: () => Found | false | undefined): Promise<Found> {
  const deadline = Date.now() + PATIENCE_MS;
  while (Date.now() < deadline) {
    const found = find();
    if (found !== undefined && found !== false) return found;
    await pause(10);
  }
  throw new Error(`Waited in vain for ${what}`);
}
