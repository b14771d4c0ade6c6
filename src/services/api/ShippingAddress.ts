export interface ShippingNote {
  /** A `ShippingNoteKind`. */
  deliverType?: string;
  /** Read when `deliverType` is "OTHER". */
  note?: string;
  /** The courier needs the building's entry code. */
  needPassCode?: boolean;
  passCode?: string;
}

export interface ShippingPlace {
  /** The address line. */
  name?: string;
  /** Building, floor and door. */
  detail_address?: string;
  country?: string;
  province?: string;
  district?: string;
  ward?: string;
  latitude?: number;
  longitude?: number;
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
