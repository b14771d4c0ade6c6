import { formatPhoneForDisplay } from "@/formats/phone";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { DialCodeButton } from "./DialCodeButton";
import { type PhoneFieldProperties, usePhoneField } from "./usePhoneField";

/** Shows the national number in its groups and reports its digits. */
export function MyPhoneInput(field: PhoneFieldProperties) {
  const { text, country, chooseCountry, input } = usePhoneField(field);
  const openChooser = () =>
    modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, { code: country?.code, callback: chooseCountry });
  return (
    <MyTextInput
      onlyNumber
      inputMode="numeric"
      maxLength={16}
      {...input}
      value={country ? formatPhoneForDisplay(text, country, true) : text}
      smallIconCountryCode={<DialCodeButton country={country} disabled={field.isDisable} onPress={openChooser} />}
    />
  );
}
