import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { toPlainDigits } from "@/kit/inputs/numberField";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { DialCodeButton } from "./DialCodeButton";
import { type PhoneFieldProperties, usePhoneField } from "./usePhoneField";

/** Reports the text as it is typed. The dial code is shown as long as the text could be a phone number. */
export function MyPhoneOrEmailInput(field: PhoneFieldProperties) {
  const { text, country, chooseCountry, openChooser, input } = usePhoneField(field);
  const openScreen = () =>
    navigate(RouteName.CHOOSE_COUNTRY, { code: country?.code, filterOTPSupported: true, callback: chooseCountry });
  return (
    <MyTextInput
      {...input}
      value={text}
      smallIconCountryCode={
        /^\d*$/.test(toPlainDigits(text)) && (
          <DialCodeButton country={country} disabled={field.isDisable} onPress={() => openChooser(openScreen)} />
        )
      }
    />
  );
}
