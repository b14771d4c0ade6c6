import { getStoreDownloadUrl } from "@/foundation/config";
import { logFailure } from "@/foundation/logFailure";

/**
 * Hands a web, mail or telephone address to the system; the main process refuses every other scheme.
 * All links leave this way, because the page itself may not navigate.
 */
export function openLink(address: string): void {
  window.desktopBridge.openLink(address).catch((error) => logFailure("openLink", error));
}

/** Where the app's installer is to be had. */
export const openStoreDownloadLink = (): void => openLink(getStoreDownloadUrl());
