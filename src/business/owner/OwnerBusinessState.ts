/*
 * Describes the state behind the screens of owners and staff, together with its empty starting
 * value. Much of it is stored per business, but bookings, reviews and menu options are single
 * lists that do not record whose they are. Some data exists more than once: a business in the
 * details and in the list, a menu item in `menu`, in its categories and among the recommended
 * items. A change to such a record has to reach the copies it concerns.
 */
import type { PerBusiness } from "@/business/lists/perBusiness";
import type { Id, ListEntry } from "@/business/lists/recordLists";
import type { Booking } from "@/business/vocabulary/bookings";
import {
  AnnouncementStatus,
  type Business,
  type BusinessArea,
  type BusinessMemberRole,
  type BusinessStatus,
  type QueueEntry,
} from "@/business/vocabulary/businesses";
import type { BusinessCustomer } from "@/business/vocabulary/customers";
import type { MenuCategory, MenuItem, MenuOptionGroup } from "@/business/vocabulary/menus";
import type { Product } from "@/business/vocabulary/products";
import type { Stamp, Voucher } from "@/business/vocabulary/vouchers";
import type { MessageFile } from "@/database/records/MessageContent";
import type { OpaqueRecord } from "@/database/schema/columns";

export interface BusinessMember {
  /** The member's user id. */
  member_id: string;
  /**
   * For the signed-in user, the details of the business hold a role as well.
   */
  role?: BusinessMemberRole;
  /** Whether the member is on duty. */
  is_working?: boolean;
}

export interface ProductList {
  /**
   * Follows the list when products are added or removed.
   */
  total: number;
  products: Product[];
}

/** The reference to an item in a category. The item itself is in `menu`. */
export type GroupMenuItemRef = Pick<
  MenuItem,
  "id" | "position" | "is_active" | "status" | "currency" | "can_take_away"
>;

/**
 * The category's own item type is taken out first, so that references can stand in its place.
 */
export interface GroupMenu extends Omit<MenuCategory, "menu_items"> {
  /** Sorted by position. */
  menu_items?: GroupMenuItemRef[];
}

/** The recommended or the free items of a business. */
export interface SideMenu {
  menu_items: MenuItem[];
}

export interface CloseDate {
  /**
   * Text such as "2031-05-10". Deletion finds the entry by this text, as there is no id.
   */
  date: string;
}

/**
 * Used for both working times and break times.
 */
export interface Schedule {
  id: Id;
  /** Whether it is in effect. */
  is_active?: boolean;
}

/**
 * Deleted by its time, not by its id; a time added locally gets a generated id.
 */
export interface BookingTime {
  id: Id;
  /** "HH:mm". */
  booking_time?: string;
}

export interface BusinessReview {
  id: Id;
  /**
   * A number, whereas the summary may name the same star as text, such as "4".
   */
  star_number?: number;
  images?: MessageFile[];
  message?: string;
  can_reply?: boolean;
  reply_message?: string;
}

/**
 * Totals that move with a review: an answer takes one from the unanswered summary and adds one to
 * the answered summary.
 */
export interface ReviewStarSummary {
  total?: number;
  number_of_reviews_by_star?: { star: Id; number_of_reviews: number }[];
}

export interface BookedCustomerSummary {
  customers?: BusinessCustomer[];
  /**
   * Counters change when a customer's type changes, without the summary being loaded again.
   */
  loyal_customers?: number;
  restricted_customers?: number;
}

export interface Announcement extends ListEntry {
  status?: AnnouncementStatus;
}

/** The data of owners and staff from the business service. */
export interface OwnerBusinessState {
  /**
   * On during a request; a failure turns it off as well as a success.
   */
  loading: boolean;
  /** The text or error of the failed request. */
  errorMessage: unknown;
  /** The details. `myBusinessList` contains separate copies. */
  business: PerBusiness<Business>;
  productList: PerBusiness<ProductList>;
  productCategoryList: PerBusiness<ListEntry[]>;
  members: PerBusiness<BusinessMember[]>;
  closeDateList: PerBusiness<CloseDate[]>;
  workingTimeList: PerBusiness<Schedule[]>;
  breakTimeList: PerBusiness<Schedule[]>;
  /** The pending vouchers. */
  voucherList: PerBusiness<Voucher[]>;
  /**
   * The three voucher lists split vouchers by status, so an update with a new status moves a
   * voucher from one list to another.
   */
  voucherListActive: PerBusiness<Voucher[]>;
  voucherListExpired: PerBusiness<Voucher[]>;
  eventList: PerBusiness<ListEntry[]>;
  /**
   * Not split by business: loading adds a page or replaces the whole list.
   */
  adminBookingList: Booking[];
  /** The reviews without an answer of the business. */
  clientUnRateList: BusinessReview[];
  /** The reviews with an answer. */
  adminRatedList: BusinessReview[];
  /**
   * Belongs to `clientUnRateList`, and the next field to `adminRatedList`.
   */
  numberStarUnRate: ReviewStarSummary;
  numberStarRated: ReviewStarSummary;
  stampList: PerBusiness<Stamp[]>;
  rewardSetting: PerBusiness<OpaqueRecord>;
  myBusinessList: Business[];
  /**
   * Carries the counters; the customer lists below are plain.
   */
  bookedCustomer: PerBusiness<BookedCustomerSummary>;
  /** Customers who did not appear for their booking. */
  boomCustomer: PerBusiness<BusinessCustomer[]>;
  loyalCustomer: PerBusiness<BusinessCustomer[]>;
  limitedCustomer: PerBusiness<BusinessCustomer[]>;
  bookingTimeList: PerBusiness<BookingTime[]>;
  /** By category id. This and `menu` contain only the last loaded menu. */
  groupMenu: Partial<Record<string, GroupMenu>>;
  /** By item id. */
  menu: Record<string, MenuItem>;
  /**
   * Holds whole items, not references, so a change to an item in `menu` must be repeated here.
   */
  proposal: PerBusiness<SideMenu>;
  /**
   * Edited on its own, without a counterpart in `menu`.
   */
  utility: PerBusiness<SideMenu>;
  businessCategories: BusinessArea[];
  menuOptions: MenuOptionGroup[];
  queues: PerBusiness<QueueEntry[]>;
  kitchenBadge: PerBusiness<OpaqueRecord>;
  /**
   * The status by business id. It outlives the list entry: after a deletion it says "deleted".
   */
  businessState: PerBusiness<BusinessStatus>;
  printers: PerBusiness<ListEntry[]>;
  /**
   * Status first, then business. An announcement whose status changes moves between the two maps.
   */
  announcements: Record<AnnouncementStatus, PerBusiness<Announcement[]>>;
  rewards: PerBusiness<ListEntry[]>;
  priceAdjustmentList: PerBusiness<ListEntry[]>;
  benefits: PerBusiness<ListEntry[]>;
  roles: PerBusiness<ListEntry[]>;
  facilities: PerBusiness<ListEntry[]>;
  festivals: PerBusiness<ListEntry[]>;
  franchiseList: PerBusiness<ListEntry[]>;
  customerRanks: PerBusiness<ListEntry[]>;
  franchiseBusinessList: Business[];
  franchiseBrandSetting: PerBusiness<OpaqueRecord>;
  goodsMallList: PerBusiness<ListEntry[]>;
  /**
   * One list for all, not per business.
   */
  tabletAnnounce: ListEntry[];
}

/**
 * Also the state after a sign-out. Both announcement statuses are present from the start, so a
 * list can be written below them without a check. In the maps, a business without an entry has
 * nothing stored yet, which differs from an entry with an empty list.
 */
export const initialOwnerState: OwnerBusinessState = {
  loading: false,
  errorMessage: "",
  business: {},
  productList: {},
  productCategoryList: {},
  members: {},
  closeDateList: {},
  workingTimeList: {},
  breakTimeList: {},
  voucherList: {},
  voucherListActive: {},
  voucherListExpired: {},
  eventList: {},
  adminBookingList: [],
  clientUnRateList: [],
  adminRatedList: [],
  numberStarUnRate: {},
  numberStarRated: {},
  stampList: {},
  rewardSetting: {},
  myBusinessList: [],
  bookedCustomer: {},
  boomCustomer: {},
  loyalCustomer: {},
  limitedCustomer: {},
  bookingTimeList: {},
  groupMenu: {},
  menu: {},
  proposal: {},
  utility: {},
  businessCategories: [],
  menuOptions: [],
  queues: {},
  kitchenBadge: {},
  businessState: {},
  printers: {},
  announcements: { [AnnouncementStatus.PENDING]: {}, [AnnouncementStatus.DONE]: {} },
  rewards: {},
  priceAdjustmentList: {},
  benefits: {},
  roles: {},
  facilities: {},
  festivals: {},
  franchiseList: {},
  customerRanks: {},
  franchiseBusinessList: [],
  franchiseBrandSetting: {},
  goodsMallList: {},
  tabletAnnounce: [],
};
