import { useState } from "react";

/** The text of a field that keeps what is typed itself, and takes over its owner's `value` whenever that changes. */
export function useTypedText(value: string, first = value) {
  const [text, setText] = useState(first);
  const [lastValue, setLastValue] = useState(value);
  if (value !== lastValue) {
    setLastValue(value);
    setText(value);
  }
  return [text, setText] as const;
}
