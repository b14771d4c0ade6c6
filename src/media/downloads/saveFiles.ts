/*
 * Saves several media items into one folder that is picked in an action sheet. The pressed entry
 * becomes a path before the first download starts, so a cancelled choice saves nothing.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { getOriginMediaUrl, type MediaItem } from "@/media/viewer/MediaItem";
import { downloadWithShortName } from "./downloadFile";
import { chooseFolder, type FolderOption, listFolderOptions } from "./folderOptions";

async function saveInto(option: FolderOption, files: readonly MediaItem[]): Promise<void> {
  const folder = await chooseFolder(option);
  if (!folder) return;
  files.map(getOriginMediaUrl).forEach((url, index) => {
    // With three files, only the one at index 2 is announced. The names are made from the
    // addresses.
    downloadWithShortName(url, folder, index === files.length - 1);
  });
}

/** Asks once for a folder for all files, and opens that folder once. */
export function saveFiles(files: readonly MediaItem[]): void {
  if (files.length === 0) return;
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    title: translator.t("title_download_file_select_folder"),
    datas: listFolderOptions(),
    onPress: (entry) => entry && saveInto(entry.id, files),
  });
}
