/*
 * Prepares the labels, the two dates and the length of a stay or a range of days, and leaves the
 * drawing to `SpanSummary`. Rent modes speak of arrival and departure, other modes of a first and
 * last day.
 */
import { formatBookingDate } from "@/formats/dates/bookingDates";
import type { OptionalDate } from "@/formats/dates/dateValue";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { DatePickerMode, isRentMode } from "@/pickers/DatePickerMode";
import { SpanSummary } from "@/pickers/month/SpanSummary";
import { formatStayLength } from "./formatStayLength";

export function HotelBookingTimeRentByNight({ fromDate, toDate }: { fromDate?: OptionalDate; toDate?: OptionalDate }) {
  const { t } = useTranslator();
  const { mode } = useDatePickerContext().state;
  // With one end still open there is no length to compute, so the summary is drawn without a span.
  if (!fromDate || !toDate) return <SpanSummary />;
  const isRent = isRentMode(mode);
  // Only hourly rentals can begin and end on the same day, so they show the time too.
  const withTime = mode === DatePickerMode.rentByHour;
  const span = {
    start: {
      label: t(isRent ? "title_business_hotel_day_in" : "title_app_start_day"),
      text: formatBookingDate(fromDate, withTime),
    },
    length: formatStayLength(fromDate, toDate, mode, t),
    end: {
      label: t(isRent ? "title_business_hotel_day_out" : "title_app_end_day"),
      text: formatBookingDate(toDate, withTime),
    },
  };
  return <SpanSummary span={span} />;
}
