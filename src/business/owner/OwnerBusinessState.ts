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
  role?: BusinessMemberRole;
  /** On duty. */
  is_working?: boolean;
}

export interface ProductList {
  total: number;
  products: Product[];
}

/** An item's place in a category. The item itself stands in `menu`. */
export type GroupMenuItemRef = Pick<
  MenuItem,
  "id" | "position" | "is_active" | "status" | "currency" | "can_take_away"
>;

export interface GroupMenu extends Omit<MenuCategory, "menu_items"> {
  /** By position. */
  menu_items?: GroupMenuItemRef[];
}

/** The recommended items of a business, or its free utilities. */
export interface SideMenu {
  menu_items: MenuItem[];
}

export interface CloseDate {
  date: string;
}

export interface Schedule {
  id: Id;
  /** It is in force. */
  is_active?: boolean;
}

export interface BookingTime {
  id: Id;
  /** "HH:mm". */
  booking_time?: string;
}

export interface BusinessReview {
  id: Id;
  star_number?: number;
  images?: MessageFile[];
  message?: string;
  can_reply?: boolean;
  reply_message?: string;
}

export interface ReviewStarSummary {
  total?: number;
  number_of_reviews_by_star?: { star: Id; number_of_reviews: number }[];
}

export interface BookedCustomerSummary {
  customers?: BusinessCustomer[];
  loyal_customers?: number;
  restricted_customers?: number;
}

export interface Announcement extends ListEntry {
  status?: AnnouncementStatus;
}

/** What the business service has told the owner or the staff of businesses. */
export interface OwnerBusinessState {
  loading: boolean;
  /** A text or an error, as the failed request gave it. */
  errorMessage: unknown;
  /** The details. `myBusinessList` holds copies of its own. */
  business: PerBusiness<Business>;
  productList: PerBusiness<ProductList>;
  productCategoryList: PerBusiness<ListEntry[]>;
  members: PerBusiness<BusinessMember[]>;
  closeDateList: PerBusiness<CloseDate[]>;
  workingTimeList: PerBusiness<Schedule[]>;
  breakTimeList: PerBusiness<Schedule[]>;
  /** The pending ones. */
  voucherList: PerBusiness<Voucher[]>;
  voucherListActive: PerBusiness<Voucher[]>;
  voucherListExpired: PerBusiness<Voucher[]>;
  eventList: PerBusiness<ListEntry[]>;
  adminBookingList: Booking[];
  /** The reviews that wait for the business's answer. */
  clientUnRateList: BusinessReview[];
  /** Those that have one. */
  adminRatedList: BusinessReview[];
  numberStarUnRate: ReviewStarSummary;
  numberStarRated: ReviewStarSummary;
  stampList: PerBusiness<Stamp[]>;
  rewardSetting: PerBusiness<OpaqueRecord>;
  myBusinessList: Business[];
  bookedCustomer: PerBusiness<BookedCustomerSummary>;
  /** The no-shows. */
  boomCustomer: PerBusiness<BusinessCustomer[]>;
  loyalCustomer: PerBusiness<BusinessCustomer[]>;
  limitedCustomer: PerBusiness<BusinessCustomer[]>;
  bookingTimeList: PerBusiness<BookingTime[]>;
  /** By category id. This and `menu` hold the one menu that was loaded last. */
  groupMenu: Partial<Record<string, GroupMenu>>;
  /** By item id. */
  menu: Record<string, MenuItem>;
  proposal: PerBusiness<SideMenu>;
  utility: PerBusiness<SideMenu>;
  businessCategories: BusinessArea[];
  menuOptions: MenuOptionGroup[];
  queues: PerBusiness<QueueEntry[]>;
  kitchenBadge: PerBusiness<OpaqueRecord>;
  businessState: PerBusiness<BusinessStatus>;
  printers: PerBusiness<ListEntry[]>;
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
  tabletAnnounce: ListEntry[];
}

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
