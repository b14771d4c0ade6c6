const runs = new Map<string, AbortController>();

/** Aborts what an album's job has under way. */
export function cancelUpload(uploadId: string): void {
  runs.get(uploadId)?.abort();
  runs.delete(uploadId);
}

export function cancelAllUploads(): void {
  for (const uploadId of runs.keys()) cancelUpload(uploadId);
}

/** The token of a new run of that job. An earlier run is cancelled. */
export function registerUpload(uploadId: string): AbortSignal {
  cancelUpload(uploadId);
  const run = new AbortController();
  runs.set(uploadId, run);
  return run.signal;
}
