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
 * Returns the entries of a range of "YYYY-MM-DD" days, by day. Empty days have no entry, and unchanged entries stay the
 * same object. Undefined until the first read is done.
 */
export function useDayIndexEntries(from: string, to = from): ReadonlyMap<string, DayEntry> | undefined {
  const rows = useObserved(useMemo(() => observeDays(from, to), [from, to]));
  return useMemo(() => rows && new Map(rows.map((row) => [row.id, row.list_by_date])), [rows]);
}
