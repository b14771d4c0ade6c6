import { MediaType } from "@/formats/MediaType";
import type { PickedFile } from "./PickedFile";

/** A file on a slow drive goes out without its shape rather than late. */
const PATIENCE_MILLISECONDS = 1000;

function measure({ uri, file_type }: PickedFile): Promise<number> {
  const element = file_type === MediaType.video ? document.createElement("video") : new Image();
  return new Promise((resolve) => {
    const timer = setTimeout(finish, PATIENCE_MILLISECONDS);
    function finish(): void {
      clearTimeout(timer);
      element.onload = element.onloadedmetadata = element.onerror = null;
      if (element instanceof HTMLImageElement) {
        resolve(element.naturalWidth / element.naturalHeight);
        return;
      }
      resolve(element.videoWidth / element.videoHeight);
      // Without this the element keeps its decoder and the file open.
      element.removeAttribute("src");
      element.load();
    }
    element.onload = element.onloadedmetadata = element.onerror = finish;
    if (element instanceof HTMLVideoElement) element.preload = "metadata";
    element.src = uri;
  });
}

/** Gives pictures and videos their `ratio`, so that a bubble has its size before it has loaded them. */
export const measurePickedFiles = (files: readonly PickedFile[]): Promise<PickedFile[]> =>
  Promise.all(
    files.map(async (file) => {
      const ratio = file.file_type === MediaType.file ? undefined : await measure(file);
      return ratio && Number.isFinite(ratio) ? { ...file, ratio } : file;
    }),
  );
