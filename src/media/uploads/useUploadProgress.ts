import { useSyncExternalStore } from "react";
import { chatFileUploader } from "./chatFileUploader";

const subscribe = (listener: () => void) => chatFileUploader.on("UPLOAD_PROGRESS", listener);

/** From 0 to 1 while the picked file is being uploaded; otherwise undefined. */
export const useUploadProgress = (fileId: string | undefined): number | undefined =>
  useSyncExternalStore(subscribe, () => (fileId ? chatFileUploader.getUploadProgress(fileId) : undefined));
