/** For a list whose rows stand under their days. */
import type { OptionalDate } from "@/formats/dates/dateValue";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import type { ListSection } from "./listEntries";

const Band = styled("h3", ({ theme }) => ({
  margin: 0,
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  backgroundColor: theme.color.background.secondary,
  fontSize: FontSize.sm,
  fontWeight: 500,
}));

/** Days stand in the order in which they first occur, and rows keep theirs. The titles are in the present language. */
export function toDaySections<Row extends { created_at?: OptionalDate }>(rows: readonly Row[]): ListSection<Row>[] {
  const days = new Map<string, Row[]>();
  for (const row of rows) {
    const title = formatLocalDate(row.created_at);
    const day = days.get(title);
    if (day) day.push(row);
    else days.set(title, [row]);
  }
  return [...days].map(([title, data]) => ({ title, data }));
}

export const renderDayHeader = ({ section }: { section: ListSection<unknown> }) =>
  section.title ? <Band>{section.title}</Band> : null;
