import { styled } from "@/kit/theme/styled";
import { Backdrop } from "@/kit/theme/tokens";

export const DimOverlay = styled.div<{ $isDarker?: boolean }>(({ $isDarker }) => ({
  position: "absolute",
  inset: 0,
  backgroundColor: $isDarker ? Backdrop.dark : Backdrop.light,
}));

/** Laid over an option that cannot be chosen. Its parent must be positioned. */
export const DisabledOverlay = styled.div(({ theme }) => ({
  position: "absolute",
  inset: 0,
  backgroundColor: theme.color.interface[40],
  opacity: 0.3,
}));
