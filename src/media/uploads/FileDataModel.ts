import { generateUuid } from "@/foundation/generateUuid";
import type { PickedFile } from "./PickedFile";

export const FileDataModel = {
  /** A picked file as the album service's check for duplicates takes it. Here `ratio` is height / width. */
  generateFileDataFromSelectedFile: ({ uri, size, ratio, duration = 0, name }: PickedFile) => ({
    id: generateUuid(),
    url: uri,
    localPath: uri,
    size,
    ratio: ratio ? 1 / ratio : 1,
    duration,
    createdAt: new Date(),
    origin_name: name,
    search_text: name,
  }),
};
