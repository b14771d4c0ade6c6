import type { KeyboardEvent } from "react";
import { styled } from "@/kit/theme/styled";
import { Layer, Shadow, Spacing } from "@/kit/theme/tokens";
import { LoadingSpinner } from "./LoadingSpinner";
import { useIsLoading } from "./loading";

const Veil = styled.div({
  position: "fixed",
  inset: 0,
  zIndex: Layer.loading,
  display: "grid",
  placeItems: "center",
  backgroundColor: "rgba(0, 0, 0, 0.3)",
  cursor: "progress",
  animation: "fade-in 150ms",
});

// The spinner alone would vanish over a button of its own colour.
const Tile = styled.div(({ theme }) => ({
  display: "grid",
  padding: Spacing.md,
  borderRadius: Spacing.md,
  backgroundColor: theme.color.background.primary,
  boxShadow: Shadow.floating,
}));

/** Keeps a second Enter from submitting the form beneath, and gives the caret back afterwards. */
function borrowFocus(veil: HTMLElement | null) {
  const lender = document.activeElement;
  veil?.focus();
  return () => {
    if (document.activeElement === veil && lender instanceof HTMLElement) lender.focus({ preventScroll: true });
  };
}

function holdKey(event: KeyboardEvent) {
  if (event.key === "Tab") event.preventDefault();
  event.stopPropagation();
}

/** Covers the window between `showLoading` and `hideLoading`. */
export function GlobalLoading() {
  if (!useIsLoading()) return null;
  return (
    <Veil ref={borrowFocus} tabIndex={-1} onKeyDown={holdKey}>
      <Tile>
        <LoadingSpinner />
      </Tile>
    </Veil>
  );
}
