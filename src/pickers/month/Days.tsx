import { type KeyboardEvent, useRef } from "react";
import { flushSync } from "react-dom";
import { type DateValue, dateValue } from "@/formats/dates/dateValue";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { DatePickerMode, isGridAndWheelMode, isSlotMode } from "@/pickers/DatePickerMode";
import { getToday } from "@/pickers/dayText";
import { DayCell } from "./DayCell";
import { RangeDisplayType } from "./dayRange";
import { type Slide, slideStyle } from "./slide";

const KEY_MOVES: Record<string, (day: DateValue, isShifted: boolean, column: number) => DateValue> = {
  ArrowLeft: (day) => day.subtract(1, "day"),
  ArrowRight: (day) => day.add(1, "day"),
  ArrowUp: (day) => day.subtract(1, "week"),
  ArrowDown: (day) => day.add(1, "week"),
  Home: (day, _, column) => day.subtract(column, "day"),
  End: (day, _, column) => day.add(6 - column, "day"),
  PageUp: (day, isShifted) => day.subtract(1, isShifted ? "year" : "month"),
  PageDown: (day, isShifted) => day.add(1, isShifted ? "year" : "month"),
};

const MIRRORED_KEYS: Record<string, string> = { ArrowLeft: "ArrowRight", ArrowRight: "ArrowLeft" };

const WEEKS = [0, 1, 2, 3, 4, 5];

/** In a low window, the grid gets smaller, so that the wheels or slots below it stay visible. */
function getGridWidth(mode: DatePickerMode): string | undefined {
  if (!isGridAndWheelMode(mode) && !isSlotMode(mode)) return undefined;
  // In pixels. The take-away mode also shows the opening hours below the grid.
  const heightOfRest = mode === DatePickerMode.calendarTakeaway ? 503 : 390;
  return `max(224px, 100vh - ${heightOfRest}px)`;
}

const Grid = styled.div({
  marginInline: "auto",
  overflowX: "clip",
  overflowClipMargin: 2,
});
const Week = styled.div({ display: "grid", gridTemplateColumns: "repeat(7, minmax(0, 1fr))" });
const WeekdayName = styled.div({ paddingBlock: Spacing.xls, textAlign: "center" });

/** The days of a month. Tab reaches only one of them; arrows, Home, End and the page keys move the focus. */
export function Days({ slide }: { slide?: Slide }) {
  const { settings, options, utils, state, dispatch } = useDatePickerContext();
  const activeCell = useRef<HTMLButtonElement>(null);
  const cells = utils.getMonthDays(state.activeDate);
  const today = getToday();
  const SubDay = settings.subDay;

  function moveByKey(event: KeyboardEvent) {
    const key = (utils.isReversed && MIRRORED_KEYS[event.key]) || event.key;
    const active = dateValue(state.activeDate);
    const wanted = KEY_MOVES[key]?.(active, event.shiftKey, utils.weekdays.indexOf(active.day()));
    if (!wanted) return;
    event.preventDefault();
    const activeDate = utils.withinBounds(wanted);
    if (settings.disableDateChange && !dateValue(activeDate).isSame(state.activeDate, "month")) return;
    // The cell may be in another month, which has to be drawn before it can get the focus.
    flushSync(() => dispatch({ type: "set", activeDate }));
    activeCell.current?.focus();
  }

  function cellAt(index: number) {
    const cell = cells[index];
    if (cell) {
      const ref = cell.date === state.activeDate ? activeCell : undefined;
      return <DayCell key={cell.date} cell={cell} today={today} ref={ref} />;
    }
    if (cell === undefined) return null;
    return (
      <div key={index}>
        <div style={{ aspectRatio: 1 }} />
        {SubDay && <SubDay dayType={RangeDisplayType.NONE} fontWeight={400} />}
      </div>
    );
  }

  return (
    <Grid
      style={{ maxWidth: getGridWidth(state.mode) }}
      role="grid"
      dir={utils.isReversed ? "rtl" : undefined}
      aria-label={utils.getMonthYearText(state.activeDate)}
      aria-multiselectable={state.isMultiple}
      onKeyDown={moveByKey}
    >
      <Week
        role="row"
        style={{
          color: options.textSecondaryColor,
          fontSize: options.textFontSize,
          borderBottom: `1px solid ${options.borderColor}`,
        }}
      >
        {utils.weekdays.map((weekday) => (
          <WeekdayName key={weekday} role="columnheader" aria-label={utils.configs.dayNames[weekday]}>
            {utils.configs.dayNamesShort[weekday]}
          </WeekdayName>
        ))}
      </Week>
      {/* Square, which is high enough for six weeks, so that the buttons below do not move from month to month. */}
      <div
        key={slide?.count}
        style={{
          aspectRatio: 1,
          display: "flex",
          flexDirection: "column",
          ...slideStyle(slide, options.daysAnimationDistance),
        }}
      >
        {WEEKS.filter((week) => week * 7 < cells.length).map((week) => (
          <Week key={week} role="row" style={{ marginBottom: "2.3%" }}>
            {utils.weekdays.map((_, column) => cellAt(week * 7 + column))}
          </Week>
        ))}
      </div>
    </Grid>
  );
}
