import { create } from "zustand";
import { AppConfig } from "@/foundation/config";
import { showAlert } from "@/kit/dialogs/showAlert";
import { translator } from "@/locales/translator";

const FINISHED_SHOWN_MILLISECONDS = 1000;

/** The progress of the installer's download, from 0 to 1; null without a download. */
export const useInstallerProgress = create<number | null>(() => null);

let isListening = false;
let hideTimer: ReturnType<typeof setTimeout> | undefined;

const hide = () => useInstallerProgress.setState(null, true);

function followProgress(fraction: number): void {
  clearTimeout(hideTimer);
  if (fraction < 0) {
    hide();
    showAlert({ message: translator.t("error_app_update_download") });
    return;
  }
  if (fraction > 0) useInstallerProgress.setState(Math.min(fraction, 1), true);
  if (fraction >= 1) hideTimer = setTimeout(hide, FINISHED_SHOWN_MILLISECONDS);
}

export function downloadInstaller(): void {
  // Added only once, because the bridge cannot remove a listener.
  if (!isListening) window.desktopBridge.onDownloadProgressData(followProgress);
  isListening = true;
  window.desktopBridge.handleUpdateNewVersion(AppConfig.DOWNLOAD_URL.PC);
}
