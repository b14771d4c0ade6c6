/** The chat store's albums, and the jobs that add files to them. */
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import type { MessageState } from "@/database/records/MessageState";
import type { Album } from "@/services/api/chat/albumOperations";
import { AnswerOrder } from "@/services/requests/AnswerOrder";
import { type Bucket, type ByGroup, EMPTY_BUCKET, mergeIntoBucket, removeFromBucket, withGroup } from "./Bucket";

/**
 * Both fields are replaced with new objects at each change and not altered in place, so a reader
 * that holds an old value keeps a consistent one.
 */
export interface AlbumState {
  albums: ByGroup<Bucket<Album>>;
  /** By group and album id. They mirror their database table, and are not saved with the store. */
  uploadAlbums: ByGroup<Readonly<Record<string, Bucket<AlbumUpload>>>>;
}

/**
 * Builds a new record with the same keys, so shortening the image lists for saving leaves the full
 * lists in memory.
 */
const mapValues = <Value>(record: Readonly<Record<string, Value>>, change: (value: Value) => Value) =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, change(value)]));

/** The whole store is saved at every change. To keep it small, only the cover of each album is included. */
export const toSavedAlbums = ({ byGroupId }: AlbumState["albums"]): AlbumState["albums"] => ({
  byGroupId: mapValues(byGroupId, ({ byId, allIds }) => ({
    byId: mapValues(byId, (album) => ({ ...album, images: album.images?.slice(0, 1) })),
    allIds,
  })),
});

/** Recognises stale answers, by album id. */
export const albumAnswers = new AnswerOrder();

export type AlbumActions = ReturnType<typeof createAlbumActions>;

/**
 * Takes the store's own `set` and `get`. State is read with `get` inside each call, so an action
 * that was picked out of the store earlier still works on the current state.
 */
export function createAlbumActions(set: (change: Partial<AlbumState>) => void, get: () => AlbumState) {
  const albumsOf = (groupId: string): Bucket<Album> => get().albums.byGroupId[groupId] ?? EMPTY_BUCKET;
  // The actions below write albums only through here, so that `albumAnswers` is told of the albums
  // in `changed` before the new state is visible.
  function setAlbums(groupId: string, albums: Bucket<Album>, changed: readonly Pick<Album, "id">[]): void {
    for (const { id } of changed) albumAnswers.noteChange(id);
    set({ albums: withGroup(get().albums, groupId, albums) });
  }

  const jobsOf = (groupId: string, albumId: string): Bucket<AlbumUpload> =>
    get().uploadAlbums.byGroupId[groupId]?.[albumId] ?? EMPTY_BUCKET;
  function setJobs(groupId: string, albumId: string, jobs: Bucket<AlbumUpload>): void {
    const { uploadAlbums } = get();
    // The inner spread keeps the jobs of the group's other albums; for a group without any it adds
    // nothing.
    set({ uploadAlbums: withGroup(uploadAlbums, groupId, { ...uploadAlbums.byGroupId[groupId], [albumId]: jobs }) });
  }

  return {
    getAlbum: (groupId: string, albumId: string): Album | undefined => albumsOf(groupId).byId[albumId],

    // With `replace`, the group's albums that are not in the list go, and known names are not
    // carried over either, because `stored` is then empty.
    createOrUpdateAlbums(groupId: string, albums: readonly Album[], replace = false): void {
      const stored: Bucket<Album> = replace ? EMPTY_BUCKET : albumsOf(groupId);
      // A merge copies a field even if it is undefined. With "Trip" stored and a change whose name
      // is undefined, the name would be lost without this fallback.
      const named = albums.map((album) => ({ ...album, name: album.name ?? stored.byId[album.id]?.name }));
      setAlbums(groupId, mergeIntoBucket<Album>(stored, named), named);
    },

    deleteAlbum: (groupId: string, albumId: string): void =>
      setAlbums(groupId, removeFromBucket(albumsOf(groupId), [albumId]), [{ id: albumId }]),

    deleteImagesInAlbum(groupId: string, albumId: string, imageIds: readonly string[]): void {
      const album = albumsOf(groupId).byId[albumId];
      // An album that is gone must stay gone; merging below would create it again.
      if (!album) return;
      const images = album.images?.filter(({ id = "" }) => !imageIds.includes(id));
      // Counts what was really taken out, not what was asked for: with images 1, 2 and 3, removing
      // 1 and 9 gives 1, so a total of 10 becomes 9.
      const removed = (album.images?.length ?? 0) - (images?.length ?? 0);
      // An unknown total stays undefined and does not become NaN.
      const total_images = album.total_images && album.total_images - removed;
      // Filtering keeps the same image objects, so identity tells whether the first image
      // survived. If it did not, the next one's URL becomes the cover, or undefined when no image
      // is left.
      const avatar = images?.[0] === album.images?.[0] ? album.avatar : images?.[0]?.url;
      setAlbums(groupId, mergeIntoBucket(albumsOf(groupId), [{ ...album, images, total_images, avatar }]), [album]);
    },

    /** Whether the job is not in the store yet. */
    hasStartUploadAlbum: (groupId: string, albumId: string, uploadId: string): boolean =>
      !jobsOf(groupId, albumId).byId[uploadId],

    /** All jobs must belong to the same album. */
    createOrUpdateUploadAlbums(groupId: string, jobs: readonly AlbumUpload[], replace = false): void {
      // The first job names the album for all. An empty list names none and changes nothing, even
      // with `replace`.
      const albumId = jobs[0]?.albumId;
      if (albumId) setJobs(groupId, albumId, mergeIntoBucket(replace ? EMPTY_BUCKET : jobsOf(groupId, albumId), jobs));
    },

    updateUploadAlbumsState(groupId: string, albumId: string, uploadId: string, state: MessageState): void {
      const job = jobsOf(groupId, albumId).byId[uploadId];
      // A state that arrives after the job was removed is ignored, as merging it would bring the
      // job back.
      if (job) setJobs(groupId, albumId, mergeIntoBucket(jobsOf(groupId, albumId), [{ ...job, state }]));
    },

    /** Removes the job, whether it succeeded or not. */
    updateUploadAlbumSuccess: ({ groupId, albumId, id }: Pick<AlbumUpload, "groupId" | "albumId" | "id">): void =>
      setJobs(groupId, albumId, removeFromBucket(jobsOf(groupId, albumId), [id])),

    // Leaves an empty bucket under the album's id; the group's other albums keep their jobs.
    deleteUploadAlbum: (groupId: string, albumId: string): void => setJobs(groupId, albumId, EMPTY_BUCKET),
  };
}
