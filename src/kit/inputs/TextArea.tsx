import { type ChangeEvent, type ComponentProps, useImperativeHandle, useLayoutEffect, useReducer, useRef } from "react";
import { styled } from "@/kit/theme/styled";

const Plain = styled("textarea", {});

interface TextAreaProperties extends Omit<ComponentProps<"textarea">, "value" | "defaultValue"> {
  value: string;
}

/**
 * A controlled field of several lines. React does not get the value, since with each letter it would also write the
 * element's default value. That ends the browser's undo step, so that Ctrl+Z would take back single letters.
 */
export function TextArea({ ref, value, onChange, ...textarea }: TextAreaProperties) {
  const element = useRef<HTMLTextAreaElement>(null);
  useImperativeHandle(ref, () => element.current as HTMLTextAreaElement, []);
  const [, compareAgain] = useReducer((count: number) => count + 1, 0);

  // After every drawing, because the owner may have refused a change.
  useLayoutEffect(() => {
    if (element.current && element.current.value !== value) element.current.value = value;
  });

  function change(event: ChangeEvent<HTMLTextAreaElement>): void {
    onChange?.(event);
    compareAgain();
  }

  return <Plain {...textarea} ref={element} onChange={change} />;
}
