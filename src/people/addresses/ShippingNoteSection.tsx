/*
 * Draws the delivery request and the entry code of an address, and holds the rule for when a note
 * is complete. The section has no state of its own: each press or typed letter gives a whole new
 * note to the parent, which passes it back as the value. The same rule feeds the messages here and
 * the check on saving in the address form, so the two cannot disagree.
 */
import { useId } from "react";
import { SHIPPING_NOTE_TEXT, ShippingNoteKind } from "@/business";
import { CheckRow } from "@/kit/inputs/CheckRow";
import { CheckboxShape } from "@/kit/inputs/MyCheckbox";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { MySeparator } from "@/kit/layout/MySeparator";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextBold, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import type { ShippingNote } from "@/services/api/ShippingAddress";

export const SectionTitle = styled(TextBold, { padding: `${Spacing.md}px ${Spacing.md}px ${Spacing.xs}px` });

/**
 * A problem gets a key only if it exists, so a complete note gives an empty object and callers can
 * count the keys. Blanks count as empty: OTHER with the note "  " and the code "77#" gives a
 * problem for the note alone. Text left under a choice that is no longer active is not checked.
 */
export function findNoteProblems({ deliverType, note, needPassCode, passCode }: ShippingNote) {
  const problems: { note?: TextKey; passCode?: TextKey } = {};
  if (deliverType === ShippingNoteKind.OTHER && !note?.trim()) problems.note = "invalid_shipping_note_other";
  if (needPassCode && !passCode?.trim()) problems.passCode = "invalid_shipping_note_pass_code";
  return problems;
}

interface ShippingNoteSectionProperties {
  value: ShippingNote;
  onChange(value: ShippingNote): void;
  theme?: Theme;
}

export function ShippingNoteSection({ value, onChange, theme }: ShippingNoteSectionProperties) {
  const { t } = useTranslator();
  const id = useId();
  const walk = useArrowKeys({ items: '[role="radio"]' });
  // Worked out at each render, so a message appears as soon as its choice is made and goes with
  // the first letter typed.
  const problems = findNoteProblems(value);

  // The change is laid over the old note, so text typed for one choice survives a switch to
  // another and is there again on return. The title serves as the key, so it must differ between
  // the choices.
  const renderChoice = (title: TextKey, isChecked: boolean, change: ShippingNote) => (
    <CheckRow
      key={title}
      type={CheckboxShape.CIRCLE}
      rightText={t(title)}
      isChecked={isChecked}
      theme={theme}
      style={{ minHeight: 40 }}
      onClick={() => onChange({ ...value, ...change })}
    />
  );

  // One field name picks the value, the property to write and the problem, so the three stay
  // together. The id links the message to its input for screen readers, and the fallback to ""
  // keeps the input controlled when the field is missing.
  const renderInput = (field: "note" | "passCode", hint: TextKey) => (
    <>
      <MyTextInput
        value={value[field] ?? ""}
        onTextChanged={(text) => onChange({ ...value, [field]: text })}
        placeholder={t(hint)}
        multiline={field === "note"}
        aria-invalid={problems[field] !== undefined}
        aria-describedby={`${id}-${field}`}
        isNonMarginTop
      />
      <MyErrorText id={`${id}-${field}`} errorMessage={problems[field] && t(problems[field])} />
    </>
  );

  // A note without needPassCode counts as one without a code, so exactly one of the two code
  // choices is checked.
  return (
    <>
      <SectionTitle as="h3" id={`${id}-request`}>
        {t("title_address_shipping_note_require")}
      </SectionTitle>
      <div role="radiogroup" aria-labelledby={`${id}-request`} onKeyDown={walk}>
        {Object.values(ShippingNoteKind).map((deliverType) =>
          renderChoice(SHIPPING_NOTE_TEXT[deliverType], deliverType === value.deliverType, { deliverType }),
        )}
      </div>
      {value.deliverType === ShippingNoteKind.OTHER && renderInput("note", "hint_shipping_note_other")}
      <MySeparator isDark style={{ marginTop: Spacing.sm }} />
      <SectionTitle as="h3" id={`${id}-code`}>
        {t("title_shipping_note_passcode")}
      </SectionTitle>
      <div role="radiogroup" aria-labelledby={`${id}-code`} onKeyDown={walk}>
        {renderChoice("title_shipping_note_enter_passcode", value.needPassCode === true, { needPassCode: true })}
        {value.needPassCode && renderInput("passCode", "hint_shipping_note_pass_code")}
        {renderChoice("title_shipping_note_not_passcode", !value.needPassCode, { needPassCode: false })}
      </div>
      <TextXsGrey style={{ padding: `${Spacing.xs}px ${Spacing.md}px ${Spacing.md}px` }}>
        {t("title_shipping_note_passcode_note")}
      </TextXsGrey>
    </>
  );
}
