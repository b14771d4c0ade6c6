import { useId } from "react";
import { type Control, type FieldPathByValue, type FieldValues, useController } from "react-hook-form";
import { type TextKey, useTranslator } from "@/locales/translator";

type TextFieldName<Values extends FieldValues> = FieldPathByValue<Values, string>;

interface FieldRule<Values extends FieldValues> {
  /** Returns the text key of what is wrong with the value. */
  findProblem?(value: string, values: Values): string | undefined;
  /** Another field whose rule depends on this one. */
  affects?: TextFieldName<Values>;
}

/** Connects a kit input to its form. A problem is shown once the field was left or the form submitted. */
export function useFormField<Values extends FieldValues>(
  control: Control<Values>,
  name: TextFieldName<Values>,
  { findProblem, affects }: FieldRule<NoInfer<Values>> = {},
) {
  const { textOf } = useTranslator();
  const { field, fieldState, formState } = useController({
    control,
    name,
    rules: { validate: (value, values) => findProblem?.(value, values), deps: affects },
  });
  const problemId = useId();
  const problem = fieldState.isTouched || formState.isSubmitted ? fieldState.error?.message : undefined;
  const value: string = field.value;
  return {
    problem: problem && textOf(problem),
    /** The `id` for the element that shows the problem, by which it is heard again whenever the field gets the focus. */
    problemId,
    input: {
      ref: field.ref,
      value,
      onTextChanged: (text: string) => field.onChange(text),
      // Leaving an empty field, as on the way to the dial code, is no mistake yet.
      onBlur: () => (value === "" ? undefined : field.onBlur()),
      "aria-invalid": problem !== undefined,
      "aria-describedby": problemId,
    },
  };
}

export type FormField = ReturnType<typeof useFormField>;

export interface NamedField {
  field: FormField;
  label: TextKey;
  hint: TextKey;
}
