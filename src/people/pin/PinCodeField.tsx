/*
 * Shows a PIN as a row of cells, while one unseen input over them does the actual editing. Typed
 * text goes through `useFieldText` and reaches the parent as at most `PIN_LENGTH` digits, and the
 * parent's `digits` come back as the field's value. The cells are drawn from that text and hidden
 * from screen readers, which meet the labelled input instead. Focus and the choice to reveal the
 * digits are the component's own state.
 */
import { type AriaAttributes, type Ref, type SyntheticEvent, useState } from "react";
import { EyeIcon } from "@/kit/icons/EyeIcon";
import { EyeOffIcon } from "@/kit/icons/EyeOffIcon";
import { FieldButton } from "@/kit/inputs/FieldButton";
import { digitsOf } from "@/kit/inputs/numberField";
import { useFieldText } from "@/kit/inputs/useFieldText";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

export const PIN_LENGTH = 6;

const POSITIONS = Array.from({ length: PIN_LENGTH }, (_, position) => position);

const Cells = styled.div({ position: "relative", display: "flex", alignSelf: "center", gap: Spacing.sm });

const Cell = styled.span<{ $isFocused: boolean }>(({ $isFocused }) => ({
  display: "grid",
  placeItems: "center",
  width: 40,
  height: 60,
  boxShadow: $isFocused ? "inset 0 -2px #007AFF" : "inset 0 -1px #ccc",
  fontSize: FontSize.xxsl,
}));

const Cursor = styled.span({ fontWeight: 300, animation: "fade-in 1s steps(2, jump-none) infinite reverse" });

/** An invisible input that gets the keys and clicks. The cells below show its text. */
const UnseenInput = styled.input({ position: "absolute", inset: 0, width: "100%", opacity: 0 });

const EyeButton = styled(FieldButton, {
  position: "absolute",
  top: "50%",
  left: "100%",
  translate: `${Spacing.xs}px -50%`,
});

/** The cursor is always drawn after the last digit, so the caret has to be there. */
function keepCaretAtEnd({ currentTarget: input }: SyntheticEvent<HTMLInputElement>) {
  const end = input.value.length;
  // A selected range is left alone, so that the digits can still be selected and replaced
  // together. The comparison with the end avoids setting a caret that is already there.
  if (input.selectionStart === input.selectionEnd && input.selectionEnd !== end) input.setSelectionRange(end, end);
}

interface PinCodeFieldProperties extends AriaAttributes {
  ref: Ref<HTMLInputElement>;
  digits: string;
  onChange(digits: string): void;
}

/**
 * The further attributes are put after the default `aria-label`, which they can replace, but
 * before the value and the handlers, which they cannot.
 */
export function PinCodeField({ ref, digits, onChange, ...attributes }: PinCodeFieldProperties) {
  const { t } = useTranslator();
  const [isFocused, setFocused] = useState(false);
  const [isRevealed, setRevealed] = useState(false);

  const { text, change, endComposition } = useFieldText({
    value: digits,
    onlyNumber: true,
    onTextChanged: (typed) => onChange(typed.slice(0, PIN_LENGTH)),
  });
  const shown = digitsOf(text);

  function renderCell(position: number) {
    const digit = shown[position];
    // With 3 digits, the cell at position 3, the fourth, is marked. With all 6, the limit of 5
    // keeps the mark on the last cell, which then shows its digit and no cursor.
    const isNext = isFocused && position === Math.min(shown.length, PIN_LENGTH - 1);
    return (
      <Cell key={position} aria-hidden $isFocused={isNext}>
        {digit ? (isRevealed ? digit : "•") : isNext && <Cursor>|</Cursor>}
      </Cell>
    );
  }

  return (
    <Cells>
      {POSITIONS.map(renderCell)}
      <UnseenInput
        ref={ref}
        type={isRevealed ? "text" : "password"}
        inputMode="numeric"
        autoComplete="one-time-code"
        aria-label={t("label_client_pin_code")}
        {...attributes}
        value={text}
        onChange={change}
        onCompositionEnd={endComposition}
        onSelect={keepCaretAtEnd}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
      <EyeButton
        icon={isRevealed ? <EyeIcon size={20} /> : <EyeOffIcon size={20} />}
        label={t(isRevealed ? "label_app_hide_password" : "label_app_show_password")}
        onPress={() => setRevealed(!isRevealed)}
      />
    </Cells>
  );
}
