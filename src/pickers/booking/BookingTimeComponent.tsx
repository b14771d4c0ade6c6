/*
 * Fetches the slots of the chosen day and lays them out as a grid of toggle buttons. A press is
 * turned into start and end times by `timesAfterPress` and stored in the picker's shared state,
 * from which `getSlotStatus` then derives how each slot looks. The component itself holds no
 * selection.
 */
import { useEffect, useRef } from "react";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useDatePickerContext } from "@/pickers/DatePickerContext";
import type { BookingSlot, BookingTableTimes } from "@/services/api/business/records";
import { getSlotStatus, SlotStatus, timesAfterPress } from "./slots";
import { useBookingTableTimes } from "./useBookingTableTimes";

/**
 * Shared by the grid and the arrow keys, so that moving up or down lands in the row that is drawn.
 */
const COLUMNS = 4;

/**
 * With size containment the slots do not count towards the height of the box. It starts from the
 * 128px basis, grows into free space and scrolls the rest.
 */
const Slots = styled.div({
  flex: "1 0 128px",
  display: "grid",
  gridTemplateColumns: `repeat(${COLUMNS}, 1fr)`,
  gridAutoRows: 32,
  gap: Spacing.xs,
  padding: Spacing.xxs,
  overflowY: "auto",
  contain: "size",
});

/**
 * Begins in the second row and spans all columns.
 */
const Empty = styled.div(({ theme }) => ({
  gridArea: "2 / 1 / auto / -1",
  textAlign: "center",
  color: theme.color.text[60],
}));

/**
 * Later entries override earlier ones, so the disabled colours win over the selected ones.
 */
const Slot = styled(DebouncedOpacityPress, ({ theme: { color }, disabled, "aria-pressed": isSelected }) => [
  { display: "grid", placeItems: "center", border: "1px solid", borderRadius: 5, outlineOffset: 1 },
  { borderColor: color.interface[100], backgroundColor: color.background.primary, color: color.text[100] },
  isSelected === true && { borderColor: color.primary, backgroundColor: color.primary, color: color.primaryContrast },
  disabled && { borderColor: color.interface[20], backgroundColor: color.interface[20], color: color.text[60] },
]);

/** The bookable times of the chosen day. */
export function BookingTimeComponent() {
  const { t } = useTranslator();
  const { settings, state, dispatch } = useDatePickerContext();
  const { productId, businessId } = settings;
  const answer = useBookingTableTimes(productId, businessId, state.selectedDate);

  const walk = useArrowKeys({ columns: COLUMNS });
  // Remembers the product to which the stored times belong. On the first run both are equal, which
  // keeps times that the caller handed in; only a later change of product clears them.
  const productOfTimes = useRef(productId);
  useEffect(() => {
    if (productOfTimes.current !== productId) dispatch({ type: "set", slotTime: undefined, customData: {} });
    productOfTimes.current = productId;
  }, [productId, dispatch]);

  // `state` is still the one from before this press, which `timesAfterPress` needs to tell a first
  // press from a second.
  function press(slot: BookingSlot, times: BookingTableTimes) {
    modalManager.close(ModalName.ALERT);
    dispatch({ type: "set", slotTime: slot.time, customData: timesAfterPress(slot, state, times) });
  }

  // While `answer` is undefined the grid stays blank; the text for an empty day needs an answer
  // without slots.
  return (
    <Slots onKeyDown={walk}>
      {answer && !answer.booking_times?.length && <Empty>{t("title_business_booking_times_empty")}</Empty>}
      {answer?.booking_times?.map((slot) => {
        const status = getSlotStatus(slot, state);
        return (
          <Slot
            key={slot.id ?? slot.time}
            aria-pressed={status === SlotStatus.Selected}
            disabled={status === SlotStatus.Disabled}
            onPress={() => press(slot, answer)}
          >
            {slot.time}
          </Slot>
        );
      })}
    </Slots>
  );
}
