/*
 * Shows a start day and an end day in one pressable row and reports a newly picked range to the
 * owner. Both days come from `dateRange` alone, so a pick changes nothing here until the owner
 * passes new values down. The press opens the calendar modal with the present range, and its
 * answer goes out through `onDateRangeChanged`.
 */
import type { CSSProperties } from "react";
import type { OptionalDate } from "@/formats/dates/dateValue";
import { formatLocalDate } from "@/formats/dates/formatDate";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { ArrowRightIcon } from "@/kit/icons/ArrowRightIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyInputLabel } from "@/kit/text/MyInputLabel";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import type { DayRange } from "@/pickers/month/dayRange";
import { useTextInputFont } from "./useTextInputFont";

const Row = styled(DebouncedPressable, ({ disabled }) => ({
  flex: 1,
  justifyContent: "space-evenly",
  minWidth: 0,
  paddingBlock: Spacing.xs,
  borderRadius: Radius.md,
  states: { hover: { backgroundColor: disabled ? undefined : HOVER_TINT } },
}));

/**
 * Each block starts at 150px and may shrink but not grow. Without `minWidth: 0`, a long label
 * would keep it from becoming narrower than its content.
 */
const Block = styled.span({
  display: "grid",
  flex: "0 1 150px",
  alignSelf: "flex-start",
  gap: Spacing.xxs,
  minWidth: 0,
  textAlign: "center",
});

interface DateRangeRowProperties {
  /**
   * Either day may be missing. Its block then keeps the label and shows an empty text.
   */
  dateRange: { fromDate?: OptionalDate; toDate?: OptionalDate };
  onDateRangeChanged?(range: DayRange): void;
  isTask?: boolean;
  disable?: boolean;
  startDateTitle?: string;
  endDateTitle?: string;
  /**
   * Concerns the end day only. The start day is not marked as required, whatever is passed here.
   */
  needShowRequire?: boolean;
  style?: CSSProperties;
}

/** The first and the last day. A press opens the calendar to choose both. */
export function DateRangeRow({ dateRange, isTask, needShowRequire = true, ...row }: DateRangeRowProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { textInputFont } = useTextInputFont();
  // Becomes a part of the label keys: a task reads `title_create_cagendar_todo_start_time`, while
  // a false or missing `isTask` gives `title_create_cagendar_dday_start_time`.
  const kind = isTask ? "todo" : "dday";

  const pick = () =>
    modalManager.open(ModalName.CALENDAR_PICKER_MODAL, {
      isMultiple: true,
      mode: DatePickerMode.calendar,
      rangeSelected: dateRange,
      isCagendarSelect: true,
      isTask,
      onMultiplePickerChange: (range) => row.onDateRangeChanged?.(range),
    });

  const block = (label: string, date: OptionalDate, isRequired = false) => (
    <Block>
      <MyInputLabel isRequired={isRequired} style={{ fontSize: FontSize.xs, color: color.text[60] }}>
        {label}
      </MyInputLabel>
      <TextMediumSm style={textInputFont}>{date ? formatLocalDate(date) : ""}</TextMediumSm>
    </Block>
  );

  return (
    <Row disabled={row.disable} aria-haspopup="dialog" style={row.style} onPress={pick}>
      {block(row.startDateTitle ?? t(`title_create_cagendar_${kind}_start_time`), dateRange.fromDate)}
      <ArrowRightIcon size={18} color={color.text[60]} />
      {block(row.endDateTitle ?? t(`title_create_cagendar_${kind}_end_time`), dateRange.toDate, needShowRequire)}
    </Row>
  );
}
