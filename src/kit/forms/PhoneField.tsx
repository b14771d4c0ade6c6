/*
 * Renders a phone number input bound to two form fields: the number supplies value, handlers and
 * aria attributes through `field.input`, while the dial code adds its value and change handler.
 * FieldProblem then shows the number's problem below.
 */
import type { ComponentType } from "react";
import { MyPhoneInput } from "@/kit/country/MyPhoneInput";
import { PhoneInputType } from "@/kit/country/PhoneInputType";
import type { PhoneFieldProperties } from "@/kit/country/usePhoneField";
import { useTranslator } from "@/locales/translator";
import { FieldProblem } from "./FieldProblem";
import type { FormField, NamedField } from "./useFormField";

interface Properties extends NamedField {
  /**
   * Only its value and change handler are used; blur and ref stay those of the number.
   */
  dialCode: FormField["input"];
  as?: ComponentType<PhoneFieldProperties>;
  autoFocus?: boolean;
}

/** The number that names an account, with its dial code and the line for its problem. */
export function PhoneField({ field, dialCode, label, hint, as: Input = MyPhoneInput, autoFocus }: Properties) {
  const { t } = useTranslator();
  return (
    <>
      <Input
        {...field.input}
        label={t(label)}
        placeholder={t(hint)}
        type={PhoneInputType.BORDER}
        phoneCode={dialCode.value}
        onPhoneCodeChanged={dialCode.onTextChanged}
        autoFocus={autoFocus}
        isRequired
        isNonMarginTop
      />
      <FieldProblem field={field} />
    </>
  );
}
