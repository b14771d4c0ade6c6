import { useEffect, useEffectEvent, useId, useRef } from "react";
import { useTypedText } from "@/kit/inputs/useTypedText";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { TextBoldXs, TextXsGrey } from "@/kit/text/variants";
import { InputDialog, InputDialogField, type InputDialogOptions } from "./InputDialog";

interface InputModalProperties extends InputDialogOptions {
  text?: string;
  hint?: string;
  /** Stands before the field, with `isHorizontal`. */
  label?: string;
  prefix?: string;
  bottomDescription?: string;
  /** Why the value was refused the last time. */
  errorMessage?: string;
  /** Gets the value when the dialog has closed without an answer, for example by Escape or a pressed notification. */
  onDismiss?(value: string): void;
  /** Gets the value as it was typed, which may be empty. */
  onConfirm?(value: string): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.MY_INPUT_MODAL]: InputModalProperties;
  }
}

const close = () => modalManager.close(ModalName.MY_INPUT_MODAL);

export function MyInputModal({
  text = "",
  hint,
  label,
  prefix,
  bottomDescription,
  errorMessage,
  onDismiss,
  onConfirm,
  ...dialog
}: InputModalProperties) {
  const [value, setValue] = useTypedText(text);
  const problemId = useId();
  const isAnswered = useRef(false);
  const dismiss = useEffectEvent(() => {
    // In strict mode, the first clean-up comes while the dialog is open.
    if (!isAnswered.current && !modalManager.isOpen(ModalName.MY_INPUT_MODAL)) onDismiss?.(value);
  });
  useEffect(() => () => dismiss(), []);

  function answer() {
    isAnswered.current = true;
    close();
  }

  function confirm() {
    answer();
    onConfirm?.(value);
  }

  return (
    <InputDialog
      dialog={dialog}
      note={
        <>
          {bottomDescription && <TextXsGrey numberOfLines={1}>{bottomDescription}</TextXsGrey>}
          <MyErrorText id={problemId} errorMessage={errorMessage} errorStyle={{ marginInline: 0 }} />
        </>
      }
      onClose={close}
      onCancel={answer}
      onConfirm={confirm}
    >
      {dialog.isHorizontal && label && <TextBoldXs>{label}</TextBoldXs>}
      <InputDialogField
        dialog={dialog}
        autoFocus
        value={value}
        placeholder={hint}
        prefix={prefix}
        aria-invalid={Boolean(errorMessage)}
        aria-describedby={problemId}
        onTextChanged={setValue}
        onSubmitEditing={confirm}
      />
    </InputDialog>
  );
}
