import { MediaType } from "@/formats/MediaType";
import type { PickedFile } from "./PickedFile";

/** The longest wait for the size of a picture. A file on a slow drive is rather sent without it. */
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
      // Otherwise the element would keep its decoder and the file open.
      element.removeAttribute("src");
      element.load();
    }
    element.onload = element.onloadedmetadata = element.onerror = finish;
    if (element instanceof HTMLVideoElement) element.preload = "metadata";
    element.src = uri;
  });
}

/** Adds the `ratio` to pictures and videos, so that a bubble has its final size before they are loaded. */
export const measurePickedFiles = (files: readonly PickedFile[]): Promise<PickedFile[]> =>
  Promise.all(
    files.map(async (file) => {
      const ratio = file.file_type === MediaType.file ? undefined : await measure(file);
      return ratio && Number.isFinite(ratio) ? { ...file, ratio } : file;
    }),
  );
