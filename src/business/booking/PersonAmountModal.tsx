/*
 * Asks for the numbers of adults and children of a booking, in the theme of the business. Each
 * number has a row with a stepper, and both are kept in the modal until Confirm reports them
 * together. Cancel or a dismissal leaves the caller's numbers as they were.
 */
import { type CSSProperties, type ReactNode, useState } from "react";
import { QuantityStepper, type QuantityStepperProperties } from "@/business/menu/QuantityStepper";
import { MyTwoButtonBar, TwoButtonLayout } from "@/kit/buttons/MyTwoButtonBar";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PersonIcon } from "@/kit/icons/PersonIcon";
import { SmileIcon } from "@/kit/icons/SmileIcon";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { BusinessThemeProvider } from "@/kit/theme/BusinessThemeProvider";
import { styled } from "@/kit/theme/styled";
import { ROW_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface PersonAmountProperties {
  businessId?: string;
  number_of_adults?: number;
  number_of_children?: number;
  onPersonAmountChanged?(adults: number, children: number): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.PERSON_AMOUNT_MODAL]: PersonAmountProperties;
  }
}

/**
 * A row also takes the stepper's own properties, such as `minNumber`, and hands them on.
 */
interface QuantityRowProperties extends QuantityStepperProperties {
  title: string;
  number: number;
  onNumberChange(number: number): void;
  leftComponent?: ReactNode;
  style?: CSSProperties;
}

const Row = styled.div({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  height: ROW_HEIGHT,
  marginInline: Spacing.md,
});

/**
 * Translates the row's `number` and `onNumberChange` into the stepper's names. The title serves
 * twice, as the visible label and as the stepper's `label`. The remaining properties are spread
 * last, so one given by the caller wins over those set here.
 */
function QuantityRow({ title, number, onNumberChange, leftComponent, style, ...stepper }: QuantityRowProperties) {
  return (
    <Row style={style}>
      {leftComponent}
      <MyFieldLabel style={{ flex: 1, marginBottom: 0 }}>{title}</MyFieldLabel>
      <QuantityStepper
        keepMinusButton
        label={title}
        quantityNumber={number}
        onQuantityChanged={onNumberChange}
        {...stepper}
      />
    </Row>
  );
}

const close = () => modalManager.close(ModalName.PERSON_AMOUNT_MODAL);

/**
 * The initial numbers stay together in `given`, apart from the state that grows out of them.
 */
export function PersonAmountModal({ businessId, onPersonAmountChanged, ...given }: PersonAmountProperties) {
  const { t } = useTranslator();
  // Two adults are assumed only when no number is given. `??` keeps a given 0, which `||` would
  // replace.
  const [adults, setAdults] = useState(given.number_of_adults ?? 2);
  const [children, setChildren] = useState(given.number_of_children ?? 0);

  // True comes from the left button. The caller gets both numbers, also when just one of them has
  // changed.
  function finish(isCancelled: boolean) {
    if (!isCancelled) onPersonAmountChanged?.(adults, children);
    close();
  }

  // Only the adults have a `minNumber` here, because a booking needs at least one of them; the row
  // for children relies on the stepper's default.
  return (
    <BusinessThemeProvider businessId={businessId}>
      <MyModalFrame onClose={close}>
        <MyModalHeader title={t("title_client_booking_number_total_people")} hideRightComponent />
        <PlainScrollView style={{ paddingBlock: Spacing.xs }}>
          <QuantityRow
            leftComponent={<PersonIcon />}
            title={t("title_client_booking_number_people")}
            number={adults}
            minNumber={1}
            onNumberChange={setAdults}
          />
          <QuantityRow
            leftComponent={<SmileIcon />}
            title={t("title_client_booking_number_child")}
            number={children}
            onNumberChange={setChildren}
          />
        </PlainScrollView>
        <MyTwoButtonBar
          type={TwoButtonLayout.LEFT}
          btnLeft={t("btn_client_booking_request_cancel")}
          btnRight={t("btn_client_booking_request_confirm")}
          onPress={finish}
        />
      </MyModalFrame>
    </BusinessThemeProvider>
  );
}
