/*
 * Asks for two values in one dialog and returns them together. The modal holds both texts in its
 * state, and `InputDialog` draws the frame around the two fields. Confirming closes the modal
 * before `onConfirm` gets the pair, whereas cancelling drops what was typed.
 */
import { type ReactNode, useState } from "react";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { InputDialog, InputDialogField, type InputDialogOptions } from "./InputDialog";

interface DoubleInputModalProperties extends InputDialogOptions {
  firstText?: string;
  secondText?: string;
  firstHint?: string;
  secondHint?: string;
  firstPrefix?: string;
  secondPrefix?: string;
  /** Stands between the fields, with `isHorizontal`. */
  divideComponent?: ReactNode;
  onConfirm?(values: [string, string]): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MY_DOUBLE_INPUT_MODAL]: DoubleInputModalProperties;
  }
}

const close = () => modalManager.close(ModalName.MY_DOUBLE_INPUT_MODAL);

export function MyDoubleInputModal({
  firstText = "",
  secondText = "",
  onConfirm,
  ...dialog
}: DoubleInputModalProperties) {
  // `firstText` and `secondText` are only starting values; changing them while the modal is open
  // has no effect.
  const [first, setFirst] = useState(firstText);
  const [second, setSecond] = useState(secondText);

  function confirm() {
    close();
    // The texts are passed on as they are held, in field order, and either may be empty.
    onConfirm?.([first, second]);
  }

  // Shared by both fields, so submitting either one confirms the pair. Side by side they get a
  // decimal scale of 2, stacked a scale of 0.
  const field = { dialog, decimalScale: dialog.isHorizontal ? 2 : 0, onSubmitEditing: confirm };
  return (
    <InputDialog dialog={dialog} isDescriptionGrey onClose={close} onConfirm={confirm}>
      <InputDialogField
        {...field}
        autoFocus
        value={first}
        placeholder={dialog.firstHint}
        prefix={dialog.firstPrefix}
        onTextChanged={setFirst}
      />
      {dialog.isHorizontal && dialog.divideComponent}
      <InputDialogField
        {...field}
        value={second}
        placeholder={dialog.secondHint}
        prefix={dialog.secondPrefix}
        onTextChanged={setSecond}
      />
    </InputDialog>
  );
}
