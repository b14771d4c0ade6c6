/**
 * The contents of files that wait to be uploaded into an album, by file id. They are in a database of their own,
 * because storing a video takes seconds, for which every other write in the main one would have to wait.
 */
import { Dexie } from "dexie";
import { getAlbumUploads } from "./repositories/albumUploads";

let store: Dexie | undefined;

function contents() {
  if (!store) {
    store = new Dexie("Quillet-files", { cache: "disabled", chromeTransactionDurability: "strict" });
    store.version(1).stores({ contents: "" });
  }
  return store.table<Blob, string>("contents");
}

export const keptFiles = {
  /** All of them or none. Ten photos take little longer than one. */
  put: (files: ReadonlyMap<string, Blob>): Promise<unknown> =>
    contents().bulkPut([...files.values()], [...files.keys()]),
  get: (id: string): Promise<Blob | undefined> => contents().get(id),
  delete: (ids: string[]): Promise<void> => contents().bulkDelete(ids),
  clear: (): Promise<void> => contents().clear(),
  ids: (): Promise<string[]> => contents().toCollection().primaryKeys(),
};

/**
 * Deletes files that a crash has left without a job. A file is stored after its job, so the jobs have to be read last.
 */
export async function deleteUnclaimedFiles(): Promise<void> {
  const ids = await keptFiles.ids();
  const claimed = new Set((await getAlbumUploads()).flatMap(({ files }) => files.map(({ id }) => id)));
  await keptFiles.delete(ids.filter((id) => !claimed.has(id)));
}
