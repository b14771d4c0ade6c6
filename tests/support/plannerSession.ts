/** The planner's real operations, database and socket with a local service, without a page. Import it first. */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { beforeEach, expect, vi } from "vitest";
import { database } from "@/database/database";
import type { DayEntry } from "@/database/records/DayEntry";
import { addDays } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { itemIdsOf, readDays } from "@/planner/dayIndex/plannerDayIndex";
import { fetchEventListByDate } from "@/planner/sync/fetchEventListByDate";
import { socketEvents } from "@/planner/sync/plannerEvents";
import { resetCagendarStore } from "@/planner/useCagendarStore";
import type { DayRange } from "@/services/api/CalendarService";
import { featureClearingPort } from "@/services/session/clearSession";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { connectSocket } from "@/services/socket/socketClient";
import { onSocketEvent } from "@/services/socket/socketEvents";
import { setUpClientSession } from "./clientSession";

export const RANGE_PATH = "event/list-by-date-v2";

/** Returns "YYYY-MM-DD". */
export const dayFromToday = (days: number): string => formatYmd(addDays(Date.now(), days));

export const rangeFromToday = (first: number, last: number): DayRange => ({
  from_date: dayFromToday(first),
  to_date: dayFromToday(last),
});

/** The sorted ids of each day with items. Duplicate ids are kept, so that tests can find them. */
const idsByDay = (entries: [string, DayEntry][]): Record<string, string[]> =>
  Object.fromEntries(
    entries.map(([day, entry]) => [day, itemIdsOf(entry).sort()] as const).filter(([, ids]) => ids.length > 0),
  );

/** Before each test, Mina is signed in and online, but nothing has been fetched. */
export function setUpPlanner() {
  const client = setUpClientSession();
  const usualRange = rangeFromToday(-60, 60);
  let stored: Promise<unknown> = Promise.resolve();
  let onMarker = () => {};

  featureClearingPort.fill([resetCagendarStore]);
  onSocketEvent(SocketEventName.CALENDAR_EVENT, (notice) => {
    const handled = socketEvents[SocketEventName.CALENDAR_EVENT]?.(notice);
    stored = Promise.all([stored, handled]);
  });
  onSocketEvent(SocketEventName.FETCH_NOTIFICATION, () => onMarker());

  const planner = {
    signIn: client.signIn,
    get steer() {
      return client.steer;
    },
    /** Acts as Mina on another device. */
    get elsewhere() {
      return client.steer.as(mina.id).planner;
    },
    get daniel() {
      return client.steer.as(daniel.id).planner;
    },

    fetch: (range = usualRange) => fetchEventListByDate(range),
    /**
     * Resolves when all earlier pushes are stored. Pushes keep their order, so it sends a last one and waits for that.
     */
    async settle(): Promise<void> {
      await new Promise<void>((resolve) => {
        onMarker = resolve;
        client.steer.push(mina.id, SocketEventName.FETCH_NOTIFICATION);
      });
      await stored;
      await database.ownWritesDone();
    },
    /** Sends a push that the service would not send by itself. */
    async push(action: string, data: unknown): Promise<void> {
      client.steer.push(mina.id, SocketEventName.CALENDAR_EVENT, { action: `CALENDAR_EVENT_${action}`, data });
      await planner.settle();
    },

    storedDays: async ({ from_date, to_date } = usualRange) =>
      idsByDay((await readDays(from_date, to_date)).map((row) => [row.id, row.list_by_date])),
    async expectServiceDays(range = usualRange): Promise<void> {
      await planner.settle();
      const { list_by_date } = planner.elsewhere.list(range.from_date, range.to_date);
      expect(await planner.storedDays(range)).toEqual(idsByDay(Object.entries(list_by_date)));
    },
  };

  beforeEach(async () => {
    stored = Promise.resolve();
    vi.spyOn(console, "warn").mockImplementation(() => {});
    vi.spyOn(console, "error").mockImplementation(() => {});
    await client.signIn(mina.id);
    connectSocket();
    await expect.poll(() => client.steer.isRegistered(mina.id), { interval: 5 }).toBe(true);
    return () => vi.restoreAllMocks();
  });

  return planner;
}
