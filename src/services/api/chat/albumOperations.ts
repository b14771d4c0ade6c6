import type { MessageFile } from "@/database/records/MessageContent";
import { type OfGroup, operation } from "./chatClient";

export interface Album {
  id: string;
  group_id?: string;
  name?: string;
  avatar?: string;
  images?: MessageFile[];
}

interface OfAlbum {
  album_id: string;
}

type ChangedAlbum = { album: Album };

export const albumOperations = {
  createAlbum: operation<OfGroup & { name: string }, ChangedAlbum>("album/create"),
  getAlbums: operation<OfGroup, { album_list?: Album[] }>("album/get-all-album"),
  getImagesFromAlbum: operation<OfAlbum, Omit<Album, "id">>("album/get-images"),
  updateAlbum: operation<OfAlbum & { name: string }, ChangedAlbum>("album/update"),
  deleteAlbum: operation<OfAlbum>("album/delete"),
  deleteImagesInAlbum: operation<OfAlbum & { image_ids: readonly string[] }>("album/delete-images"),
  /** Code 400 when the album has them all. */
  checkDuplicatePhotos: operation<OfAlbum & { medias: readonly MessageFile[] }>("album/check-duplicate-photos"),
  addImagesToAlbum: operation<OfAlbum & { images: readonly MessageFile[] }, ChangedAlbum>("album/add-images"),
};
