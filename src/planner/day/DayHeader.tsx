import type { DayEntry } from "@/database/records/DayEntry";
import type { PlannerItem } from "@/database/records/PlannerItem";
import { getPlannerItemTitle } from "@/database/records/plannerTitles";
import { dateValue } from "@/formats/dates/dateValue";
import { getWeekday, getWeekdayShortName } from "@/formats/dates/weekdays";
import { format } from "@/foundation/format";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainView, RowView } from "@/kit/layout/views";
import { TextMedium, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isDone } from "@/planner/items/itemRules";
import { weekdayTextColor } from "@/planner/items/plannerDates";

const LISTED_TITLES = 3;

// The lightest tone, because the red and the blue of a weekend could not be read on darker ones.
const Block = styled(PlainView, ({ theme }) => ({
  flex: "none",
  alignItems: "center",
  height: 145,
  paddingTop: Spacing.xs,
  backgroundColor: theme.color.secondaryLight,
}));

interface DayHeaderProperties {
  day: string;
  /** The number of days after today. */
  distance: number;
  entry: DayEntry | undefined;
  items: readonly PlannerItem[];
}

/** The day's number, its distance from today, and its first unfinished items. */
export function DayHeader({ day, distance, entry, items }: DayHeaderProperties) {
  const { t } = useTranslator();
  const theme = useTheme();
  const color = weekdayTextColor(theme, day);
  const titles = [
    ...items.filter((item) => !isDone(item)).map((item) => getPlannerItemTitle(item, t)),
    ...(entry?.holidays ?? []).map(({ holiday_name }) => holiday_name),
    ...(entry?.birthdays ?? []).map(({ name }) => format(t("title_cagendar_birthday_my_friend"), name)),
  ];
  const lines = titles.slice(0, LISTED_TITLES);
  if (titles.length > LISTED_TITLES) lines.push(`+${titles.length - LISTED_TITLES}`);

  return (
    <Block>
      <RowView role="heading" aria-level={2} style={{ alignItems: "baseline", gap: Spacing.xls }}>
        <TextMedium style={{ color, fontSize: FontSize.xxsl, fontWeight: 900 }}>{dateValue(day).date()}</TextMedium>{" "}
        <TextMedium style={{ color }}>{getWeekdayShortName(t, getWeekday(day))}</TextMedium>
      </RowView>
      <TextXs>
        {t("title_cagendar_today")}
        {distance !== 0 && ` ${distance > 0 ? "+" : "-"}${Math.abs(distance)}`}
      </TextXs>
      <MySeparator color={theme.color.priority.dDayLight} style={{ marginBlock: Spacing.xls, marginInline: "10%" }} />
      {/* Hidden from screen readers, because the page below contains the same in full. */}
      <PlainView aria-hidden style={{ width: "80%", textAlign: "center" }}>
        {lines.map((line, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat, and a line holds no state
          <TextXs key={place} autolink={false} numberOfLines={1}>
            {line}
          </TextXs>
        ))}
      </PlainView>
    </Block>
  );
}
