import { styled } from "@/kit/theme/styled";
import { Shadow, Spacing } from "@/kit/theme/tokens";

/** Positioned over the lower edge of the list. While hidden, it cannot be reached by keyboard either. */
export const FloatingButton = styled.button<{ $isShown: boolean }>(({ theme, $isShown }) => ({
  position: "absolute",
  bottom: Spacing.sm,
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  height: 36,
  borderRadius: 18,
  backgroundColor: theme.color.background.primary,
  boxShadow: `${Shadow.raised}, ${Shadow.floating}`,
  visibility: $isShown ? "visible" : "hidden",
  opacity: $isShown ? 1 : 0,
  scale: $isShown ? "1" : "0",
  transition: "opacity 200ms, scale 200ms, visibility 200ms",
  states: { hover: { color: theme.color.primary } },
}));
