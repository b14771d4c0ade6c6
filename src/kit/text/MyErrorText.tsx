import type { CSSProperties } from "react";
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

export function MyErrorText({ errorMessage, errorStyle, errorMessageStyle, id }: MyErrorTextProperties) {
  if (!errorMessage) return null;
  return (
    <div id={id} role="alert" style={{ marginInline: Spacing.md, paddingBlock: Spacing.xxs, ...errorStyle }}>
      <Message style={errorMessageStyle}>{errorMessage}</Message>
    </div>
  );
}
