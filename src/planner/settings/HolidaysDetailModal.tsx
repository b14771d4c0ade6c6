/*
 * Shows one holiday in a modal that offers nothing to edit: its name, its range of dates and a
 * line about repetition. The module declaration ties the modal's name to its parameters, and the
 * outer component draws the frame and passes those parameters on unchanged to the content. Frame
 * and header close the modal through the same function.
 */
import type { Holiday } from "@/database/records/DayEntry";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CalendarIcon } from "@/kit/icons/CalendarIcon";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold, TextMd } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { DateRangeRow } from "@/planner/editor/DateRangeRow";

interface HolidayParameters {
  holiday: Holiday;
  /** The day on which the holiday was shown. It is used if the holiday has no dates. */
  dateSelected: string;
}

/**
 * Merges an entry into the shared interface, so that the parameters of this modal are declared
 * beside the component that takes them.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.HOLIDAYS_DETAIL_MODAL]: HolidayParameters;
  }
}

const Line = styled(RowView, ({ theme }) => ({
  alignItems: "center",
  gap: Spacing.sm,
  padding: Spacing.md,
  borderTop: `1px solid ${theme.color.lineDark}`,
  color: theme.color.text[60],
}));

/**
 * Closes by name and needs no parameters, so it can stand outside the components and keeps the
 * same identity in each render.
 */
const close = () => modalManager.close(ModalName.HOLIDAYS_DETAIL_MODAL);

/**
 * Each end of the range falls back on its own, and an empty string counts as missing. A holiday
 * without dates that was shown on the 5th reads from the 5th to the 5th; with only a start on the
 * 3rd, it reads from the 3rd to the 5th.
 */
function HolidayDetail({ holiday, dateSelected }: HolidayParameters) {
  const { t } = useTranslator();
  return (
    <>
      <MyModalHeader title={t("title_cagendar_list_other_event_detail")} onRightPress={close} />
      <TextBold autolink={false} selectable style={{ padding: Spacing.md, fontSize: FontSize.xls }}>
        {holiday.holiday_name}
      </TextBold>
      <Line>
        <CalendarIcon />
        <DateRangeRow
          disable
          needShowRequire={false}
          dateRange={{ fromDate: holiday.from_date || dateSelected, toDate: holiday.to_date || dateSelected }}
          startDateTitle={t("title_cagendar_list_other_event_detail_start_date")}
          endDateTitle={t("title_cagendar_list_other_event_detail_end_date")}
          style={{ flex: 1 }}
        />
      </Line>
      <Line>
        <RefreshIcon />
        <TextMd>{t("title_cagendar_list_other_event_detail_repeat")}</TextMd>
      </Line>
    </>
  );
}

export function HolidaysDetailModal(parameters: HolidayParameters) {
  return (
    <MyModalFrame onClose={close} style={{ width: 440 }}>
      <HolidayDetail {...parameters} />
    </MyModalFrame>
  );
}
