/*
 * Renders a button that acts as a check box or radio button, with optional content on both sides
 * of the mark. The state belongs to the owner: a click reports the opposite of `isChecked`, and
 * the picture changes when the owner passes the new value back. The mark is the caller's image for
 * the current state, if there is one, and otherwise a `CheckMark`.
 */
import type { ComponentProps, CSSProperties, ReactNode } from "react";
import { isUrl } from "@/foundation/isUrl";
import { watchLongPress } from "@/kit/buttons/watchLongPress";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import type { Theme } from "@/kit/theme/themes";
import { Spacing } from "@/kit/theme/tokens";
import { CheckboxShape, CheckMark } from "./CheckMark";

/**
 * Passed on so that users of the check box can import the shape from the same place.
 */
export { CheckboxShape };

/**
 * The three omitted button properties are either redefined with another meaning (`type` is the
 * shape, `onClick` receives a boolean) or replaced by the left and right parts.
 */
interface MyCheckboxProperties extends Omit<ComponentProps<"button">, "type" | "onClick" | "children"> {
  isChecked?: boolean;
  isIndeterminate?: boolean;
  type?: CheckboxShape;
  onClick?(isChecked: boolean): void;
  onLongPress?(): void;
  /**
   * Affects the drawn `CheckMark` only; without it the surrounding theme is used.
   */
  theme?: Theme;
  /** Some callers pass whole records, in which this field is a picture's address. A text is therefore not shown. */
  leftIcon?: ReactNode;
  leftText?: string;
  leftTextStyle?: CSSProperties;
  leftComponent?: ReactNode;
  rightText?: string;
  rightTextStyle?: CSSProperties;
  rightComponent?: ReactNode;
  numberOfLines?: number;
  checkedImage?: ReactNode;
  unCheckedImage?: ReactNode;
  disabledImage?: ReactNode;
  indeterminateImage?: ReactNode;
}

const Row = styled.button(({ disabled }) => ({
  display: "flex",
  alignItems: "center",
  gap: Spacing.xs,
  minWidth: 0,
  opacity: disabled ? 0.3 : undefined,
}));

/** Shows `isChecked` and reports its opposite. It has no press guard: people tick and untick quickly. */
export function MyCheckbox({
  isChecked = false,
  isIndeterminate = false,
  type = CheckboxShape.RECT,
  onClick,
  onLongPress,
  theme,
  leftIcon,
  leftText,
  leftTextStyle,
  leftComponent,
  rightText,
  rightTextStyle,
  rightComponent,
  numberOfLines = 1,
  checkedImage,
  unCheckedImage,
  disabledImage,
  indeterminateImage,
  ...button
}: MyCheckboxProperties) {
  const appTheme = useTheme();
  // `disabledImage` stands in for the unchecked picture only. A box that is on and disabled keeps
  // its normal image and is dimmed by the row's opacity.
  const offImage = button.disabled ? disabledImage : unCheckedImage;
  const onImage = isIndeterminate ? indeterminateImage : checkedImage;
  // An indeterminate box is drawn as on, even while `isChecked` is false.
  const isOn = isChecked || isIndeterminate;
  // An undefined or empty text yields no element, so the row's gap is not spent on an empty
  // caption.
  const caption = (text: string | undefined, style: CSSProperties | undefined) =>
    text && (
      <TextSm numberOfLines={numberOfLines} style={style}>
        {text}
      </TextSm>
    );
  // The order around `{...button}` matters. `onPointerDown` comes before it, so a caller's own
  // handler replaces the long press watcher; `onClick` comes after it, so the handler here stays
  // in force.
  return (
    <Row
      role={type === CheckboxShape.CIRCLE ? "radio" : "checkbox"}
      aria-checked={isIndeterminate ? "mixed" : isChecked}
      onPointerDown={(event) => watchLongPress(event, onLongPress)}
      {...button}
      onClick={(event) => {
        // Keeps the click from reaching a clickable parent, which would otherwise react to the
        // same press.
        event.stopPropagation();
        // Based on `isChecked` alone: an indeterminate box with `isChecked` false reports true.
        onClick?.(!isChecked);
      }}
    >
      {typeof leftIcon === "string" && isUrl(leftIcon) ? null : leftIcon}
      {leftComponent ?? caption(leftText, { flex: 1, ...leftTextStyle })}
      {(isOn ? onImage : offImage) ?? (
        <CheckMark
          shape={type}
          isOn={isOn}
          isIndeterminate={isIndeterminate}
          disabled={button.disabled}
          theme={theme ?? appTheme}
        />
      )}
      {rightComponent ?? caption(rightText, rightTextStyle)}
    </Row>
  );
}
