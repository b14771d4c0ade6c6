import { addYears } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { showErrorToast } from "@/kit/feedback/toasts";
import { page, toMarkingFormat } from "@/planner/month/calendarDates";
import { fetchEventListByDate } from "@/planner/sync/fetchEventListByDate";
import type { DayRange } from "@/services/api/CalendarService";
import { getErrorMessage } from "@/services/http/ApiError";
import { SharedRequest } from "@/services/requests/SharedRequest";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { storeClearing } from "@/services/stores/storeClearing";
import { registrations } from "./registrations";

/** In milliseconds. After a reconnection, an answer that has taken this long may never come. */
const HANGS_AFTER = 10_000;

interface KnownRange {
  range: DayRange;
  request: SharedRequest;
  sentAt: number;
  hasFailed: boolean;
  /** Remembered until the next success, so that repeated requests do not repeat the toast. */
  toldFailure?: string;
}

const yearsAround = (day: string): DayRange => ({
  from_date: formatYmd(addYears(day, -1)),
  to_date: formatYmd(addYears(day, 1)),
});

/** Fetches the planner's data by ranges of two years, so that every day in the shown month is covered. */
export class RangeLoader {
  private known: readonly KnownRange[] = [];

  /** `fetchRange` rejects when it failed. */
  constructor(private readonly fetchRange: (range: DayRange) => Promise<void>) {}

  private async fetch(known: KnownRange): Promise<void> {
    known.sentAt = Date.now();
    known.hasFailed = false;
    try {
      await this.fetchRange(known.range);
      known.toldFailure = undefined;
    } catch (error) {
      known.hasFailed = true;
      const message = getErrorMessage(error);
      if (message !== known.toldFailure) showErrorToast(message);
      known.toldFailure = message;
      throw error;
    }
  }

  private async add(range: DayRange): Promise<void> {
    const request = new SharedRequest("getEventListByDate", () => this.fetch(known));
    const known: KnownRange = { range, request, sentAt: 0, hasFailed: false };
    this.known = [...this.known, known];
    await request.run();
  }

  /** Fetches the years around the day, and forgets all other ranges. */
  async open(day: string): Promise<void> {
    this.clear();
    await this.add(yearsAround(day));
  }

  /**
   * Fetches unless the whole month page of the day has been fetched, or is being fetched. Does nothing before `open`.
   */
  async cover(day: string): Promise<void> {
    if (this.known.length === 0) return;
    const days = page(day).map(toMarkingFormat);
    const [first = day, last = day] = [days[0], days.at(-1)];
    const known = this.known.findLast(({ range }) => range.from_date < first && last < range.to_date);
    if (!known) await this.add(yearsAround(day));
    else if (known.hasFailed) await known.request.run();
  }

  /** Fetches what has changed in all known ranges. Ends with the connection, since the next one begins anew. */
  async reload(): Promise<void> {
    for (const { request, sentAt } of this.known) {
      if (getSocketState() !== SocketState.REGISTERED) return;
      if (Date.now() - sentAt > HANGS_AFTER) request.abandon();
      await request.run();
    }
  }

  clear(): void {
    for (const { request } of this.known) request.abandon();
    this.known = [];
  }
}

export const plannerRanges = new RangeLoader(fetchEventListByDate);

// Also while another tab is shown, because sticky notes show the same items.
registrations.subscribe(() => void plannerRanges.reload());
storeClearing.subscribe(() => plannerRanges.clear());
