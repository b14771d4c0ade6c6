/*
 * Builds a label as one string, because `MyText` reads the markup around the asterisk only in a
 * string.
 */
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { MyText, type MyTextProperties } from "./MyText";

interface MyInputLabelProperties extends MyTextProperties {
  children?: string;
  isRequired?: boolean;
}

/**
 * The blank before the asterisk is trimmed when there is no text, and the one behind the text when
 * the field is optional.
 */
export function MyInputLabel({ children = "", isRequired, style, ...text }: MyInputLabelProperties) {
  return (
    <MyText {...text} style={{ fontSize: FontSize.sm, ...style }}>
      {`${children} ${isRequired ? "<required>*</required>" : ""}`.trim()}
    </MyText>
  );
}

/** The form of the label that stands above a field. */
export function MyFieldLabel({ style, ...label }: MyInputLabelProperties) {
  const marginBottom = label.children ? Spacing.xs : 0;
  return <MyInputLabel {...label} style={{ fontSize: FontSize.xs, fontWeight: 700, marginBottom, ...style }} />;
}
