import { type KeyboardEvent, useState } from "react";
import { findOpeners } from "@/kit/dialogs/holdFocus";
import { useHeldFocus } from "@/kit/dialogs/useHeldFocus";
import { styled } from "@/kit/theme/styled";
import { Backdrop, Layer, Radius, Shadow, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LoadingSpinner } from "./LoadingSpinner";
import { useIsLoading, useWindowFreeing } from "./loading";

const Veil = styled.div({
  position: "fixed",
  inset: 0,
  zIndex: Layer.loading,
  display: "grid",
  placeItems: "center",
  backgroundColor: Backdrop.light,
  cursor: "progress",
  // Late, because the window would flash at each quick answer. Keys and presses are held from the beginning.
  animation: "fade-in 150ms 300ms backwards",
});

// A tile under the spinner, which could not be seen over a button of the same colour.
const Tile = styled.div(({ theme }) => ({
  display: "grid",
  justifyItems: "center",
  gap: Spacing.sm,
  padding: Spacing.md,
  borderRadius: Spacing.md,
  backgroundColor: theme.color.background.primary,
  boxShadow: Shadow.floating,
}));

const FreeButton = styled.button(({ theme }) => ({
  padding: `${Spacing.xs}px ${Spacing.md}px`,
  borderRadius: Radius.md,
  outlineOffset: 2,
  backgroundColor: theme.color.primary,
  color: theme.color.primaryContrast,
  fontWeight: 500,
}));

/** Tab leads only to the overlay's own button, if there is one. */
function holdKey(event: KeyboardEvent) {
  if (event.key === "Tab") {
    event.preventDefault();
    event.currentTarget.querySelector("button")?.focus();
  }
  event.stopPropagation();
}

/** Traps the focus like the topmost dialog, so that a second Enter cannot submit the form beneath. */
function Overlay() {
  const { t } = useTranslator();
  const [openers] = useState(findOpeners);
  const { free } = useWindowFreeing();
  return (
    <Veil ref={useHeldFocus()} role="group" aria-label={t("title_app_loading")} tabIndex={-1} onKeyDown={holdKey}>
      <Tile>
        <LoadingSpinner />
        {free && (
          <>
            <span role="status">{t("msg_app_slow_answer")}</span>
            <FreeButton onClick={() => free(openers)}>{t("btn_app_free_window")}</FreeButton>
          </>
        )}
      </Tile>
    </Veil>
  );
}

/** Covers the window between `showLoading` and `hideLoading`. It must come after the modals in the page. */
export function GlobalLoading() {
  return useIsLoading() ? <Overlay /> : null;
}
