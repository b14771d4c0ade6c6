import { createSlice } from "@reduxjs/toolkit";
import type { clientSlice } from "@/business/client/clientSlice";
import { unfailingSlices } from "@/business/unfailing";
import type { BusinessArea } from "@/business/vocabulary/businesses";
import { readState } from "@/foundation/state/appStore";
import { LOGOUT } from "@/services/session/actions";
import { initialOwnerState } from "./OwnerBusinessState";
import { businessReducers } from "./reducers/businessReducers";
import { customerReducers } from "./reducers/customerReducers";
import { dailyWorkReducers } from "./reducers/dailyWorkReducers";
import { editedListReducers } from "./reducers/editedListReducers";
import { memberReducers } from "./reducers/memberReducers";
import { menuReducers } from "./reducers/menuReducers";
import { productReducers } from "./reducers/productReducers";
import { reviewReducers } from "./reducers/reviewReducers";
import { scheduleReducers } from "./reducers/scheduleReducers";
import { voucherReducers } from "./reducers/voucherReducers";

/** The customer's slice is also named "business". If both had a reducer of the same name, one action would run both. */
type WithoutClientNames = Record<string, unknown> & Partial<Record<keyof typeof clientSlice.actions, never>>;

const reducers = {
  ...businessReducers,
  ...memberReducers,
  ...menuReducers,
  ...productReducers,
  ...voucherReducers,
  ...editedListReducers,
  ...scheduleReducers,
  ...reviewReducers,
  ...customerReducers,
  ...dailyWorkReducers,
} satisfies WithoutClientNames;

const hasCode = ({ type }: BusinessArea, code: string) => type === (typeof type === "number" ? Number(code) : code);

export const ownerSlice = createSlice({
  name: "business",
  initialState: initialOwnerState,
  reducers,
  extraReducers: (builder) => builder.addCase(LOGOUT, () => initialOwnerState),
  selectors: {
    selectOwnerBusiness: (state, businessId: string | undefined) => state.business[businessId ?? ""],
    /** Returns the name of the first code that the service knows. */
    selectBusinessAreaName: ({ businessCategories }, codes: readonly string[] | undefined) =>
      codes?.flatMap((code) => businessCategories.filter((area) => hasCode(area, code)))[0]?.name ?? "",
  },
}).injectInto(unfailingSlices);

export const {
  fetchBusinessCategoriesSuccess,
  fetchBusinessDetailSuccess,
  updateBusinessListReviewSuccess,
  deleteBusinessListReviewSuccess,
} = ownerSlice.actions;
export const { selectOwnerBusiness, selectBusinessAreaName } = ownerSlice.selectors;

/** `code` is used if there is no list. */
export const getBusinessAreaName = (codes: readonly string[] | undefined, code?: string): string =>
  readState((state: Parameters<typeof selectBusinessAreaName>[0]) =>
    selectBusinessAreaName(state, code ? [code] : codes),
  );
