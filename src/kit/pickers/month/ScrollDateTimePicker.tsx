import { useRef } from "react";
import { type DateInput, dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { FIRST_YEAR, LAST_YEAR } from "@/kit/pickers/DatePickerUtils";
import { Wheel } from "@/kit/pickers/wheel/Wheel";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface ScrollDateTimePickerProperties {
  initialValue: DateInput;
  /** Only the years of the bounds count. */
  minimumDate?: OptionalDate;
  maximumDate?: OptionalDate;
  onChange(value: Date): void;
}

const WHEEL_LOOK = {
  rowHeight: 50,
  style: { width: 120 },
  textStyle: { fontSize: 32, fontWeight: 700, color: "#0A0A0A", opacity: "max(0.3, 1 - 0.7 * var(--away))" },
};

const countFrom = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => String(first + index));

/** A year wheel and a month wheel. The value keeps its time, and its day as far as the month has it. */
export function ScrollDateTimePicker({
  initialValue,
  minimumDate,
  maximumDate,
  onChange,
}: ScrollDateTimePickerProperties) {
  const { t } = useTranslator();
  const initial = dateValue(initialValue);
  const firstYear = minimumDate ? dateValue(minimumDate).year() : FIRST_YEAR;
  const lastYear = maximumDate ? dateValue(maximumDate).year() : LAST_YEAR;
  const shown = useRef({
    year: Math.max(firstYear, Math.min(lastYear, initial.year())),
    month: initial.month(),
  }).current;

  function report(change: Partial<typeof shown>) {
    const { year, month } = Object.assign(shown, change);
    // One step, so that the day is cut to the target month only.
    onChange(initial.add((year - initial.year()) * 12 + month - initial.month(), "month").toDate());
  }

  return (
    <div style={{ display: "flex", justifyContent: "center", gap: Spacing.md, padding: Spacing.md }}>
      <Wheel
        {...WHEEL_LOOK}
        label={t("label_picker_year")}
        rows={countFrom(firstYear, lastYear)}
        initialIndex={initial.year() - firstYear}
        onChange={(index) => report({ year: firstYear + index })}
      />
      <Wheel
        {...WHEEL_LOOK}
        label={t("label_picker_month")}
        rows={countFrom(1, 12)}
        initialIndex={initial.month()}
        onChange={(month) => report({ month })}
      />
    </div>
  );
}
