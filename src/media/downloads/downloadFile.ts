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

/** Without a folder it asks where the file shall go. */
export function downloadFileToFolder(url: string, name?: string, folder?: string, isShowNoti = true): void {
  const fileName = name || getShortName(url);
  if (folder) startDownload({ url, name: fileName, folder, isShowNoti });
  else modalManager.open(ModalName.DOWNLOAD_FILE_OPTION_MODAL, { url, fileName, isShowNoti });
}

export const downloadWithShortName = (url: string, folder?: string, isShowNoti = true): void =>
  downloadFileToFolder(url, undefined, folder, isShowNoti);
