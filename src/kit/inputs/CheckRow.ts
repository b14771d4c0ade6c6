import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Spacing } from "@/kit/theme/tokens";
import { MyCheckbox } from "./MyCheckbox";

/** A check box or radio button as a whole row of a list. */
export const CheckRow = styled(MyCheckbox, {
  flex: "none",
  width: "100%",
  minHeight: 50,
  paddingBlock: Spacing.xs,
  paddingInline: Spacing.md,
  states: { hover: { backgroundColor: HOVER_TINT } },
});
