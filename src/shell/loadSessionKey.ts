import { randomBytes } from "node:crypto";
import { mkdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { app, safeStorage } from "electron";

const KEY_FORM = /^[0-9a-f]{64}$/;

async function readKey(file: string): Promise<string | undefined> {
  try {
    const stored = await readFile(file);
    const key = KEY_FORM.test(stored.toString())
      ? stored.toString()
      : (await safeStorage.decryptStringAsync(stored)).result;
    return KEY_FORM.test(key) ? key : undefined;
  } catch {
    return undefined;
  }
}

async function writeKey(file: string, key: string): Promise<void> {
  const stored = (await safeStorage.isAsyncEncryptionAvailable()) ? await safeStorage.encryptStringAsync(key) : key;
  await writeFile(file, stored, { mode: 0o600, flush: true });
}

/**
 * The profile's key for sealing tokens, itself sealed by the system where the system can.
 * A key that cannot be opened is replaced: the user is signed out, but the app starts.
 */
export async function loadSessionKey(): Promise<string> {
  const folder = app.getPath("userData");
  const file = join(folder, "session-key");
  const storedKey = await readKey(file);
  if (storedKey) return storedKey;

  const key = randomBytes(32).toString("hex");
  try {
    await mkdir(folder, { recursive: true });
    await writeKey(file, key);
  } catch (error) {
    console.error("[shell] The session key was not saved; a sign-in will last for this run only:", error);
  }
  return key;
}
