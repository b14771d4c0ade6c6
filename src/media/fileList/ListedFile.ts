import type { MessageFile } from "@/database/records/MessageContent";
import { getPhotoUrl } from "@/formats/mediaAddresses";

/** A picked file, or a stored one from `toPickerFiles`. */
export interface ListedFile extends MessageFile {
  type?: string;
}

export const getPictureAddress = ({ url, uri }: ListedFile): string => getPhotoUrl(url ?? uri);
