/*
 * Draws a settings row with a switch, by giving `MySwitch` the height and side padding of the
 * settings list.
 */
import type { CSSProperties, ReactNode } from "react";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { Spacing } from "@/kit/theme/tokens";

const ROW = { flex: "none", minHeight: 44, paddingInline: Spacing.sm };

interface SettingToggleRowProperties {
  title: string;
  isOn?: boolean;
  icon?: ReactNode;
  style?: CSSProperties;
  titleStyle?: CSSProperties;
  onToggle(isOn: boolean): void;
}

/**
 * `style` is spread after `ROW`, so a caller can override the height and padding as well.
 */
export function SettingToggleRow({ title, isOn, icon, style, titleStyle, onToggle }: SettingToggleRowProperties) {
  return (
    <MySwitch
      label={title}
      leftIcon={icon}
      onToggle={onToggle}
      isOn={isOn}
      labelStyle={titleStyle}
      style={{ ...ROW, ...style }}
    />
  );
}
