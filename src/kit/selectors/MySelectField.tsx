/*
 * Draws a label, a button that looks like an input, and an error text below it. The field holds no
 * value itself: a press only calls `onPress` with the `settingType`, and the caller passes the new
 * `value` back in. Ids derived from one `useId` tie label, value and error to the button for
 * screen readers.
 */
import { type CSSProperties, type ReactNode, useId } from "react";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { IconArea } from "@/kit/inputs/fieldPieces";
import { PlainView, RowView } from "@/kit/layout/views";
import { RowChevron } from "@/kit/rows/RowChevron";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { TextSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { BorderWidth, HOVER_TINT, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";

const Box = styled(DebouncedPressable, ({ theme, disabled }) => ({
  flex: 1,
  minWidth: 0,
  height: INPUT_MIN_HEIGHT,
  paddingInlineEnd: Spacing.sm,
  border: `${BorderWidth.xs}px solid ${theme.color.interface[30]}`,
  borderRadius: Spacing.xls,
  backgroundColor: disabled ? theme.color.interface[20] : undefined,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

const Value = styled.span({ flex: 1, minWidth: 0, paddingInline: Spacing.xsm });

interface MySelectFieldProperties<Setting> {
  label?: string;
  isRequired?: boolean;
  /**
   * An empty string counts as no value: the placeholder is shown, in the paler `text[60]` instead
   * of `text[100]`.
   */
  value?: string;
  placeholder?: string;
  errorMessage?: string;
  /** Passed to the press handler, so that several fields can share one. */
  settingType?: Setting;
  onPress?(settingType: Setting | undefined): void;
  isDisable?: boolean;
  leftIcon?: ReactNode;
  /**
   * Takes the place of the arrow, so it is hidden too when `isShowArrow` is false. Unlike the
   * arrow, it stays while the field is disabled.
   */
  rightIcon?: ReactNode;
  isShowArrow?: boolean;
  /** The rotation of the arrow, in degrees. */
  rotate?: number;
  /**
   * Takes the place of both value and placeholder. It sits inside the element that names the
   * button, so its text becomes part of that name.
   */
  customValueComponent?: ReactNode;
  /** Stands before the box. */
  customStartComponent?: ReactNode;
  style?: CSSProperties;
  styleTitle?: CSSProperties;
  contentStyle?: CSSProperties;
  textStyle?: CSSProperties;
}

/** Looks like an input, but a press opens a list, a picker or the like in which the value is chosen. */
export function MySelectField<Setting>(field: MySelectFieldProperties<Setting>) {
  const { label, value, errorMessage, isDisable, isShowArrow = true } = field;
  const { color } = useTheme();
  // Unique to each field, so that several fields on a page do not point at one another's labels.
  const id = useId();
  // The label's `htmlFor` alone would name the button "Topic" and hide the choice from screen
  // readers; listing both ids makes it "Topic Music". Without a label the attribute is left out
  // and the button is named by its content. The error id is referred to only while there is a
  // message.
  return (
    <PlainView style={field.style}>
      {label && (
        <MyFieldLabel as="label" id={`${id}-label`} htmlFor={id} isRequired={field.isRequired} style={field.styleTitle}>
          {label}
        </MyFieldLabel>
      )}
      <RowView style={{ alignItems: "center" }}>
        {field.customStartComponent}
        <Box
          id={id}
          aria-labelledby={label ? `${id}-label ${id}-value` : undefined}
          aria-describedby={errorMessage ? `${id}-error` : undefined}
          disabled={isDisable}
          onPress={() => field.onPress?.(field.settingType)}
          style={field.contentStyle}
        >
          {field.leftIcon && <IconArea $hasLine>{field.leftIcon}</IconArea>}
          <Value id={`${id}-value`}>
            {field.customValueComponent ?? (
              <TextSm
                autolink={false}
                numberOfLines={1}
                style={{ color: color.text[value ? 100 : 60], ...field.textStyle }}
              >
                {value || field.placeholder}
              </TextSm>
            )}
          </Value>
          {isShowArrow && (field.rightIcon ?? (!isDisable && <RowChevron rotate={field.rotate} />))}
        </Box>
      </RowView>
      <MyErrorText id={`${id}-error`} errorMessage={errorMessage} errorStyle={{ marginInline: 0 }} />
    </PlainView>
  );
}
