export interface ShippingNote {
  deliverType?: "DELIVER" | "PICK_UP" | "SECURITY_ROOM" | "MAIL_BOX" | "OTHER";
  /** Read when `deliverType` is "OTHER". */
  note?: string;
  /** The courier needs the building's entry code. */
  needPassCode?: boolean;
  passCode?: string;
}

/** Where an order is delivered. */
export interface ShippingAddress {
  id: string;
  full_name?: string;
  phone_number?: string;
  /** The address line of the chosen place. */
  name?: string;
  /** Building, floor and door. */
  detail_address?: string;
  country?: string;
  province?: string;
  district?: string;
  ward?: string;
  latitude?: number;
  longitude?: number;
  is_default?: boolean;
  note?: ShippingNote;
  /** Composed by the service. */
  display_address?: string;
}
