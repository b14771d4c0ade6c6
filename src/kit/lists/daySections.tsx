/** Groups the rows of a list under headers for their days. */
import { dateValue, type OptionalDate } from "@/formats/dates/dateValue";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { ListSection } from "./listEntries";

interface Dated {
  created_at?: OptionalDate;
}

const Band = styled("h3", ({ theme }) => ({
  margin: 0,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  backgroundColor: theme.color.background.secondary,
  fontSize: FontSize.sm,
  fontWeight: 500,
}));

/** Days are in the order in which they first occur, and rows keep their order. */
export function toDaySections<Row extends Dated>(rows: readonly Row[]): ListSection<Row>[] {
  // The key is a number, because formatting a date for each of thousands of rows takes longer than drawing the list.
  const days = new Map<number, Row[]>();
  for (const row of rows) {
    const date = dateValue(row.created_at);
    const key = date.year() * 10_000 + date.month() * 100 + date.date();
    const day = days.get(key);
    if (day) day.push(row);
    else days.set(key, [row]);
  }
  return [...days.values()].map((data) => ({ title: formatLocalDate(data[0]?.created_at), data }));
}

/** Formats the date when drawn, since a title in the section would not follow a change of the language. */
function DayHeader({ day }: { day: OptionalDate }) {
  useTranslator();
  return <Band>{formatLocalDate(day)}</Band>;
}

export const renderDayHeader = ({ section }: { section: ListSection<Dated> }) =>
  section.title ? <DayHeader day={section.data[0]?.created_at} /> : null;
