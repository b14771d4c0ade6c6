import type { MouseEvent, ReactNode } from "react";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { DebouncedPressable, type PressableProperties } from "./DebouncedPressable";

const Frame = styled(DebouncedPressable, ({ disabled }) => ({
  flex: "none",
  justifyContent: "center",
  padding: Spacing.xls,
  borderRadius: Radius.md,
  opacity: disabled ? 0.3 : undefined,
  // A shadow instead of a background, so that the tint also covers a background that the caller sets.
  states: { hover: { boxShadow: `inset 0 0 0 100px ${HOVER_TINT}` }, active: { opacity: "0.6" } },
}));

interface MyIconButtonProperties extends Omit<PressableProperties, "children" | "disabled"> {
  icon: ReactNode;
  /** What a screen reader says and the tool tip shows. */
  label: string;
  disable?: boolean;
  /** False for buttons that people press in quick succession. */
  hasDebounce?: boolean;
}

export function MyIconButton({ icon, label, disable, hasDebounce = true, onPress, ...button }: MyIconButtonProperties) {
  const pressUnguarded = (event: MouseEvent<HTMLButtonElement>) => {
    button.onClick?.(event);
    onPress?.();
  };
  const press = hasDebounce ? { onPress } : { onClick: pressUnguarded };
  return (
    <Frame aria-label={label} title={label} disabled={disable} {...button} {...press}>
      {icon}
    </Frame>
  );
}
