/*
 * Turns a day's planner items into a row of small coloured dots and a count of those beyond the
 * dots. Ids and colours are read through hooks on `plannerPort.current` during rendering, so the
 * rules of hooks apply to every caller.
 */
import { formatDate } from "@/formats/dates/formatDate";
import { DATE_FORMAT } from "@/formats/dates/patterns";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize } from "@/kit/theme/tokens";
import { plannerPort } from "@/pickers/pickerPorts";

const DOTS = 3;

function ItemDot({ itemId }: { itemId: string }) {
  const { color } = useTheme();
  // Each dot is its own component because its colour comes from a hook, which may not be called in
  // a loop.
  const backgroundColor = plannerPort.current.useTaskColor(itemId) ?? color.interface[60];
  return <span style={{ width: 5, height: 5, marginInline: 2, borderRadius: 4, backgroundColor }} />;
}

export function useDayItems(day: string): string[] {
  // Tasks come first, so they take the dots before events do.
  const { tasks = [], events = [] } = plannerPort.current.useDayIndex(formatDate(day, DATE_FORMAT));
  return [...tasks, ...events];
}

/**
 * Five items give "+2"; three or fewer give an empty text.
 */
export const getRestText = (items: readonly string[]): string => (items.length > DOTS ? `+${items.length - DOTS}` : "");

/** A dot for each of a day's first planner items, and the count of the rest. */
export function DayItems({ items }: { items: readonly string[] }) {
  return (
    <>
      <span style={{ display: "flex", justifyContent: "center" }}>
        {items.slice(0, DOTS).map((itemId) => (
          <ItemDot key={itemId} itemId={itemId} />
        ))}
      </span>
      {items.length > DOTS && <span style={{ display: "block", fontSize: FontSize.xs }}>{getRestText(items)}</span>}
    </>
  );
}
