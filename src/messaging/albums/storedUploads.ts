/** Upload jobs left by an earlier run of the app. The code that runs them is loaded only if there are any. */
import { deleteUnclaimedFiles, keptFiles } from "@/database/keptFiles";
import { getAlbumUploads } from "@/database/repositories/albumUploads";
import { attempt } from "@/foundation/attempt";
import { storeBeforeClosing } from "@/foundation/closing";
import { albumUploadProgress } from "./albumUploadProgress";
import { cancelAllUploads } from "./cancelUpload";

const ifAnyIsStored = (work: () => Promise<unknown>) =>
  attempt("storedUploads", async () => (await getAlbumUploads()).length > 0 && work());

export const showStoredUploads = () => ifAnyIsStored(async () => (await import("./albumJobs")).loadJobs());

export async function resumeStoredUploads(): Promise<void> {
  await ifAnyIsStored(async () => (await import("./submitUploadAlbums")).sendFailUploadAlbums());
  await attempt("deleteUnclaimedFiles", deleteUnclaimedFiles);
}

/** Only forgets them in memory: a sign-out deletes their rows anyway. */
export function forgetUploads(): void {
  cancelAllUploads();
  albumUploadProgress.reset();
  void storeBeforeClosing(attempt("clearKeptFiles", keptFiles.clear));
}
