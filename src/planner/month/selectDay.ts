import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { CagendarOptionType, setCagendarOption } from "@/foundation/state/desktopSlice";
import { setDateSelected, useCagendarStore } from "@/planner/useCagendarStore";
import { toMarkingFormat } from "./calendarDates";

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The user has chosen this "YYYY-MM-DD" day, whose page then opens beside the month. */
    [AppEvent.DATE_SELECTED]: { date: string };
  }
}

/** The day that is marked in the month, as "YYYY-MM-DD". */
export const getSelectedDay = (): string => toMarkingFormat(useCagendarStore.getState().dateSelected);

/** Marks a day and opens its page, also in place of an editor, which keeps its input. */
export function selectDay(date: string): void {
  eventBus.emit(AppEvent.DATE_SELECTED, { date });
  setDateSelected(date);
  appStore.dispatch(setCagendarOption({ cagendarType: CagendarOptionType.DEFAULT, dateSelected: date }));
}
