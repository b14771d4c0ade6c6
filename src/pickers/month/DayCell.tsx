/*
 * Draws one day of the month grid: a round button on a band that joins the days of a range, with
 * optional item dots and an optional `subDay` below. The selection and the active day come from
 * the picker context, and pressing an enabled day dispatches `pressDay`. The new state then comes
 * back through the context, so a cell keeps no state of its own.
 */
import type { CSSProperties, Ref } from "react";
import { formatDate, formatLocalDate } from "@/formats/dates/formatDate";
import { DATE_FORMAT } from "@/formats/dates/patterns";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT } from "@/kit/theme/tokens";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import type { MonthDay } from "@/pickers/DatePickerUtils";
import type { DayItem, PickerSettings } from "@/pickers/PickerSettings";
import { DayItems, getRestText } from "./DayItems";
import { getRangeDisplayType, RangeDisplayType } from "./dayRange";

/**
 * Types without an entry get no band. The corners are named by start and end, not left and right,
 * so they also fit a grid drawn from right to left.
 */
const BAND_CORNERS: Partial<Record<RangeDisplayType, CSSProperties>> = {
  START: { borderStartStartRadius: "50%", borderEndStartRadius: "50%" },
  MIDDLE: {},
  END: { borderStartEndRadius: "50%", borderEndEndRadius: "50%" },
};

/**
 * Compares with undefined because a day in the middle has an empty style and still needs the tint.
 * The two digits after the colour are its alpha, which requires a six-digit hex colour.
 */
const Band = styled.div<{ $corners?: CSSProperties }>(({ theme, $corners }) => [
  { position: "relative", aspectRatio: 1 },
  $corners !== undefined && { ...$corners, backgroundColor: `${theme.color.primary}50` },
]);

/**
 * The order matters: the fill of a chosen day comes after that of today and replaces it. The hover
 * tint is an inset shadow, so it lies over either fill without changing it.
 */
const Circle = styled.button<{ $isEnd: boolean; $isToday: boolean; $isDisabled: boolean; $hasItems: boolean }>(
  ({ theme: { color }, $isEnd, $isToday, $isDisabled, $hasItems }) => [
    {
      position: "absolute",
      inset: 4,
      display: "flex",
      justifyContent: "center",
      alignItems: "center",
      borderRadius: "50%",
      outlineOffset: 1,
      fontSize: FontSize.md,
      textAlign: "center",
      color: color.text[100],
    },
    $hasItems && { inset: 0, paddingTop: 4, alignItems: "start", outlineOffset: 0 },
    $isToday && { backgroundColor: color.interface[30] },
    $isEnd && { backgroundColor: color.primary, color: color.primaryContrast },
    $isDisabled ? { cursor: "default" } : { states: { hover: { boxShadow: `inset 0 0 0 99px ${HOVER_TINT}` } } },
  ],
);

interface DayCellProperties {
  cell: MonthDay;
  today: string;
  ref?: Ref<HTMLButtonElement>;
}

/**
 * The choice is made between two components because `useDayItems` is a hook and must not be called
 * conditionally. If the setting appears or disappears, React mounts the other component.
 */
export function DayCell(day: DayCellProperties) {
  const { useDayItems } = useDatePickerContext().settings;
  return useDayItems ? <DayWithItems {...day} useDayItems={useDayItems} /> : <Day {...day} />;
}

function DayWithItems({ useDayItems, ...day }: DayCellProperties & Required<Pick<PickerSettings, "useDayItems">>) {
  return <Day {...day} items={useDayItems(formatDate(day.cell.date, DATE_FORMAT))} />;
}

function Day({ cell, today, ref, items }: DayCellProperties & { items?: readonly DayItem[] }) {
  const { settings, state, dispatch } = useDatePickerContext();
  const { subDay: SubDay } = settings;
  // With single selection the chosen day is marked as SINGLE, which has no band and only fills the
  // circle.
  const isChosenDay = !state.isMultiple && cell.date === state.selectedDate;
  const type = isChosenDay ? RangeDisplayType.SINGLE : getRangeDisplayType(cell.date, state.selectedDateRange);
  const isMarked = type !== RangeDisplayType.NONE;
  // Matches what the cell displays: day 4 with five items gives "4 +2", as three of them are dots.
  // Without a rest, `trim` removes the space.
  const shownText = `${cell.dayString} ${getRestText(items ?? [])}`.trim();
  const isToday = cell.date === today;
  const fontWeight = isMarked || isToday ? 500 : 400;

  return (
    <div>
      <Band $corners={BAND_CORNERS[type]}>
        <Circle
          ref={ref}
          role="gridcell"
          // Begins with the visible number, by which voice control finds a day. The date would contain "04" for 4.
          aria-label={`${shownText}, ${formatLocalDate(cell.date)}`}
          aria-selected={isMarked}
          aria-current={isToday ? "date" : undefined}
          // Not `disabled`, because the preselected day may be outside the bounds, and must still be focusable by Tab.
          aria-disabled={cell.disabled}
          tabIndex={cell.date === state.activeDate ? 0 : -1}
          onClick={cell.disabled ? undefined : () => dispatch({ type: "pressDay", day: cell.date })}
          $isEnd={isMarked && type !== RangeDisplayType.MIDDLE}
          $isToday={isToday}
          $isDisabled={cell.disabled}
          $hasItems={items !== undefined}
        >
          <span style={{ fontWeight, opacity: cell.disabled ? 0.2 : 1 }}>
            {cell.dayString}
            {items && <DayItems items={items} />}
          </span>
        </Circle>
      </Band>
      {SubDay && <SubDay dayType={type} fontWeight={fontWeight} />}
    </div>
  );
}
