import type { MessageFile } from "@/database/records/MessageContent";
import { isImageFile, isVideoFile } from "@/formats/fileKinds";
import { MediaType } from "@/formats/MediaType";
import { generateUuid } from "@/foundation/generateUuid";

/** A file that was picked, pasted or dropped. A message row can store all fields except `file`. */
export interface PickedFile extends MessageFile {
  id: string;
  /** An object address, which is valid until `releasePickedFiles` or the end of the page. */
  uri: string;
  name: string;
  origin_name: string;
  size: number;
  /** The MIME type; empty when the system does not know it. */
  type: string;
  file_type: MediaType;
  /** Width / height, once measured. In the service's records, `ratio` is a hundred times that. */
  ratio?: number;
  file: File;
}

const held = new Map<string, PickedFile>();

function getMediaType(name: string): MediaType {
  if (isImageFile(name)) return MediaType.photo;
  return isVideoFile(name) ? MediaType.video : MediaType.file;
}

/** The caller has to release the file, unless it is sent as a message, which releases it. */
export function createPickedFile(file: File): PickedFile {
  const { name, size, type } = file;
  const picked = {
    id: generateUuid(),
    uri: URL.createObjectURL(file),
    name,
    origin_name: name,
    size,
    type,
    file_type: getMediaType(name),
    file,
  };
  held.set(picked.id, picked);
  return picked;
}

/** Returns the content, also for the copy in a stored row, until the file is released or the app restarts. */
export const getFileContent = ({ id = "" }: MessageFile): File | undefined => held.get(id)?.file;

/** Ignores other files, such as those of the service. */
export function releasePickedFiles(files: readonly MessageFile[] = []): void {
  for (const { id = "" } of files) {
    const picked = held.get(id);
    if (picked) URL.revokeObjectURL(picked.uri);
    held.delete(id);
  }
}

export const releaseAllPickedFiles = (): void => releasePickedFiles([...held.values()]);
