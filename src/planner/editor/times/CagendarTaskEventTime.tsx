/*
 * Shows a wheel of labels between an optional header and footer, and reports the chosen row by its
 * index. The look of a row is computed in CSS from `--away`, its distance from the middle, so it
 * needs no rendering by React.
 */
import type { CSSProperties, ReactNode } from "react";
import { Wheel } from "@/kit/wheel/Wheel";

/** 1 for the row in the middle, 0 for all others. */
const CENTRED = "clamp(0, (0.25 - var(--away)) * 100, 1)";

/**
 * With 3 visible rows the divisor is 2.5: the middle row is opaque at 16px and weight 700, its
 * neighbour has opacity 0.6 at 14px and 400.
 */
const rowLook = (visibleRows: number): CSSProperties => ({
  opacity: `calc(1 - var(--away) / ${visibleRows / 2 + 1})`,
  fontSize: `calc(14px + 2px * ${CENTRED})`,
  fontWeight: `calc(400 + 300 * ${CENTRED})`,
});

interface CagendarTaskEventTimeProperties {
  label: string;
  data: readonly { label: string }[];
  itemHeight?: number;
  numberVisibleItem?: number;
  initialIndex?: number;
  onValueChange(index: number): void;
  listHeaderComponent?: ReactNode;
  listFooterComponent?: ReactNode;
}

/** The wheel to choose a reminder. Scrolling it does not scroll the surrounding list. */
export function CagendarTaskEventTime({
  itemHeight = 40,
  numberVisibleItem = 3,
  ...wheel
}: CagendarTaskEventTimeProperties) {
  return (
    <>
      {wheel.listHeaderComponent}
      <Wheel
        label={wheel.label}
        rows={wheel.data.map(({ label }) => label)}
        rowHeight={itemHeight}
        visibleRows={numberVisibleItem}
        initialIndex={wheel.initialIndex}
        bandWidth="80%"
        textStyle={rowLook(numberVisibleItem)}
        onChange={wheel.onValueChange}
      />
      {wheel.listFooterComponent}
    </>
  );
}
