/*
 * Draws an error message in the accent colour, or nothing when it is empty, and settles once per
 * message whether it has the alert role.
 */
import { type CSSProperties, useState } from "react";
import { useToast } from "@/kit/feedback/toasts";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { createText } from "./MyText";

const Message = createText(({ color }) => ({ fontSize: FontSize.xs, color: color.accents.primary }));

interface MyErrorTextProperties {
  errorMessage?: string;
  errorStyle?: CSSProperties;
  errorMessageStyle?: CSSProperties;
  /** For the `aria-describedby` of the field that the message is about. */
  id?: string;
}

/**
 * The key mounts a new element for a changed message, so that the toast is compared again.
 */
export const MyErrorText = (error: MyErrorTextProperties) =>
  error.errorMessage ? <ShownError key={error.errorMessage} {...error} /> : null;

/**
 * The toast is read once, without subscribing, so the role stays the same when the toast changes
 * later.
 */
function ShownError({ errorMessage, errorStyle, errorMessageStyle, id }: MyErrorTextProperties) {
  // Otherwise a screen reader would say both.
  const [isSaidByToast] = useState(() => useToast.getState()?.text === errorMessage);
  return (
    <div
      id={id}
      role={isSaidByToast ? undefined : "alert"}
      style={{ marginInline: Spacing.md, paddingBlock: Spacing.xxs, ...errorStyle }}
    >
      <Message style={errorMessageStyle}>{errorMessage}</Message>
    </div>
  );
}
