import { styled } from "@/kit/theme/styled";

/** The bullet of a check-list line, as wide as the icons above and below. */
export const Bullet = styled.span(({ theme }) => ({
  flex: "none",
  width: 6,
  height: 6,
  marginInline: 7,
  borderRadius: "50%",
  backgroundColor: theme.color.interface[60],
}));
