import { focusWhenUncovered } from "@/kit/dialogs/holdFocus";

const CONTROLS = "button, input, textarea, select, a[href], [role=button]";

/**
 * Blocks the first control that is still in the page, or the whole form that it submits. If a menu or dialog has closed,
 * that is the control that had opened it. Returns the function that unblocks it.
 */
export function blockOrigin(openers: readonly HTMLElement[]): (() => void) | undefined {
  const control = openers.find((opener) => opener.isConnected && opener.matches(CONTROLS));
  const origin = control?.closest("form") ?? control;
  if (!origin) return undefined;
  origin.inert = true;
  origin.ariaBusy = "true";
  // The overlay would give the focus back to the blocked control, where it would be lost.
  const surroundings = origin.parentElement?.closest<HTMLElement>("[tabindex]");
  if (surroundings) focusWhenUncovered(surroundings);
  return () => {
    origin.inert = false;
    origin.ariaBusy = null;
  };
}
