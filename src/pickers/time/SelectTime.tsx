import { useRef } from "react";
import { useMount } from "@/foundation/hooks/useMount";
import { Spacing } from "@/kit/theme/tokens";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { TimePickerView } from "./TimePickerView";

/** The wheels of the modes without days. `onRest` is called with the initial number and whenever the wheel stops. */
export function SelectTime({ onRest }: { onRest?(minute: number): void }) {
  const { settings, state } = useDatePickerContext();
  const reported = useRef<number>(undefined);
  const hasHeader = Boolean(settings.headerComponent || settings.headerTitle);

  function rest(minute: number) {
    if (minute === reported.current) return;
    reported.current = minute;
    onRest?.(minute);
  }
  useMount(() => rest(state.minute));

  return (
    <TimePickerView
      style={{ marginTop: hasHeader ? Spacing.md : Spacing.xxl, marginBottom: Spacing.xs }}
      onSettle={rest}
    />
  );
}
