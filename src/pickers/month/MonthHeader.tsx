/*
 * Shows the month of the active date between two arrows, and opens a modal for choosing another
 * month when the label is pressed. Both ways set `activeDate` in the picker context, from which
 * the label and the grid are drawn. Only the arrows also call `changeMonth`, so a jump through the
 * modal does not start a new slide.
 */
import { addMonths } from "@/formats/dates/arithmetic";
import { dateValue, toDate } from "@/formats/dates/dateValue";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { ChevronLeftIcon } from "@/kit/icons/ChevronLeftIcon";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { toDayText } from "@/pickers/dayText";
import { ArrowRow, MonthArrow } from "./arrows";
import { DateStep, type Slide, slideStyle } from "./slide";

const Label = styled(DebouncedOpacityPress, {
  display: "flex",
  flexDirection: "row",
  alignItems: "center",
  gap: Spacing.xxs,
  padding: "6px 10px",
  borderRadius: 5,
  fontWeight: 500,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/**
 * `slide.count` is the key of the label, so each arrow press mounts a new label with the slide
 * style.
 */
export function MonthHeader({ slide, changeMonth }: { slide?: Slide; changeMonth(step: DateStep): void }) {
  const { t } = useTranslator();
  const { settings, options, utils, state, dispatch } = useDatePickerContext();
  const { activeDate } = state;

  // Two updates are needed: the dispatch changes the month, and `changeMonth` only tells the
  // parent in which direction to slide.
  function move(step: DateStep) {
    dispatch({ type: "set", activeDate: toDayText(addMonths(activeDate, step === DateStep.NEXT ? 1 : -1)) });
    changeMonth(step);
  }

  // Takes the year and month of the chosen date and ignores its day. The year goes through
  // `validYear` first, and the month is set on the result. Both `getMonth` and `month` count from
  // 0, so no shift is needed.
  function jumpTo(month: Date) {
    const inYear = dateValue(utils.validYear(activeDate, month.getFullYear()));
    dispatch({ type: "set", activeDate: toDayText(inYear.month(month.getMonth())) });
  }

  // The modal works with `Date` values, so the day text is converted on the way in, and `jumpTo`
  // turns the answer back into a text.
  const chooseMonth = () =>
    modalManager.open(ModalName.SCROLL_DATE_TIME_PICKER_MODAL, {
      initialValue: toDate(activeDate),
      onSelectDateTime: jumpTo,
    });

  // The flag of `checkArrowMonthDisabled` is true for the previous month and false for the next.
  // The live region wraps the label and stays mounted while the label is replaced, which lets
  // screen readers announce the new month.
  return (
    <ArrowRow style={{ color: options.textHeaderColor, fontSize: options.textHeaderFontSize }}>
      <MonthArrow
        aria-label={t("label_picker_previous_month")}
        disabled={settings.disableDateChange || utils.checkArrowMonthDisabled(activeDate, true)}
        onPress={() => move(DateStep.PREVIOUS)}
      >
        <ChevronLeftIcon size={20} />
      </MonthArrow>
      <div aria-live="polite" style={{ flex: 1, display: "flex", justifyContent: "center", overflow: "clip" }}>
        <Label
          key={slide?.count}
          aria-haspopup="dialog"
          disabled={settings.disableDateChange}
          onPress={chooseMonth}
          style={{ border: `1px solid ${options.borderColor}`, ...slideStyle(slide, options.headerAnimationDistance) }}
        >
          {utils.getMonthYearText(activeDate)}
          <ChevronDownIcon size={14} />
        </Label>
      </div>
      <MonthArrow
        aria-label={t("label_picker_next_month")}
        disabled={settings.disableDateChange || utils.checkArrowMonthDisabled(activeDate, false)}
        onPress={() => move(DateStep.NEXT)}
      >
        <ChevronRightIcon size={20} />
      </MonthArrow>
    </ArrowRow>
  );
}
