import { showSuccessToast } from "@/kit/feedback/toasts";

/** There is no main process here, and links are all that the gallery's pages ask of one. */
export function installStandInBridge(): void {
  const openLink = async (address: string) => showSuccessToast(`Opens ${address}`);
  Object.assign(window, { desktopBridge: { openLink } });
}
