const runs = new Map<string, AbortController>();

/** Aborts the present run of an album upload job. */
export function cancelUpload(uploadId: string): void {
  runs.get(uploadId)?.abort();
  runs.delete(uploadId);
}

export function cancelAllUploads(): void {
  for (const uploadId of runs.keys()) cancelUpload(uploadId);
}

export const hasRun = (uploadId: string): boolean => runs.has(uploadId);

/** Returns the abort signal for a new run of the job, and cancels an earlier run. */
export function registerUpload(uploadId: string): AbortSignal {
  cancelUpload(uploadId);
  const run = new AbortController();
  runs.set(uploadId, run);
  return run.signal;
}
