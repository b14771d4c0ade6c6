/** The three folders that a download can be saved in. */
import { assertNever } from "@/foundation/assertNever";
import { logFailure } from "@/foundation/logFailure";
import { DEFAULT_FOLDER_NAME, getDefaultPath, getRecentPath, setDefaultPath } from "@/foundation/storage/downloads";
import { showErrorToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";

export enum FolderOption {
  RECENT,
  DEFAULT,
  OPTIONAL,
}

interface FolderEntry {
  id: FolderOption;
  name: string;
  /** The folder's path. */
  description?: string;
}

export function listFolderOptions(defaultPath = getDefaultPath()): FolderEntry[] {
  const { t } = translator;
  const recentPath = getRecentPath();
  const recent = { id: FolderOption.RECENT, name: t("title_download_file_folder_recent"), description: recentPath };
  return [
    ...(recentPath ? [recent] : []),
    { id: FolderOption.DEFAULT, name: t("title_download_file_folder_default"), description: defaultPath },
    { id: FolderOption.OPTIONAL, name: t("title_download_file_select") },
  ];
}

/** Asks for the folder again when its path is not stored, because a sign-out deletes it. */
export async function findDefaultFolder(): Promise<string> {
  const path = getDefaultPath() || (await window.desktopBridge.createFileFolder(DEFAULT_FOLDER_NAME));
  setDefaultPath(path);
  return path;
}

async function findFolder(option: FolderOption): Promise<string | undefined> {
  switch (option) {
    case FolderOption.RECENT:
      return getRecentPath();
    case FolderOption.DEFAULT:
      return findDefaultFolder();
    case FolderOption.OPTIONAL:
      return window.desktopBridge.selectFolder(translator.t("title_download_file_select"));
    default:
      return assertNever(option);
  }
}

/** Returns nothing when the user cancels, or when the folder cannot be used, which the user is told. */
export async function chooseFolder(option: FolderOption): Promise<string | undefined> {
  try {
    return await findFolder(option);
  } catch (error) {
    logFailure("chooseFolder", error);
    showErrorToast(translator.t("error_download_folder"));
    return undefined;
  }
}
