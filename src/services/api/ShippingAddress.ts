import type { AppEvent } from "@/foundation/events/AppEvent";
import type { Place } from "./BusinessOwnerService";

export interface ShippingNote {
  /** A `ShippingNoteKind`. */
  deliverType?: string;
  /** Read when `deliverType` is "OTHER". */
  note?: string;
  /** The courier needs the building's entry code. */
  needPassCode?: boolean;
  passCode?: string;
}

export interface ShippingPlace extends Place {
  /** Building, floor and door. */
  detail_address?: string;
}

/** Where an order is delivered. */
export interface ShippingAddress extends ShippingPlace {
  id: string;
  full_name?: string;
  phone_number?: string;
  is_default?: boolean;
  note?: ShippingNote;
  /** Composed by the service. */
  display_address?: string;
}

export type AddressRequest = Omit<ShippingAddress, "id" | "display_address">;

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** A deleted address comes as its `id` alone. "SELECTED" is the answer of the address list to whoever opened it. */
    [AppEvent.SHIPPING_ADDRESS_CHANGED]: { action: "UPDATE" | "DELETE" | "SELECTED"; address: ShippingAddress };
  }
}
