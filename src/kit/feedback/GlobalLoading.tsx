import type { KeyboardEvent } from "react";
import { useHeldFocus } from "@/kit/dialogs/useHeldFocus";
import { styled } from "@/kit/theme/styled";
import { Backdrop, Layer, Shadow, Spacing } from "@/kit/theme/tokens";
import { LoadingSpinner } from "./LoadingSpinner";
import { useIsLoading } from "./loading";

const Veil = styled.div({
  position: "fixed",
  inset: 0,
  zIndex: Layer.loading,
  display: "grid",
  placeItems: "center",
  backgroundColor: Backdrop.light,
  cursor: "progress",
  animation: "fade-in 150ms",
});

// A tile under the spinner, which could not be seen over a button of the same colour.
const Tile = styled.div(({ theme }) => ({
  display: "grid",
  padding: Spacing.md,
  borderRadius: Spacing.md,
  backgroundColor: theme.color.background.primary,
  boxShadow: Shadow.floating,
}));

function holdKey(event: KeyboardEvent) {
  if (event.key === "Tab") event.preventDefault();
  event.stopPropagation();
}

/** Traps the focus like the topmost dialog, so that a second Enter cannot submit the form beneath. */
function Overlay() {
  return (
    <Veil ref={useHeldFocus()} tabIndex={-1} onKeyDown={holdKey}>
      <Tile>
        <LoadingSpinner />
      </Tile>
    </Veil>
  );
}

/** Covers the window between `showLoading` and `hideLoading`. It must come after the modals in the page. */
export function GlobalLoading() {
  return useIsLoading() ? <Overlay /> : null;
}
