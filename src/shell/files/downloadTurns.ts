/**
 * The system opens six connections to a host, and the pages use them too. A request beyond them would wait in silence,
 * and give up before it has begun. So downloads take turns.
 */
const MOST_AT_ONCE = 5;

/** Leaves room for a file that is saved while an album is on its way. */
const MOST_OF_A_BATCH = 3;

/** What the user saves with one choice: a single file, or an album. */
export interface DownloadBatch {
  running: number;
  readonly waiting: (() => void)[];
}

export const isUnderWay = ({ running, waiting }: DownloadBatch): boolean => running + waiting.length > 0;

const batches = new Set<DownloadBatch>();
let running = 0;

export const hasDownloads = (): boolean => batches.size > 0;

/** Chooses the batch of which the fewest files are running, so that a single file passes an album's. */
function beginNext(): void {
  if (running === MOST_AT_ONCE) return;
  let next: DownloadBatch | undefined;
  for (const batch of batches) {
    if (batch.waiting.length > 0 && batch.running < (next?.running ?? MOST_OF_A_BATCH)) next = batch;
  }
  if (!next) return;
  running++;
  next.running++;
  next.waiting.shift()?.();
}

export async function inDownloadTurn<Result>(batch: DownloadBatch, work: () => Promise<Result>): Promise<Result> {
  batches.add(batch);
  await new Promise<void>((begin) => {
    batch.waiting.push(begin);
    beginNext();
  });
  try {
    return await work();
  } finally {
    running--;
    batch.running--;
    if (!isUnderWay(batch)) batches.delete(batch);
    beginNext();
  }
}
