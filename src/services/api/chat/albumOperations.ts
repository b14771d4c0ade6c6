import type { MessageFile } from "@/database/records/MessageContent";
import { requireRecord } from "@/services/http/neededData";
import type { RequestOptions } from "@/services/http/sendRequest";
import { command, forRecord, type OfGroup, post } from "./chatClient";

export interface AlbumPicture extends MessageFile {
  /** The user who added the picture. */
  owner?: string;
  /** Contains the path if `url` is missing. */
  file_data?: { url?: string };
}

export interface Album {
  id: string;
  group_id?: string;
  name?: string;
  /** The user who created the album. */
  owner?: string;
  avatar?: string;
  total_images?: number;
  /** Newest first. After a restart, only the first picture is known until the album has been fetched. */
  images?: readonly AlbumPicture[];
}

interface OfAlbum {
  album_id: string;
}

type ChangedAlbum = { album: Album };

export const albumOperations = {
  createAlbum: forRecord<OfGroup & { name: string }, ChangedAlbum>("album/create", "album"),
  getAlbums: forRecord<OfGroup, { album_list?: Album[] }>("album/get-all-album"),
  /** Returns all pictures in one answer, however many there are. */
  getImagesFromAlbum: async (request: OfAlbum, options?: RequestOptions) =>
    requireRecord<Omit<Album, "id">>(await post("album/get-images", request, options), []),
  updateAlbum: forRecord<OfAlbum & { name: string }, ChangedAlbum>("album/update", "album"),
  deleteAlbum: command<OfAlbum>("album/delete"),
  deleteImagesInAlbum: command<OfAlbum & { image_ids: readonly string[] }>("album/delete-images"),
  /** Fails with code 400 when the album already has all of them. */
  checkDuplicatePhotos: command<OfAlbum & { medias: readonly MessageFile[] }>("album/check-duplicate-photos"),
  addImagesToAlbum: forRecord<OfAlbum & { images: readonly MessageFile[] }, ChangedAlbum>("album/add-images", "album"),
};
