import { randomBytes } from "node:crypto";
import { existsSync } from "node:fs";
import { mkdir, readFile, rename, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { app, safeStorage } from "electron";
import type { StartRecord } from "@/bridge/records";

const KEY_FORM = /^[0-9a-f]{64}$/;

async function readKey(file: string): Promise<{ key: string; needsSealing: boolean } | undefined> {
  try {
    const stored = await readFile(file);
    if (KEY_FORM.test(stored.toString())) return { key: stored.toString(), needsSealing: true };
    const { result, shouldReEncrypt } = await safeStorage.decryptStringAsync(stored);
    return KEY_FORM.test(result) ? { key: result, needsSealing: shouldReEncrypt } : undefined;
  } catch (error) {
    console.error(`[shell] A stored session key cannot be opened now: ${error}`);
    return undefined;
  }
}

/** Returns nothing when the system cannot encrypt, or cannot decrypt what it has just encrypted. */
async function seal(key: string): Promise<Buffer | undefined> {
  try {
    if (!(await safeStorage.isAsyncEncryptionAvailable())) return undefined;
    const sealed = await safeStorage.encryptStringAsync(key);
    return (await safeStorage.decryptStringAsync(sealed)).result === key ? sealed : undefined;
  } catch (error) {
    console.error(`[shell] The session key was not sealed: ${error}`);
    return undefined;
  }
}

/** Writes a second file and renames it, so that a crash leaves either the old content or the new. */
async function writeKey(file: string, content: Buffer | string): Promise<void> {
  try {
    await mkdir(dirname(file), { recursive: true });
    await writeFile(`${file}.new`, content, { mode: 0o600, flush: true });
    await rename(`${file}.new`, file);
  } catch (error) {
    console.error(`[shell] The session key was not saved: ${error}`);
  }
}

/** Never fails: the key stays readable then, and the next start tries again. */
async function replaceBySealed(file: string, key: string): Promise<void> {
  const sealed = await seal(key);
  if (sealed) await writeKey(file, sealed);
}

/**
 * The profile's keys for encrypting tokens, themselves encrypted by the operating system as soon as that can. The system
 * may ask for a password first, so only a key that is already encrypted waits for it.
 * A key ring that is locked today cannot be told from one that is lost for good. So a key that cannot be decrypted is
 * kept and a spare one is made beside it. The oldest one that can be decrypted is used. The others still open what was
 * encrypted while that one was locked.
 */
export async function loadSessionKeys(): Promise<Pick<StartRecord, "sessionKey" | "spareKeys">> {
  const keys: string[] = [];
  for (let spare = 0; ; spare++) {
    const file = join(app.getPath("userData"), spare === 0 ? "session-key" : `session-key-${spare}`);
    const isNew = !existsSync(file);
    const [sessionKey, ...spareKeys] = keys;
    if (isNew && sessionKey) return { sessionKey, spareKeys };
    const stored = isNew ? { key: randomBytes(32).toString("hex"), needsSealing: true } : await readKey(file);
    if (!stored) continue;
    if (isNew) await writeKey(file, stored.key);
    if (stored.needsSealing) void replaceBySealed(file, stored.key);
    keys.push(stored.key);
  }
}
