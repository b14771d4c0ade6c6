/**
 * Keeps one entry in the page's history for each route above the first, so that the browser's own ways to go back (a
 * mouse's back button, a swipe) act as a back press. Each entry stores its depth, which distinguishes a step back from
 * one forward.
 */
import { modalManager } from "@/kit/modals/modalManager";
import { offerBackPress } from "./backHandlers";
import { getCurrentRoutes, goBack, navigationRef } from "./navigation";

const depthOfEntry = (): number => history.state?.depth ?? 0;

function pressBack(): void {
  if (modalManager.isShowingModal()) modalManager.closeAll();
  else if (!offerBackPress()) goBack();
}

/** Returns the function that ends the mirroring. */
export function mirrorHistory(): () => void {
  let depth = depthOfEntry();
  let isJumping = false;

  function catchUp() {
    // A jump is asynchronous, and an entry pushed meanwhile would cancel it.
    if (isJumping) return;
    const wanted = Math.max(getCurrentRoutes().length - 1, 0);
    while (depth < wanted) history.pushState({ depth: ++depth }, "");
    if (depth > wanted) jumpBackTo(wanted);
  }

  function jumpBackTo(wanted: number) {
    // Not `history.go`: it also counts the entries of embedded frames, and a jump to one of those is not reported here.
    const entry = navigation.entries()[(navigation.currentEntry?.index ?? 0) - (depth - wanted)];
    if (entry) {
      isJumping = true;
      navigation.traverseTo(entry.key);
    } else {
      // That entry is gone, because the browser keeps only the newest ones.
      depth = wanted;
      history.replaceState({ depth }, "");
    }
  }

  function arrive() {
    const isBackPress = !isJumping && depthOfEntry() < depth;
    depth = depthOfEntry();
    isJumping = false;
    if (isBackPress) pressBack();
    catchUp();
  }

  window.addEventListener("popstate", arrive);
  const stopFollowingRoutes = navigationRef.addListener("state", catchUp);
  return () => {
    window.removeEventListener("popstate", arrive);
    stopFollowingRoutes();
  };
}
