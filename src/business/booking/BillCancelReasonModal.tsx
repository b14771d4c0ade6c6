/*
 * Asks why an order is being cancelled and sends the cancellation to the service. The side that
 * cancels decides the list of reasons; the choice and the typed text live in the component until
 * Confirm sends them. A failed request leaves the modal open for another try, and a ref remembers
 * over these tries that an answer went missing. A later refusal then counts as a possible success,
 * and the caller is told without an order.
 */
import { useRef, useState } from "react";
import type { Order } from "@/business/vocabulary/orders";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { RadioList } from "@/kit/inputs/RadioList";
import { MySeparator } from "@/kit/layout/MySeparator";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createText } from "@/kit/text/MyText";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { OrderService } from "@/services/api/OrderService";
import { isPassingFailure, isRefusal } from "@/services/http/failureKinds";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underFirmOverlay } from "@/services/requests/underOverlay";
import { OwnWordsField } from "./OwnWordsField";

interface BillCancelProperties {
  /**
   * When it is left out, the business's reasons are shown.
   */
  orderId: string;
  /** Whether the customer cancels, and not the business. */
  isClientCancel?: boolean;
  /** Without an order, the service may have cancelled it before the last request. Look at the order again. */
  onCancelBillSuccess?(order: Order | undefined): void;
}

/**
 * Merges this modal's properties into the shared map, so the name and the properties passed on
 * opening are checked together.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CANCEL_BILL_REASON_MODAL]: BillCancelProperties;
  }
}

/**
 * These values tell the radio choices apart and mark the one that needs typing. They are not sent:
 * the service gets words.
 */
enum CancelReasonKind {
  ORDERED_WRONGLY = "ordered_wrongly",
  DONT_WANT_ORDER = "dont_want_order",
  BUSINESS_OUT_OF_DISH = "business_out_of_dish",
  CLIENT_BOOKING_WRONG_DISH = "client_booking_wrong_dish",
  WRONG_ITEM_STATISTICS = "wrong_item_statistics",
  OTHER = "other",
}

/**
 * With `as const` the list is a tuple, so its first element, the preselected reason, is known to
 * exist. An empty list would not compile there.
 */
const CUSTOMER_REASONS = [
  { id: CancelReasonKind.ORDERED_WRONGLY, title: "title_client_reason_cancel_bill_ordered_wrongly" },
  { id: CancelReasonKind.DONT_WANT_ORDER, title: "title_client_reason_cancel_bill_dont_want_order" },
  { id: CancelReasonKind.OTHER, title: "title_client_reason_cancel_bill_other" },
] as const;

const BUSINESS_REASONS = [
  { id: CancelReasonKind.BUSINESS_OUT_OF_DISH, title: "title_reason_cancel_bill_business_out_of_dish" },
  { id: CancelReasonKind.CLIENT_BOOKING_WRONG_DISH, title: "title_reason_cancel_bill_client_booking_wrong_dish" },
  { id: CancelReasonKind.WRONG_ITEM_STATISTICS, title: "title_reason_cancel_bill_wrong_item_statistics" },
  { id: CancelReasonKind.OTHER, title: "title_reason_cancel_bill_other" },
] as const;

type Reason = (typeof CUSTOMER_REASONS | typeof BUSINESS_REASONS)[number];

const Band = createText(({ color }) => ({
  padding: `${Spacing.sm}px ${Spacing.md}px`,
  fontSize: FontSize.sm,
  color: color.text[60],
  backgroundColor: color.background.secondary,
}));

const close = () => modalManager.close(ModalName.CANCEL_BILL_REASON_MODAL);

export function BillCancelReasonModal({ orderId, isClientCancel, onCancelBillSuccess }: BillCancelProperties) {
  const { t } = useTranslator();
  const reasons = isClientCancel ? CUSTOMER_REASONS : BUSINESS_REASONS;
  const [chosen, setChosen] = useState<Reason>(reasons[0]);
  const [text, setText] = useState("");
  const isOther = chosen.id === CancelReasonKind.OTHER;
  // Kept in a ref because it must outlast a single press, and changing it needs no new render.
  const isAnswerLost = useRef(false);

  /** The service stores the reason as a text, so a predefined one is sent in the user's language. */
  async function cancelOrder() {
    const reason = isOther ? text : t(chosen.title);
    // Only the check trims. The reason itself goes out as typed, including outer spaces.
    if (!reason.trim()) return;
    let cancelled: Order | undefined;
    let mayBeCancelled = false;
    const send = async () => {
      try {
        cancelled = await OrderService.orderCancel({ order_id: orderId, reason });
      } catch (error) {
        // Reads what earlier tries left behind, before this try adds its own failure. Example: the
        // first try loses its answer and sets the ref; the second is refused, perhaps because the
        // first one worked, so this becomes true. A refusal on the very first try leaves it false.
        mayBeCancelled = isAnswerLost.current && isRefusal(error);
        isAnswerLost.current ||= isPassingFailure(error);
        // Thrown again so that the overlay's helper also learns of the failure.
        throw error;
      }
    };
    // After an ordinary failure the modal stays open with its choice and text, ready for another
    // press.
    if (!(await underFirmOverlay("orderCancel", send, alertLostConnection)) && !mayBeCancelled) return;
    close();
    // `cancelled` is still undefined here when only `mayBeCancelled` let the code pass.
    onCancelBillSuccess?.(cancelled);
  }

  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader title={t("title_reason_cancel_bill_title")} hideRightComponent />
      <PlainScrollView style={{ height: 410 }}>
        <Band>{t("title_reason_cancel_bill_description")}</Band>
        <MySeparator />
        <RadioList<Reason>
          choices={reasons}
          titleOf={({ title }) => t(title)}
          chosenId={chosen.id}
          onChoose={setChosen}
        />
        {isOther && (
          <OwnWordsField
            text={text}
            placeholder={t("hint_bill_detail_screen_reason_input")}
            blankMessage={t("invalid_bill_detail_screen_cancel_other_reason")}
            onChange={setText}
          />
        )}
      </PlainScrollView>
      <MyTwoButtonBar
        type={TwoButtonLayout.LEFT}
        btnLeft={t("btn_client_admin_alert_cancel_bill")}
        btnRight={t("btn_client_admin_alert_ok_bill")}
        onPress={(isLeft) => (isLeft ? close() : void cancelOrder())}
      />
    </MyModalFrame>
  );
}
