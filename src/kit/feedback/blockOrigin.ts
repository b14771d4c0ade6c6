import { focusWhenUncovered } from "@/kit/dialogs/holdFocus";

const CONTROLS = "button, input, textarea, select, a[href], [role=button]";

/**
 * Blocks the first control that is still in the page. If a menu or dialog has closed, that is the control that had
 * opened it. Returns the function that unblocks it.
 */
export function blockOrigin(openers: readonly HTMLElement[]): (() => void) | undefined {
  const control = openers.find((opener) => opener.isConnected && opener.matches(CONTROLS));
  if (!control) return undefined;
  control.inert = true;
  control.ariaBusy = "true";
  // The overlay would give the focus back to the blocked control, where it would be lost.
  const surroundings = control.parentElement?.closest<HTMLElement>("[tabindex]");
  if (surroundings) focusWhenUncovered(surroundings);
  return () => {
    control.inert = false;
    control.ariaBusy = null;
  };
}
