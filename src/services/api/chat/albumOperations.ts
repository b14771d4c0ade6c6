import type { MessageFile } from "@/database/records/MessageContent";
import { command, forRecord, type OfGroup } from "./chatClient";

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
  createAlbum: forRecord<OfGroup & { name: string }, ChangedAlbum>("album/create", "album"),
  getAlbums: forRecord<OfGroup, { album_list?: Album[] }>("album/get-all-album"),
  getImagesFromAlbum: forRecord<OfAlbum, Omit<Album, "id">>("album/get-images"),
  updateAlbum: forRecord<OfAlbum & { name: string }, ChangedAlbum>("album/update", "album"),
  deleteAlbum: command<OfAlbum>("album/delete"),
  deleteImagesInAlbum: command<OfAlbum & { image_ids: readonly string[] }>("album/delete-images"),
  /** Code 400 when the album has them all. */
  checkDuplicatePhotos: command<OfAlbum & { medias: readonly MessageFile[] }>("album/check-duplicate-photos"),
  addImagesToAlbum: forRecord<OfAlbum & { images: readonly MessageFile[] }, ChangedAlbum>("album/add-images", "album"),
};
