/** The main process fetches and writes the file, and announces each download that fails. */
import type { DownloadRequest } from "@/bridge/records";
import { setRecentPath } from "@/foundation/storage/downloads";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { getShortName } from "./getShortName";

export function startDownload(request: DownloadRequest): void {
  setRecentPath(request.folder);
  window.desktopBridge.downloadFile(request);
}

/** Asks where the file shall go. */
export function downloadFileToFolder(url: string, name?: string): void {
  modalManager.open(ModalName.DOWNLOAD_FILE_OPTION_MODAL, { url, fileName: name || getShortName(url) });
}

export const downloadWithShortName = (url: string): void => downloadFileToFolder(url);
