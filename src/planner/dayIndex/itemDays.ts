import type { PlannerItem } from "@/database/records/PlannerItem";
import { addDays, addYears, startOfDay } from "@/formats/dates/arithmetic";
import { type DateInput, toMillis } from "@/formats/dates/dateValue";
import { formatYmd } from "@/formats/dates/formatDate";
import { isRepeating } from "@/planner/items/itemRules";
import type { DayRange } from "@/services/api/CalendarService";

type Dated = Pick<PlannerItem, "from_date" | "to_date" | "overdue_days" | "repeat_type">;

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

/** Without one of the two dates, the other one is used for both; without any, returns nothing. */
function plannedSpan({ from_date, to_date }: Dated): DaySpan | undefined {
  const ends = [from_date, to_date].map((date) => (date ? toMillis(date) : Number.NaN)).filter(Number.isFinite);
  return ends.length > 0 ? { first: midnightOf(Math.min(...ends)), last: midnightOf(Math.max(...ends)) } : undefined;
}

function withOverdueDays({ first, last }: DaySpan, item: Dated): DaySpan {
  const overdueDays = isRepeating(item) ? 0 : Math.min(Math.max(0, Math.trunc(item.overdue_days)), MOST_OVERDUE_DAYS);
  return { first, last: midnightOf(addDays(last, overdueDays)) };
}

/** Whether the item has dates, and all of its days are in the range and at least one day away from its ends. */
export function isWithin(item: Dated, { from_date, to_date }: DayRange): boolean {
  const planned = plannedSpan(item);
  if (!planned) return false;
  const { first, last } = withOverdueDays(planned, item);
  return first >= midnightOf(addDays(from_date, 1)) && last <= midnightOf(addDays(to_date, -1));
}

/** The days in the index for all items: one year before and after today, and the fetched ranges. Without overlaps. */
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
 * Returns the local days on which an item is shown, as "YYYY-MM-DD". Its first planned year is always included, so that
 * a far item shows before its range was fetched. Other days only if the index has them for all items: an item without
 * an end would produce endless days.
 */
export function itemDays(item: Dated, kept: readonly DaySpan[] = keptSpans()): string[] {
  const planned = plannedSpan(item);
  if (!planned) return [];
  const days = new Set<string>();
  function add({ first, last }: DaySpan, limits: DaySpan): void {
    const end = Math.min(last, limits.last);
    for (let day = Math.max(first, limits.first); day <= end; day = midnightOf(addDays(day, 1))) {
      days.add(formatYmd(new Date(day)));
    }
  }
  add(planned, yearsAround(planned.first));
  const shown = withOverdueDays(planned, item);
  for (const span of kept) add(shown, span);
  return [...days].sort();
}
