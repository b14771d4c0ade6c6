import { type FocusEvent, useState } from "react";

/**
 * Names an element by others, given by their ids, while it has the focus. At other times a screen reader comes upon the
 * message itself, and would read it twice.
 */
export function useNameInFocus(labelledBy: string) {
  const [hasFocus, setHasFocus] = useState(false);
  return {
    "aria-labelledby": hasFocus ? labelledBy : undefined,
    onFocus: ({ target, currentTarget }: FocusEvent) => setHasFocus(target === currentTarget),
    onBlur: () => setHasFocus(false),
  };
}
