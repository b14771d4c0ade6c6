/*
 * Asks how an order is to be served, and keeps kinds that are ruled out visible but disabled. The
 * possible kinds and the chosen one are worked out anew on each render from the business settings,
 * the product and the current circumstances. Only the kind that was pressed is kept as state, so a
 * choice that stops being possible gives way by itself to the first possible one.
 */
import { useState } from "react";
import { BusinessSheet } from "@/business/menu/BusinessSheet";
import type { Business } from "@/business/vocabulary/businesses";
import { type Product, ProductType } from "@/business/vocabulary/products";
import { formatWorkingTimeSummary } from "@/formats/formatWorkingTimeSummary";
import { assertNever } from "@/foundation/assertNever";
import { format } from "@/foundation/format";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createText } from "@/kit/text/MyText";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { DayWorkingTime } from "@/services/api/business/records";
import { ChoiceCards } from "./ChoiceCards";
import { KioskOrderType, type OrderTypeOption } from "./orderTypeOptions";

/**
 * Part of the modal's own properties, which lets the popup pass on what it was opened with when it
 * judges a kind.
 */
interface Circumstances {
  business?: Business;
  product?: Partial<Product>;
  /** Whether the cart contains an item that is not available as take-away. */
  notTakeAway?: boolean;
  isShipping?: boolean;
  isInWorkingTime?: boolean;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.KIOSK_ORDER]: Circumstances & {
      businessId?: string;
      data: readonly OrderTypeOption[];
      /** Today's working time. */
      workingTime?: DayWorkingTime;
      /** The handler has to close the popup. */
      onPress(type: KioskOrderType): void;
    };
  }
}

/** A missing flag counts as on. */
const isOff = (flag: boolean | number | undefined) => flag === false || flag === 0;

function isRuledOut(type: KioskOrderType, { business, product, ...now }: Circumstances): boolean {
  switch (type) {
    case KioskOrderType.AT_STORE:
      return isOff(business?.allow_at_store);
    case KioskOrderType.TAKE_AWAY:
      // An unsuitable item in the cart rules out take-away even where the business allows it.
      return now.notTakeAway || isOff(business?.allow_take_away);
    case KioskOrderType.SHIPPING:
      // Missing values count differently here: an undefined isShipping leaves shipping possible,
      // while an undefined isInWorkingTime rules it out.
      return isOff(now.isShipping) || !now.isInWorkingTime || isOff(business?.allow_shipping);
    case KioskOrderType.RESERVATION:
      // A product without a type does not stand in the way of a reservation; one with a type has
      // to be ALLOW_BOOKING.
      return Boolean(product?.type) && product?.type !== ProductType.ALLOW_BOOKING;
    case KioskOrderType.BOOKING:
    case KioskOrderType.ORDER:
    case KioskOrderType.STAY:
      return false;
    default:
      // With a case for each member, type is never at this point, so a new member without a case
      // shows up when types are checked.
      return assertNever(type);
  }
}

const ClosedBand = createText(({ color }) => ({
  padding: `${Spacing.xsm}px ${Spacing.md}px`,
  backgroundColor: color.primaryLight,
  color: color.accents.primary,
  fontSize: FontSize.sm,
}));

const close = () => modalManager.close(ModalName.KIOSK_ORDER);

/** Lets the customer choose between eating in, take-away and so on. */
export function KioskOrderPopup({ data, businessId, onPress, ...popup }: ShownModal<ModalName.KIOSK_ORDER>) {
  const { t } = useTranslator();
  const [pressed, setPressed] = useState<KioskOrderType>();
  // Keeps the order of data, which decides the kind that is preselected.
  const possible = data.map(({ type }) => type).filter((type) => !isRuledOut(type, popup));
  // Suppose AT_STORE and SHIPPING are possible, in this order. Before any press the result is
  // AT_STORE; after a press on SHIPPING it is SHIPPING, until that is ruled out and AT_STORE
  // returns. With nothing possible it is undefined, which disables the button.
  const chosen = possible.find((type) => type === pressed) ?? possible[0];
  const title = t("title_popup_kiosk_order_type");
  return (
    <BusinessSheet businessId={businessId} title={title} onClose={close}>
      {!popup.isInWorkingTime && (
        <ClosedBand>
          {format(t("title_kiosk_order_popup_working_time"), formatWorkingTimeSummary(popup.workingTime))}
        </ClosedBand>
      )}
      <ChoiceCards
        label={title}
        choices={data}
        chosen={chosen}
        isDisabled={(type) => !possible.includes(type)}
        onChoose={setPressed}
      />
      <MyBottomBarButton
        title={t("btn_popup_kiosk_order_type_continue")}
        disable={!chosen}
        onPress={() => chosen && onPress(chosen)}
      />
    </BusinessSheet>
  );
}
