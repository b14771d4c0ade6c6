import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { setDefaultPath } from "@/foundation/storage/downloads";
import { App } from "./App";
import { features } from "./features";
import { installFeatures } from "./installFeatures";
import { StickyApp } from "./sticky/StickyApp";

function prepareDownloadFolder(): void {
  window.desktopBridge
    .createFileFolder("QuilletFile")
    .then(setDefaultPath)
    .catch((error) => console.error("createFileFolder", error));
}

/** The start work stands here and not in an effect of the root, which would run after the effects of its screens. */
export function renderApp(container: HTMLElement, isSticky: boolean): void {
  const screens = installFeatures(features);
  if (!isSticky) prepareDownloadFolder();
  createRoot(container).render(<StrictMode>{isSticky ? <StickyApp /> : <App screens={screens} />}</StrictMode>);
}
