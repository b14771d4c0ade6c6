/*
 * Shows the login form and turns its fields into a LOGIN action. The phone code and number are
 * separate fields, joined into one international number only at submit. A successful answer leads
 * to the approval alert, while a failure comes back through useSignInProgress and appears at the
 * submit button. The way to password recovery takes along the phone number entered so far.
 */
import { useForm } from "react-hook-form";
import { toInternationalPhone } from "@/formats/phone";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { checkExistingPassword, PASSWORD_MAX_LENGTH } from "@/kit/forms/existingPassword";
import { FieldProblem } from "@/kit/forms/FieldProblem";
import { checkPhoneNumber } from "@/kit/forms/fieldRules";
import { PhoneField } from "@/kit/forms/PhoneField";
import { useFormField } from "@/kit/forms/useFormField";
import { Logo } from "@/kit/icons/Logo";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { TextBold } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LOGIN } from "@/services/session/actions";
import { SignInPage } from "@/signIn/page/SignInPage";
import { SubmitButton } from "@/signIn/page/SubmitButton";
import { useSignInProgress } from "@/signIn/page/useSignInProgress";
import { showApprovalAlert } from "./showApprovalAlert";

const Welcome = styled.div({ display: "grid", justifyItems: "center", gap: Spacing.lg, marginBlock: "26px 36px" });

/**
 * The first column takes up the free width even without a problem to show, so the button stays at
 * the right edge and does not jump when a message appears.
 */
const PasswordFooter = styled.div({
  display: "grid",
  gridTemplateColumns: "1fr auto",
  alignItems: "start",
  marginRight: Spacing.md,
});

export function LoginScreen() {
  const { t } = useTranslator();
  const { color } = useTheme();
  const dispatch = useAppDispatch();
  // The LOGIN callback handles success only, so this is where the screen gets its failure text.
  const { errorMessage } = useSignInProgress();
  const { control, handleSubmit } = useForm({
    mode: "all",
    defaultValues: { phoneCode: "", phoneNumber: "", password: "" },
  });
  // The code has no rule of its own, but it is tied to phoneNumber, because a change of code can
  // alter whether the number is valid.
  const phoneCode = useFormField(control, "phoneCode", { affects: "phoneNumber" }).input;
  const phoneNumber = useFormField(control, "phoneNumber", { findProblem: checkPhoneNumber });
  const password = useFormField(control, "password", { findProblem: checkExistingPassword });

  // handleSubmit calls this only when the fields have no problem. Spaces around the number are cut
  // off before it is joined with the code, but the password stays exactly as typed, since a space
  // may belong to it.
  const submit = handleSubmit((values) =>
    dispatch(
      LOGIN({
        phone: toInternationalPhone(values.phoneCode, values.phoneNumber.trim()),
        password: values.password,
        callback: { onSuccess: (response) => showApprovalAlert(response.login_request?.correct_number) },
      }),
    ),
  );

  // Reads the fields directly instead of going through handleSubmit, so an empty or half-typed
  // number does not stop a user who has forgotten the password.
  const recoverPassword = () =>
    navigate(RouteName.FORGOT_PWD, { phoneCode: phoneCode.value, phoneNumber: phoneNumber.input.value.trim() });

  return (
    <SignInPage title={t("title_login")} onSubmit={submit}>
      <Welcome>
        <Logo size={72} />
        <TextBold as="h1" style={{ fontSize: FontSize.xxsl }}>
          {t("title_login")}
        </TextBold>
      </Welcome>
      <PhoneField
        field={phoneNumber}
        dialCode={phoneCode}
        label="title_login_phone_number"
        hint="hint_login_phone_number"
        autoFocus
      />
      <MyTextInput
        {...password.input}
        label={t("title_login_password")}
        placeholder={t("hint_login_password")}
        maxLength={PASSWORD_MAX_LENGTH}
        passwordVisibility
        isRequired
        isNonMarginTop
      />
      <PasswordFooter>
        <FieldProblem field={password} />
        <MyTextButton
          title={t("btn_login_forgot_password")}
          style={{ marginTop: Spacing.xxs }}
          styleTitle={{ color: color.primary }}
          onPress={recoverPassword}
        />
      </PasswordFooter>
      <SubmitButton title={t("btn_login")} failure={errorMessage} />
    </SignInPage>
  );
}
