/*
 * Keeps a count of uploaded files for each job id in memory, and tells listeners whenever a count
 * is set. Removing or clearing counts emits nothing, so a listener finds the 0 only when it next
 * reads.
 */
import { EventEmitter } from "@/foundation/events/EventEmitter";

interface AlbumUploadEvents {
  UPLOAD_STATUS_PROGRESS: { id: string; progress: number };
}

/** How many files of each album upload job have been uploaded. */
class AlbumUploadProgressStore extends EventEmitter<AlbumUploadEvents> {
  private readonly progressMap = new Map<string, number>();

  getUploadProgress(id: string): number {
    return this.progressMap.get(id) ?? 0;
  }

  setUploadProgress(id: string, progress: number): void {
    this.progressMap.set(id, progress);
    this.emit("UPLOAD_STATUS_PROGRESS", { id, progress });
  }

  remove(id: string): void {
    this.progressMap.delete(id);
  }

  reset(): void {
    this.progressMap.clear();
  }
}

export const albumUploadProgress = new AlbumUploadProgressStore();
