import { addYears } from "@/formats/dates/arithmetic";
import { formatYmd } from "@/formats/dates/formatDate";

import type { DayRange } from "@/services/api/CalendarService";

/** Fetches the two years around the selected day. If calls overlap, the latest one decides about the loaded range. */
export class RangeLoader {
  private loaded: DayRange | undefined;
  private underWay: DayRange | undefined;

  /** `fetchRange` returns null when it failed. */
  constructor(private readonly fetchRange: (range: DayRange) => Promise<unknown>) {}

  async loadDateRange(day: string): Promise<void> {
    const range = { from_date: formatYmd(addYears(day, -1)), to_date: formatYmd(addYears(day, 1)) };
    this.underWay = range;
    const answer = await this.fetchRange(range);
    if (this.underWay !== range) return;
    this.underWay = undefined;
    if (answer) this.loaded = range;
  }

  /** Fetches unless the day is in the range that is already loaded or being loaded. */
  async cover(day: string): Promise<void> {
    const range = this.underWay ?? this.loaded;
    if (!range || day <= range.from_date || day >= range.to_date) await this.loadDateRange(day);
  }
}
