/*
 * Draws one day of the month grid as a button with its number, its lunar label and a cake if the
 * day has birthdays. The bars of the week lie above it in a separate overlay, so their texts
 * arrive here as a summary for screen readers. A press hands the date to selectDay, and the new
 * selection comes back through the properties.
 */
import { memo } from "react";
import type { DayEntry } from "@/database/records/DayEntry";
import { isSunday } from "@/formats/dates/comparisons";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { format } from "@/foundation/format";
import { CakeIcon } from "@/kit/icons/CakeIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { weekdayTextColor } from "@/planner/items/plannerDates";
import type { DayState } from "./calendarDates";
import { getHolidayColor, isPublicHolidayOfCountry } from "./holidays";
import { getLunarLabel } from "./lunarDates";
import { selectDay } from "./selectDay";
import { BIRTHDAY_BG } from "./WeekItemsOverlay";

/**
 * The relative position anchors the cake in the corner. Selection is shown by an inset shadow
 * instead of a border, so the content does not shift.
 */
const Cell = styled.button<{ $isSelected: boolean }>(({ theme, $isSelected }) => ({
  position: "relative",
  display: "flex",
  alignItems: "flex-start",
  minWidth: 0,
  padding: `${Spacing.xxxs}px ${Spacing.xxs}px`,
  borderRadius: Radius.xs,
  backgroundColor: $isSelected ? "#F5F5F5" : undefined,
  boxShadow: $isSelected ? `inset 0 0 0 1px ${theme.color.interface[40]}` : undefined,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

/**
 * Keeps its width in a narrow cell, because the fill for today needs room around the number. The
 * lunar label beside it is cut instead.
 */
const DayNumber = styled.span({
  flex: "none",
  minWidth: 18,
  paddingInline: Spacing.xxxs,
  borderRadius: 5,
  fontWeight: 500,
  lineHeight: "18px",
  textAlign: "center",
});

const LunarLabel = styled.span(({ theme }) => ({
  overflow: "hidden",
  color: theme.color.text[60],
  fontSize: FontSize.xxs,
  whiteSpace: "nowrap",
  textOverflow: "ellipsis",
}));

interface BasicDayProperties {
  /** "YYYY-MM-DD". */
  date: string;
  /**
   * Independent of the selection: "today" inverts the number and "disabled" fades the content.
   */
  state: DayState;
  entry: DayEntry | undefined;
  country: string | undefined;
}

/**
 * Takes the last two characters and drops a leading zero: "2026-05-07" gives 7.
 */
const numberOf = (date: string) => Number(date.slice(-2));

function BasicDay({ date, state, entry, country, lunarLabel }: BasicDayProperties & { lunarLabel: string }) {
  const theme = useTheme();
  const { color } = theme;
  // Matters only for today, where it picks the fill behind the number.
  const isRed = isSunday(date) || isPublicHolidayOfCountry(entry?.holidays, country);
  // On other days a holiday's colour wins over the weekday's, which is used only if
  // getHolidayColor gives none.
  const look =
    state === "today"
      ? { color: color.text[0], backgroundColor: isRed ? color.accents.primary : color.interface[100] }
      : { color: getHolidayColor(entry?.holidays, country, theme) ?? weekdayTextColor(theme, date) };
  const opacity = state === "disabled" ? 0.4 : 1;
  return (
    <span style={{ display: "flex", alignItems: "baseline", gap: Spacing.xxxs, minWidth: 0, opacity }}>
      <DayNumber style={look}>{numberOf(date)}</DayNumber> <LunarLabel>{lunarLabel}</LunarLabel>
    </span>
  );
}

interface DayCellProperties extends BasicDayProperties {
  isSelected: boolean;
  /** The text of the bars over the cell, for screen readers. */
  summary: string;
}

/**
 * The memo compares properties one by one. A summary passed as plain text stays equal when the
 * week builds new bars with the same texts, so the cell need not be drawn again.
 */
export const DayCell = memo(function DayCell({ isSelected, summary, ...day }: DayCellProperties) {
  const { t } = useTranslator();
  const { date, state, entry, country } = day;
  const lunarLabel = getLunarLabel(date, country, t);
  // A label with a digit is put into a phrase that says what the number is. One without digits is
  // used as it is.
  const lunarText = /\d/.test(lunarLabel) ? format(t("label_planner_lunar_date"), lunarLabel) : lunarLabel;
  // Without a lunar label, the trim removes the space that would be left after the number.
  const shownText = `${numberOf(date)} ${lunarLabel}`.trim();
  // Only the selected cell is in the tab order; the grid's arrow keys reach the others. If there
  // is neither a lunar text nor a summary, the description is left out instead of being empty.
  return (
    <Cell
      $isSelected={isSelected}
      role="gridcell"
      // Begins with the visible text, by which voice control finds a day. The description tells what its second part is.
      aria-label={`${shownText}, ${formatLocalDate(date)}`}
      aria-description={[lunarText, summary].filter(Boolean).join(", ") || undefined}
      aria-selected={isSelected}
      aria-current={state === "today" ? "date" : undefined}
      tabIndex={isSelected ? 0 : -1}
      onClick={() => selectDay(date)}
    >
      <BasicDay {...day} lunarLabel={lunarLabel} />
      {Boolean(entry?.birthdays?.length) && (
        <CakeIcon
          size={18}
          color={BIRTHDAY_BG}
          style={{ position: "absolute", right: 1, bottom: 1, opacity: state === "disabled" ? 0.5 : 1 }}
        />
      )}
    </Cell>
  );
});
