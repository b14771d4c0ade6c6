/*
 * Uploads files to the file service as form data; one factory fixes the path and the reader of the
 * answer and returns the function that callers use with their files and a source.
 */
import type { MessageFile } from "@/database/records/MessageContent";
import { ServicePath } from "@/foundation/constants/ServicePath";
import type { UploadSource } from "@/foundation/constants/UploadSource";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { requireList, requireRecord } from "@/services/http/neededData";
import type { RequestOptions } from "@/services/http/sendRequest";

/** `origin_name` and `search_text` come URI-encoded. */
export interface StoredFile extends MessageFile {
  id: string;
  url: string;
  search_text?: string;
}

const { post } = createApiClient(ServiceName.FILE);

/** The timeout restarts with every progress, so an upload may take any time. */
const upload =
  <Answer>(path: string, read: (data: unknown) => Answer) =>
  (files: readonly File[], source: UploadSource, options?: RequestOptions): Promise<Answer> => {
    const form = new FormData();
    // `append` adds an entry instead of replacing one, so three files make three entries named
    // `files`; an empty list sends only `source`.
    for (const file of files) form.append("files", file);
    form.append("source", String(source));
    // A reader that throws rejects this promise, just as a failed request does.
    return post(path, form, options).then(read);
  };

export const FileService = {
  /** Returns one record for each file. */
  uploadFiles: upload(ServicePath.UPLOAD, requireList<StoredFile>),
  uploadAvatar: upload("upload-avatar", (data) => requireRecord<{ files: StoredFile[] }>(data, ["files"])),
};
