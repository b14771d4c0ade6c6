import { showSuccessToast } from "@/kit/feedback/toasts";

/** The gallery has no main process. Of the bridge, its pages only need the opening of links. */
export function installStandInBridge(): void {
  const openLink = async (address: string) => showSuccessToast(`Opens ${address}`);
  Object.assign(window, { desktopBridge: { openLink } });
}
