/*
 * Renders the two inputs for choosing a new password, each followed by a line about its problem.
 * The form's state comes in through the two fields; nothing is kept here.
 */
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { TextXs } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { PASSWORD_MAX_LENGTH } from "./existingPassword";
import { FieldProblem } from "./FieldProblem";
import type { FormField, NamedField } from "./useFormField";

/**
 * The field's own props are spread first, so the length limit and the other settings below win
 * over them.
 */
function PasswordInput({ field, label, hint }: NamedField) {
  const { t } = useTranslator();
  return (
    <MyTextInput
      {...field.input}
      label={t(label)}
      placeholder={t(hint)}
      maxLength={PASSWORD_MAX_LENGTH}
      passwordVisibility
      isRequired
      isNonMarginTop
    />
  );
}

/**
 * The condition is shown even without a problem. A problem changes only its colour and makes it an
 * alert; the problem's own text is not displayed.
 */
function PasswordConditionText({ field: { problem, problemId } }: { field: FormField }) {
  const { t } = useTranslator();
  const { accents, text } = useTheme().color;
  const margin = `${Spacing.xxs}px ${Spacing.md}px ${Spacing.sm}px`;
  return (
    <TextXs
      id={problemId}
      role={problem ? "alert" : undefined}
      style={{ margin, color: problem ? accents.primary : text[60] }}
    >
      {t("title_password_all_condition")}
    </TextXs>
  );
}

export function NewPasswordFields({ password, confirmation }: { password: NamedField; confirmation: NamedField }) {
  return (
    <>
      <PasswordInput {...password} />
      <PasswordConditionText field={password.field} />
      <PasswordInput {...confirmation} />
      <FieldProblem field={confirmation.field} />
    </>
  );
}
