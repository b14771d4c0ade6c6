import { mkdirSync, readdirSync, readFileSync, rmSync, watch, writeFileSync } from "node:fs";
import { join } from "node:path";

const KNOCK = "knock-";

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

/** The first start writes its process id into `folder`; a later one leaves a file there, which notifies the first. */
export function takeInstanceLock(folder: string, onLaterStart: () => void): boolean {
  const ownerFile = join(folder, "owner");
  mkdirSync(folder, { recursive: true });
  let isOwner = tryToOwn(ownerFile);
  if (!isOwner && !isOwnerAlive(ownerFile)) {
    rmSync(ownerFile, { force: true });
    isOwner = tryToOwn(ownerFile);
  }
  if (!isOwner) {
    writeFileSync(join(folder, KNOCK + process.pid), "");
    return false;
  }

  watch(folder, () => {
    for (const name of readdirSync(folder).filter((each) => each.startsWith(KNOCK))) {
      rmSync(join(folder, name), { force: true });
      onLaterStart();
    }
  }).unref();
  process.on("exit", () => rmSync(ownerFile, { force: true }));
  return true;
}
