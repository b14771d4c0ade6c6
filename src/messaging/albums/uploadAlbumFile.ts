import { keptFiles } from "@/database/keptFiles";
import type { MessageFile } from "@/database/records/MessageContent";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { logFailure } from "@/foundation/logFailure";
import { translator } from "@/locales/translator";
import { chatFileUploader, getFileContent } from "@/media";
import { getCopying } from "./albumJobs";

/** Neither the picked file nor a copy of it can be read. */
export class LostContentError extends Error {
  override name = "LostContentError";
}

async function findCopy({ id = "", name = "" }: MessageFile): Promise<File | undefined> {
  const kept = await keptFiles.get(id);
  return kept && new File([kept], name, { type: kept.type });
}

/**
 * The copy comes first: the original may be on a card that is pulled out, or may be edited while it waits. Only while
 * the job is still being copied, the original does, because the store would keep the upload waiting. If the copies
 * cannot be read at all, the file is not lost, and the last look fails.
 */
async function* findContents(jobId: string, file: MessageFile): AsyncGenerator<File | undefined> {
  const copying = getCopying(jobId);
  if (!copying) {
    yield findCopy(file).catch((error) => {
      logFailure("findCopy", error, file.id ?? "");
      return undefined;
    });
  }
  yield getFileContent(file);
  await copying;
  yield findCopy(file);
}

/** Reads all of it, since a damaged card may fail anywhere. A file that has changed since it was picked fails at once. */
const isReadable = (content: File): Promise<boolean> =>
  content
    .stream()
    .pipeTo(new WritableStream())
    .then(
      () => true,
      () => false,
    );

export async function uploadAlbumFile(jobId: string, file: MessageFile, signal: AbortSignal): Promise<MessageFile> {
  for await (const content of findContents(jobId, file)) {
    if (!content) continue;
    try {
      return await chatFileUploader.upload(file, UploadSource.CHAT, signal, content);
    } catch (error) {
      // An unreadable file looks like a broken line.
      if (signal.aborted || (await isReadable(content))) throw error;
    }
  }
  throw new LostContentError(translator.t(getFileContent(file) ? "error_album_file_gone" : "error_album_file_lost"));
}
