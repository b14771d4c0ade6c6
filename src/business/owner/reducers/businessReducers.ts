/**
 * A business is stored in the details and in the user's list. Each operation decides which of the copies it changes.
 */
import type { PayloadAction } from "@reduxjs/toolkit";
import { mergeRecordOf } from "@/business/lists/perBusiness";
import { mergeEntry, moveFirst, patchEntry, putPage, removeEntry } from "@/business/lists/recordLists";
import type { OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { type Business, type BusinessArea, BusinessMemberRole, BusinessStatus } from "@/business/vocabulary/businesses";
import type { OpaqueRecord } from "@/database/schema/columns";
import { type ForBusiness, type ForBusinessId, keepError, patchBusiness } from "./reducerPieces";

function patchListed(state: State, businessId: string | undefined, fields: Partial<Business>): void {
  state.myBusinessList = patchEntry(state.myBusinessList, businessId, fields);
}

function storeBusiness(state: State, business: Business): void {
  state.loading = false;
  state.business[business.id] = business;
  state.businessState[business.id] = business.state;
}

/** Copies the payload's value under `key` into one field of the details. */
const detailField =
  <Field extends keyof Business, Key extends string>(field: Field, key: Key) =>
  (state: State, { payload }: ForBusiness<Record<Key, Business[Field]>>) =>
    patchBusiness(state, payload.businessId, { [field]: payload[key] });

export const businessReducers = {
  setErrorMessage(state: State, { payload }: PayloadAction<unknown>) {
    if (state.errorMessage) state.loading = false;
    state.errorMessage = payload;
  },
  createBusinessError: keepError,
  getAllBusinessError: keepError,

  createBusinessSuccess(state: State, { payload }: PayloadAction<Business>) {
    if (!payload.id) return;
    const owned = { ...payload, role: BusinessMemberRole.OWNER };
    storeBusiness(state, owned);
    state.myBusinessList = moveFirst(state.myBusinessList, owned);
  },
  getAllBusinessSuccess(
    state: State,
    { payload }: PayloadAction<{ isRefresh?: boolean; myBusinessList?: Business[] }>,
  ) {
    state.loading = false;
    state.myBusinessList = putPage(state.myBusinessList, payload.myBusinessList, payload.isRefresh);
    for (const business of state.myBusinessList) state.businessState[business.id] = business.state;
  },
  fetchBusinessDetailSuccess(state: State, { payload }: PayloadAction<Business>) {
    if (!payload.id) return;
    storeBusiness(state, payload);
    state.myBusinessList = mergeEntry(state.myBusinessList, payload);
  },
  /** Keeps the business's details. */
  deleteBusinessSuccess(state: State, { payload: { business_id } }: ForBusinessId<unknown>) {
    if (!business_id) return;
    state.myBusinessList = removeEntry(state.myBusinessList, business_id);
    state.businessState[business_id] = BusinessStatus.DELETED;
  },

  updateBusinessState(state: State, { payload }: ForBusiness<{ businessState: BusinessStatus }>) {
    const { businessId, businessState } = payload;
    if (!businessId) return;
    patchBusiness(state, businessId, { state: businessState });
    patchListed(state, businessId, { state: businessState });
    state.businessState[businessId] = businessState;
  },
  updateBusinessInfo(state: State, { payload: { business } }: PayloadAction<{ business?: Business }>) {
    if (!business?.id) return;
    const { id, avatar, name } = business;
    mergeRecordOf(state.business, id, { id, avatar, name });
    patchListed(state, id, { avatar, name });
    state.businessState[id] = business.state;
  },
  updateBusinessSettingSuccess(state: State, { payload }: ForBusiness<{ response: Partial<Business> }>) {
    const { businessId, response } = payload;
    mergeRecordOf<Partial<Business>>(state.business, businessId, response);
    patchListed(state, businessId, { allow_queue: response.allow_queue, last_order_time: response.last_order_time });
  },
  updateBusinessQueueAllowSuccess(state: State, { payload }: ForBusiness<{ isAllow: boolean }>) {
    patchBusiness(state, payload.businessId, { allow_queue: payload.isAllow });
    patchListed(state, payload.businessId, { allow_queue: payload.isAllow });
  },
  updateCurrentWorkingTime(state: State, { payload }: ForBusiness<{ response: unknown }>) {
    patchListed(state, payload.businessId, { current_working_time: payload.response });
  },
  updateBusinessNotificationSettingSuccess: detailField("notification_settings", "response"),
  updateBusinessQrSuccess: detailField("dynamic_link", "dynamicLink"),
  updateQueueQrSuccess: detailField("queue_link", "queueLink"),
  adminUpdateVoucherSetting: detailField("voucher_settings", "data"),
  adminUpdatePaymentSetting: detailField("payment_setting", "data"),
  adminUpdateAutoKitchenCompleteSetting: detailField("auto_complete_kitchen_setting", "data"),
  adminUpdateAutoKioskCompleteSetting: detailField("auto_finish_kiosk_setting", "data"),

  fetchBusinessCategoriesSuccess(state: State, { payload }: PayloadAction<BusinessArea[]>) {
    state.businessCategories = payload;
  },

  updateFranchiseBusinessList(state: State, { payload }: PayloadAction<Business[] | undefined>) {
    if (payload) state.franchiseBusinessList = payload;
  },
  updateFranchiseSetting(state: State, { payload }: PayloadAction<{ businessId?: string; setting?: OpaqueRecord }[]>) {
    for (const { businessId, setting } of payload) {
      if (businessId && setting) state.franchiseBrandSetting[businessId] = setting;
    }
  },
};
