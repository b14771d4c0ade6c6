/*
 * Lets a user who has forgotten the PIN confirm the account's password and go on to set a new PIN.
 * The form checks the text first. Then the password is hashed and sent, and a success replaces
 * this modal by the one for the setup. A refusal keeps the modal open and is shown under the field
 * until the text changes.
 */
import { useState } from "react";
import { useForm } from "react-hook-form";
import { hashPassword } from "@/formats/digest";
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { getSalt } from "@/foundation/storage/session";
import { MyButton } from "@/kit/buttons/MyButton";
import { checkExistingPassword, PASSWORD_MAX_LENGTH } from "@/kit/forms/existingPassword";
import { FieldProblem } from "@/kit/forms/FieldProblem";
import { useFormField } from "@/kit/forms/useFormField";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { AuthService } from "@/services/api/AuthService";
import { underFirmOverlay } from "@/services/requests/underOverlay";
import { PinModalFrame } from "./PinModalFrame";

/**
 * Adds this modal's properties to the shared interface by declaration merging, so that
 * `ShownModal` knows their type. It has no effect at run time.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    /** `screenType` is the type of the screen on which the new PIN is then entered. */
    [ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL]: { screenType?: PinCodeScreenType };
  }
}

const close = () => modalManager.close(ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL);

/** Asks for the account's password. Afterwards, the service allows this session to replace the PIN. */
export function PinCodeForgetVerifyModal({
  screenType = PinCodeScreenType.TYPE_FORGET,
}: ShownModal<ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL>) {
  const { t } = useTranslator();
  // The service's refusal is kept apart from the form's own problem, which takes precedence when
  // both exist.
  const [failure, setFailure] = useState<string>();
  // The mode "all" checks the field on both change and blur, not just on submitting.
  const { control, handleSubmit } = useForm({ mode: "all", defaultValues: { password: "" } });
  const { input, problem, problemId } = useFormField(control, "password", { findProblem: checkExistingPassword });

  // `handleSubmit` calls this function only if the form's check has found no problem.
  const submit = handleSubmit(async (values) => {
    // The password is hashed with the stored salt here, so the request carries the hash and not
    // the typed text.
    const password = hashPassword(values.password, getSalt() ?? "");
    // A falsy result means that the request did not succeed. `setFailure` receives the reason, and
    // the early return leaves the form open for another try.
    if (!(await underFirmOverlay("pinCodeForgot", () => AuthService.pinCodeForgot({ password }), setFailure))) return;
    close();
    // `screenType` is passed on unchanged, so whoever opened this modal decides how the setup
    // screen appears.
    modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, { screenType });
  });

  return (
    <PinModalFrame title={t("title_client_pin_code_forget")} onClose={close}>
      <form noValidate style={{ marginBlock: "auto", padding: Spacing.xs }} onSubmit={submit}>
        <MyTextInput
          {...input}
          onTextChanged={(text) => {
            // Otherwise, the refusal of the previous password would remain under the new text.
            setFailure(undefined);
            // This handler replaces the one spread from `input`, so it has to pass the text on, or
            // the form would never receive it.
            input.onTextChanged(text);
          }}
          label={t("title_client_pin_code_setup_forget_password")}
          placeholder={t("hint_client_pin_code_setup_forget_password")}
          maxLength={PASSWORD_MAX_LENGTH}
          passwordVisibility
          autoFocus
          isRequired
          isNonMarginTop
        />
        <FieldProblem field={{ problem: problem ?? failure, problemId }} />
        <MyButton
          type="submit"
          title={t("btn_client_pin_code_setup_continue")}
          disable={input.value === ""}
          hasMargin
        />
      </form>
    </PinModalFrame>
  );
}
