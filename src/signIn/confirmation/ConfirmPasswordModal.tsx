/*
 * Asks for a password in a dialog and takes one of two paths on submit. With getPassword, the
 * typed password goes to that function through useSubmission; otherwise its hash is sent with
 * ValidatePassword, and the returned code is handed to onConfirmed. Failures of either path share
 * one line below the input with the field's own problem, which comes first.
 */
import { type CSSProperties, useState } from "react";
import { useForm } from "react-hook-form";
import { hashPassword } from "@/formats/digest";
import { useUnmount } from "@/foundation/hooks/useUnmount";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { getSalt } from "@/foundation/storage/session";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyOutlineButton } from "@/kit/buttons/MyOutlineButton";
import { DialogCard, DialogMessage, DialogTitle } from "@/kit/dialogs/dialogPieces";
import { checkExistingPassword, PASSWORD_MAX_LENGTH } from "@/kit/forms/existingPassword";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { useFormField } from "@/kit/forms/useFormField";
import { MyTextInput } from "@/kit/inputs/MyTextInput";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { OtpPurpose } from "@/services/api/auth/OtpPurpose";
import { useSubmission } from "@/services/input/useSubmission";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import type { FailureListener } from "@/services/requests/FailureListener";
import { ValidatePassword } from "@/services/session/accountRequests";

interface ConfirmPasswordProperties {
  /** The purpose for which the password is checked. */
  action?: OtpPurpose;
  /**
   * Called after the dialog has been told to close, and not at all when getPassword is given.
   */
  onConfirmed?(verifyCode: string): void;
  /** Whether to explain why the password is needed. */
  onSubtitle?: boolean;
  /**
   * Changes the title and the password rule only; getPassword alone decides which path a submit
   * takes.
   */
  isOpenchat?: boolean;
  /** Joins a community with the password, which is not checked here. Returns whether it succeeded. */
  getPassword?(values: { password: string }, onFailure: FailureListener): Promise<boolean>;
  buttonContainerStyle?: CSSProperties;
  styleBtnCancel?: CSSProperties;
  styleTxtBtnCancel?: CSSProperties;
  styleBtnConfirm?: CSSProperties;
  styleTxtbtnConfirm?: CSSProperties;
}

/**
 * Merges the properties into the shared interface, from which ShownModal looks them up by the
 * modal's name.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CONFIRM_PASSWORD_MODAL]: ConfirmPasswordProperties;
  }
}

const OPEN_CHAT_MINIMUM_LENGTH = 6;

const Buttons = styled.div({
  display: "grid",
  gridTemplateColumns: "1fr 1fr",
  gap: Spacing.sm,
  margin: `${Spacing.md}px ${Spacing.md}px 0`,
});

/**
 * The general rule comes first, and the length counts only if that finds no problem: then five
 * characters give the error and six pass.
 */
const checkOpenChatPassword = (password: string): TextKey | undefined =>
  checkExistingPassword(password) ??
  (password.length < OPEN_CHAT_MINIMUM_LENGTH ? "error_confirm_password_open_chat" : undefined);

/**
 * Closes by name rather than by instance, so a late caller could hit a dialog of the same name
 * that was opened afterwards.
 */
const close = () => modalManager.close(ModalName.CONFIRM_PASSWORD_MODAL);

/**
 * The key under which checks are ordered. Starting a check and unmounting must use the same one,
 * or leaving the dialog would not outdate a pending check.
 */
const CHECK = "password";

export function ConfirmPasswordModal({
  action,
  onConfirmed,
  onSubtitle,
  isOpenchat,
  getPassword,
  buttonContainerStyle,
  styleBtnCancel,
  styleTxtBtnCancel,
  styleBtnConfirm,
  styleTxtbtnConfirm,
}: ShownModal<ModalName.CONFIRM_PASSWORD_MODAL>) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  // Holds failures of the password check only; those of joining arrive as failure from
  // useSubmission.
  const [serverError, setServerError] = useState("");
  const { failure, isBlocked, clearFailure, ...joining } = useSubmission({
    title: t("btn_overview_open_chat_join_group"),
    close,
  });
  const { control, handleSubmit } = useForm({ mode: "all", defaultValues: { password: "" } });
  const password = useFormField(control, "password", {
    findProblem: isOpenchat ? checkOpenChatPassword : checkExistingPassword,
  });
  // Only the latest check counts, and none after the user has cancelled, because a deletion may follow it.
  const [checks] = useState(() => new AnswerOrder());
  useUnmount(() => checks.noteChange(CHECK));

  const submit = handleSubmit(async (values) => {
    // Returning the promise keeps the form submitting until joining has ended. The function gets
    // the password as typed, not its hash.
    if (getPassword) return joining.submit((onFailure) => getPassword(values, onFailure));
    const request = { password: hashPassword(values.password, getSalt() ?? ""), action };
    // Taken before the dispatch, so that a second submit outdates the first one's answer.
    const check = checks.beginRead(CHECK);
    dispatch(
      ValidatePassword({
        request,
        callback: {
          onFailure: (error) => setServerError(error.message),
          onSuccess({ verify_code }) {
            // Must come before close and onConfirmed: an outdated answer may neither close a
            // dialog nor start the action that the password was to confirm.
            if (!check.isLatest()) return;
            close();
            onConfirmed?.(verify_code);
          },
        },
      }),
    );
  });

  // Deleting an account has its own explanation; the other purposes, and none at all, share the
  // general one.
  const explanation =
    action === OtpPurpose.DELETE_ACCOUNT ? "title_confirm_password_info_delete_account" : "title_confirm_password_info";
  return (
    <DialogCard style={{ paddingInline: 0 }} onClose={close}>
      <div style={{ marginInline: Spacing.md }}>
        <DialogTitle numberOfLines={5}>
          {t(isOpenchat ? "title_create_open_chat_placeholder" : "title_confirm_password")}
        </DialogTitle>
        {onSubtitle && <DialogMessage numberOfLines={10}>{t(explanation)}</DialogMessage>}
      </div>
      <form noValidate onSubmit={submit}>
        <MyTextInput
          {...password.input}
          onTextChanged={(text) => {
            // A message about the previous password no longer fits the new text, so both sources
            // are emptied before the field takes it over.
            setServerError("");
            clearFailure();
            password.input.onTextChanged(text);
          }}
          aria-label={t("title_login_password")}
          placeholder={t("hint_confirm_password_enter_password")}
          maxLength={PASSWORD_MAX_LENGTH}
          passwordVisibility
          autoFocus
          isFirst
        />
        <MyErrorText id={password.problemId} errorMessage={password.problem ?? (serverError || failure)} />
        <Buttons style={buttonContainerStyle}>
          <MyOutlineButton
            title={t("btn_confirm_password_cancel")}
            style={{ marginInline: 0, ...styleBtnCancel }}
            styleTitle={styleTxtBtnCancel}
            onPress={close}
          />
          <MyButton
            type="submit"
            title={t("btn_confirm_password_confirm")}
            styleButton={styleBtnConfirm}
            styleTitle={styleTxtbtnConfirm}
          />
        </Buttons>
      </form>
      <SavingNotice isBlocked={isBlocked} />
    </DialogCard>
  );
}
