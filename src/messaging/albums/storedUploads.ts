/** The jobs that an earlier run of the app has left. Most starts find none, and need not load what runs them. */
import { deleteUnclaimedFiles, keptFiles } from "@/database/keptFiles";
import { getAlbumUploads } from "@/database/repositories/albumUploads";
import { attempt } from "@/foundation/attempt";
import { albumUploadProgress } from "./albumUploadProgress";
import { cancelAllUploads } from "./cancelUpload";

const ifAnyIsStored = (work: () => Promise<unknown>) =>
  attempt("storedUploads", async () => (await getAlbumUploads()).length > 0 && work());

export const showStoredUploads = () => ifAnyIsStored(async () => (await import("./albumJobs")).loadJobs());

export async function resumeStoredUploads(): Promise<void> {
  await ifAnyIsStored(async () => (await import("./submitUploadAlbums")).sendFailUploadAlbums());
  await attempt("deleteUnclaimedFiles", deleteUnclaimedFiles);
}

/** Their rows go with the session. */
export function forgetUploads(): void {
  cancelAllUploads();
  albumUploadProgress.reset();
  void attempt("clearKeptFiles", keptFiles.clear);
}
