/*
 * Derives from visibility and keyboard focus whether the window is active, inactive or in the
 * background. After each of three browser events React reads the status again and compares the
 * strings, so an event that leaves it unchanged causes no render.
 */
import { useSyncExternalStore } from "react";

export enum AppStateStatus {
  ACTIVE = "active",
  /** The window can be seen, but another one has the keyboard. */
  INACTIVE = "inactive",
  BACKGROUND = "background",
}

function getAppState(): AppStateStatus {
  // Checked first, so a hidden page counts as background whatever its focus.
  if (document.visibilityState === "hidden") return AppStateStatus.BACKGROUND;
  return document.hasFocus() ? AppStateStatus.ACTIVE : AppStateStatus.INACTIVE;
}

/**
 * Defined outside the hook to keep its identity; a new function at each render would make React
 * subscribe again.
 */
function subscribe(listener: () => void) {
  window.addEventListener("focus", listener);
  window.addEventListener("blur", listener);
  document.addEventListener("visibilitychange", listener);
  return () => {
    window.removeEventListener("focus", listener);
    window.removeEventListener("blur", listener);
    document.removeEventListener("visibilitychange", listener);
  };
}

export const useAppState = (): AppStateStatus => useSyncExternalStore(subscribe, getAppState);
