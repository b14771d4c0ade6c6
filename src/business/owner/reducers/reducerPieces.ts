import type { PayloadAction } from "@reduxjs/toolkit";
import type { OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import type { Business } from "@/business/vocabulary/businesses";

/** Some operations name their business `businessId`, others `business_id`. Without it they change nothing. */
export type ForBusiness<Fields> = PayloadAction<{ businessId?: string } & Fields>;
export type ForBusinessId<Fields> = PayloadAction<{ business_id?: string } & Fields>;

/** Changes the details of the business, when they are stored. */
export function patchBusiness(state: State, businessId: string | undefined, fields: Partial<Business>): void {
  const stored = state.business[businessId ?? ""];
  if (stored) Object.assign(stored, fields);
}

/** The reducer of every operation that reports a failed request. */
export function keepError(state: State, { payload }: PayloadAction<unknown>): void {
  state.loading = false;
  state.errorMessage = payload;
}
