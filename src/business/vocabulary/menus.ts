import type { CurrencyCode } from "@/formats/currencies";

export enum MenuItemAvailability {
  AVAILABLE = "AVAILABLE",
  NOT_AVAILABLE = "NOT_AVAILABLE",
  INACTIVE = "INACTIVE",
}

/** In the owner's editing mode, all items count as available. */
export enum MenuEditMode {
  TYPE_CLIENT_NORMAL = "TYPE_CLIENT_NORMAL",
  TYPE_ADMIN_EDIT = "TYPE_ADMIN_EDIT",
}

export enum MenuViewMode {
  VIEW,
  CHOOSE_MENU,
  CHOOSE_MENU_SUMMARY,
  STAY,
  BOOKING,
}

export interface MenuOption {
  id: string;
  name?: string;
  price?: number;
  currency?: CurrencyCode;
  avatar?: string;
  is_available?: boolean;
}

export interface MenuOptionGroup {
  id: string;
  name?: string;
  avatar?: string;
  is_required?: boolean;
  /** If true, at most `total_options` can be chosen. */
  is_limited?: boolean;
  /** Missing or 0 counts as 1. */
  total_options?: number;
  items?: MenuOption[];
}

export interface SelectedOption extends MenuOption {
  /** The quantity for the whole cart line. */
  quantity: number;
  /** The id of the option's group. In an order request, the same name means the id of the option. */
  option_id: string;
}

/** The reference to a category inside an item. */
export interface MenuItemCategory {
  id: string;
  name?: string;
  /** The position of the item in that category. */
  position?: number;
}

export interface MenuItem {
  id: string;
  name?: string;
  price?: number;
  currency?: CurrencyCode;
  avatar?: string;
  /** Shown instead of `avatar`. */
  advertise_avatar?: string;
  is_active?: boolean;
  position?: number;
  status?: MenuItemAvailability;
  remaining_quantity?: number | string;
  is_limited?: boolean;
  is_available?: boolean;
  /** Whether the business recommends the item. */
  is_proposal?: boolean;
  /** Whether the item is free, such as cutlery. */
  is_utility?: boolean;
  can_take_away?: boolean;
  options?: MenuOptionGroup[] | null;
  categories?: MenuItemCategory[];
}

export interface MenuCategory {
  id: string;
  name?: string;
  /** The position among the categories. */
  position?: number;
  is_utility?: boolean;
  menu_items?: MenuItem[];
}

/** A business's menu as its customers see it. */
export interface MenuGroup {
  category_data?: MenuCategory[];
}

/** One line of the cart or of the chosen utilities. */
export interface CartItem {
  /** The key under which the line is stored. */
  idsCompare: string;
  /** A line without a business counts for all of them. */
  businessId?: string;
  originMenu: MenuItem;
  quantity: number;
  /** The price of the whole line, including options. */
  price: number;
  selected_options?: SelectedOption[];
}

/** Sorts in place. */
export const sortByPosition = <Entry extends { position?: number }>(list: Entry[]): Entry[] =>
  list.sort((first, second) => (first.position ?? 0) - (second.position ?? 0));
