import type { AppEvent } from "@/foundation/events/AppEvent";
import type { Place } from "./BusinessOwnerService";
import { PLACE_SHAPE } from "./business/records";

export interface ShippingNote {
  /** A `ShippingNoteKind`. */
  deliverType?: string;
  /** Only used when `deliverType` is "OTHER". */
  note?: string;
  /** Whether the courier needs the building's entry code. */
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
  /** The whole address as one text, made by the service. */
  display_address?: string;
}

export const SHIPPING_ADDRESS_SHAPE = {
  ...PLACE_SHAPE,
  id: "text!",
  detail_address: "text",
  full_name: "text",
  phone_number: "text",
  note: { deliverType: "text", note: "text", passCode: "text" },
  display_address: "text",
} as const;

export type AddressRequest = Omit<ShippingAddress, "id" | "display_address">;

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /**
     * Of a deleted address, only the `id` is given. "SELECTED" reports the user's choice to the opener of the address
     * list.
     */
    [AppEvent.SHIPPING_ADDRESS_CHANGED]: { action: "UPDATE" | "DELETE" | "SELECTED"; address: ShippingAddress };
  }
}
