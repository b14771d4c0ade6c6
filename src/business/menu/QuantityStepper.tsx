/*
 * Shows a number between a minus and a plus button and reports the next number on each press.
 * Either the owner controls the number, or the component shows the pressed number itself until the
 * owner passes another one. At 0, only the plus button is shown unless the minus button is to be
 * kept. After a press, the focus is moved if the pressed button can no longer hold it.
 */
import { type CSSProperties, type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from "react";
import { formatNumber } from "@/formats/numbers";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MinusIcon } from "@/kit/icons/MinusIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { styled } from "@/kit/theme/styled";
import { FontSize } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { useTranslator } from "@/locales/translator";

export interface QuantityStepperProperties {
  ref?: Ref<Pick<HTMLElement, "focus" | "blur">>;
  /** Names the counted item for screen readers. */
  label?: string;
  quantityNumber?: number;
  onQuantityChanged?(quantity: number, isPlus: boolean): void;
  /** Makes it a controlled component: the number changes only with `quantityNumber`. */
  isNotDirectChange?: boolean;
  /**
   * The minus button is disabled from here downwards.
   */
  minNumber?: number;
  /**
   * The plus button is disabled from here upwards, and the displayed number is capped to it.
   */
  maxNumber?: number;
  /** Whether the minus button is also shown at 0. */
  keepMinusButton?: boolean;
  /**
   * Hides the button at any quantity and takes precedence over `keepMinusButton`.
   */
  hideMinusButton?: boolean;
  disableButton?: boolean;
  disablePlusButton?: boolean;
  /**
   * Only fades the number, which is read-only in any case.
   */
  disableNumber?: boolean;
  containerStyle?: CSSProperties;
  inputContainer?: CSSProperties;
  businessId?: string;
}

const Row = styled.div({ display: "flex", flex: "none", alignItems: "center", height: 28 });

const NumberField = styled.input(({ theme }) => ({
  width: 40,
  color: theme.color.text[80],
  fontSize: FontSize.sm,
  fontWeight: 500,
  textAlign: "center",
  cursor: "default",
}));

/**
 * The border names no colour, so it takes the button's text colour and turns grey with it when
 * disabled.
 */
const ROUND = { width: 28, height: 28, padding: 0, border: "1.5px solid", borderRadius: "50%", outlineOffset: 2 };

export function QuantityStepper({
  quantityNumber = 0,
  minNumber = 0,
  maxNumber = 9999,
  ...stepper
}: QuantityStepperProperties) {
  const { t } = useTranslator();
  const { color } = useBusinessTheme(stepper.businessId);
  // `from` is the owner's number at the press, `to` the one shown since, and `holder` the handler
  // of that time.
  const [stepped, setStepped] = useState<{ from: number; to: number; holder: unknown }>();
  const holder = stepper.onQuantityChanged;
  // The own number gives way as soon as the owner passes another number or handler. With 2 given,
  // two presses show 3 and then 4 while `from` stays 2; when the owner passes 4, the own number is
  // dropped. Without `isNotDirectChange`, the handler must keep its identity between renders, or
  // the number falls back to the owner's.
  if (stepped && (stepped.from !== quantityNumber || stepped.holder !== holder)) setStepped(undefined);
  const quantity = stepped?.to ?? quantityNumber;

  const field = useRef<HTMLInputElement>(null);
  const plus = useRef<HTMLButtonElement>(null);
  // The ref offers only these two methods, and they do nothing while the number is hidden.
  useImperativeHandle(stepper.ref, () => ({ focus: () => field.current?.focus(), blur: () => field.current?.blur() }));

  // A press may disable or remove the pressed button, which would lose the focus.
  const pressed = useRef<HTMLButtonElement>(null);
  // Runs after every render, since any of them may disable or remove the button. The ref is
  // emptied first, so that a later render does not take the focus again. Stepping from 1 to 0 can
  // remove both the minus button and the field; the focus then goes to the plus button.
  useLayoutEffect(() => {
    const button = pressed.current;
    pressed.current = null;
    if (button && (button.disabled || !button.isConnected)) (field.current ?? plus.current)?.focus();
  });

  // The minus step is clamped to the minimum here, while the plus step relies on the button being
  // disabled at the maximum.
  function describeButton(isPlus: boolean, disable: boolean | undefined) {
    const next = isPlus ? quantity + 1 : Math.max(quantity - 1, minNumber);
    return {
      disable,
      hasDebounce: false,
      label: t(isPlus ? "label_client_menu_quantity_plus" : "label_client_menu_quantity_minus"),
      style: { ...ROUND, color: disable ? color.interface[60] : color.primary },
      onClick({ currentTarget }: { currentTarget: HTMLButtonElement }) {
        // Has to be noted before the handler runs, so that the render it causes finds the button.
        pressed.current = currentTarget;
        stepper.onQuantityChanged?.(next, isPlus);
        if (!stepper.isNotDirectChange) setStepped({ from: quantityNumber, to: next, holder });
      },
    };
  }

  const showsNumber = stepper.keepMinusButton || quantity > 0;
  // Only the display is cut and capped: with the default maximum, 12000 is shown as 9999, but
  // minus reports 11999.
  return (
    <Row role="group" aria-label={stepper.label} style={stepper.containerStyle}>
      {showsNumber && !stepper.hideMinusButton && (
        <MyIconButton
          icon={<MinusIcon size={16} />}
          {...describeButton(false, stepper.disableButton || quantity <= minNumber)}
        />
      )}
      {showsNumber && (
        <NumberField
          ref={field}
          readOnly
          tabIndex={-1}
          aria-label={t("label_client_menu_quantity")}
          value={formatNumber(Math.trunc(Math.min(quantity, maxNumber)), "en")}
          style={{ opacity: stepper.disableNumber ? 0.2 : undefined, ...stepper.inputContainer }}
        />
      )}
      <MyIconButton
        ref={plus}
        icon={<PlusIcon size={16} />}
        {...describeButton(true, stepper.disableButton || stepper.disablePlusButton || quantity >= maxNumber)}
      />
    </Row>
  );
}
