/*
 * Shows the month grid and below it a summary of the chosen range. Both parts read the same picker
 * context, so no props have to pass between them.
 */
import { dayDiff } from "@/formats/dates/arithmetic";
import { formatBookingDate } from "@/formats/dates/bookingDates";
import { format } from "@/foundation/format";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { MonthGrid } from "@/pickers/month/MonthGrid";
import { SpanSummary } from "@/pickers/month/SpanSummary";

function CagendarRangeSummary() {
  const { t } = useTranslator();
  const { settings, state } = useDatePickerContext();
  // Without a range there are no dates to format, so the summary is rendered without a span.
  if (!state.selectedDateRange) return <SpanSummary />;
  const { fromDate, toDate } = state.selectedDateRange;
  const kind = settings.isTask ? "todo" : "dday";
  // The length counts both end days: from 3 May to 5 May the difference is 2, and 3 is shown. A
  // range within one day gives 1.
  const span = {
    start: { label: t(`title_create_cagendar_${kind}_start_time`), text: formatBookingDate(fromDate) },
    length: format(t("title_app_day_amount"), dayDiff(fromDate, toDate) + 1),
    end: { label: t(`title_create_cagendar_${kind}_end_time`), text: formatBookingDate(toDate) },
  };
  return <SpanSummary span={span} />;
}

/** The month view for the period of a planner item. */
export function CagendarSelectCalendar() {
  return (
    <div style={{ flex: 1, display: "flex", flexDirection: "column", paddingInline: Spacing.xxs }}>
      <MonthGrid />
      <CagendarRangeSummary />
    </div>
  );
}
