import type { MessageFile } from "@/database/records/MessageContent";
import { generateUuid } from "@/foundation/generateUuid";
import { getFileName } from "@/media/getFileName";

export const FileDataModel = {
  /**
   * Converts a picked or stored file for the album's check for duplicates. In this record, `ratio` is height / width.
   */
  generateFileDataFromSelectedFile(file: MessageFile) {
    const { url, uri, size, ratio, duration = 0 } = file;
    const name = getFileName(file);
    return {
      id: generateUuid(),
      url: url ?? uri,
      localPath: uri,
      size,
      ratio: ratio ? (url ? 100 : 1) / ratio : 1,
      duration,
      createdAt: new Date(),
      origin_name: name,
      search_text: name,
    };
  },
};
