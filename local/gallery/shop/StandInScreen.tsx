/** Stands in for every screen that ordering and booking lead to, with the buttons that continue its flow. */
import { Opener } from "@local/gallery/Opener";
import { Specimen } from "@local/gallery/Specimen";
import { type ReactNode, useState } from "react";
import type { ClientBusinessState } from "@/business/client/ClientBusinessState";
import { selectClientBusiness } from "@/business/client/clientSlice";
import { withOrderData } from "@/business/ordering/buildOrderRequest";
import { createOrder } from "@/business/ordering/createOrder";
import { ORDER_ROUTES } from "@/business/ordering/orderScreens";
import { removeAllMenuSelected } from "@/business/ordering/orderSlice";
import { PaymentMethod } from "@/business/vocabulary/payments";
import { dateValue } from "@/formats/dates/dateValue";
import { appStore } from "@/foundation/state/appStore";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { popToTop } from "@/kit/navigation/navigation";
import { type ParametersOfRoute, RouteName, type ShownScreen } from "@/kit/navigation/RouteName";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { ChoiceList } from "./ChoiceList";

/**
 * The const assertion keeps the literal route names, from which the types below are derived. A
 * route added here therefore widens Route as well.
 */
export const STAND_IN_ROUTES = [
  ...ORDER_ROUTES,
  RouteName.CLIENT_BOOKING_CREATE_NEW,
  RouteName.CLIENT_BOOKING_CREATE,
  RouteName.PRODUCT_SELECT_BOOKING_SCREEN,
  RouteName.PRODUCT_DETAIL,
] as const;

type StandInName = (typeof STAND_IN_ROUTES)[number];

/**
 * A union with one member per route name, not one object with loose fields. Checking name
 * therefore also narrows params, which the functions below depend on.
 */
type Route = { [Name in StandInName]: ShownScreen<Name>["route"] }[StandInName];

const PAYMENTS = [
  { name: "At the counter", method: PaymentMethod.AT_COUNTER },
  { name: "On a payment page", method: PaymentMethod.KG_CARD },
  { name: "On the terminal", method: PaymentMethod.VAN_CARD },
  { name: "In the app", method: PaymentMethod.ZENTU_PAY },
];

/**
 * The choices stay local until the button is pressed. The amount is the one from the pre-order
 * detail and does not change with the payment method.
 */
function PrePayment({ previewRequest, preOrderDetail }: ParametersOfRoute<RouteName.KIOSK_PRE_PAYMENT_SCREEN>) {
  const [payment, setPayment] = useState(PAYMENTS[0]);
  const [hasCard, setHasCard] = useState(false);
  // Built anew on each render, so the button sends the current choice. The same method fills both
  // payment fields, and the card id is undefined unless the box is ticked.
  const request = withOrderData(previewRequest, {
    payment_method: payment?.method,
    parent_payment_method: payment?.method,
    card_id: hasCard ? "sample-card" : undefined,
  });
  return (
    <>
      <ChoiceList title="Payment" choices={PAYMENTS} chosen={payment} onChoose={setPayment} />
      <MyCheckbox
        rightText="With the sample card"
        isChecked={hasCard}
        style={{ padding: Spacing.xs }}
        onClick={setHasCard}
      />
      <MyButton title="Place the order" onPress={() => createOrder({ request, amount: preOrderDetail.amount })} />
    </>
  );
}

/**
 * The callback takes minutes and, for a later time, the moment itself. That moment is computed on
 * the press, not on render, so time spent on this screen does not make it stale: a press at 14:50
 * gives 15:10.
 */
function WaitingTime({ callback }: ParametersOfRoute<RouteName.CLIENT_KIOSK_WAITING_TIME_SCREEN>) {
  return (
    <>
      <Opener title="At once" onPress={() => callback(0)} />
      <Opener title="In 20 minutes" onPress={() => callback(20, dateValue().add(20, "minute"))} />
    </>
  );
}

/**
 * Reads the business from the store by id, so it lists only what is already loaded there. Without
 * a business or products the result is undefined and nothing is drawn. The whole product goes back
 * to the caller, not just its id.
 */
function ProductChoice({ businessId, didSelectedItem }: ParametersOfRoute<RouteName.PRODUCT_SELECT_BOOKING_SCREEN>) {
  const business = useAppSelector((state: { client: ClientBusinessState }) => selectClientBusiness(state, businessId));
  return business?.products?.map((product) => (
    <Opener key={product.id} title={product.name ?? ""} onPress={() => didSelectedItem(product)} />
  ));
}

/**
 * Empties the menu selection of the paid business before leaving, since its order is done. Without
 * a business id nothing is cleared, but the stack still returns to its top. The name check also
 * narrows params to the routes that carry a businessId.
 */
function finishPayment({ name, params }: Route): void {
  const isPayment =
    name === RouteName.PAYMENT_WITH_WEBVIEW_SCREEN || name === RouteName.ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN;
  if (isPayment && params?.businessId) appStore.dispatch(removeAllMenuSelected(params.businessId));
  popToTop();
}

/**
 * Picks the controls that continue the flow. Each name check narrows params to the properties of
 * the component it is spread into. Routes with no step of their own give null and keep just the
 * button below.
 */
function renderNextStep({ name, params }: Route): ReactNode {
  if (!params) return null;
  if (name === RouteName.KIOSK_PRE_PAYMENT_SCREEN) return <PrePayment {...params} />;
  if (name === RouteName.CLIENT_KIOSK_WAITING_TIME_SCREEN) return <WaitingTime {...params} />;
  if (name === RouteName.PRODUCT_SELECT_BOOKING_SCREEN) return <ProductChoice {...params} />;
  return null;
}

/**
 * On these routes the screen shows "Paid" in place of "Back".
 */
const PAYMENT_ROUTES = [RouteName.PAYMENT_WITH_WEBVIEW_SCREEN, RouteName.ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN];

const Page = styled("main", ({ theme }) => ({
  display: "flex",
  flex: 1,
  flexWrap: "wrap",
  alignContent: "start",
  gap: Spacing.md,
  padding: Spacing.xsl,
  overflow: "auto",
  backgroundColor: theme.color.background.secondary,
}));

/**
 * Keeps the indentation of the JSON yet wraps long lines, and lets the text be selected for
 * copying.
 */
const Listing = styled("pre", { margin: 0, fontSize: FontSize.xs, whiteSpace: "pre-wrap", userSelect: "text" });

/**
 * Reverses RouteName, from value to key, so a screen can be headed by its constant's name. If two
 * keys shared a value, the later one would win.
 */
const KEYS = new Map(Object.entries(RouteName).map(([key, name]) => [name, key]));

/**
 * "Back" returns to the top of the stack, not to the previous screen. The listing goes through
 * JSON.stringify, which leaves out functions, so parameters such as callback or didSelectedItem do
 * not appear in it although the route has them.
 */
export function StandInScreen({ route }: { route: Route }) {
  return (
    <Page aria-label={KEYS.get(route.name)}>
      <TextBold as="h1" autolink={false} style={{ width: "100%" }}>
        {KEYS.get(route.name)}
      </TextBold>
      <Specimen title="Go on" width={260}>
        {renderNextStep(route)}
        {PAYMENT_ROUTES.includes(route.name) ? (
          <MyButton title="Paid" onPress={() => finishPayment(route)} />
        ) : (
          <Opener title="Back" onPress={popToTop} />
        )}
      </Specimen>
      <Specimen title="Parameters" width={560}>
        <Listing>{JSON.stringify(route.params, null, 2)}</Listing>
      </Specimen>
    </Page>
  );
}
