import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, watch, writeFileSync } from "node:fs";
import { join } from "node:path";

const KNOCK = "knock-";
/** In milliseconds. */
const PAUSE = 20;
/** The first one may hang. */
const MOST_PAUSES = 500;

function isOwnerAlive(ownerFile: string): boolean {
  try {
    const processId = Number(readFileSync(ownerFile, "utf8"));
    return processId > 0 && processId !== process.pid && process.kill(processId, 0);
  } catch {
    return false;
  }
}

function tryToOwn(ownerFile: string): boolean {
  try {
    writeFileSync(ownerFile, String(process.pid), { flag: "wx" });
    return true;
  } catch {
    return false;
  }
}

function own(ownerFile: string): boolean {
  if (tryToOwn(ownerFile)) return true;
  if (isOwnerAlive(ownerFile)) return false;
  rmSync(ownerFile, { force: true });
  return tryToOwn(ownerFile);
}

const pause = () => Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, PAUSE);

/**
 * The first start writes its process id into `folder`. A later one leaves a file there, and the first takes it away
 * unless it is ending: then the later one waits for its end and follows it.
 */
export function takeInstanceLock(folder: string, acceptLaterStart: () => boolean): boolean {
  const ownerFile = join(folder, "owner");
  const knock = join(folder, KNOCK + process.pid);
  mkdirSync(folder, { recursive: true });
  if (!own(ownerFile)) {
    writeFileSync(knock, "");
    for (let pauses = 0; !own(ownerFile); pauses++) {
      if (!existsSync(knock) || pauses === MOST_PAUSES) return false;
      pause();
    }
    rmSync(knock, { force: true });
  }

  watch(folder, () => {
    for (const name of readdirSync(folder).filter((each) => each.startsWith(KNOCK))) {
      if (acceptLaterStart()) rmSync(join(folder, name), { force: true });
    }
  }).unref();
  process.on("exit", () => rmSync(ownerFile, { force: true }));
  return true;
}
