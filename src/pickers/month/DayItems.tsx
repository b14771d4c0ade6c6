import { FontSize } from "@/kit/theme/tokens";
import type { DayItem } from "@/pickers/PickerSettings";

const DOTS = 3;

export const getRestText = (items: readonly DayItem[]): string =>
  items.length > DOTS ? `+${items.length - DOTS}` : "";

/** A dot for each of the day's first items, and the number of the remaining ones. */
export function DayItems({ items }: { items: readonly DayItem[] }) {
  return (
    <>
      <span style={{ display: "flex", justifyContent: "center" }}>
        {items.slice(0, DOTS).map(({ id, color }) => (
          <span key={id} style={{ width: 5, height: 5, marginInline: 2, borderRadius: 4, backgroundColor: color }} />
        ))}
      </span>
      {items.length > DOTS && <span style={{ display: "block", fontSize: FontSize.xs }}>{getRestText(items)}</span>}
    </>
  );
}
