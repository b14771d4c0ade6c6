/** The types of an order, such as take-away, and which of them a business offers. */
import type { ReactNode } from "react";
import { BusinessCategory } from "@/business/vocabulary/businesses";
import { createIcon } from "@/kit/icons/createIcon";
import { translator } from "@/locales/translator";

/** Types that also exist for group orders have the same value there. */
export enum KioskOrderType {
  AT_STORE = "AT_STORE",
  TAKE_AWAY = "TAKE_AWAY",
  SHIPPING = "SHIPPING",
  RESERVATION = "RESERVATION",
  BOOKING = "BOOKING",
  ORDER = "ORDER",
  STAY = "STAY",
}

/**
 * `type` is what the caller gets back on selection; the other fields are for display. Of the three
 * options built below, only take-away has a description.
 */
export interface OrderTypeOption {
  type: KioskOrderType;
  title: string;
  description?: string;
  icon: ReactNode;
}

const CutleryPicture = createIcon(<path d="M5 3v5a3 3 0 0 0 6 0V3M8 3v18M19 21V3c-2.5 1.5-4 5-4 11h4" />);

const ScissorsPicture = createIcon(
  <>
    <circle cx="6.5" cy="17.5" r="3" />
    <circle cx="17.5" cy="17.5" r="3" />
    <path d="M8.5 15 18 3.5M15.5 15 6 3.5" />
  </>,
);

const BagPicture = createIcon(<path d="M5.5 8h13l1 12.5h-15zM9 11V6.5a3 3 0 0 1 6 0V11" />);

const VanPicture = createIcon(
  <>
    <path d="M5 17H2.5V6h11v11H9m4.5-8h4.5l3.5 4v4H19m-5.5 0H15" />
    <circle cx="7" cy="17.5" r="2" />
    <circle cx="17" cy="17.5" r="2" />
  </>,
);

const { RETAIL, WHOLESALE, BEAUTY_HAIRCUT } = BusinessCategory;

type Areas = readonly BusinessCategory[] | null | undefined;

/**
 * Beauty need not be the sole area: one match in the list is enough. Null or undefined areas give
 * false.
 */
export const isBeautyBusiness = (areas: Areas): boolean => areas?.includes(BEAUTY_HAIRCUT) ?? false;

/**
 * Builds the three options anew at each call, so their titles are translated at that time, and
 * then returns those that fit the areas. The result is never empty, and its order is the order
 * offered.
 */
export function getKioskOrderTypeOptions(areas: Areas): OrderTypeOption[] {
  const { t } = translator;
  const atStore = {
    type: KioskOrderType.AT_STORE,
    title: t("title_kiosk_order_modal_title_at_store"),
    icon: isBeautyBusiness(areas) ? <ScissorsPicture size={44} /> : <CutleryPicture size={44} />,
  };
  const takeAway = {
    type: KioskOrderType.TAKE_AWAY,
    title: t("title_kiosk_order_modal_title_take_away"),
    description: t("title_kiosk_order_modal_desc_take_away"),
    icon: <BagPicture size={44} />,
  };
  const shipping = {
    type: KioskOrderType.SHIPPING,
    title: t("title_kiosk_order_modal_title_shipping"),
    icon: <VanPicture size={44} />,
  };

  // Compares the joined codes, so the whole list must match, in the given order. RETAIL with a
  // third area matches none of these tests and falls through to the last line. Undefined areas
  // join to undefined and match nothing.
  const areExactly = (...codes: BusinessCategory[]) => areas?.join() === codes.join();
  if (areExactly(WHOLESALE)) return [shipping];
  if (areExactly(RETAIL) || areExactly(RETAIL, WHOLESALE)) return [takeAway, shipping];
  // Reached by mixed, other or unknown areas. The beauty test gives a single option here, for
  // which `orderCart` makes an exception.
  return isBeautyBusiness(areas) ? [atStore] : [atStore, takeAway, shipping];
}
