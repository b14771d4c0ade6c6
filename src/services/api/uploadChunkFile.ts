import { UploadSource } from "@/foundation/constants/UploadSource";
import type { RequestOptions } from "@/services/http/sendRequest";
import { FileService, type StoredFile } from "./FileService";

export enum UploadState {
  LOADING = "LOADING",
  SUCCESS = "SUCCESS",
  FAILED = "FAILED",
}

/** The bytes from `start` up to `end` of the file at `uri`. Without `end`, all the rest. */
export interface FileChunk {
  uri: string;
  name: string;
  type: string;
  start?: number;
  end?: number;
}

/** Only LOADING is reported; the promise tells how it ended. */
export async function uploadChunkFile(
  { uri, name, type, start = 0, end }: FileChunk,
  onProgress?: (uri: string, state: UploadState, percentage: number) => void,
  source = UploadSource.DEFAULT,
  options?: RequestOptions,
): Promise<StoredFile[]> {
  const whole = await (await fetch(uri)).blob();
  return FileService.uploadFiles([new File([whole.slice(start, end)], name, { type })], source, {
    ...options,
    onUploadProgress(progress) {
      options?.onUploadProgress?.(progress);
      const size = (end ? end - start : progress.total) || 1;
      // What is loaded counts the form around the bytes too.
      onProgress?.(uri, UploadState.LOADING, Math.min(100, Math.round((progress.loaded / size) * 100)));
    },
  });
}
