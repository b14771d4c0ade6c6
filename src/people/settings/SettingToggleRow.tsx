import type { ReactNode } from "react";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { Spacing } from "@/kit/theme/tokens";

const ROW = { flex: "none", minHeight: 44, paddingInline: Spacing.sm };

interface SettingToggleRowProperties {
  title: string;
  icon?: ReactNode;
  onToggle(isOn: boolean): void;
}

export function SettingToggleRow({ title, icon, onToggle }: SettingToggleRowProperties) {
  return <MySwitch label={title} leftIcon={icon} onToggle={onToggle} style={ROW} />;
}
