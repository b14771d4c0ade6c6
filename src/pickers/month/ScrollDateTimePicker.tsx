/*
 * Renders either wheels or the typing form. In "date" mode there are wheels for year and month, in
 * the other modes wheels for the time alone, even in "datetime". Each set of wheels keeps its
 * chosen rows in a ref, changes them in place and combines them with the initial value, so that a
 * move of one wheel keeps the others. Each move reports a complete Date.
 */
import { type CSSProperties, type Ref, useRef } from "react";
import { type DateInput, type DateValue, dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { pad2 } from "@/formats/numbers";
import { Spacing } from "@/kit/theme/tokens";
import { Wheel } from "@/kit/wheel/Wheel";
import { useTranslator } from "@/locales/translator";
import { FIRST_YEAR, LAST_YEAR } from "@/pickers/DatePickerUtils";
import { DateTypingForm, type ScrollPickerMode } from "./DateTypingForm";

interface ScrollDateTimePickerProperties {
  mode?: ScrollPickerMode;
  initialValue?: DateInput;
  /** Only the years of the two bounds are used. */
  minimumDate?: OptionalDate;
  maximumDate?: OptionalDate;
  is24Hour?: boolean;
  minuteInterval?: number;
  itemHeight?: number;
  containerStyle?: CSSProperties;
  listItemStyle?: CSSProperties;
  /** The colour of the lines around the middle row. Without it, there are no lines. */
  separatorColor?: string;
  /** Whether to show text fields instead of wheels. `dateRef` and `setError` are for these fields. */
  enableTyping?: boolean;
  dateRef?: Ref<HTMLInputElement>;
  setError?(problem: string): void;
  onChange(value: Date): void;
}

interface WheelsProperties extends ScrollDateTimePickerProperties {
  initial: DateValue;
  look: { rowHeight: number; style: CSSProperties; textStyle: CSSProperties };
}

/**
 * `--away` must be set on the row or above it: at 0 the text is opaque, at 0.5 its opacity is
 * 0.65, and from 1 on it stays at 0.3.
 */
const ROW_TEXT = { fontSize: 32, fontWeight: 700, color: "#0A0A0A", opacity: "max(0.3, 1 - 0.7 * var(--away))" };

/**
 * Both ends are included, so 0 to 11 gives twelve numbers. A last number below the first gives an
 * empty list.
 */
const countFrom = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index);

/** Changes only year and month of the value; the day is reduced if the month is shorter. */
function MonthWheels({ initial, look, minimumDate, maximumDate, onChange }: WheelsProperties) {
  const { t } = useTranslator();
  const firstYear = minimumDate ? dateValue(minimumDate).year() : FIRST_YEAR;
  const lastYear = maximumDate ? dateValue(maximumDate).year() : LAST_YEAR;
  // Only the object of the first render is kept. It changes without a new render, and later props
  // do not reset it.
  const shown = useRef({
    year: Math.max(firstYear, Math.min(lastYear, initial.year())),
    month: initial.month(),
  }).current;

  function report(change: Partial<typeof shown>) {
    // Counted from `initial`, not from the last report, so a shortened day comes back: 31 January
    // 2024 gives 29 February, then 31 March.
    const { year, month } = Object.assign(shown, change);
    // Changed in one step, so that the day is only limited by the final month.
    onChange(initial.add((year - initial.year()) * 12 + month - initial.month(), "month").toDate());
  }

  return (
    <>
      <Wheel
        {...look}
        label={t("label_picker_year")}
        rows={countFrom(firstYear, lastYear).map(String)}
        initialIndex={initial.year() - firstYear}
        onChange={(index) => report({ year: firstYear + index })}
      />
      <Wheel
        {...look}
        label={t("label_picker_month")}
        rows={countFrom(1, 12).map(String)}
        initialIndex={initial.month()}
        onChange={(month) => report({ month })}
      />
    </>
  );
}

/** Changes only the time of the value. */
function TimeWheels({ initial, look, is24Hour, minuteInterval = 1, onChange }: WheelsProperties) {
  const { t } = useTranslator();
  // Fractions are rounded down, and anything outside 1 to 60, even NaN, becomes 1, so the division
  // below never meets 0.
  const step = minuteInterval >= 1 && minuteInterval <= 60 ? Math.floor(minuteInterval) : 1;
  const minutes = countFrom(0, Math.floor(60 / step) - 1).map((index) => index * step);
  // With 24 rows `half` is 0, so the same sum in `report` serves both clocks. With 12 rows, 12:20
  // is half 1 and hour 0, and row 0 is labelled 12.
  const hourCount = is24Hour ? 24 : 12;
  // The minute goes down to the nearest row: 58 with a step of 7 starts at 49. The caller learns
  // of this only when a wheel moves.
  const shown = useRef({
    half: Math.floor(initial.hour() / hourCount),
    hour: initial.hour() % hourCount,
    minute: minutes.findLast((minute) => minute <= initial.minute()) ?? 0,
  }).current;

  function report(change: Partial<typeof shown>) {
    const { half, hour, minute } = Object.assign(shown, change);
    onChange(
      initial
        .hour(half * 12 + hour)
        .minute(minute)
        .toDate(),
    );
  }

  return (
    <>
      {!is24Hour && (
        <Wheel
          {...look}
          label="AM/PM"
          rows={["AM", "PM"]}
          initialIndex={shown.half}
          onChange={(half) => report({ half })}
        />
      )}
      <Wheel
        {...look}
        label={t("label_picker_hour")}
        rows={countFrom(0, hourCount - 1).map((hour) => (is24Hour ? pad2(hour) : String(hour || 12)))}
        initialIndex={shown.hour}
        onChange={(hour) => report({ hour })}
      />
      <Wheel
        {...look}
        label={t("label_picker_minute")}
        rows={minutes.map(pad2)}
        initialIndex={minutes.indexOf(shown.minute)}
        onChange={(index) => report({ minute: index * step })}
      />
    </>
  );
}

/** Wheels for a year and a month, or for a time of day. */
export function ScrollDateTimePicker(picker: ScrollDateTimePickerProperties) {
  const { mode = "date", itemHeight = 50, separatorColor } = picker;
  // A change between "date" and another mode swaps the component, so the new wheels start with
  // fresh rows.
  const Wheels = mode === "date" ? MonthWheels : TimeWheels;
  const look = {
    rowHeight: itemHeight,
    style: { width: 120 },
    textStyle: { ...ROW_TEXT, ...picker.listItemStyle },
    bandWidth: separatorColor && "100%",
    bandStyle: { borderBlock: `2px solid ${separatorColor}`, borderRadius: 0 },
  };
  return (
    <div
      style={{
        display: "flex",
        justifyContent: "center",
        gap: Spacing.md,
        padding: Spacing.md,
        ...picker.containerStyle,
      }}
    >
      {picker.enableTyping ? (
        <DateTypingForm {...picker} mode={mode} />
      ) : (
        <Wheels {...picker} initial={dateValue(picker.initialValue)} look={look} />
      )}
    </div>
  );
}
