/*
 * Draws the month page around the selected day as a grid of weeks. Calendar turns that day into a
 * list of day strings, cuts it into sevens and reads the content of the whole page once. Each week
 * then picks its own days from that content, lays out its bars, and passes them to the cells as
 * text and to the overlay as shapes. While another month is being read, the former content stays
 * in use.
 */
import { useMemo } from "react";
import type { DayEntry } from "@/database/records/DayEntry";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getWeekday, getWeekdayShortName } from "@/formats/dates/weekdays";
import { getMyCountry } from "@/foundation/storage/profile";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { FillView } from "@/kit/layout/views";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDayIndexEntries } from "@/planner/dayIndex/useDayIndexEntries";
import { weekdayTextColor } from "@/planner/items/plannerDates";
import { useItemsOnDays, useLastRead } from "@/planner/items/useTasksByIds";
import { getDayState, page, sameMonth, toMarkingFormat } from "./calendarDates";
import { DayCell } from "./DayCell";
import { useToday } from "./useToday";
import { getBarText, LEAST_WEEK_HEIGHT, WeekItemsOverlay } from "./WeekItemsOverlay";
import { layOutWeek, leadingIds } from "./weekBars";

/**
 * The relative position anchors the overlay, which is placed absolutely over the week. The overlay
 * repeats these column widths, so a change here has to be made there too. The minimum of 0 keeps
 * long texts from widening a column.
 */
const Row = styled.div(({ theme }) => ({
  position: "relative",
  display: "grid",
  gridTemplateColumns: "repeat(7, minmax(0, 1fr))",
  borderBottom: `1px solid ${theme.color.lineDark}`,
}));

/**
 * Takes the first seven days of the page, so the names follow whatever weekday the page begins
 * with.
 */
function DayNamesRow({ days }: { days: readonly string[] }) {
  const { t } = useTranslator();
  const theme = useTheme();
  return (
    <Row role="row">
      {days.map((day) => (
        <TextSm key={day} role="columnheader" style={{ padding: Spacing.xls, color: weekdayTextColor(theme, day) }}>
          {getWeekdayShortName(t, getWeekday(day))}
        </TextSm>
      ))}
    </Row>
  );
}

interface MonthContent {
  entries: ReadonlyMap<string, DayEntry>;
  items: ReadonlyMap<string, PlannerItem>;
}

/** Reads the days and their items before any of it is returned, because late items would push the holidays down. */
function useMonthContent(from: string, to: string | undefined): MonthContent | undefined {
  const entries = useDayIndexEntries(from, to);
  // Only the ids that leadingIds picks are observed, not those of the whole entry. The map is
  // memoized because useItemsOnDays works out its ids again for each new map.
  const rows = useItemsOnDays(
    useMemo(
      () => entries && new Map([...entries].map(([day, entry]) => [day, { tasks: leadingIds(entry) }])),
      [entries],
    ),
  );
  // The memo is required: useLastRead sets state whenever it gets another object, so a new one on
  // each render would never settle.
  return useLastRead(
    useMemo(() => entries && rows && { entries, items: new Map(rows.map((row) => [row.id, row])) }, [entries, rows]),
  );
}

interface CalendarWeekProperties {
  days: readonly string[];
  /**
   * Compared with the days as a string, so it must have the format that toMarkingFormat gives.
   */
  current: string;
  content: MonthContent | undefined;
  country: string | undefined;
}

function CalendarWeek({ days, current, content, country }: CalendarWeekProperties) {
  const { t } = useTranslator();
  // Looked up by day, so content kept from the former month can only fill the days that both pages
  // share. The others stay empty until the new content arrives.
  const entries = days.map((day) => content?.entries.get(day));
  const bars = content ? layOutWeek(entries, content.items) : [];
  // Joins the texts of all bars that cover a place, from top to bottom. A bar at column 2 with a
  // span of 3 is told in the cells at places 2, 3 and 4.
  const summarize = (place: number) =>
    bars
      .filter(({ column, span }) => column <= place && place < column + span)
      .toSorted((one, other) => one.slot - other.slot)
      .map((bar) => getBarText(bar, t))
      .join(", ");

  return (
    <Row role="row" style={{ flex: `1 0 ${LEAST_WEEK_HEIGHT}px` }}>
      {days.map((day, place) => (
        <DayCell
          key={day}
          date={day}
          state={getDayState(day, current, current, true)}
          isSelected={day === current}
          entry={entries[place]}
          country={country}
          summary={summarize(place)}
        />
      ))}
      <WeekItemsOverlay bars={bars} fadedDays={days.map((day) => !sameMonth(day, current))} country={country} />
    </Row>
  );
}

/** The month of the selected day. It uses one observation for all entries and one for all items. */
export function Calendar({ current }: { current: string }) {
  const { t } = useTranslator();
  // The number of columns must match the grid, so that up and down move by one week.
  const walk = useArrowKeys({ items: '[role="gridcell"]', columns: 7 });
  // Redraws the page at midnight.
  useToday();
  const days = page(current).map(toMarkingFormat);
  // Expects whole weeks: 35 days give 5 rows, while days beyond the last full seven would not be
  // drawn.
  const weeks = Array.from({ length: days.length / 7 }, (_, week) => days.slice(week * 7, week * 7 + 7));
  const content = useMonthContent(days[0] ?? current, days.at(-1));
  const country = getMyCountry();

  return (
    <FillView role="grid" aria-label={t("label_picker_month")} onKeyDown={walk} style={{ overflowY: "auto" }}>
      <DayNamesRow days={days.slice(0, 7)} />
      {weeks.map((week) => (
        // The key is the first day, so that a week that two months share stays mounted and keeps the focus.
        <CalendarWeek key={week[0]} days={week} {...{ current, content, country }} />
      ))}
    </FillView>
  );
}
