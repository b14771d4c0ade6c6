import { type ChangeEvent, useLayoutEffect, useState } from "react";
import { getOriginNumberValue } from "@/formats/typedNumber";
import { carryCaret, digitsOf, readTypedAmount } from "./numberField";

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

  return {
    text: amount ? amount.display : String(value ?? ""),

    change({ currentTarget: field, nativeEvent }: ChangeEvent<FieldElement>) {
      const text = field.value;
      if (!onlyNumber && !isFormatNumber) return onTextChanged?.(text);
      const caret = field.selectionStart ?? text.length;
      const isForwardDelete = "inputType" in nativeEvent && nativeEvent.inputType === "deleteContentForward";
      setEdit({ field, typed: text, caret, isForwardDelete });
      onTextChanged?.(isFormatNumber ? readTypedAmount(text, decimalScale, maxValueNumber).floatValue : digitsOf(text));
    },

    leave() {
      setEdit(undefined);
      if (held) onTextChanged?.(held.floatValue);
    },
  };
}
