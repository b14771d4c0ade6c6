/** The main process fetches and writes the file, and announces each download that fails. */
import type { DownloadRequest } from "@/bridge/records";
import { stripSpecialChars } from "@/formats/characters";
import { getBaseName, getFileExtension } from "@/formats/fileNames";
import { setRecentPath } from "@/foundation/storage/downloads";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";

const LONGEST_STEM = 22;

/** Makes a file name from an address, for a file without a name. */
export function getShortName(address: string): string {
  const name = getBaseName(address.split(/[?#]/)[0]);
  const stem = stripSpecialChars(name).slice(0, LONGEST_STEM);
  return name.includes(".") ? `${stem}.${getFileExtension(name)}` : stem;
}

export function startDownload(request: DownloadRequest): void {
  setRecentPath(request.folder);
  window.desktopBridge.downloadFile(request);
}

/** Without a folder, it asks the user for one. */
export function downloadFileToFolder(url: string, name?: string, folder?: string, isShowNoti = true): void {
  const fileName = name || getShortName(url);
  if (folder) startDownload({ url, name: fileName, folder, isShowNoti });
  else modalManager.open(ModalName.DOWNLOAD_FILE_OPTION_MODAL, { url, fileName, isShowNoti });
}

export const downloadWithShortName = (url: string, folder?: string, isShowNoti = true): void =>
  downloadFileToFolder(url, undefined, folder, isShowNoti);
