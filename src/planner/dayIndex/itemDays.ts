import type { PlannerItem } from "@/database/records/PlannerItem";
import { addDays, addYears, startOfDay } from "@/formats/dates/arithmetic";
import { type DateInput, toMillis } from "@/formats/dates/dateValue";
import { formatYmd } from "@/formats/dates/formatDate";
import { isRepeating } from "@/planner/items/itemRules";
import type { DayRange } from "@/services/api/CalendarService";

type Dated = Pick<PlannerItem, "from_date" | "to_date" | "overdue_days" | "repeat_type" | "is_offline_status">;

/** Local midnight of the first and of the last day, in milliseconds. */
export interface DaySpan {
  first: number;
  last: number;
}

/** A limit for malformed records, so that the date stays valid. */
const MOST_OVERDUE_DAYS = 100_000;

const midnightOf = (date: DateInput) => startOfDay(date).getTime();

const yearsAround = (date: DateInput): DaySpan => ({
  first: midnightOf(addYears(date, -1)),
  last: midnightOf(addYears(date, 1)),
});

/**
 * Includes overdue days. Without one of the two dates, the other one is used for both; without any, returns nothing.
 */
function itemSpan(item: Dated): DaySpan | undefined {
  const ends = [item.from_date, item.to_date]
    .map((date) => (date ? toMillis(date) : Number.NaN))
    .filter(Number.isFinite);
  if (ends.length === 0) return undefined;
  const overdueDays = isRepeating(item) ? 0 : Math.min(Math.max(0, Math.trunc(item.overdue_days)), MOST_OVERDUE_DAYS);
  return { first: midnightOf(Math.min(...ends)), last: midnightOf(addDays(Math.max(...ends), overdueDays)) };
}

/** Whether the item has dates, and all of its days are in the range and at least one day away from its ends. */
export function isWithin(item: Dated, { from_date, to_date }: DayRange): boolean {
  const span = itemSpan(item);
  return !!span && span.first >= midnightOf(addDays(from_date, 1)) && span.last <= midnightOf(addDays(to_date, -1));
}

/** The days in the index: one year before and after today, and the fetched ranges. Sorted, without overlaps. */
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
 * Returns the local days on which an item is shown, as "YYYY-MM-DD", limited to the days in the index, so that an item
 * without an end does not produce endless days. The days around the start of an offline item are always included,
 * because no fetch would add them later.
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
