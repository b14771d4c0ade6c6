/*
 * Answers questions about one business: its profile, vouchers, working hours and the caller's
 * points. The routes that need a business find it through `businessOf`, which refuses an unknown
 * id. A profile is either the short stored record or, with `return_all`, the record joined with
 * the menu, the products and what belongs to the caller. Nothing here changes the state.
 */
import type { Call, Routes } from "@local/service/http/Route";
import { findRunningStay } from "@local/service/order/GroupOrder";
import { type Business, findBusiness, hoursOn } from "./Business";

const AREA_NAMES = {
  "001": "Coffee and bakery",
  "002": "Restaurant",
  "003": "Entertainment",
  "004": "Hotel",
  "005": "Beauty and hair",
  "006": "Real estate",
  "007": "Retail",
  "008": "Wholesale",
  "009": "Company",
  "010": "Hospital",
  "011": "Pet café",
  "012": "Veterinary hospital",
  "999": "Other",
};

const businessOf = ({ state, body }: Call) => findBusiness(state, body.text("business_id"));

function toWholeBusiness(business: Business, { state, me }: Call) {
  const products = business.products.map((product) => ({ ...product, is_active: true, business: business.record }));
  // Products without a category become empty arrays, which `flatMap` drops. The set keeps the
  // order of first appearance, and the ids below count along it: categories A, B, A give A number
  // 1 and B number 2.
  const categoryNames = new Set(products.flatMap(({ category }) => category ?? []));
  return {
    ...business.record,
    menu: { category_data: business.menu },
    products,
    room_categories: [...categoryNames].map((name, index) => ({
      id: `${business.record.id}-category-${index + 1}`,
      name,
      products: products.filter(({ category }) => category === name),
    })),
    minimum_deposit: business.minimumDeposit,
    role_benefits: business.benefits.get(me.id) ?? [],
    group_order_id: findRunningStay(state, business, me.id)?.id,
  };
}

export const businessRoutes: Routes = {
  "client/profile/detail": (call) =>
    call.body.flag("return_all") ? toWholeBusiness(businessOf(call), call) : businessOf(call).record,

  "client/business-areas": () => Object.entries(AREA_NAMES).map(([type, name]) => ({ type, name })),

  "client/voucher/list": (call) => ({ vouchers: businessOf(call).vouchers, nearby_vouchers: [] }),

  "client/business-working-time"(call) {
    const hours = hoursOn(businessOf(call), call.body.time("date"));
    // `hoursOn` returns an empty list for the day off, so a business that has no hours at all also
    // counts as closed.
    return { is_close_date: hours.length === 0, working_times: hours };
  },
};

export const walletRoutes: Routes = {
  "wallet/detail": (call) => ({ point: businessOf(call).points.get(call.me.id) ?? 0 }),
};
