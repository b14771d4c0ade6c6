/*
 * Draws a toggle button for each weekday and keeps the list of pressed ones. Every press stores a
 * new list and reports that same list to the caller.
 */
import { useState } from "react";
import { getWeekdayShortName, Weekday } from "@/formats/dates/weekdays";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { RowView } from "@/kit/layout/views";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * A numeric enum also maps its numbers back to names, so its values hold both; the filter leaves
 * the numbers, which start with 0 for Monday.
 */
const WEEK = Object.values(Weekday).filter((day) => typeof day === "number");

const Chip = styled.button<{ $isSelected: boolean }>(({ theme: { color }, $isSelected }) => ({
  flex: 1,
  minWidth: 0,
  height: ButtonHeight.xs,
  border: `1px solid ${$isSelected ? color.primary : color.text[40]}`,
  borderRadius: ButtonHeight.xs / 2,
  outlineOffset: 1,
  backgroundColor: $isSelected ? color.primary : color.background.primary,
  color: color.text[$isSelected ? 0 : 40],
  fontSize: FontSize.xs,
  textAlign: "center",
  states: { hover: { borderColor: color.primary } },
}));

interface MyWeekdayChooserProperties {
  /**
   * Read at the first render only; a later change does not alter the selection.
   */
  initDaysSelected?: readonly Weekday[];
  /** The days in the order in which they were pressed. */
  onDaysSelected?(days: Weekday[]): void;
}

export function MyWeekdayChooser({ initDaysSelected = [], onDaysSelected }: MyWeekdayChooserProperties) {
  const { t } = useTranslator();
  const [days, setDays] = useState(initDaysSelected);
  const walk = useArrowKeys({ orientation: "horizontal" });

  function toggle(day: Weekday) {
    // A day pressed again is taken out, and a new one goes to the end: [2] becomes [2, 0] after a
    // press on 0, then [0] after another on 2.
    const next = days.includes(day) ? days.filter((other) => other !== day) : [...days, day];
    setDays(next);
    onDaysSelected?.(next);
  }

  return (
    <RowView role="group" onKeyDown={walk} style={{ gap: Spacing.xxs }}>
      {WEEK.map((day) => (
        <Chip key={day} aria-pressed={days.includes(day)} $isSelected={days.includes(day)} onClick={() => toggle(day)}>
          {getWeekdayShortName(t, day)}
        </Chip>
      ))}
    </RowView>
  );
}
