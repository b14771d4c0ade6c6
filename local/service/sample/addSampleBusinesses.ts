/*
 * Builds a restaurant, a wholesaler and a hotel, and registers each under the id of its record.
 * The three builders start from the same empty parts and override what their business has, so a
 * part that a builder does not mention stays empty or zero. Afterwards a stay is opened at the
 * restaurant for Mina and one order is added to it. That step refers to a table and a menu item by
 * id, so the ids in the restaurant's products and menu have to stay in step with it.
 */
import type { Business } from "@local/service/business/Business";
import { Fields } from "@local/service/http/Fields";
import { addGroupOrder, addOrder } from "@local/service/order/GroupOrder";
import { readOrderLines } from "@local/service/order/orderLines";
import type { ServiceState } from "@local/service/ServiceState";
import { hotel, restaurant, wholesaler } from "./sampleBusinesses";
import { addSampleDish } from "./sampleFiles";
import { createHotelMenu, createRestaurantMenu, createWholesaleMenu } from "./sampleMenus";
import { mina } from "./samplePeople";

const HOUR_MS = 60 * 60_000;

const BRAND_THEME = { color: { primary: "#1F7A5A", primaryLight: "#DDF1E8", secondary: "#1F7A5A" } };

/**
 * The currency is added to all entries in one place, so the amounts here are in won.
 */
const MINAS_BENEFITS = [
  { benefit: { id: "lunch", name: "Lunch", is_limited: true, limit_count: 3, duration: "every_day" }, amount: 8000 },
  { benefit: { id: "party", name: "Party", is_limited: true, limit_count: 1, duration: "every_year" }, amount: 50_000 },
  { benefit: { id: "tea", name: "Tea", is_limited: false }, amount: 2500 },
].map((entry) => ({ ...entry, currency: "KRW" }));

function createVouchers() {
  // Without hours left, the voucher has no end: it is active and its end time is null. A negative
  // number puts the end in the past and makes it expired, as with -48, two days ago. Zero would
  // still count as active. The id is the code in lower case, so two vouchers must not differ by
  // case alone. The discount is spread last and brings the fields that depend on its type.
  const voucher = (discount_code: string, hoursLeft: number | undefined, discount: object) => ({
    id: discount_code.toLowerCase(),
    discount_code,
    voucher_type: "business_voucher",
    status: hoursLeft !== undefined && hoursLeft < 0 ? "expired" : "active",
    currency: "KRW",
    minimum_order_value: 20_000,
    end_time: hoursLeft === undefined ? null : new Date(Date.now() + hoursLeft * HOUR_MS).toISOString(),
    is_saved: false,
    ...discount,
  });
  return [
    voucher("WELCOME", undefined, { discount_type: "fixed", discount_amount: 3000 }),
    voucher("TENOFF", 30 * 24, { discount_type: "by_percent", discount_percent: 10 }),
    voucher("TONIGHT", 6, { discount_type: "by_percent", discount_percent: 20, maximum_discount_amount: 5000 }),
    voucher("OPENING", -48, { discount_type: "fixed", discount_amount: 5000 }),
  ];
}

/**
 * Spread after the basic record, so these three flags win over flags of the same name in it.
 */
const SERVES_ALL = { allow_at_store: true, allow_take_away: true, allow_shipping: true };

/**
 * A function and not a constant, so that every business gets arrays and maps of its own. With one
 * shared object, points added to one business would show up in the others.
 */
const withNothing = () => ({ products: [], minimumDeposit: 0, vouchers: [], benefits: new Map(), points: new Map() });

/**
 * Has to come after the empty parts in each field it sets, as the later value wins. Only the
 * minimum deposit is left at 0 from there.
 */
const createRestaurant = (state: ServiceState): Business => ({
  ...withNothing(),
  record: {
    ...restaurant,
    ...SERVES_ALL,
    avatar: addSampleDish(state, ["bowl", BRAND_THEME.color.primary]).url,
    business_areas: ["002"],
    currency: "KRW",
    request_payment_method: "pay_later",
    franchise_brand_setting: { theme_data: BRAND_THEME },
  },
  menu: createRestaurantMenu(state),
  products: [1, 2, 3].map((number) => ({ id: `table-${number}`, name: `Table ${number}`, type: "ALLOW_BOOKING" })),
  hours: [
    { start_time: "11:00", end_time: "15:00" },
    { start_time: "17:00", end_time: "22:00" },
  ],
  vouchers: createVouchers(),
  benefits: new Map([[mina.id, MINAS_BENEFITS]]),
  points: new Map([[mina.id, 1200]]),
});

/**
 * Spells out its three flags because it only ships. Products, vouchers, benefits and points stay
 * empty.
 */
const createWholesaler = (state: ServiceState): Business => ({
  ...withNothing(),
  record: {
    ...wholesaler,
    allow_at_store: false,
    allow_take_away: false,
    allow_shipping: true,
    avatar: addSampleDish(state, ["box", "#d96a9b"]).url,
    business_areas: ["008"],
    currency: "VND",
    request_payment_method: "pay_first",
  },
  menu: createWholesaleMenu(state),
  hours: [{ start_time: "08:00", end_time: "17:00" }],
  dayOff: 0,
});

/**
 * Sets a minimum deposit in place of the 0 from the empty parts; the record's currency is the
 * dollar, unlike the other two. The three rooms differ in type, so that renting, staying and both
 * together each occur once.
 */
const createHotel = (state: ServiceState): Business => ({
  ...withNothing(),
  record: {
    ...hotel,
    ...SERVES_ALL,
    avatar: addSampleDish(state, ["cup", "#3d6fc4"]).url,
    business_areas: ["004"],
    currency: "USD",
    request_payment_method: "pay_later",
  },
  menu: createHotelMenu(state),
  products: [
    { id: "room-101", name: "Room 101", type: "RENT_AND_STAY", category: "Standard" },
    { id: "room-102", name: "Room 102", type: "RENT_ONLY", category: "Standard" },
    { id: "room-501", name: "Room 501", type: "STAY_ONLY", category: "Suite" },
  ],
  minimumDeposit: 3.45,
  hours: [{ start_time: "07:00", end_time: "23:00" }],
});

/** Mina sits at a table of the restaurant, and has ordered a tea. */
export function addSampleBusinesses(state: ServiceState) {
  // Held in a constant because the map and the stay below must use the same object. A second call
  // would build another restaurant, and the order would belong to one that is not registered.
  const business = createRestaurant(state);
  for (const each of [business, createWholesaler(state), createHotel(state)])
    state.businesses.set(each.record.id, each);

  // The table id is the last of the three that the restaurant builds from the numbers 1 to 3. With
  // fewer tables it would name none.
  const stay = addGroupOrder(state, { type: "STAY", business, customerId: mina.id, tableId: "table-3" });
  // The order line names its dish by menu id only, so this id is tied to the restaurant's menu.
  const items = readOrderLines(business, new Fields({ order_data: [{ menu_item_id: "12", quantity: 1 }] }));
  addOrder(stay, { items, status: "IN_PROGRESS", payment_method: { type: "AT_COUNTER" } });
}
