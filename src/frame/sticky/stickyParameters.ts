import { createStore } from "zustand/vanilla";
import type { StickyWindowParams } from "@/bridge/records";

/** The item of this sticky window; null until the shell has sent it. */
export const stickyParameters = createStore<StickyWindowParams | null>(() => null);

export function listenForStickyParameters(): void {
  window.desktopBridge.onWindowParameter((parameters) => stickyParameters.setState(parameters, true));
}
