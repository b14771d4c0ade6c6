/** The daily work of a business: bookings, events, queue, kitchen and announcements. */
import type { PayloadAction } from "@reduxjs/toolkit";
import { changeListOf, mergeRecordOf } from "@/business/lists/perBusiness";
import {
  findById,
  type Id,
  type ListEntry,
  mergeEntry,
  moveFirst,
  patchEntry,
  putPage,
  removeEntry,
  replaceEntry,
} from "@/business/lists/recordLists";
import type { Announcement, OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import type { Booking } from "@/business/vocabulary/bookings";
import { AnnouncementStatus, type QueueEntry } from "@/business/vocabulary/businesses";
import type { OpaqueRecord } from "@/database/schema/columns";
import { pickFields } from "@/foundation/recordFields";
import type { BookingPage } from "@/services/api/OrderService";
import { type ForBusiness, type ForBusinessId, keepError } from "./reducerPieces";

/**
 * The presence of `businessId` tells the two forms apart: with it `badge` is one record, without
 * it a map of records by business id.
 */
type KitchenBadges =
  { businessId: string; badge: OpaqueRecord } | { businessId?: undefined; badge: Record<string, OpaqueRecord> };

/** `status` determines the list. */
type ForAnnouncements<Fields> = ForBusiness<{ status: AnnouncementStatus } & Fields>;

/**
 * Only these fields are copied from an edited event to the stored one. A field that becomes
 * editable must be added here, or its new value never reaches the list.
 */
const EDITED_EVENT_FIELDS = ["avatar", "description", "event_type", "name", "address", "start_time", "end_time"];

/**
 * The booking list is a single list for the whole state, not one per business, so no business id
 * is needed to find the entry.
 */
function replaceBooking(state: State, { payload }: PayloadAction<Booking>): void {
  state.adminBookingList = replaceEntry(state.adminBookingList, payload);
}

/**
 * The business id comes from the queue entry itself, because this payload carries none beside the
 * response. leaveQueue differs: it takes the business from the payload and only the entry's id
 * from the response.
 */
function upsertQueueEntry(state: State, { payload: { response } }: PayloadAction<{ response: QueueEntry }>): void {
  changeListOf(state.queues, response.business?.id, (queue) => mergeEntry(queue, response));
}

function leaveQueue(state: State, { payload }: ForBusiness<{ response: QueueEntry }>): void {
  changeListOf(state.queues, payload.businessId, (queue) => removeEntry(queue, payload.response.id));
}

function changeAnnouncements(
  state: State,
  { status, businessId }: { status: AnnouncementStatus; businessId?: string },
  change: (list: Announcement[]) => Announcement[],
): void {
  // A status without a list of its own is ignored. Without this check,
  // `state.announcements[status]` would be undefined and changeListOf would get no record to work
  // on.
  if (status in state.announcements) changeListOf(state.announcements[status], businessId, change);
}

export const dailyWorkReducers = {
  fetchAdminBookingListSuccess(state: State, { payload }: PayloadAction<{ needClear?: boolean; data?: BookingPage }>) {
    state.adminBookingList = putPage(state.adminBookingList, payload.data?.bookings, payload.needClear);
  },
  confirmBookingSuccess: replaceBooking,
  adminCancelBookingSuccess: replaceBooking,

  fetchListEventSuccess(
    state: State,
    { payload }: ForBusinessId<{ pageNumber?: number; response?: { events?: ListEntry[] } }>,
  ) {
    const { business_id, pageNumber, response } = payload;
    // Only page number 1 counts as a fresh start. A missing number is treated like a later page,
    // and a missing response hands putPage an undefined page.
    changeListOf(state.eventList, business_id, (events) => putPage(events, response?.events, pageNumber === 1));
  },
  createEventSuccess(state: State, { payload }: ForBusiness<{ eventModel: ListEntry }>) {
    changeListOf(state.eventList, payload.businessId, (events) => moveFirst(events, payload.eventModel));
  },
  createEventError: keepError,
  updateEventSuccess(state: State, { payload }: ForBusiness<{ eventId: Id; eventModel: OpaqueRecord }>) {
    const edited = pickFields(payload.eventModel, EDITED_EVENT_FIELDS);
    changeListOf(state.eventList, payload.businessId, (events) => patchEntry(events, payload.eventId, edited));
  },
  deleteEventSuccess(state: State, { payload }: ForBusiness<{ eventId: Id }>) {
    changeListOf(state.eventList, payload.businessId, (events) => removeEntry(events, payload.eventId));
  },

  fetchAdminRewardSettingSuccess(state: State, { payload }: ForBusinessId<{ response: OpaqueRecord }>) {
    mergeRecordOf(state.rewardSetting, payload.business_id, payload.response);
  },

  fetchQueueListSuccess(state: State, { payload }: ForBusiness<{ response?: QueueEntry[] }>) {
    // The fetched queue replaces the stored one whatever it contained, and a missing response
    // leaves an empty queue.
    changeListOf(state.queues, payload.businessId, () => payload.response ?? []);
  },
  addOrUpdateQueue: upsertQueueEntry,
  callCustomerQueueSuccess: upsertQueueEntry,
  confirmQueueDoneSuccess: leaveQueue,
  cancelQueueSuccess: leaveQueue,

  /** Without a business id, `badge` contains the counters of several businesses by id. */
  updateKitchenBadge(state: State, { payload }: PayloadAction<KitchenBadges>) {
    // Brings both payload forms into one map, so that the loop below handles them alike: business
    // "b1" with badge x becomes { b1: x }, while a payload without a business id is already such a
    // map.
    const badges = payload.businessId === undefined ? payload.badge : { [payload.businessId]: payload.badge };
    for (const [businessId, badge] of Object.entries(badges)) mergeRecordOf(state.kitchenBadge, businessId, badge);
  },

  fetchAnnouncementsSuccess(
    state: State,
    { payload }: ForAnnouncements<{ data?: Announcement[]; refreshing?: boolean }>,
  ) {
    // A true `refreshing` is passed on in the place where the event list passes its page-one test.
    changeAnnouncements(state, payload, (list) => putPage(list, payload.data, payload.refreshing));
  },
  addAnnouncementSuccess(state: State, { payload }: ForAnnouncements<{ data: Announcement }>) {
    changeAnnouncements(state, payload, (list) => moveFirst(list, payload.data));
  },
  deleteAnnouncementSuccess(state: State, { payload }: ForAnnouncements<{ data: Id }>) {
    changeAnnouncements(state, payload, (list) => removeEntry(list, payload.data));
  },
  // `status` names the list in which the announcement is stored so far, and `data.status` is its
  // new status. If the two are PENDING and DONE, the announcement leaves the pending list and goes
  // to the front of the done list. In other cases it is replaced within its own list.
  updateAnnouncementSuccess(state: State, { payload }: ForAnnouncements<{ data: Announcement }>) {
    const { businessId, status, data } = payload;
    const hasGoneOut = status === AnnouncementStatus.PENDING && data.status === AnnouncementStatus.DONE;
    changeAnnouncements(state, payload, (list) => {
      // An announcement that is not in the pending list is not moved either, so this update does
      // not put it into the done list.
      if (!hasGoneOut || !findById(list, data.id)) return replaceEntry(list, data);
      // This changes a second list while the pending one is still being computed. That works
      // because the callback's result is stored only for the pending list, and the done list is a
      // separate record.
      changeListOf(state.announcements.DONE, businessId, (done) => moveFirst(done, data));
      return removeEntry(list, data.id);
    });
  },
};
