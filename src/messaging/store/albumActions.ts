/** The chat store's albums, and the jobs that add files to them. */
import type { MessageState } from "@/database/records/MessageState";
import type { AlbumUpload } from "@/messaging/albums/AlbumUpload";
import type { Album } from "@/services/api/chat/albumOperations";
import { type Bucket, type ByGroup, EMPTY_BUCKET, mergeIntoBucket, removeFromBucket, withGroup } from "./Bucket";

export interface AlbumState {
  albums: ByGroup<Bucket<Album>>;
  /** Within a group, by album id. */
  uploadAlbums: ByGroup<Readonly<Record<string, Bucket<AlbumUpload>>>>;
}

export type AlbumActions = ReturnType<typeof createAlbumActions>;

export function createAlbumActions(set: (change: Partial<AlbumState>) => void, get: () => AlbumState) {
  const albumsOf = (groupId: string): Bucket<Album> => get().albums.byGroupId[groupId] ?? EMPTY_BUCKET;
  const setAlbums = (groupId: string, albums: Bucket<Album>) =>
    set({ albums: withGroup(get().albums, groupId, albums) });

  const jobsOf = (groupId: string, albumId: string): Bucket<AlbumUpload> =>
    get().uploadAlbums.byGroupId[groupId]?.[albumId] ?? EMPTY_BUCKET;
  function setJobs(groupId: string, albumId: string, jobs: Bucket<AlbumUpload>): void {
    const { uploadAlbums } = get();
    set({ uploadAlbums: withGroup(uploadAlbums, groupId, { ...uploadAlbums.byGroupId[groupId], [albumId]: jobs }) });
  }

  return {
    getAlbum: (groupId: string, albumId: string): Album | undefined => albumsOf(groupId).byId[albumId],

    createOrUpdateAlbums(groupId: string, albums: readonly Album[], replace = false): void {
      const stored: Bucket<Album> = replace ? EMPTY_BUCKET : albumsOf(groupId);
      const named = albums.map((album) => ({ ...album, name: album.name ?? stored.byId[album.id]?.name }));
      setAlbums(groupId, mergeIntoBucket<Album>(stored, named));
    },

    deleteAlbum: (groupId: string, albumId: string): void =>
      setAlbums(groupId, removeFromBucket(albumsOf(groupId), [albumId])),

    deleteImagesInAlbum(groupId: string, albumId: string, imageIds: readonly string[]): void {
      const album = albumsOf(groupId).byId[albumId];
      if (!album) return;
      const images = album.images?.filter(({ id = "" }) => !imageIds.includes(id));
      setAlbums(groupId, mergeIntoBucket(albumsOf(groupId), [{ ...album, images }]));
    },

    /** True for a job that is not stored yet. */
    hasStartUploadAlbum: (groupId: string, albumId: string, uploadId: string): boolean =>
      !jobsOf(groupId, albumId).byId[uploadId],

    /** The jobs belong to one album. */
    createOrUpdateUploadAlbums(groupId: string, jobs: readonly AlbumUpload[], replace = false): void {
      const albumId = jobs[0]?.albumId;
      if (albumId) setJobs(groupId, albumId, mergeIntoBucket(replace ? EMPTY_BUCKET : jobsOf(groupId, albumId), jobs));
    },

    updateUploadAlbumsState(groupId: string, albumId: string, uploadId: string, state: MessageState): void {
      const job = jobsOf(groupId, albumId).byId[uploadId];
      if (job) setJobs(groupId, albumId, mergeIntoBucket(jobsOf(groupId, albumId), [{ ...job, state }]));
    },

    /** Removes the job, however it has ended. */
    updateUploadAlbumSuccess: ({ groupId, albumId, id }: Pick<AlbumUpload, "groupId" | "albumId" | "id">): void =>
      setJobs(groupId, albumId, removeFromBucket(jobsOf(groupId, albumId), [id])),

    deleteUploadAlbum: (groupId: string, albumId: string): void => setJobs(groupId, albumId, EMPTY_BUCKET),
  };
}
