import { type ChangeEvent, type CompositionEvent, useLayoutEffect, useState } from "react";
import { getOriginNumberValue } from "@/formats/typedNumber";
import { carryCaret, digitsOf, readTypedAmount, toPlainDigits } from "./numberField";

export type FieldElement = HTMLInputElement | HTMLTextAreaElement;

export interface FieldTextOptions {
  value?: string | number | null;
  onTextChanged?(text: string): void;
  /** Only digits are reported. */
  onlyNumber?: boolean;
  /** An amount: shown with grouping, reported as a plain number. */
  isFormatNumber?: boolean;
  decimalScale?: number;
  maxValueNumber?: number;
}

/** Converts between the value that a field's owner has and the text that the field shows. */
export function useFieldText(options: FieldTextOptions) {
  const { value, onTextChanged, onlyNumber, isFormatNumber, decimalScale = 0, maxValueNumber = 999_999_999 } = options;
  const [edit, setEdit] = useState<{ field: FieldElement; typed: string; caret: number; isForwardDelete: boolean }>();

  // What an input method is still composing is left as it is, because it would enter a changed text once more.
  const [composed, setComposed] = useState<string>();

  const held = isFormatNumber && getOriginNumberValue(value, "0", decimalScale, true, maxValueNumber);
  const typed = held && edit && readTypedAmount(edit.typed, decimalScale, maxValueNumber);
  const amount = held && typed && typed.floatValue === held.floatValue ? typed : held;

  useLayoutEffect(() => {
    if (!edit || edit.field.value === edit.typed) return;
    const shown = edit.field.value;
    let caret = carryCaret(edit.typed, edit.caret, shown);
    // Delete at a separator removes nothing, since the separator comes back. So the caret moves over it.
    if (edit.isForwardDelete && /[^\d.]/.test(shown.charAt(caret))) caret++;
    edit.field.setSelectionRange(caret, caret);
  }, [edit]);

  function takeNumber(field: FieldElement, isForwardDelete = false) {
    const typed = toPlainDigits(field.value);
    setEdit({ field, typed, caret: field.selectionStart ?? typed.length, isForwardDelete });
    onTextChanged?.(isFormatNumber ? readTypedAmount(typed, decimalScale, maxValueNumber).floatValue : digitsOf(typed));
  }

  return {
    text: composed ?? (amount ? amount.display : String(value ?? "")),

    change({ currentTarget: field, nativeEvent }: ChangeEvent<FieldElement>) {
      if (!onlyNumber && !isFormatNumber) return onTextChanged?.(field.value);
      if (nativeEvent instanceof InputEvent && nativeEvent.isComposing) return setComposed(field.value);
      takeNumber(field, nativeEvent instanceof InputEvent && nativeEvent.inputType === "deleteContentForward");
    },

    endComposition({ currentTarget }: CompositionEvent<FieldElement>) {
      if (composed === undefined) return;
      setComposed(undefined);
      takeNumber(currentTarget);
    },

    leave() {
      setEdit(undefined);
      if (held) onTextChanged?.(held.floatValue);
    },
  };
}
