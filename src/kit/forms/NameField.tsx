import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { useTranslator } from "@/locales/translator";
import { FieldProblem } from "./FieldProblem";
import type { NamedField } from "./useFormField";

/** The person's name with which a form begins, and the line for its problem. */
export function NameField({ field, label, hint }: NamedField) {
  const { t } = useTranslator();
  return (
    <>
      <MyTextInput {...field.input} label={t(label)} placeholder={t(hint)} autoFocus isRequired isNonMarginTop />
      <FieldProblem field={field} />
    </>
  );
}
