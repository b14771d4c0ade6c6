/*
 * Joins the shared state of a phone field to a text input and the country modal. Typed text is
 * kept ungrouped and grouped for display alone. A pasted international number takes its own path,
 * which sets country and number together.
 */
import type { ClipboardEvent } from "react";
import { formatPhoneForDisplay, getPhoneCountry, parsePhoneFromString } from "@/formats/phone";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { toPlainDigits } from "@/kit/inputs/numberField";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { DialCodeButton } from "./DialCodeButton";
import { type PhoneFieldProperties, usePhoneField } from "./usePhoneField";

/** Shows the national number grouped as usual in its country, and reports the digits only. */
export function MyPhoneInput(field: PhoneFieldProperties) {
  const { text, country, chooseCountry, openChooser, input } = usePhoneField(field);
  const openModal = () =>
    modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, { code: country?.code, callback: chooseCountry });

  /** Takes the country from a pasted international number, whose digits alone would be a wrong national number. */
  function pasteInternationalNumber(event: ClipboardEvent) {
    // " (+84) 91-200-0004" becomes "+84912000004". Digits of other scripts are converted first,
    // since the pattern keeps just 0 to 9 and the plus sign.
    const pasted = toPlainDigits(event.clipboardData.getData("text/plain")).replace(/[^+\d]/g, "");
    if (!pasted.startsWith("+")) return;
    const { phone, phoneCode } = parsePhoneFromString(pasted);
    const named = getPhoneCountry(phoneCode);
    // The country must have exactly the parsed dial code. Otherwise the paste goes on as ordinary
    // input.
    if (named?.dial_code !== phoneCode) return;
    // Stops the browser from inserting the pasted text as well, and so comes after the checks.
    event.preventDefault();
    chooseCountry(named);
    // Goes through the field's own handler, which updates the shown text besides reporting it.
    input.onTextChanged?.(phone);
  }

  return (
    <MyTextInput
      onlyNumber
      inputMode="numeric"
      maxLength={16}
      {...input}
      onPaste={pasteInternationalNumber}
      value={country ? formatPhoneForDisplay(text, country, true) : text}
      smallIconCountryCode={
        <DialCodeButton country={country} disabled={field.isDisable} onPress={() => openChooser(openModal)} />
      }
    />
  );
}
