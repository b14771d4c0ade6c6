/*
 * This form collects the digits of a PIN, hashes them with the session's salt and then lets
 * `screenType` decide what happens to the digest. Control runs from `submit` to `confirm`, which
 * stores or checks the digest through `send`, opens the next step, or hands the digest to the
 * opener's `callback`. The entered digits are the central state: their count enables the button,
 * places the focus and allows a submit. A failure normally clears them and shows its message here;
 * only a refused change goes back to the step for the present PIN.
 */
import { type KeyboardEvent, type SubmitEvent, useEffect, useId, useRef, useState } from "react";
import { hashPassword } from "@/formats/digest";
import { assertNever } from "@/foundation/assertNever";
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { getSalt } from "@/foundation/storage/session";
import { MyButton } from "@/kit/buttons/MyButton";
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextMd, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isRefusal } from "@/services/http/failureKinds";
import { underFirmOverlay } from "@/services/requests/underOverlay";
import { PIN_LENGTH, PinCodeField } from "./PinCodeField";
import { PIN_CODE_KINDS } from "./pinCodeKinds";
import { pinCodeChange, pinCodeSetUp, pinCodeValidate } from "./pinCodeOperations";

export interface PinCodeRequest {
  /**
   * Picks the texts in `PIN_CODE_KINDS` and the branch in `confirm`.
   */
  screenType: PinCodeScreenType;
  /** The digest of the present PIN, for `TYPE_CHANGE_NEW`. */
  oldPinCode?: string;
  /** In `TYPE_VALIDATE` and `TYPE_PAYMENT`, called with the digest after the screen was closed. */
  callback?(pinCode: string): void;
  /** A message why the PIN has to be entered again. */
  problem?: string;
}

/**
 * With `safe center`, content taller than the form is aligned to the top, so its beginning can
 * still be reached by scrolling. `minHeight: 0` lets the form shrink below its content, without
 * which the overflow would not scroll.
 */
const Form = styled("form", {
  display: "flex",
  flex: 1,
  flexDirection: "column",
  justifyContent: "safe center",
  minHeight: 0,
  padding: Spacing.xsl,
  overflow: "hidden auto",
  textAlign: "center",
});

/**
 * The space is taken even without a message, so a short one can appear without pushing the button
 * down.
 */
const ProblemLine = styled.div({ flex: "none", minHeight: 40, paddingTop: Spacing.xls });

const openNextStep = (request: PinCodeRequest) => modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, request);

/**
 * The `callback` of the current request is not passed on, so a PIN set through the recovery does
 * not answer the request that was waiting.
 */
const openRecovery = () =>
  modalManager.open(ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL, {
    screenType: PinCodeScreenType.TYPE_FORGET_FOR_PAYMENT,
  });

/** Lets the user enter a PIN. Only its salted digest is sent or passed on, never the digits. */
export function PinCodeScreen({ onClose, ...request }: PinCodeRequest & { onClose(): void }) {
  const { screenType, oldPinCode = "", callback } = request;
  const { t } = useTranslator();
  const [digits, setDigits] = useState("");
  // The prop only gives the first message. From then on typing clears it and failures replace it.
  const [problem, setProblem] = useState(request.problem);
  const problemId = useId();
  const field = useRef<HTMLInputElement>(null);
  const confirmButton = useRef<HTMLButtonElement>(null);
  const isComplete = digits.length === PIN_LENGTH;

  // Runs on opening and when completeness flips, not for each digit. As an effect it comes after
  // the render that enabled the button; a disabled one could not take the focus.
  useEffect(() => (isComplete ? confirmButton : field).current?.focus(), [isComplete]);

  function startOver(message: string) {
    setDigits("");
    setProblem(message);
  }

  // Closes the screen only if the work succeeded. The result tells `confirm` whether it may go on
  // to the callback.
  async function send(work: () => Promise<void>, onFailure = startOver): Promise<boolean> {
    const isDone = await underFirmOverlay(`PinCodeScreen ${screenType}`, work, onFailure);
    if (isDone) onClose();
    return isDone;
  }

  /** The service checks the present PIN only here, so a refusal leads back to that step. */
  async function change(pinCode: string) {
    // The failure handler receives just a message, so the kind of error is kept here on its way
    // through. The error is thrown again because the overlay would otherwise count the change as
    // done.
    let isRefused = false;
    await send(
      () =>
        pinCodeChange(oldPinCode, pinCode).catch((error: unknown) => {
          isRefused = isRefusal(error);
          throw error;
        }),
      (message) =>
        isRefused ? openNextStep({ screenType: PinCodeScreenType.TYPE_CHANGE, problem: message }) : startOver(message),
    );
  }

  async function confirm(pinCode: string): Promise<unknown> {
    switch (screenType) {
      case PinCodeScreenType.TYPE_SETUP:
      case PinCodeScreenType.TYPE_FORGET:
      case PinCodeScreenType.TYPE_FORGET_FOR_PAYMENT:
        return send(() => pinCodeSetUp(pinCode));
      case PinCodeScreenType.TYPE_CHANGE:
        // The first step may have been opened by the settings under their own name, while the next
        // one opens under the other name. Without this, the settings modal would stay open beside
        // it.
        modalManager.close(ModalName.SETTING_PIN_CODE_MODAL);
        return openNextStep({ screenType: PinCodeScreenType.TYPE_CHANGE_NEW, oldPinCode: pinCode });
      case PinCodeScreenType.TYPE_CHANGE_NEW:
        return change(pinCode);
      case PinCodeScreenType.TYPE_VALIDATE:
        // A wrong PIN makes `pinCodeValidate` throw, `send` answers false, and the callback is not
        // called.
        return (await send(() => pinCodeValidate(pinCode))) && callback?.(pinCode);
      case PinCodeScreenType.TYPE_PAYMENT:
        // Not checked here, because the service checks it together with the order.
        onClose();
        return callback?.(pinCode);
      default:
        return assertNever(screenType);
    }
  }

  function submit(event: SubmitEvent) {
    event.preventDefault();
    if (isComplete) void confirm(hashPassword(digits, getSalt() ?? ""));
  }

  /** The sixth digit moves the focus to the button, so Backspace has to work there in order to correct it. */
  function takeDigitBack(event: KeyboardEvent) {
    if (event.key !== "Backspace") return;
    // Going from six digits to five moves the focus to the field. The default action of the same
    // key press could then delete another digit there.
    event.preventDefault();
    setDigits(digits.slice(0, -1));
  }

  const {
    textAbove,
    confirmTitle = "btn_client_pin_code_confirm",
    hasForgotLink,
    textBelow,
  } = PIN_CODE_KINDS[screenType];
  return (
    <Form noValidate onSubmit={submit}>
      {textAbove && <TextMd style={{ marginBottom: Spacing.xs }}>{t(textAbove)}</TextMd>}
      <PinCodeField
        ref={field}
        digits={digits}
        aria-invalid={problem !== undefined}
        aria-describedby={problemId}
        onChange={(typed) => {
          setDigits(typed);
          setProblem(undefined);
        }}
      />
      <ProblemLine>
        <MyErrorText id={problemId} errorMessage={problem} />
      </ProblemLine>
      <MyButton
        ref={confirmButton}
        type="submit"
        title={t(confirmTitle)}
        disable={!isComplete}
        onKeyDown={takeDigitBack}
      />
      {hasForgotLink && (
        <MyTextButton
          title={t("title_client_pin_code_setup_forget")}
          style={{ alignSelf: "flex-end", marginTop: Spacing.sm }}
          onPress={openRecovery}
        />
      )}
      {textBelow && <TextXsGrey style={{ marginTop: Spacing.md, textAlign: "start" }}>{t(textBelow)}</TextXsGrey>}
    </Form>
  );
}
