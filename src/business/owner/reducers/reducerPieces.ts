import type { PayloadAction } from "@reduxjs/toolkit";
import type { OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import type { Business } from "@/business/vocabulary/businesses";

/** The business id is `businessId` in some payloads and `business_id` in others. Without it, nothing is changed. */
export type ForBusiness<Fields> = PayloadAction<{ businessId?: string } & Fields>;
export type ForBusinessId<Fields> = PayloadAction<{ business_id?: string } & Fields>;

/** Changes the details of the business, if they are stored. */
export function patchBusiness(state: State, businessId: string | undefined, fields: Partial<Business>): void {
  const stored = state.business[businessId ?? ""];
  if (stored) Object.assign(stored, fields);
}

/** The reducer for all actions about a failed request. */
export function keepError(state: State, { payload }: PayloadAction<unknown>): void {
  state.loading = false;
  state.errorMessage = payload;
}
