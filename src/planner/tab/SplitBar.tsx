/*
 * Draws a separator that offers a new width for the column on its left, by dragging or with the
 * arrow keys. It keeps no current width: candidates within the limits go to the parent, whose
 * answer returns as a property. Only the start of a drag is remembered, in a ref, since it needs
 * no redraw.
 */
import { type KeyboardEvent, type PointerEvent, useRef } from "react";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";

const KEY_STEPS: Record<string, number | undefined> = { ArrowLeft: -20, ArrowRight: 20 };

// The visible line is 2 pixels wide. Transparent borders make it easier to grab.
const Bar = styled.div({
  zIndex: 1,
  flex: "none",
  width: 10,
  marginInline: -4,
  borderInline: "4px solid transparent",
  background: "#CCCCCC padding-box",
  cursor: "ew-resize",
  touchAction: "none",
});

interface SplitBarProperties {
  /** The width of the column on the left. */
  width: number;
  /** The minimum and maximum width. */
  least: number;
  most: number;
  onResize(width: number): void;
}

export function SplitBar({ width, least, most, onResize }: SplitBarProperties) {
  const { t } = useTranslator();
  const grip = useRef({ width, x: 0 });

  // Both limits are exclusive, and a candidate beyond them is dropped, not clamped: with 610 and
  // 900, 899 passes but 900 does not.
  function offer(candidate: number) {
    if (candidate > least && candidate < most) onResize(candidate);
  }

  function startDrag(event: PointerEvent) {
    // With the capture, moves still arrive when the pointer leaves the narrow bar. The browser
    // releases it when the button goes up, which ends the drag.
    event.currentTarget.setPointerCapture(event.pointerId);
    grip.current = { width, x: event.clientX };
  }

  function drag(event: PointerEvent) {
    // Counts from the start of the drag, so that redraws in between add nothing twice: 700 wide,
    // gripped at 705 and moved to 755, gives 750.
    if (event.currentTarget.hasPointerCapture(event.pointerId))
      offer(grip.current.width + event.clientX - grip.current.x);
  }

  function step({ key }: KeyboardEvent) {
    const distance = KEY_STEPS[key];
    if (distance) offer(width + distance);
  }

  return (
    <Bar
      role="separator"
      aria-orientation="vertical"
      aria-label={t("label_planner_calendar_width")}
      aria-valuenow={Math.round(width)}
      aria-valuemin={least}
      aria-valuemax={most}
      tabIndex={0}
      onPointerDown={startDrag}
      onPointerMove={drag}
      onKeyDown={step}
    />
  );
}
