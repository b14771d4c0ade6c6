import { styled } from "@/kit/theme/styled";

/** Before a line of a check list. As wide as the icons above and below it. */
export const Bullet = styled.span(({ theme }) => ({
  flex: "none",
  width: 6,
  height: 6,
  marginInline: 7,
  borderRadius: "50%",
  backgroundColor: theme.color.interface[60],
}));
