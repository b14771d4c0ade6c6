import { addYears } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";
import { page, toMarkingFormat } from "@/planner/month/calendarDates";
import { fetchEventListByDate } from "@/planner/sync/fetchEventListByDate";
import type { DayRange } from "@/services/api/CalendarService";
import { storeClearing } from "@/services/stores/storeClearing";
import { registrations } from "./registrations";

interface KnownRange {
  range: DayRange;
  /** The latest fetch. */
  fetching: Promise<unknown>;
  hasFailed: boolean;
}

const yearsAround = (day: string): DayRange => ({
  from_date: formatYmd(addYears(day, -1)),
  to_date: formatYmd(addYears(day, 1)),
});

/** Fetches the planner's data by ranges of two years, so that every day in the shown month is covered. */
export class RangeLoader {
  private known: readonly KnownRange[] = [];

  /** `fetchRange` returns null when it failed. */
  constructor(private readonly fetchRange: (range: DayRange) => Promise<unknown>) {}

  private async fetch(known: KnownRange): Promise<void> {
    known.hasFailed = false;
    known.fetching = this.fetchRange(known.range);
    known.hasFailed = !(await known.fetching);
  }

  private async add(range: DayRange): Promise<void> {
    const known = { range, fetching: Promise.resolve(), hasFailed: false };
    this.known = [...this.known, known];
    await this.fetch(known);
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
    else if (known.hasFailed) await this.fetch(known);
  }

  /**
   * Fetches what has changed in all known ranges. A fetch that is under way is awaited first, because its answer may be
   * older than the missed changes.
   */
  async reload(): Promise<void> {
    for (const known of this.known) {
      await known.fetching;
      await this.fetch(known);
    }
  }

  clear(): void {
    this.known = [];
  }
}

export const plannerRanges = new RangeLoader(fetchEventListByDate);

// Also while another tab is shown, because sticky notes show the same items.
registrations.subscribe(() => void plannerRanges.reload());
storeClearing.subscribe(() => plannerRanges.clear());
