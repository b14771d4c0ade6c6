import { createStore } from "zustand/vanilla";
import type { StickyWindowParams } from "@/bridge/records";

/** Which item this sticky window shows; null until the shell has said so. */
export const stickyParameters = createStore<StickyWindowParams | null>(() => null);

export function listenForStickyParameters(): void {
  window.desktopBridge.onWindowParameter((parameters) => stickyParameters.setState(parameters, true));
}
