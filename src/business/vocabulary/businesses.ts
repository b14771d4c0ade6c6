import type { OpaqueRecord } from "@/database/schema/columns";
import type { CurrencyCode } from "@/formats/currencies";
import type { BusinessTheme } from "@/kit/theme/useBusinessTheme";
import type { Business } from "@/services/api/business/records";
import type { RoleBenefit } from "./benefits";
import type { MenuGroup } from "./menus";
import type { RequestPaymentMethod } from "./payments";
import type { RoomCategory } from "./products";

export type { Business, BusinessArea } from "@/services/api/business/records";

/** A setting that the service sends as a boolean or as 0 or 1. */
type Switch = boolean | number;

declare module "@/services/api/business/records" {
  interface Business {
    name?: string;
    avatar?: string;
    state?: BusinessStatus;
    /** The signed-in user's role. */
    role?: BusinessMemberRole;
    business_areas?: BusinessCategory[];
    currency?: CurrencyCode;
    request_payment_method?: RequestPaymentMethod;
    allow_take_away?: Switch;
    allow_at_store?: Switch;
    allow_shipping?: Switch;
    allow_queue?: boolean;
    last_order_time?: unknown;
    current_working_time?: unknown;
    /** The target of the QR codes for the business and its queue. */
    dynamic_link?: string;
    queue_link?: string;
    notification_settings?: OpaqueRecord;
    voucher_settings?: OpaqueRecord;
    payment_setting?: OpaqueRecord;
    auto_complete_kitchen_setting?: OpaqueRecord;
    auto_finish_kiosk_setting?: OpaqueRecord;
    franchise_brand_setting?: { theme_data?: BusinessTheme };
    /** True if the business has no active product. */
    need_create_product?: boolean;
    /** True if the business has no active working time. */
    need_create_working_time?: boolean;
    is_following?: boolean;
    number_of_follow?: number;

    // The following fields are only in answers to requests with `return_all`.
    menu?: MenuGroup;
    products?: Product[];
    room_categories?: RoomCategory[];
    minimum_deposit?: number;
    role_benefits?: RoleBenefit[];
    group_order_id?: string;
  }
}

/** A ticket in a business's waiting queue. It has no id after the customer has left the queue. */
export interface QueueEntry extends OpaqueRecord {
  id?: string | number;
  business?: Business;
  waiting_queue_data?: unknown;
}

/** The codes of business areas. Their names come from the service. */
export enum BusinessCategory {
  COFFEE_BAKERY = "001",
  RESTAURANT = "002",
  ENTERTAINMENT = "003",
  HOTEL = "004",
  BEAUTY_HAIRCUT = "005",
  REAL_ESTATE = "006",
  RETAIL = "007",
  WHOLESALE = "008",
  COMPANY = "009",
  HOSPITAL = "010",
  PET_COFFEE = "011",
  PET_HOSPITAL = "012",
  OTHER = "999",
}

export enum BusinessStatus {
  DRAFT = "draft",
  WAITING_PAYMENT = "waiting_payment",
  IS_WAITING_VALIDATE = "is_waiting_validate",
  VALIDATED = "validated",
  REFUSED = "refused",
  SUSPENSE = "suspense",
  DELETED = "deleted",
}

export enum BusinessMemberRole {
  NONE = 0,
  OWNER = 1,
  ADMIN = 2,
  STAFF = 3,
  ANONYMOUS = 98,
  ZENTU_SUPPORT = 99,
  CUSTOMER = 100,
  MY_MEMBER = -99999,
}

export enum WorkingDayState {
  OPEN = "OPEN",
  CLOSE = "CLOSE",
  REST = "REST",
}

export enum TimeBasis {
  BUSINESS_TIME = "business_time",
  MANUAL_TIME = "manual_time",
}

export enum BusinessLinkType {
  WEBSITE = "WEBSITE",
  INSTAGRAM = "INSTAGRAM",
  NAVER = "NAVER",
  YOUTUBE = "YOUTUBE",
}

export enum Facility {
  CAR_PARK = "car_park",
  PRIVATE_ROOM = "private_room",
  FREE_U1M_CHILD = "free_u1m_child",
  FREE_WATER = "free_water",
  PET_AREA = "pet_area",
  BABY_SIT = "baby_sit",
  WC_MAN_WOMAN = "wc_man_woman",
  BABY_GARDEN = "children_garden",
  FREE_PICK_UP = "free_pick_up",
}

export enum AnnouncementStatus {
  PENDING = "PENDING",
  DONE = "DONE",
}

export enum BusinessListKind {
  RECENT_BUSINESS = "RECENT_BUSINESS",
  FIX_BUSINESS = "FIX_BUSINESS",
}

export const isHotelBusiness = (business: Business | null | undefined): boolean =>
  business?.business_areas?.includes(BusinessCategory.HOTEL) ?? false;

export const getBusinessAddressText = (
  address: { display_address?: string; short_address?: string; name?: string } | null | undefined,
  full: boolean,
): string => (full ? address?.display_address : (address?.short_address ?? address?.name)) ?? "";
