/*
 * Asks the service to send a verification code to a phone number or mail address, together with
 * the user's name. The form checks its fields first; then the typed text is turned into a target,
 * and the request runs under an overlay. Success shows a toast, while a failure is kept in local
 * state and shown above the button. An offer of support follows the form.
 */
import { useState } from "react";
import { useForm } from "react-hook-form";
import { toInternationalPhone } from "@/formats/phone";
import { MyPhoneOrEmailInput } from "@/kit/country/MyPhoneOrEmailInput";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { FieldProblem } from "@/kit/forms/FieldProblem";
import { requireText } from "@/kit/forms/fieldRules";
import { PhoneField } from "@/kit/forms/PhoneField";
import { useFormField } from "@/kit/forms/useFormField";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { toPlainDigits } from "@/kit/inputs/numberField";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { TextSm } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { AuthService } from "@/services/api/AuthService";
import { underFirmOverlay } from "@/services/requests/underOverlay";
import { SignInPage } from "@/signIn/page/SignInPage";
import { SubmitButton } from "@/signIn/page/SubmitButton";
import { useSignInProgress } from "@/signIn/page/useSignInProgress";
import { SupportOffer } from "./SupportOffer";

/**
 * Adds this route's parameters to the shared interface by declaration merging. Both are optional,
 * and the screen also copes with having no parameters at all.
 */
declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.FORGOT_PWD]: { phoneCode?: string; phoneNumber?: string };
  }
}

/** Every text with "@" is taken as a mail address; whether it is valid is checked by the service. */
export function toRecoveryTarget(dialCode: string, typed: string): string {
  const text = toPlainDigits(typed.trim());
  // With the dial code "+82", "010-2000-0001" first loses its hyphens and then becomes
  // "+821020000001". A mail address skips this step, because its dots and hyphens belong to it.
  return text.includes("@") ? text : toInternationalPhone(dialCode, text.replace(/[\s().-]/g, ""));
}

export function ForgotPasswordScreen({ route: { params } }: ShownScreen<RouteName.FORGOT_PWD>) {
  const { t } = useTranslator();
  const [failure, setFailure] = useState("");
  // Called for its effects alone. The request below does not go through the store's sign-in, so
  // its failure lives in the state above.
  useSignInProgress();
  const { control, handleSubmit } = useForm({
    mode: "all",
    defaultValues: { phoneCode: params?.phoneCode ?? "", target: params?.phoneNumber ?? "", name: "" },
  });
  const phoneCode = useFormField(control, "phoneCode").input;
  // Only emptiness is a problem here, since the field takes a number as well as a mail address.
  const target = useFormField(control, "target", {
    findProblem: requireText("invalid_user_edit_phone_or_email_required"),
  });
  const name = useFormField(control, "name", { findProblem: requireText("invalid_user_edit_fullname_required") });

  // Runs only once the rules of the fields have passed.
  const requestCode = handleSubmit(async (values) => {
    async function send() {
      // The toast waits for the answer, so a request that throws never announces a code.
      await AuthService.forgotPasswordV2({
        target: toRecoveryTarget(values.phoneCode, values.target),
        name: values.name,
      });
      showSuccessToast(t("msg_verification_code_sent"));
    }
    // Removes the message of the previous attempt, which would otherwise stand there while the new
    // one runs.
    setFailure("");
    // Shown in the form, because toasts do not report a lost connection, and there is no connection badge before a
    // sign-in.
    await underFirmOverlay("forgotPassword", send, setFailure);
  });

  const title = t("title_forgot_password");
  return (
    <SignInPage title={title} header={<MyHeader title={title} />} onSubmit={requestCode}>
      <TextSm as="p" style={{ margin: `0 ${Spacing.md}px ${Spacing.xsl}px` }}>
        {t("title_forgot_password_desc")}
      </TextSm>
      <PhoneField
        as={MyPhoneOrEmailInput}
        field={target}
        dialCode={phoneCode}
        label="title_forgot_password_phone_number"
        hint="hint_forgot_password_phone_number"
        autoFocus
      />
      <MyTextInput
        {...name.input}
        label={t("title_user_edit_fullname")}
        placeholder={t("hint_user_edit_fullname")}
        isRequired
        isNonMarginTop
      />
      <FieldProblem field={name} />
      <SubmitButton title={t("btn_forgot_password_send_code")} failure={failure} />
      <SupportOffer />
    </SignInPage>
  );
}
