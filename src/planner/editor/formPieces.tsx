import type { ReactNode } from "react";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyFieldLabel } from "@/kit/text/MyInputLabel";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, INPUT_MIN_HEIGHT, Spacing } from "@/kit/theme/tokens";

/** A section with a label, aligned with the text fields. */
export function FormSection({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div style={{ marginInline: Spacing.md, marginTop: Spacing.smd }}>
      <MyFieldLabel>{label}</MyFieldLabel>
      {children}
    </div>
  );
}

/** An icon and a text in a button of full width. */
export const ActionRow = styled(DebouncedPressable, {
  gap: Spacing.xs,
  width: "100%",
  minHeight: INPUT_MIN_HEIGHT,
  paddingInline: Spacing.md,
  fontSize: FontSize.sm,
  states: { hover: { backgroundColor: HOVER_TINT } },
});
