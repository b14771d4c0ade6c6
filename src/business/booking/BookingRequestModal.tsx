/*
 * Lets a customer pick a predefined request for a booking or write one in their own words. The
 * modal edits its own copy of the request it was given and reports to the caller only through its
 * two buttons, so a dismissal loses the edits.
 */
import { useState } from "react";
import { OrderNote } from "@/business/vocabulary/orders";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { RadioList } from "@/kit/inputs/RadioList";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { OwnWordsField } from "./OwnWordsField";

/** The requests that a customer adds to a booking. */
export interface BookingWish {
  /**
   * Undefined when nothing is chosen, which is also how a withdrawn request is reported.
   */
  key?: OrderNote;
  content: string;
}

interface BookingRequestProperties {
  requestSelected?: BookingWish;
  onConfirmRequestPayment?(request: BookingWish): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.BOOKING_REQUEST_MODAL]: BookingRequestProperties;
  }
}

const NOTES = [
  { id: OrderNote.NOTE_3, title: "title_client_booking_request_note_3" },
  { id: OrderNote.OTHER, title: "title_client_booking_request_other" },
] as const;

const close = () => modalManager.close(ModalName.BOOKING_REQUEST_MODAL);

/** The left button removes the request. Escape and a press on the backdrop change nothing. */
export function BookingRequestModal({ requestSelected, onConfirmRequestPayment }: BookingRequestProperties) {
  const { t } = useTranslator();
  // The given request is read only when the modal mounts; later edits do not touch the caller's
  // object.
  const [key, setKey] = useState(requestSelected?.key);
  // Held here and not in the text field, so the words survive while another choice hides that
  // field.
  const [content, setContent] = useState(requestSelected?.content ?? "");
  const isOther = key === OrderNote.OTHER;

  // The button bar passes true for its left button, which here means withdrawal.
  function finish(isWithdrawn: boolean) {
    // Blocks only a blank text of one's own. The modal then stays open, and the field already
    // shows its message. Confirming with no choice at all passes and reports an undefined key.
    if (!isWithdrawn && isOther && !content.trim()) return;
    onConfirmRequestPayment?.(isWithdrawn ? { key: undefined, content: "" } : { key, content });
    close();
  }

  return (
    <MyModalFrame onClose={close}>
      <MyModalHeader title={t("title_client_booking_request")} hideRightComponent />
      <PlainScrollView style={{ height: 280 }}>
        <RadioList choices={NOTES} titleOf={({ title }) => t(title)} chosenId={key} onChoose={({ id }) => setKey(id)} />
        {isOther && (
          <OwnWordsField
            text={content}
            placeholder={t("hint_client_booking_request_other")}
            blankMessage={t("invalid_client_booking_request_other")}
            onChange={setContent}
          />
        )}
      </PlainScrollView>
      <MyTwoButtonBar
        type={TwoButtonLayout.LEFT}
        btnLeft={t("btn_client_booking_request_cancel")}
        btnRight={t("btn_client_booking_request_confirm")}
        onPress={finish}
      />
    </MyModalFrame>
  );
}
