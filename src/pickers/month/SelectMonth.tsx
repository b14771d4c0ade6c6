/*
 * Shows one year with its months and moves the picker's `activeDate` through the shared context.
 * Both the arrows and the months dispatch a "set" action, and the new state comes back as the year
 * and the pressed month, so no state is kept here. Turning the year therefore changes the choice
 * as well. A back request arrives as an ACTION_CALENDAR event and closes the modal.
 */
import { dateValue } from "@/formats/dates/dateValue";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { ChevronLeftIcon } from "@/kit/icons/ChevronLeftIcon";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import { ArrowRow, YearArrow } from "./arrows";

/** The request in an ACTION_CALENDAR event. */
export enum EventKey {
  BACK_PRESS = "BACK_PRESS",
}

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    [AppEvent.ACTION_CALENDAR]: { key: EventKey };
  }
}

/**
 * Used by the grid and by the arrow keys, which must agree on the length of a row.
 */
const COLUMNS = 3;

/**
 * Runs when the page mounts. A change of year keeps the element, so it does not run again.
 */
const Sheet = styled.div({ animation: "settle-in 350ms cubic-bezier(0.17, 0.67, 0.46, 1)" });

const Months = styled.div({
  display: "grid",
  gridTemplateColumns: `repeat(${COLUMNS}, 1fr)`,
  gap: "14px 3%",
  padding: `7px ${Spacing.md}px`,
});

/**
 * The hover tint is an inset shadow, because a background from a style sheet would lose to the
 * inline background of the chosen month.
 */
const Month = styled(DebouncedOpacityPress, ({ disabled }) => ({
  display: "grid",
  placeItems: "center",
  height: 52,
  borderRadius: Radius.xs,
  outlineOffset: 1,
  opacity: disabled ? 0.2 : undefined,
  states: { hover: { boxShadow: `inset 0 0 0 99px ${HOVER_TINT}` } },
}));

/** A year and its twelve months. The choice is the month of `activeDate`. */
export function SelectMonth() {
  const { t } = useTranslator();
  const { settings, options, utils, state, dispatch } = useDatePickerContext();
  const walk = useArrowKeys({ columns: COLUMNS });
  const chosen = dateValue(state.activeDate);
  const year = chosen.year();
  // `validYear` also fits the day to the bounds: if 10 March 2025 is the last day, 15 June 2024
  // moved to 2025 becomes 10 March 2025.
  const showYear = (other: number) => dispatch({ type: "set", activeDate: utils.validYear(chosen, other) });
  useEventListener(AppEvent.ACTION_CALENDAR, ({ key }) => {
    // The argument is true for going back, whereas `reportChoice` closes with false.
    if (key === EventKey.BACK_PRESS) settings.closeModalInProps?.(true);
  });

  return (
    // Clipped, because the enlarged page would cause a scroll bar for a moment.
    <div style={{ overflow: "clip" }}>
      <Sheet>
        <ArrowRow style={{ color: options.textHeaderColor, fontSize: options.textHeaderFontSize, fontWeight: 500 }}>
          <YearArrow
            aria-label={t("label_picker_previous_year")}
            disabled={utils.checkYearDisabled(year, false)}
            onClick={() => showYear(year - 1)}
          >
            <ChevronLeftIcon size={20} />
          </YearArrow>
          <span aria-live="polite">{utils.toPersianNumber(year)}</span>
          <YearArrow
            aria-label={t("label_picker_next_year")}
            disabled={utils.checkYearDisabled(year, true)}
            onClick={() => showYear(year + 1)}
          >
            <ChevronRightIcon size={20} />
          </YearArrow>
        </ArrowRow>
        <Months
          dir={utils.isReversed ? "rtl" : undefined}
          onKeyDown={walk}
          style={{ color: options.textDefaultColor, fontSize: options.textFontSize }}
        >
          {utils.configs.monthNames.map((name, index) => {
            // Carries over the day of the active date, which may lie outside the bounds in a month
            // that is only partly allowed. Hence `withinBounds` in the press.
            const month = chosen.month(index);
            const isChosen = index === chosen.month();
            return (
              <Month
                key={name}
                aria-pressed={isChosen}
                disabled={utils.checkMonthDisabled(month)}
                onPress={() => dispatch({ type: "set", activeDate: utils.withinBounds(month) })}
                style={isChosen ? { backgroundColor: options.mainColor, color: options.selectedTextColor } : undefined}
              >
                {name}
              </Month>
            );
          })}
        </Months>
      </Sheet>
    </div>
  );
}
