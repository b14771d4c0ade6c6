/** The files in the send dialog. They are released when the dialog closes, in whatever way. */
import { create } from "zustand";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { createPickedFile, type PickedFile, releasePickedFiles } from "@/media";

const DIALOG = ModalName.SEND_FILE_MESSAGE_MODAL;

export const useDroppedFiles = create<{ groupId: string; files: readonly PickedFile[] }>(() => ({
  groupId: "",
  files: [],
}));

export const closeSendDialog = (): void => modalManager.close(DIALOG);

export function removeDroppedFiles(isRemoved: (file: PickedFile) => boolean): void {
  const { files } = useDroppedFiles.getState();
  releasePickedFiles(files.filter(isRemoved));
  useDroppedFiles.setState({ files: files.filter((file) => !isRemoved(file)) });
}

/** A file replaces an earlier one of the same name. */
export function addDroppedFiles(dropped: readonly File[]): void {
  removeDroppedFiles((file) => dropped.some(({ name }) => name === file.name));
  useDroppedFiles.setState(({ files }) => ({ files: [...files, ...dropped.map(createPickedFile)] }));
}

export function openSendDialog(groupId: string, dropped: readonly File[]): void {
  closeSendDialog();
  useDroppedFiles.setState({ groupId });
  addDroppedFiles(dropped);
  modalManager.open(DIALOG);
  const unsubscribe = modalManager.subscribe(() => {
    if (modalManager.isOpen(DIALOG)) return;
    unsubscribe();
    removeDroppedFiles(() => true);
  });
}

/** Leaves out folders, which the browser lists among the files but cannot read. */
export const getDroppedFiles = ({ items }: DataTransfer): File[] =>
  [...items].flatMap((item) => (item.webkitGetAsEntry()?.isDirectory ? [] : (item.getAsFile() ?? [])));
