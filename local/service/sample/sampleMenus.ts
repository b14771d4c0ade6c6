/*
 * Builds the menus of three sample businesses, each in its own currency. Every menu first fixes
 * the state and the currency, then makes its items from short rows in which only departures from
 * the defaults are spelled out. Making an item also stores a picture of the dish, so creating a
 * menu adds files to the state.
 */
import type { MenuCategory, MenuItem, OptionGroup } from "@local/service/business/Business";
import type { ServiceState } from "@local/service/ServiceState";
import { addSampleDish, type Dish } from "./sampleFiles";

/**
 * Called in two steps, so that a menu names its state and currency once. `others` is spread last
 * and therefore overrides any default, such as the stock of 500.
 */
const itemsIn =
  (state: ServiceState, currency: string) =>
  (id: string, name: string, price: number, dish: Dish, others: Partial<MenuItem> = {}): MenuItem => ({
    id,
    name,
    price,
    currency,
    avatar: addSampleDish(state, dish).url,
    status: "AVAILABLE",
    remaining_quantity: 500,
    is_proposal: false,
    can_take_away: true,
    options: [],
    ...others,
  });

/**
 * The currency is fixed, so these options fit only items priced in won.
 */
const option = (id: string, name: string, price: number, is_available = true) => ({
  id,
  name,
  price,
  currency: "KRW",
  is_available,
});

/**
 * Covers both kinds of choice: a required size, and up to two optional toppings of which one is
 * unavailable. Each restaurant menu refers to this same array, so a change made through one menu
 * would show in the others.
 */
const BIBIMBAP_OPTIONS: OptionGroup[] = [
  {
    id: "size",
    name: "Size",
    is_required: true,
    is_limited: false,
    total_options: 1,
    items: [option("regular", "Regular", 0), option("large", "Large", 2000)],
  },
  {
    id: "toppings",
    name: "Toppings",
    is_required: false,
    is_limited: true,
    total_options: 2,
    items: [option("egg", "Fried egg", 1000), option("tofu", "Tofu", 1500), option("beef", "Beef", 3000, false)],
  },
];

/**
 * Item ids do not repeat across the three menus. Two kinds of shortage occur: the noodles are
 * marked "NOT_AVAILABLE" with nothing left, while the apron has nothing left but keeps the status
 * "AVAILABLE". The things for the table cost 0 and sit in a category flagged as a utility.
 */
export function createRestaurantMenu(state: ServiceState): MenuCategory[] {
  const item = itemsIn(state, "KRW");
  return [
    {
      id: "meals",
      name: "Meals",
      menu_items: [
        item("1", "Kimchi stew", 9000, ["bowl", "#d9482b"], { is_proposal: true }),
        item("2", "Bibimbap", 11_000, ["bowl", "#6aa84f"], { options: BIBIMBAP_OPTIONS }),
        item("3", "Hot stone pot", 14_000, ["bowl", "#8a5a3c"], { can_take_away: false }),
        item("4", "Cold noodles", 10_000, ["bowl", "#5b9bd5"], { status: "NOT_AVAILABLE", remaining_quantity: 0 }),
      ],
    },
    {
      id: "drinks",
      name: "Drinks",
      menu_items: [
        item("12", "Barley tea", 2500, ["cup", "#c9953c"]),
        item("13", "Plum juice", 4000, ["cup", "#a23b72"]),
      ],
    },
    {
      id: "utilities",
      name: "For the table",
      is_utility: true,
      menu_items: [
        item("21", "Water", 0, ["cup", "#5b9bd5"]),
        item("22", "Small bowl", 0, ["bowl", "#9aa5b1"]),
        item("23", "Napkins", 0, ["box", "#e0a030"]),
        item("24", "Apron", 0, ["box", "#6aa84f"], { remaining_quantity: 0 }),
      ],
    },
  ];
}

/**
 * Large whole amounts, where the hotel's menu has decimals.
 */
export function createWholesaleMenu(state: ServiceState): MenuCategory[] {
  const item = itemsIn(state, "VND");
  const menu_items = [
    item("31", "Lotus tea, 1 kg", 450_000, ["box", "#d96a9b"]),
    item("32", "Jasmine tea, 1 kg", 280_000, ["box", "#6aa84f"]),
  ];
  return [{ id: "teas", name: "Teas", menu_items }];
}

export function createHotelMenu(state: ServiceState): MenuCategory[] {
  const item = itemsIn(state, "USD");
  // Prices are in dollars and not in cents, so code that adds them up has to cope with fractions.
  const menu_items = [
    item("41", "Mineral water", 1.15, ["cup", "#5b9bd5"]),
    item("42", "Breakfast", 12.75, ["bowl", "#e0a030"]),
  ];
  return [{ id: "room-service", name: "Room service", menu_items }];
}
