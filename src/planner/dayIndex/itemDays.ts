import type { PlannerItem } from "@/database/records/PlannerItem";
import { addDays, addYears, startOfDay } from "@/formats/dates/arithmetic";
import { type DateInput, toMillis } from "@/formats/dates/dateValue";
import { formatYmd } from "@/formats/dates/formatDate";
import { isRepeating } from "@/planner/items/itemRules";
import type { DayRange } from "@/services/api/CalendarService";

type Dated = Pick<PlannerItem, "from_date" | "to_date" | "overdue_days" | "repeat_type" | "is_offline_status">;

/** The local midnights of the first and the last day, in milliseconds. */
export interface DaySpan {
  first: number;
  last: number;
}

/** Beyond any real number of days, and within what a date can hold. */
const MOST_OVERDUE_DAYS = 100_000;

const midnightOf = (date: DateInput) => startOfDay(date).getTime();

const yearsAround = (date: DateInput): DaySpan => ({
  first: midnightOf(addYears(date, -1)),
  last: midnightOf(addYears(date, 1)),
});

/** With its overdue days. A missing or unreadable date counts as the other one; without both there is no span. */
function itemSpan(item: Dated): DaySpan | undefined {
  const ends = [item.from_date, item.to_date]
    .map((date) => (date ? toMillis(date) : Number.NaN))
    .filter(Number.isFinite);
  if (ends.length === 0) return undefined;
  const overdueDays = isRepeating(item) ? 0 : Math.min(Math.max(0, Math.trunc(item.overdue_days)), MOST_OVERDUE_DAYS);
  return { first: midnightOf(Math.min(...ends)), last: midnightOf(addDays(Math.max(...ends), overdueDays)) };
}

/** The days that the index keeps: a year around today, and the fetched ranges. In order, and without overlaps. */
export function keptSpans(fetched: readonly DayRange[] = []): DaySpan[] {
  const spans = fetched.map((range) => ({ first: midnightOf(range.from_date), last: midnightOf(range.to_date) }));
  const merged: DaySpan[] = [];
  for (const span of [...spans, yearsAround(Date.now())].sort((one, other) => one.first - other.first)) {
    const previous = merged.at(-1);
    if (previous && span.first <= previous.last) previous.last = Math.max(previous.last, span.last);
    else merged.push(span);
  }
  return merged;
}

/**
 * The local days on which an item stands, as "YYYY-MM-DD". Only kept days count, so that an item without an end costs
 * no more than they do. No fetch will ever bring an offline item, so the days near its start count wherever they lie.
 */
export function itemDays(item: Dated, kept: readonly DaySpan[] = keptSpans()): string[] {
  const span = itemSpan(item);
  if (!span) return [];
  const days = new Set<string>();
  for (const { first, last } of item.is_offline_status ? [...kept, yearsAround(span.first)] : kept) {
    const end = Math.min(last, span.last);
    for (let day = Math.max(first, span.first); day <= end; day = midnightOf(addDays(day, 1))) {
      days.add(formatYmd(new Date(day)));
    }
  }
  return [...days].sort();
}
