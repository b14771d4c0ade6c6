/*
 * Creates albums in the service state, adds pictures to them and shapes them for answers.
 * `addPictures` keeps the newest picture in front, which is why `toAlbum` can take the first one
 * as the cover.
 */
import { randomUUID } from "node:crypto";
import type { FileRecord } from "@local/service/files/MediaStore";
import type { ServiceState } from "@local/service/ServiceState";

export interface AlbumFile extends FileRecord {
  /** In milliseconds. */
  duration?: number;
  expired_at?: string;
}

interface AlbumPicture extends AlbumFile {
  name: string;
  owner: string;
}

export interface Album {
  id: string;
  group_id: string;
  name: string;
  owner: string;
  /** Newest first. */
  images: AlbumPicture[];
}

export function createAlbum(state: ServiceState, groupId: string, owner: string, name: string): Album {
  const album = { id: randomUUID(), group_id: groupId, name, owner, images: [] };
  state.albums.set(album.id, album);
  return album;
}

/** A file that the album already contains is added once more. */
export function addPictures(album: Album, owner: string, files: readonly AlbumFile[]): void {
  // A new id for each copy lets the same file be in the album twice and be deleted singly. A
  // malformed URI sequence throws here, before the album changes.
  const added = files.map((file) => ({ ...file, id: randomUUID(), name: decodeURIComponent(file.origin_name), owner }));
  album.images = [...added, ...album.images].sort(
    (one, other) => Date.parse(other.created_at) - Date.parse(one.created_at),
  );
}

export const toAlbum = (album: Album) => ({
  ...album,
  avatar: album.images[0]?.url ?? "",
  total_images: album.images.length,
});
