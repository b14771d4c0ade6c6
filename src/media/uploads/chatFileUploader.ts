import type { MessageFile } from "@/database/records/MessageContent";
import { getSessionNumber } from "@/database/session/sessionNumber";
import type { UploadSource } from "@/foundation/constants/UploadSource";
import { EventEmitter } from "@/foundation/events/EventEmitter";
import { logFailure } from "@/foundation/logFailure";
import { FileService } from "@/services/api/FileService";
import { getErrorMessage } from "@/services/http/ApiError";
import { assertSameSession } from "@/services/http/sendRequest";
import { inUploadSlot } from "./inUploadSlot";
import { getFileContent } from "./PickedFile";

interface UploadEvents {
  /** `progress` is undefined when the upload has ended, successfully or not. */
  UPLOAD_PROGRESS: { id: string; progress: number | undefined };
}

class ChatFileUploader extends EventEmitter<UploadEvents> {
  private readonly progressUploadFileChat = new Map<string, number>();

  /** From 0 to 1; undefined unless the file is being uploaded or waits for its turn. */
  getUploadProgress(id: string): number | undefined {
    return this.progressUploadFileChat.get(id);
  }

  /** Returns the file as the service stores it, or nothing when it failed, of which `onFailure` hears, or was aborted. */
  async handleUploadFileChat(
    file: MessageFile,
    source: UploadSource,
    signal?: AbortSignal,
    onFailure?: (error: unknown) => void,
  ): Promise<MessageFile | undefined> {
    try {
      return await this.upload(file, source, signal);
    } catch (error) {
      if (signal?.aborted) return undefined;
      logFailure("handleUploadFileChat", getErrorMessage(error), file.id ?? "");
      onFailure?.(error);
      return undefined;
    }
  }

  /** Like `handleUploadFileChat`, but rejects when the upload failed or was aborted. */
  async upload(
    file: MessageFile,
    source: UploadSource,
    signal?: AbortSignal,
    content = getFileContent(file),
  ): Promise<MessageFile> {
    if (file.url) return file;
    const { id = "" } = file;
    try {
      if (!content) throw new Error("The content is no longer at hand");
      this.report(id, 0);
      const session = getSessionNumber();
      const [stored] = await inUploadSlot(() => {
        assertSameSession(session);
        return FileService.uploadFiles([content], source, {
          signal,
          onUploadProgress: ({ loaded, total }) => this.report(id, total ? loaded / total : 0),
        });
      });
      if (!stored?.url) throw new Error("The answer names no file");
      return stored;
    } finally {
      this.report(id, undefined);
    }
  }

  private report(id: string, progress: number | undefined): void {
    if (progress === undefined) this.progressUploadFileChat.delete(id);
    else this.progressUploadFileChat.set(id, progress);
    this.emit("UPLOAD_PROGRESS", { id, progress });
  }
}

export const chatFileUploader = new ChatFileUploader();
