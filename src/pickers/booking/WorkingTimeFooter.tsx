/*
 * Fetches the working time of the business for the chosen day and shows it as a coloured box below
 * the picker. The hook `useDayWorkingTime` repeats the request when the business or the day
 * changes, and the component draws whatever answer it holds.
 */
import { useEffect, useState } from "react";
import { formatDate } from "@/formats/dates/formatDate";
import { DATE_FORMAT } from "@/formats/dates/patterns";
import { formatWorkingTimeSummary } from "@/formats/formatWorkingTimeSummary";
import { showErrorToast } from "@/kit/feedback/toasts";
import { MySeparator } from "@/kit/layout/MySeparator";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { BusinessOwnerService } from "@/services/api/BusinessOwnerService";
import type { DayWorkingTime } from "@/services/api/business/records";

/**
 * The `$` prefix keeps the property out of the DOM. `safe center` centres a short text but aligns
 * an overflowing one to the top, so its first lines can still be scrolled to.
 */
const Box = styled.div<{ $isClosed: boolean }>(({ theme: { color }, $isClosed }) => ({
  display: "grid",
  alignContent: "safe center",
  height: 96,
  marginBlock: Spacing.xs,
  padding: Spacing.xs,
  overflowY: "auto",
  borderRadius: Radius.xs,
  textAlign: "center",
  backgroundColor: $isClosed ? color.accents.primaryLight : color.accents.secondaryTertiaryLight,
}));

function useDayWorkingTime(businessId: string | undefined, day: string) {
  const [answer, setAnswer] = useState<DayWorkingTime>();
  useEffect(() => {
    // No request is made without a business, and the footer then stays hidden.
    if (!businessId) return;
    // Belongs to one run of the effect. The cleanup sets it to false, so a slow answer for an
    // earlier day can neither overwrite a newer one nor raise a toast.
    let isAwaited = true;
    BusinessOwnerService.getTodayWorkingTime({ business_id: businessId, date: formatDate(day, DATE_FORMAT) }).then(
      (times) => isAwaited && setAnswer(times),
      (error: Error) => isAwaited && showErrorToast(error.message),
    );
    return () => {
      isAwaited = false;
    };
  }, [businessId, day]);
  return answer;
}

function Hours(day: DayWorkingTime) {
  const { accents } = useTheme().color;
  // Three cases: a closed day is smaller and in the accent colour, an open day without hours is
  // large and tinted, and one with hours keeps the inherited colour.
  const style = day.is_close_date
    ? { fontSize: FontSize.md, color: accents.primary }
    : { fontSize: FontSize.xl, color: day.working_times?.length ? undefined : accents.secondaryTertiary };
  return <div style={style}>{formatWorkingTimeSummary(day)}</div>;
}

/** The opening hours of the business on the chosen day. */
export function WorkingTimeFooter() {
  const { t } = useTranslator();
  const { settings, state } = useDatePickerContext();
  const answer = useDayWorkingTime(settings.businessId, state.selectedDate);
  if (!answer) return null;
  return (
    <div>
      <Box role="status" $isClosed={answer.is_close_date}>
        {t("title_business_takeaway_open_time")}
        <Hours {...answer} />
      </Box>
      <MySeparator />
    </div>
  );
}
