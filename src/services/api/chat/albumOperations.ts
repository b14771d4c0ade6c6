import { FILE_SHAPE } from "@/database/records/contentColumn";
import type { MessageFile } from "@/database/records/MessageContent";
import { inShape, requireRecord } from "@/services/http/neededData";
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

export const ALBUM_SHAPE = {
  id: "text!",
  name: "text",
  avatar: "text",
  total_images: "number",
  images: [FILE_SHAPE],
} as const;

export const albumOperations = {
  createAlbum: inShape(
    { album: ALBUM_SHAPE },
    forRecord<OfGroup & { name: string }, ChangedAlbum>("album/create", "album"),
  ),
  getAlbums: inShape(
    { album_list: [ALBUM_SHAPE] },
    forRecord<OfGroup, { album_list?: Album[] }>("album/get-all-album"),
  ),
  /** Returns all pictures in one answer, however many there are. */
  getImagesFromAlbum: inShape({ ...ALBUM_SHAPE, id: "text" }, async (request: OfAlbum, options?: RequestOptions) =>
    requireRecord<Partial<Album>>(await post("album/get-images", request, options), []),
  ),
  updateAlbum: inShape(
    { album: ALBUM_SHAPE },
    forRecord<OfAlbum & { name: string }, ChangedAlbum>("album/update", "album"),
  ),
  deleteAlbum: command<OfAlbum>("album/delete"),
  deleteImagesInAlbum: command<OfAlbum & { image_ids: readonly string[] }>("album/delete-images"),
  /** Fails with code 400 when the album already has all of them. */
  checkDuplicatePhotos: command<OfAlbum & { medias: readonly MessageFile[] }>("album/check-duplicate-photos"),
  addImagesToAlbum: inShape(
    { album: ALBUM_SHAPE },
    forRecord<OfAlbum & { images: readonly MessageFile[] }, ChangedAlbum>("album/add-images", "album"),
  ),
};
