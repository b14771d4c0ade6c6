/*
 * Draws a check row for each full hour from the current one to 23:00. The selection belongs to the
 * caller: a row is checked if `times` contains its text, and a click hands a changed copy to
 * `onChange`. The grey counts are worked out separately, from the tasks that the day index lists
 * for today.
 */
import { useState } from "react";
import { formatYmd } from "@/formats/dates/formatDate";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { RowView } from "@/kit/layout/views";
import { TextSm, TextSmGrey } from "@/kit/text/variants";
import { useDayIndexEntries } from "@/planner/dayIndex/useDayIndexEntries";
import { useTasksByIds } from "@/planner/items/useTasksByIds";

/**
 * At 14:35, `getHours()` is 14, so the slice runs from "14:00" to "23:00": ten rows, including the
 * hour that has already begun.
 */
const hoursLeft = (now: Date) =>
  Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, "0")}:00`).slice(now.getHours());

interface HourRowsProperties {
  /** "HH:mm" texts. Times without a row here are kept. */
  times: readonly string[];
  onChange(times: readonly string[]): void;
}

/** The remaining hours of today, each with the number of to-dos that start then. */
export function HourRows({ times, onChange }: HourRowsProperties) {
  // Fixed at mounting, so that the rows and the day they are counted for stay in step, even past
  // midnight.
  const [now] = useState(() => new Date());
  const walk = useArrowKeys();
  const items = useTasksByIds(useDayIndexEntries(formatYmd(now)));
  // Counted by exact text below, so a task that starts at "14:30" adds to no row.
  const starts = [...items.values()]
    .filter(({ event_type }) => event_type === "TASK")
    .flatMap(({ time_data }) => time_data.times ?? []);

  return (
    <fieldset onKeyDown={walk}>
      {hoursLeft(now).map((hour) => (
        <CheckRow
          key={hour}
          isChecked={times.includes(hour)}
          rightComponent={
            <RowView style={{ flex: 1, justifyContent: "space-between" }}>
              <TextSm>{hour}</TextSm>
              <TextSmGrey>{`+${starts.filter(({ start_time }) => start_time === hour).length}`}</TextSmGrey>
            </RowView>
          }
          onClick={(isChecked) => onChange(isChecked ? [...times, hour] : times.filter((time) => time !== hour))}
        />
      ))}
    </fieldset>
  );
}
