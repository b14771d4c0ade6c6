/**
 * The records of the business and order services, by their ids. `business/vocabulary`, which knows their value sets,
 * adds the other fields by `declare module`.
 */

export interface Business {
  id: string;
}

export interface BusinessArea {
  /** An area code, which may come as a number: 4 for "004". */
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
  /** The minutes of one use or rental. */
  table_use_time: number;
  booking_distance_minus?: number;
}

export interface DayWorkingTime {
  is_close_date: boolean;
  working_times?: WorkingTime[];
}
