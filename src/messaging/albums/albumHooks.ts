/** Each hook redraws its view only when its own album or job has changed. */
import { useMemo, useSyncExternalStore } from "react";
import type { AlbumUpload } from "@/database/records/AlbumUpload";
import { EMPTY_BUCKET } from "@/messaging/store/Bucket";
import { type ChatStore, useChatStore } from "@/messaging/store/chatStore";
import type { Album } from "@/services/api/chat/albumOperations";
import { countUploadedFiles, isUploading } from "./AlbumUpload";
import { albumUploadProgress } from "./albumUploadProgress";

const selectJobs = (state: ChatStore, groupId: string, albumId: string) =>
  state.uploadAlbums.byGroupId[groupId]?.[albumId] ?? EMPTY_BUCKET;

const subscribeToProgress = (listener: () => void) => albumUploadProgress.on("UPLOAD_STATUS_PROGRESS", listener);

const countDone = ({ id, files }: AlbumUpload) =>
  Math.max(albumUploadProgress.getUploadProgress(id), countUploadedFiles(files));

/** The ids of a group's albums, the latest stored one first. */
export function useAlbumIds(groupId: string): readonly string[] {
  const ids = useChatStore((state) => state.albums.byGroupId[groupId]?.allIds);
  return useMemo(() => [...(ids ?? [])].reverse(), [ids]);
}

export const useAlbum = (groupId: string, albumId: string): Album | undefined =>
  useChatStore((state) => state.getAlbum(groupId, albumId));

export const useAlbumUploadIds = (groupId: string, albumId: string): readonly string[] =>
  useChatStore((state) => selectJobs(state, groupId, albumId).allIds);

export const useAlbumUpload = (groupId: string, albumId: string, uploadId: string): AlbumUpload | undefined =>
  useChatStore((state) => selectJobs(state, groupId, albumId).byId[uploadId]);

/** How many of the job's files have been uploaded. */
export const useAlbumUploadProgress = (job: AlbumUpload | undefined): number =>
  useSyncExternalStore(subscribeToProgress, () => (job ? countDone(job) : 0));

/** Over all running jobs of the album: the number of files, and how many of them have been uploaded. */
export function useAlbumUploadTotals(groupId: string, albumId: string) {
  const { byId } = useChatStore((state) => selectJobs(state, groupId, albumId));
  const running = Object.values<AlbumUpload>(byId).filter(isUploading);
  const sum = (count: (job: AlbumUpload) => number) => running.reduce((total, job) => total + count(job), 0);
  const totalFilesUploading = useSyncExternalStore(subscribeToProgress, () => sum(countDone));
  return { totalFiles: sum(({ files }) => files.length), totalFilesUploading };
}
