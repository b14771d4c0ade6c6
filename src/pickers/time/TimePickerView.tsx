/*
 * Draws the time wheels and translates between their row indexes and the picker's values. The
 * wheels start from the shared picker state, and each change is dispatched back to it. Only the
 * minute wheel reports to `onSettle`; a turn of the hour wheel reaches the state alone.
 */
import type { CSSProperties } from "react";
import { pad2 } from "@/formats/numbers";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { Wheel } from "@/kit/wheel/Wheel";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { isWheelOnlyMode } from "@/pickers/DatePickerMode";
import { getMinuteValues, HOURS, showsMinutesAlone } from "./wheelValues";

const ROW_HEIGHT = 40;

/** Rows look as if on a drum: those next to the middle are tilted by 45° and half transparent. */
const ON_DRUM: CSSProperties = {
  fontSize: FontSize.xxsl,
  opacity: "calc(1 - var(--away) / 2)",
  transform:
    "perspective(100px) rotateX(clamp(-90deg, 45deg * var(--turn), 90deg)) scale(max(0.9, 1 - var(--away) / 20))",
};

/** The wheels for hour and minute, or only the minute wheel. */
export function TimePickerView({ style, onSettle }: { style?: CSSProperties; onSettle?(minute: number): void }) {
  const { t } = useTranslator();
  const { settings, state, dispatch } = useDatePickerContext();
  const minutes = getMinuteValues(settings);
  const isAlone = showsMinutesAlone(state.mode);
  const zeroTitle = isWheelOnlyMode(state.mode) ? settings.zeroTitle : undefined;
  // A title for zero is wider than two digits, so the band grows from 80 to 160 and the wheel, 16
  // wider, from 96 to 176.
  const pairedBandWidth = zeroTitle ? 160 : 80;
  const aloneBandWidth = zeroTitle || settings.onCustomDisplay ? "70%" : 70;
  // A row's index is not its minute: with an interval of 15, index 2 is minute 30 if the rows
  // begin at 0. An index outside the rows gives 0.
  const minuteAt = (index: number) => minutes[index] ?? 0;
  // The title for zero wins over the custom display. A custom text is used even when it is empty;
  // only null or undefined falls back to two digits.
  const labelOf = (value: number) =>
    (value === 0 && zeroTitle) || (settings.onCustomDisplay?.(value, state.mode) ?? pad2(value));

  return (
    <div style={{ display: "flex", alignItems: "center", justifyContent: "center", gap: Spacing.sm, ...style }}>
      {!isAlone && (
        <>
          <Wheel
            label={t("label_picker_hour")}
            rows={HOURS.map(pad2)}
            rowHeight={ROW_HEIGHT}
            bandWidth={80}
            textStyle={ON_DRUM}
            style={{ width: 96 }}
            initialIndex={state.hour}
            onChange={(hour) => dispatch({ type: "set", hour })}
          />
          <span aria-hidden style={{ fontSize: FontSize.xxl }}>
            :
          </span>
        </>
      )}
      <Wheel
        label={t("label_picker_minute")}
        rows={minutes.map(labelOf)}
        rowHeight={ROW_HEIGHT}
        bandWidth={isAlone ? aloneBandWidth : pairedBandWidth}
        textStyle={ON_DRUM}
        style={{ width: isAlone ? "70%" : pairedBandWidth + 16 }}
        initialIndex={minutes.indexOf(state.minute)}
        onChange={(index) => dispatch({ type: "set", minute: minuteAt(index) })}
        onSettle={(index) => onSettle?.(minuteAt(index))}
      />
    </div>
  );
}
