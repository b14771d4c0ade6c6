import { useEffect, useEffectEvent, useId, useState } from "react";
import { getPhoneCountry } from "@/formats/phone";
import type { MyTextInputProperties } from "@/kit/inputs/MyTextInput";
import { useDelayedReport } from "@/kit/inputs/useDelayedReport";
import { useTypedText } from "@/kit/inputs/useTypedText";
import type { ChosenCountry } from "./CountryChoice";
import { PhoneInputType } from "./PhoneInputType";

export interface PhoneFieldProperties extends MyTextInputProperties {
  value?: string;
  /** A dial code. Without one, the field starts with the person's own country and reports its code. */
  phoneCode?: string;
  onPhoneCodeChanged?(dialCode: string): void;
  /** Debounces the report of the text by a second. */
  isSearchType?: boolean;
  type?: PhoneInputType;
}

/** The state of both phone fields: the country and the typed text. `input` holds the properties of `MyTextInput`. */
export function usePhoneField({
  value = "",
  phoneCode,
  onPhoneCodeChanged,
  onTextChanged,
  isSearchType,
  type = PhoneInputType.LINE,
  ...others
}: PhoneFieldProperties) {
  const [text, setText] = useTypedText(value);
  const report = useDelayedReport(onTextChanged, isSearchType ? 1000 : 0);
  const [country, setCountry] = useState<ChosenCountry | undefined>(() => getPhoneCountry(phoneCode));

  function chooseCountry(chosen: ChosenCountry | undefined) {
    setCountry(chosen);
    if (chosen) onPhoneCodeChanged?.(chosen.dial_code);
  }

  const followDialCode = useEffectEvent((dialCode?: string) => chooseCountry(getPhoneCountry(dialCode)));
  useEffect(() => followDialCode(phoneCode), [phoneCode]);

  const ownId = useId();
  const id = others.id ?? ownId;

  /** Focuses the number first, because a closing chooser gives the focus back to where it was. */
  function openChooser(open: () => void) {
    document.getElementById(id)?.focus();
    open();
  }

  const input: MyTextInputProperties = {
    isBorderInput: type === PhoneInputType.BORDER,
    isShowUnderline: type === PhoneInputType.LINE,
    ...others,
    id,
    style: others.leftIcon ? { marginInline: 0, ...others.style } : others.style,
    onTextChanged(typed) {
      setText(typed);
      report(typed);
    },
  };
  return { text, country, chooseCountry, openChooser, input };
}
