/** The closed days, working times, breaks and booking times of a business. */
import type { PayloadAction } from "@reduxjs/toolkit";
import { changeListOf } from "@/business/lists/perBusiness";
import { type Id, includesId, patchEntry, removeWhere, upsertLast } from "@/business/lists/recordLists";
import type {
  BookingTime,
  CloseDate,
  Schedule,
  OwnerBusinessState as State,
} from "@/business/owner/OwnerBusinessState";
import { unfailing } from "@/business/unfailing";
import { parseDate, toMillis } from "@/formats/dates/dateValue";
import { TIME_FORMAT } from "@/formats/dates/patterns";
import { generateUuid } from "@/foundation/generateUuid";
import { type ForBusiness, patchBusiness } from "./reducerPieces";

interface NewBookingTimes {
  businessId?: string;
  booking_times?: string[];
}

/**
 * Builds the same four operations for either list, so that working times and breaks follow the
 * same rules. Only working times also affect the business's details.
 */
function scheduleOperations(field: "workingTimeList" | "breakTimeList") {
  /** `mayConclude` lists the values to which this change may set the business's `need_create_working_time`. */
  const operation =
    <Fields>(change: (list: Schedule[], payload: Fields) => Schedule[], mayConclude: boolean[] = []) =>
    (state: State, { payload }: ForBusiness<Fields>) => {
      const { businessId } = payload;
      // The list has to change first, because the flag below is worked out from the list as it is
      // afterwards.
      changeListOf(state[field], businessId, (list) => change(list, payload));
      if (field !== "workingTimeList") return;
      // A missing or empty list, or one with inactive entries only, counts as needing working
      // times.
      const isNeeded = !state[field][businessId ?? ""]?.some(({ is_active }) => is_active);
      // An update may only clear the flag and a removal may only set it, while switching an entry
      // may do both. If the last active entry is removed, `isNeeded` is true and is stored; if an
      // active one remains, it is false, which a removal does not store. A fetch passes no values
      // and so leaves the flag alone.
      if (mayConclude.includes(isNeeded)) patchBusiness(state, businessId, { need_create_working_time: isNeeded });
    };

  return {
    fetch: operation<{ response?: Schedule[] }>((_list, { response }) => response ?? []),
    update: operation<{ response: Schedule }>((list, { response }) => upsertLast(list, response), [false]),
    remove: operation<{ ids?: Id[] }>((list, { ids }) => removeWhere(list, ({ id }) => includesId(ids, id)), [true]),
    setActive: operation<{ id: Id; isActive: boolean }>(
      (list, { id, isActive }) => patchEntry(list, id, { is_active: isActive }),
      [true, false],
    ),
  };
}

const workingTimes = scheduleOperations("workingTimeList");
const breakTimes = scheduleOperations("breakTimeList");

const byDate = (first: CloseDate, second: CloseDate) => toMillis(first.date) - toMillis(second.date);

/**
 * Booking times are texts, so they are parsed to be sorted by time and not by spelling.
 */
const timeOf = ({ booking_time }: BookingTime) => toMillis(parseDate(booking_time, TIME_FORMAT));

export const scheduleReducers = {
  fetchBusinessCloseDateSuccess(state: State, { payload }: ForBusiness<{ response?: CloseDate[] }>) {
    // The answer replaces the whole list; without a `response`, the list becomes empty.
    changeListOf(state.closeDateList, payload.businessId, () => payload.response ?? []);
  },
  /** Does nothing if the list is not loaded, because the new dates would look like the whole list. */
  addBusinessCloseDateSuccess(state: State, { payload }: ForBusiness<{ response?: CloseDate[] }>) {
    const { businessId = "", response } = payload;
    const stored = state.closeDateList[businessId];
    // The spread makes a new array, so `sort` does not reorder the stored one. New dates may lie
    // before stored ones, so the joined list is sorted again.
    if (stored && response?.length) state.closeDateList[businessId] = [...stored, ...response].sort(byDate);
  },
  // Here the business id comes from the request that was sent, not from the payload itself.
  deleteBusinessCloseDateSuccess(
    state: State,
    { payload: { request } }: PayloadAction<{ request: { business_id?: string; dates?: string[] } }>,
  ) {
    changeListOf(state.closeDateList, request.business_id, (list) =>
      removeWhere(list, ({ date }) => includesId(request.dates, date)),
    );
  },

  fetchBusinessWorkingTimeSuccess: workingTimes.fetch,
  updateWorkingTimeSuccess: workingTimes.update,
  deleteWorkingTimeSuccess: workingTimes.remove,
  setActiveWorkingTimeSuccess: workingTimes.setActive,
  fetchBusinessBreakTimeSuccess: breakTimes.fetch,
  updateBreakTimeSuccess: breakTimes.update,
  deleteBreakTimeSuccess: breakTimes.remove,
  setActiveBreakTimeSuccess: breakTimes.setActive,

  fetchBookingTimeSuccess(state: State, { payload }: ForBusiness<{ response?: BookingTime[] }>) {
    changeListOf(state.bookingTimeList, payload.businessId, () => payload.response ?? []);
  },
  addBookingTimeSuccess: {
    // The ids are random, so they are made here and not in the reducer, which has to give the same
    // result for the same action. This runs before the action reaches the store, outside the
    // protection of `unfailingSlices`, and therefore needs its own `unfailing`.
    prepare(payload: NewBookingTimes) {
      const toEntries = () =>
        (payload.booking_times ?? []).map((booking_time) => ({ id: generateUuid(), booking_time }));
      return { payload, meta: { added: unfailing<BookingTime[]>("addBookingTimeSuccess", toEntries, []) } };
    },
    reducer(state: State, { payload, meta }: PayloadAction<NewBookingTimes, string, { added: BookingTime[] }>) {
      // This has to come before any access to `payload`: if the payload is null, `prepare` has
      // caught the error and `added` is empty.
      if (meta.added.length === 0) return;
      changeListOf(state.bookingTimeList, payload.businessId, (list) =>
        [...list, ...meta.added].sort((first, second) => timeOf(first) - timeOf(second)),
      );
    },
  },
  deleteBookingTimeSuccess(state: State, { payload }: ForBusiness<{ booking_times?: string[] }>) {
    // Entries are matched by their time, because the payload has no ids and those of added entries
    // were generated on this device.
    changeListOf(state.bookingTimeList, payload.businessId, (list) =>
      removeWhere(list, ({ booking_time }) => includesId(payload.booking_times, booking_time)),
    );
  },
};
