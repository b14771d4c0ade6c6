import type { Birthday, DayEntry, Holiday } from "@/database/records/DayEntry";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { itemIdsOf, NO_ENTRY } from "@/planner/dayIndex/plannerDayIndex";

export const MAX_VISIBLE_ITEMS = 3;

/** `column` is the day's position in the week, `slot` the line below its number. */
export type Bar = { column: number; slot: number; span: number } & (
  | { kind: "item"; item: PlannerItem }
  | { kind: "holiday"; holiday: Holiday }
  | { kind: "birthday"; birthday: Birthday }
  | { kind: "rest"; count: number }
);

/** The ids of the rows that a cell needs. Twice as many as are shown, in case some are not stored. */
export const leadingIds = (entry: DayEntry): string[] => itemIdsOf(entry).slice(0, 2 * MAX_VISIBLE_ITEMS);

/**
 * Each day shows items, then holidays, then birthdays, and the number of those that do not fit. An item in the same
 * slot on neighbouring days becomes one bar. This depends on the entries only, not on the item's own dates.
 */
export function layOutWeek(entries: readonly (DayEntry | undefined)[], rows: ReadonlyMap<string, PlannerItem>): Bar[] {
  const bars: Bar[] = [];
  let yesterday: Bar[] = [];
  for (const [column, entry = NO_ENTRY] of entries.entries()) {
    const { holidays = [], birthdays = [] } = entry;
    const contents = [
      ...leadingIds(entry)
        .flatMap((id) => rows.get(id) ?? [])
        .map((item) => ({ kind: "item", item }) as const),
      ...holidays.map((holiday) => ({ kind: "holiday", holiday }) as const),
      ...birthdays.map((birthday) => ({ kind: "birthday", birthday }) as const),
    ].slice(0, MAX_VISIBLE_ITEMS);

    yesterday = contents.map((content, slot) => {
      const running = yesterday[slot];
      if (content.kind === "item" && running?.kind === "item" && running.item.id === content.item.id) {
        running.span++;
        return running;
      }
      const bar = { ...content, column, slot, span: 1 };
      bars.push(bar);
      return bar;
    });

    const count = itemIdsOf(entry).length + holidays.length + birthdays.length - MAX_VISIBLE_ITEMS;
    if (count > 0) bars.push({ kind: "rest", count, column, slot: contents.length, span: 1 });
  }
  return bars;
}
