import type { OpaqueRecord } from "@/database/schema/columns";
import type { OrderAction } from "./orders";
import type { PaymentMethod } from "./payments";
import type { RentType } from "./products";

export interface OrderItem {
  menu_item_id: string;
  quantity: number;
  /** In this record, `option_id` is the id of the option, not of its group. */
  selected_options?: { option_id: string; quantity: number }[];
}

export interface OrderData {
  business_id?: string;
  order_data?: OrderItem[] | null;
  voucher_id?: string | null;
  has_use_points?: boolean;
  has_use_personal_points?: boolean;
  use_points?: number;
  use_personal_points?: number;
  payment_method?: PaymentMethod;
  parent_payment_method?: PaymentMethod;
  person_name?: string;
  person_phone?: string;
  channels?: unknown[];
  parent_group_order_id?: string;
  source?: string;
  note?: string | null;
  benefit_data?: OpaqueRecord | null;
  need_show_waiting_payment_error?: boolean;
  card_id?: string;
  /** The digest of the PIN. */
  pincode?: string;
  use_benefit?: boolean;

  // The following fields are for some actions only.
  estimate_time?: Date | string;
  shipping_info?: object;
  table_id?: string;
  arrival_date?: string;
  arrival_time?: string;
  leaving_date?: string;
  leaving_time?: string;
  leaving_at?: string;
  number_of_adults?: number;
  number_of_children?: number;
  booking_type?: RentType;
  check_in_now?: boolean;
  booking_id?: string;
  group_order_id?: string;
  order_id?: string;
  auto_create_order?: boolean;
}

export type OrderDataKey =
  | "take_away_data"
  | "shipping_data"
  | "at_store_data"
  | "booking_data"
  | "stay_data"
  | "group_order_data"
  | "bill_data"
  | "checkin_data"
  | "member_join_data"
  | "at_counter_benefit_data"
  | "benefit_data"
  | "goods_mall_data";

/** An action with its data, whose key depends on the action. */
export type OrderRequest = { action: OrderAction } & { [Key in OrderDataKey]?: OrderData };
