/**
 * The records of the business and order services, here with few fields besides their ids. `business/vocabulary` adds
 * the others by `declare module`, because it defines their value sets.
 */

export const PLACE_SHAPE = {
  name: "text",
  country: "text",
  province: "text",
  district: "text",
  ward: "text",
  latitude: "number",
  longitude: "number",
} as const;

/** What every list of businesses, products, vouchers or bookings needs of its entries. */
export const ENTRY_SHAPE = { id: "scalar!", name: "text", avatar: "text" } as const;

export interface Business {
  id: string;
}

export interface BusinessArea {
  /** The code of a business area. It may come as a number, such as 4 for "004". */
  type: string | number;
  name?: string;
}

export interface Product {
  id: string;
}

export interface Voucher {
  id: string;
}

export interface Booking {
  id: string | number;
}

export interface GroupOrder {
  id: string;
}

export interface Order {
  id: string;
}

/** "HH:mm" texts. */
export interface WorkingTime {
  start_time: string;
  end_time: string;
}

export interface BookingSlot {
  id?: string;
  time: string;
  can_book: boolean;
}

export interface BookingTableTimes {
  booking_times?: BookingSlot[];
  /** The length of one use or rental, in minutes. */
  table_use_time: number;
  booking_distance_minus?: number;
}

export interface DayWorkingTime {
  is_close_date: boolean;
  working_times?: WorkingTime[];
}
