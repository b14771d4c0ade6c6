/*
 * Provides the round arrow buttons and the row that places them on both sides of a title.
 */
import { DebouncedOpacityPress } from "@/kit/buttons/DebouncedOpacityPress";
import type { Style } from "@/kit/theme/styled";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT } from "@/kit/theme/tokens";

/**
 * A disabled arrow is invisible but keeps its 44 pixels, so the title stays centred in the row.
 */
const look = ({ disabled }: { disabled?: boolean }): Style => ({
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  flex: "none",
  width: 44,
  height: 44,
  borderRadius: "50%",
  opacity: disabled ? 0 : undefined,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

export const MonthArrow = styled(DebouncedOpacityPress, look);

export const YearArrow = styled.button(look);

export const ArrowRow = styled.div({
  display: "flex",
  alignItems: "center",
  justifyContent: "space-between",
  width: "86%",
  minWidth: 250,
  margin: "4px auto",
});
