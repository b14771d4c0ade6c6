/*
 * Draws the bars of one week over its seven cells: items, holidays, birthdays and the count of
 * what did not fit. The places come ready from the week's layout, as column, span and slot, and
 * this code adds the text, the direction and the look. The texts are also used by Calendar for the
 * cells' summaries, so what is seen and what is read aloud agree.
 */
import type { CSSProperties } from "react";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getPlannerItemTitle, isTaskType } from "@/database/records/plannerTitles";
import { assertNever } from "@/foundation/assertNever";
import { format } from "@/foundation/format";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, GREY_ON_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { type Translate, useTranslator } from "@/locales/translator";
import { isDone } from "@/planner/items/itemRules";
import { useEventPriority } from "@/planner/priorities/useEventPriority";
import { getHolidayColor } from "./holidays";
import { type Bar, MAX_VISIBLE_ITEMS } from "./weekBars";

/**
 * Together with the gap, this sets both the grid's rows and the least height of a week: with three
 * bars, 22 + 3 * (20 + 2) + 14 = 102 pixels.
 */
const CELL_HEIGHT = 20;
const GAP = 2;
/**
 * The strip left free for the day's number, which DayCell draws 18 pixels high plus its padding. A
 * taller number would run under the bars.
 */
const BASE_TOP = 22;
const HOLIDAY_BG = "#F5F6F8";
/**
 * Shared with the cake in DayCell, so that both signs of a birthday match.
 */
export const BIRTHDAY_BG = "#E83F6D";

/** Enough for the day's number, three bars and the count. */
export const LEAST_WEEK_HEIGHT = BASE_TOP + MAX_VISIBLE_ITEMS * (CELL_HEIGHT + GAP) + 14;

/**
 * Has the same seven columns as the row below it, without a column gap, so that bars line up with
 * the cells. Rows that do not fit the week's height are cut off.
 */
const Overlay = styled.div({
  position: "absolute",
  inset: `${BASE_TOP}px 0 0`,
  display: "grid",
  gridTemplateColumns: "repeat(7, minmax(0, 1fr))",
  gridAutoRows: CELL_HEIGHT,
  gap: `${GAP}px 0`,
  overflow: "hidden",
  pointerEvents: "none",
});

const Box = styled.div({
  marginInline: GAP,
  paddingInline: Spacing.xxs,
  overflow: "hidden",
  borderRadius: Radius.xxs,
  fontSize: FontSize.xs,
  lineHeight: `${CELL_HEIGHT}px`,
  whiteSpace: "nowrap",
  textOverflow: "ellipsis",
  // Overrides the general rule, by which the first letter decides.
  unicodeBidi: "isolate",
});

/** With this direction, a text that does not fit is cut at its end: also an Arabic one that ends with a Latin name. */
const getEndDirection = (text: string) => (/[\p{Script=Arabic}\p{Script=Hebrew}]\P{L}*$/u.test(text) ? "rtl" : "ltr");

/**
 * A holiday without a name gives an empty text, and a rest of 4 gives "+4". A new kind of bar
 * needs a case here and in lookOf.
 */
export function getBarText(bar: Bar, t: Translate): string {
  switch (bar.kind) {
    case "item":
      return getPlannerItemTitle(bar.item, t);
    case "holiday":
      return bar.holiday.holiday_name ?? "";
    case "birthday":
      return format(t("title_cagendar_birthday_my_friend"), bar.birthday.name);
    case "rest":
      return `+${bar.count}`;
    default:
      return assertNever(bar);
  }
}

interface WeekItemsOverlayProperties {
  bars: readonly Bar[];
  /** For each day of the week: whether it belongs to a neighbouring month. */
  fadedDays: readonly boolean[];
  country: string | undefined;
}

/** The bars over a week's cells. Presses go through them, and screen readers get the texts from the cells. */
export function WeekItemsOverlay({ bars, fadedDays, country }: WeekItemsOverlayProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  const { color } = theme;
  const { getEventPriority } = useEventPriority();

  function lookOfItem(item: PlannerItem): CSSProperties {
    const isTask = isTaskType(item.event_type);
    // Being done comes before the priority, so a finished task loses its priority colour. An item
    // that is neither done nor a task gets false here, and with it the plain background and no
    // stripe.
    const level = isDone(item)
      ? { color: color.interface[40], backgroundColor: HOLIDAY_BG }
      : isTask && getEventPriority(item.priority, t);
    return {
      color: isDone(item) ? GREY_ON_TINT : color.text[80],
      backgroundColor: level ? level.backgroundColor : color.background.primary,
      borderLeft: level ? `2px solid ${level.color}` : undefined,
      boxShadow: isTask ? undefined : `inset 0 0 0 1px ${color.interface[60]}`,
    };
  }

  function lookOf(bar: Bar): CSSProperties {
    // Fades a bar only if its first and last day both lie outside the month, so one that reaches
    // into the month stays clear. A bar at column 2 with a span of 3 checks days 2 and 4. The ends
    // are enough, because no month is short enough to begin and end within the same bar.
    const fade = (opacity: number) => (fadedDays[bar.column] && fadedDays[bar.column + bar.span - 1] ? opacity : 1);
    switch (bar.kind) {
      case "item":
        return { ...lookOfItem(bar.item), textAlign: bar.span > 1 ? "center" : undefined, opacity: fade(0.4) };
      case "holiday": {
        // A holiday without a colour of its own gets the grey fill, and the text shade changes
        // along with it.
        const fill = getHolidayColor([bar.holiday], country, theme);
        return { backgroundColor: fill ?? HOLIDAY_BG, color: color.text[fill ? 0 : 80], opacity: fade(0.5) };
      }
      case "birthday":
        return { backgroundColor: BIRTHDAY_BG, color: color.text[fadedDays[bar.column] ? 80 : 0], opacity: fade(0.2) };
      case "rest":
        // The lower line suits the 14 pixels that the least week height leaves for the count,
        // where a full row of 20 would be cut.
        return { textAlign: "center", lineHeight: "12px", color: color.text[80], opacity: fade(0.2) };
      default:
        return assertNever(bar);
    }
  }

  // Grid lines count from 1, while slots and columns count from 0: slot 0, column 2 and span 3
  // become "1 / 3 / auto / span 3". The key relies on no two bars of a week starting in the same
  // column and slot.
  return (
    <Overlay aria-hidden>
      {bars.map((bar) => (
        <Box
          key={`${bar.column}-${bar.slot}`}
          dir={getEndDirection(getBarText(bar, t))}
          style={{ gridArea: `${bar.slot + 1} / ${bar.column + 1} / auto / span ${bar.span}`, ...lookOf(bar) }}
        >
          {getBarText(bar, t)}
        </Box>
      ))}
    </Overlay>
  );
}
