/*
 * Hosts a sample shop in which a business and an ordering situation can be combined freely. The
 * sidebar sets the business, the situation and the opening state; the business id then drives the
 * data hook and the theme. From this data and the chosen situation, each render builds one set of
 * cart bar properties, used by both the bar and the cart modal. The shelf on the right feeds the
 * booking mode back into the same state.
 */
import { SectionLink, Sidebar } from "@local/gallery/Gallery";
import { LanguageChoice } from "@local/gallery/LanguageChoice";
import { Opener } from "@local/gallery/Opener";
import { sampleBusinesses } from "@local/service/sample/sampleBusinesses";
import { useState } from "react";
import { MenuCartBar, type MenuCartBarProperties } from "@/business/cart/MenuCartBar";
import { ChooseBookingMode, type OrderContext } from "@/business/cart/orderCart";
import type { Product } from "@/business/vocabulary/products";
import { formatNumber } from "@/formats/numbers";
import { appStore } from "@/foundation/state/appStore";
import { showErrorToast } from "@/kit/feedback/toasts";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { FillView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold, TextSmGrey } from "@/kit/text/variants";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { LOGOUT } from "@/services/session/actions";
import { ChoiceList } from "./ChoiceList";
import { ShopMenu } from "./ShopMenu";
import { ShopOpeners } from "./ShopOpeners";
import { useShopData } from "./useShopData";

/**
 * The inputs a context may draw on. Each context picks what it needs, and the serving kind uses
 * none of them.
 */
interface Situation {
  groupId?: string;
  table?: Product;
  bookingType: ChooseBookingMode;
}

/** What each kind of screen would hand to the cart bar. */
const CONTEXTS: { name: string; of(situation: Situation): OrderContext }[] = [
  { name: "Serving kind", of: () => ({ needShowModalAction: true, isShipping: true }) },
  {
    name: "At my table",
    // Without a table the groupId is undefined.
    of: ({ groupId }) => ({ groupId, onMenuSelected: () => showErrorToast("You have no table here. Start a stay.") }),
  },
  { name: "Stay", of: ({ table }) => ({ tableData: table }) },
  {
    name: "Booking",
    // The table is passed on only in mode NONE. With CHOOSE_TABLE the comparison is false, and
    // with NONE but no product the table is undefined; both fall through to an empty object, so
    // tableData is always an object here.
    of: ({ table, bookingType }) => ({
      isBookingNow: true,
      bookingType,
      tableData: (bookingType === ChooseBookingMode.NONE && table) || {},
    }),
  },
];

const Shelf = styled("aside", ({ theme }) => ({
  display: "grid",
  alignContent: "start",
  flex: "none",
  gap: Spacing.md,
  padding: Spacing.md,
  overflowY: "auto",
  borderLeft: `1px solid ${theme.color.lineDark}`,
  backgroundColor: theme.color.background.secondary,
}));

/** Only a host: all rules of ordering and booking are in the components that it shows. */
export function Shop() {
  // Switching the business changes only this state: the situation, the opening state and the
  // booking mode carry over to the next shop.
  const [chosen, setChosen] = useState<{ id: string; name: string }>(sampleBusinesses[0]);
  const [context, setContext] = useState(CONTEXTS[0]);
  const [isInWorkingTime, setInWorkingTime] = useState(true);
  // Set from the booking type modal on the shelf. Only the "Booking" context reads it, so a change
  // has no effect on the bar in the other three.
  const [bookingType, setBookingType] = useState(ChooseBookingMode.NONE);
  const { business, groupOrder, points, vouchers } = useShopData(chosen.id);

  // The first product plays the table for the stay and booking contexts, and its id is the product
  // for the booking slots on the shelf. It is undefined while no business is loaded or if the shop
  // has no products.
  const table = business?.products?.[0];
  const situation = { groupId: business?.group_order_id, table, bookingType };
  const own = context?.of(situation);
  // The context is spread first, so the shop's own values win if a key occurs in both. Spreading
  // an undefined context adds nothing. The deposit description follows isBookingNow, so it is
  // asked for in the "Booking" context alone.
  const bar: MenuCartBarProperties = {
    ...own,
    businessId: chosen.id,
    isInWorkingTime,
    currency: business?.currency,
    request_payment_method: business?.request_payment_method,
    minimumDeposit: business?.minimum_deposit,
    needShowDepositDescription: own?.isBookingNow,
  };

  // Until the business is there, only the sidebar is drawn, so another one can still be picked.
  // Points are compared with undefined because 0 is a real balance and should read "0 points".
  return (
    <BusinessThemeProvider businessId={chosen.id}>
      <RowView style={{ height: "100%" }}>
        <Sidebar aria-label="Sample shop" style={{ width: 240, gap: Spacing.xs }}>
          <TextBold as="h1" style={{ padding: Spacing.xs }}>
            Sample shop
          </TextBold>
          <LanguageChoice />
          <ChoiceList title="Business" choices={sampleBusinesses} chosen={chosen} onChoose={setChosen} />
          <ChoiceList title="The order button" choices={CONTEXTS} chosen={context} onChoose={setContext} />
          <MyCheckbox
            rightText="It is open now"
            isChecked={isInWorkingTime}
            style={{ padding: Spacing.xs }}
            onClick={setInWorkingTime}
          />
          <Opener title="Sign out" onPress={() => appStore.dispatch(LOGOUT())} />
          <SectionLink href={`../index.html${location.search}`}>The kit's gallery</SectionLink>
        </Sidebar>
        {business && (
          <>
            <FillView role="main">
              <MyHeader
                hideLeftComponent
                isTitleAtStart
                title={business.name}
                needShortenTitle={false}
                rightCustomComponent={
                  points !== undefined && <TextSmGrey>{`${formatNumber(points)} points`}</TextSmGrey>
                }
              />
              <ShopMenu business={business} />
              <MenuCartBar {...bar} onPressCart={() => modalManager.open(ModalName.CLIENT_CART_DETAIL, bar)} />
            </FillView>
            <Shelf>
              <ShopOpeners
                {...{ business, groupOrder, vouchers }}
                productId={table?.id}
                onBookingMode={setBookingType}
              />
            </Shelf>
          </>
        )}
      </RowView>
    </BusinessThemeProvider>
  );
}
