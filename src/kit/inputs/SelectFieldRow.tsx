import type { CSSProperties } from "react";
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import { ChevronRightIcon } from "@/kit/icons/ChevronRightIcon";
import { MyInputLabel } from "@/kit/text/MyInputLabel";
import { TextSm } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";

interface SelectFieldRowProperties {
  label?: string;
  placeholder?: string;
  value?: string;
  isRequired?: boolean;
  isDisable?: boolean;
  onPress?(): void;
  style?: CSSProperties;
}

function shorten(value: string): string {
  const characters = [...value];
  return characters.length < 25 ? value : `${characters.slice(0, 22).join("")}...`;
}

/** A field on one line whose value is chosen elsewhere. */
export function SelectFieldRow({
  label,
  placeholder,
  value,
  isRequired,
  isDisable,
  onPress,
  style,
}: SelectFieldRowProperties) {
  const { color } = useTheme();
  return (
    <DebouncedOpacityPress
      disabled={isDisable}
      onPress={onPress}
      style={{ gap: Spacing.xxs, width: "100%", minHeight: INPUT_MIN_HEIGHT, paddingInline: Spacing.md, ...style }}
    >
      {label && (
        <MyInputLabel
          isRequired={isRequired}
          numberOfLines={1}
          style={{ flex: 1, fontSize: FontSize.xs, fontWeight: 500 }}
        >
          {label}
        </MyInputLabel>
      )}
      <TextSm
        autolink={false}
        numberOfLines={1}
        style={{ flex: 1.3, textAlign: "right", color: color.text[value ? 80 : 60] }}
      >
        {value ? shorten(value) : placeholder}
      </TextSm>
      {!isDisable && <ChevronRightIcon size={16} color={color.text[60]} />}
    </DebouncedOpacityPress>
  );
}
