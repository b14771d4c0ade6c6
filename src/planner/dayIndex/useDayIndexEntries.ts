import { useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeRows } from "@/database/observation/observeRows";
import { shared } from "@/database/observation/shared";
import { type DayEntry, EventListByDateModel } from "@/database/records/DayEntry";
import { readDays } from "./plannerDayIndex";

const observeDays = shared((from: string, to: string) =>
  observeRows(EventListByDateModel, {
    read: () => readDays(from, to),
    belongs: ({ id }) => from <= id && id <= to,
  }),
);

/**
 * The entries of the days from one "YYYY-MM-DD" to the other, by day. A day that holds nothing has none, and an
 * unchanged entry stays the same object. Undefined until the first answer.
 */
export function useDayIndexEntries(from: string, to = from): ReadonlyMap<string, DayEntry> | undefined {
  const rows = useObserved(useMemo(() => observeDays(from, to), [from, to]));
  return useMemo(() => rows && new Map(rows.map((row) => [row.id, row.list_by_date])), [rows]);
}
