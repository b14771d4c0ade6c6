import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";

/** A button inside a field. A click on it leaves the caret where it is. */
export const FieldButton = styled(
  MyIconButton,
  ({ theme }) => ({ padding: Spacing.xxs, borderRadius: "50%", color: theme.color.text[60] }),
  { attrs: { onMouseDown: (event) => event.preventDefault() } },
);
