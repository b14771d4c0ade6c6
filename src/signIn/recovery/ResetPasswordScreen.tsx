/*
 * Takes a new password twice and dispatches it together with the answer to the recovery code. The
 * request runs through the store, so its progress and its failure come back through
 * useSignInProgress rather than from the submit handler. The failure appears above the button and
 * the form keeps its values, so the user can send it again.
 */
import { useForm } from "react-hook-form";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { checkConfirmation, checkNewPassword } from "@/kit/forms/fieldRules";
import { NewPasswordFields } from "@/kit/forms/NewPasswordFields";
import { useFormField } from "@/kit/forms/useFormField";
import { MyHeader } from "@/kit/headers/MyHeader";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { useTranslator } from "@/locales/translator";
import type { LoginResponse } from "@/services/api/auth/signInOperations";
import { SETUP_PASSWORD } from "@/services/session/signInRequests";
import { SignInPage } from "@/signIn/page/SignInPage";
import { SubmitButton } from "@/signIn/page/SubmitButton";
import { useSignInProgress } from "@/signIn/page/useSignInProgress";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    /** `data` is the answer to the check of the recovery code, which becomes the session. */
    [RouteName.RESET_PWD]: { data: LoginResponse };
  }
}

export function ResetPasswordScreen({ route: { params } }: ShownScreen<RouteName.RESET_PWD>) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const { errorMessage } = useSignInProgress();
  // The names of the two values matter: the password field below refers to "confirmPassword" by
  // name.
  const { control, handleSubmit } = useForm({ mode: "all", defaultValues: { password: "", confirmPassword: "" } });
  // Whether the confirmation is right depends on this field too. If both hold the same text and
  // the password is then changed, the confirmation has to be checked again, although nobody
  // touched it.
  const password = useFormField(control, "password", { findProblem: checkNewPassword, affects: "confirmPassword" });
  const confirmation = useFormField(control, "confirmPassword", { findProblem: checkConfirmation });

  const submit = handleSubmit((values) => {
    // Without parameters there is no recovery answer to build a session on, so nothing is sent.
    if (params) dispatch(SETUP_PASSWORD({ password: values.password, data: params.data }));
  });

  const title = t("title_reset_password");
  return (
    <SignInPage title={title} header={<MyHeader title={title} />} onSubmit={submit}>
      <NewPasswordFields
        password={{
          field: password,
          label: "title_reset_password_new_password",
          hint: "hint_reset_password_new_password",
        }}
        confirmation={{
          field: confirmation,
          label: "title_reset_password_new_confirm_password",
          hint: "hint_reset_password_new_confirm_password",
        }}
      />
      <SubmitButton title={t("btn_reset_password_confirm")} failure={errorMessage} />
    </SignInPage>
  );
}
