/*
 * Collects the data of a new account and starts the registration in two steps. The first call
 * carries only the account and the referral code; the rest is put together when it succeeds, with
 * the password hashed using the salt from the answer, and travels to the screen for the
 * verification code as a route parameter. A failure of the first call comes back through the store
 * and is shown above the button. The additional information is a form of its own, reached by a
 * ref.
 */
import { useRef } from "react";
import { useForm } from "react-hook-form";
import { hashPassword } from "@/formats/digest";
import { toInternationalPhone } from "@/formats/phone";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { getReferralCode } from "@/foundation/storage/profile";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { checkConfirmation, checkNewPassword, checkPhoneNumber, requireText } from "@/kit/forms/fieldRules";
import { NameField } from "@/kit/forms/NameField";
import { NewPasswordFields } from "@/kit/forms/NewPasswordFields";
import { PhoneField } from "@/kit/forms/PhoneField";
import { useFormField } from "@/kit/forms/useFormField";
import { MyHeader } from "@/kit/headers/MyHeader";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName, type ShownScreen } from "@/kit/navigation/RouteName";
import { useTranslator } from "@/locales/translator";
import type { UserInfo, UserInfoFormHandle } from "@/people";
import type { RegisterResponse } from "@/services/api/AuthService";
import { REGISTER } from "@/services/session/signInRequests";
import { SignInPage } from "@/signIn/page/SignInPage";
import { SubmitButton } from "@/signIn/page/SubmitButton";
import { useSignInProgress } from "@/signIn/page/useSignInProgress";
import { MoreInfoSection } from "./MoreInfoSection";
import { TermsConsent } from "./TermsConsent";

/** The data that is sent together with the verification code. `password` is a digest. */
interface RegistrationRequest extends Partial<UserInfo> {
  name: string;
  account: string;
  password: string;
  /**
   * Left undefined when no code was given.
   */
  refer_code?: string;
}

/** The purpose of the screen for a verification code. */
export enum OtpScreenType {
  SIGN_UP = "SIGN_UP",
  FORGOT_PASSWORD = "FORGOT_PASSWORD",
  FORGOT_PINCODE = "FORGOT_PINCODE",
  CHANGE_PHONE_NUMBER = "CHANGE_PHONE_NUMBER",
}

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.REGISTER]: { phoneCode?: string; phoneNumber?: string };
    /**
     * The phone number stands beside the request, so that the code screen gets it without looking
     * into the request.
     */
    [RouteName.VERIFY_OTP]: { type: OtpScreenType; payload: { phone: string; request: RegistrationRequest } };
  }
}

const REFERRAL_CODE_LENGTH = 6;

export function RegisterScreen({ route: { params } }: ShownScreen<RouteName.REGISTER>) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const { errorMessage } = useSignInProgress();
  // Stays null until the user opens the additional information, so both uses below allow for that.
  const moreInfo = useRef<UserInfoFormHandle>(null);
  const { control, handleSubmit } = useForm({
    mode: "all",
    defaultValues: {
      name: "",
      phoneCode: params?.phoneCode ?? "",
      phoneNumber: params?.phoneNumber ?? "",
      password: "",
      confirmPassword: "",
      referralCode: getReferralCode() ?? "",
    },
  });
  const name = useFormField(control, "name", { findProblem: requireText("invalid_register_fullname_required") });
  // Whether a number is valid depends on its country, so a new dial code has the number checked
  // again.
  const phoneCode = useFormField(control, "phoneCode", { affects: "phoneNumber" }).input;
  const phoneNumber = useFormField(control, "phoneNumber", { findProblem: checkPhoneNumber });
  // A changed password can stop matching the confirmation, which is therefore checked along with
  // it.
  const password = useFormField(control, "password", { findProblem: checkNewPassword, affects: "confirmPassword" });
  const confirmation = useFormField(control, "confirmPassword", { findProblem: checkConfirmation });
  // Has no rule, because the code is optional. The input below replaces this field's change
  // handler with one that stores capitals, so "ab12cd" is kept as "AB12CD"; that handler must stay
  // after the spread, or the original would win.
  const referralCode = useFormField(control, "referralCode").input;

  const submit = handleSubmit(async (values) => {
    // handleSubmit knows only the fields of this form. The additional information is checked
    // separately, and a problem there ends the attempt before anything is sent.
    if (moreInfo.current && !(await moreInfo.current.isValidate())) return;
    // Undefined while the section is closed; spreading that below adds nothing.
    const userInfo = moreInfo.current?.getData();
    // Computed once, so that the first call, the code screen and the final request name the same
    // number.
    const account = toInternationalPhone(values.phoneCode, values.phoneNumber.trim());
    // Runs only after the service has taken the number, since the salt for the digest comes with
    // that answer.
    function onSuccess({ salt = "" }: RegisterResponse) {
      // The additional information is spread first, so that the fields of this form win over any
      // of the same name. An empty referral code becomes undefined here, whereas the first call
      // sends it as it is.
      const request = {
        ...userInfo,
        name: values.name,
        account,
        password: hashPassword(values.password, salt),
        refer_code: values.referralCode || undefined,
      };
      showSuccessToast(t("msg_verification_code_sent"));
      navigate(RouteName.VERIFY_OTP, { type: OtpScreenType.SIGN_UP, payload: { phone: account, request } });
    }
    // The handler does not wait for the answer; success continues in the callback.
    dispatch(REGISTER({ account, refer_code: values.referralCode, callback: { onSuccess } }));
  });

  const title = t("title_register");
  return (
    <SignInPage title={title} header={<MyHeader title={title} />} onSubmit={submit}>
      <NameField field={name} label="title_register_fullname" hint="hint_register_fullname" />
      <PhoneField
        field={phoneNumber}
        dialCode={phoneCode}
        label="title_register_phone_number"
        hint="hint_register_phone_number"
      />
      <NewPasswordFields
        password={{ field: password, label: "title_register_password", hint: "hint_register_password" }}
        confirmation={{
          field: confirmation,
          label: "title_register_confirm_password",
          hint: "hint_register_confirm_password",
        }}
      />
      <MyTextInput
        {...referralCode}
        onTextChanged={(text) => referralCode.onTextChanged(text.toUpperCase())}
        label={t("title_referral_code")}
        placeholder={t("hint_referral_code_input")}
        maxLength={REFERRAL_CODE_LENGTH}
        isNonMarginTop
      />
      <MoreInfoSection ref={moreInfo} />
      <TermsConsent />
      <SubmitButton title={t("btn_register")} failure={errorMessage} />
    </SignInPage>
  );
}
