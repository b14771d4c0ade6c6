/*
 * Checks that the session key survives from one call to the next, with Electron replaced by a stub
 * whose sealing is plain Base64. Each test gets a temporary folder as its profile and calls
 * `loadSessionKey` twice. The first call finds no usable key and writes one; the second has to
 * read that same key back from the disk.
 */
import { statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { readFolder, temporaryFolder } from "@tests/support/temporaryFolder";
import { beforeEach, expect, test, vi } from "vitest";
import { loadSessionKey } from "./loadSessionKey";

const { app, safeStorage } = vi.hoisted(() => ({
  app: { getPath: vi.fn() },
  safeStorage: {
    isAsyncEncryptionAvailable: vi.fn(async () => true),
    // Base64 turns the 64 characters of a key into 88, so sealed content cannot match the form of
    // a plain key and goes through decryption.
    encryptStringAsync: async (text: string) => Buffer.from(btoa(text)),
    decryptStringAsync: async (sealed: Buffer) => ({ result: atob(sealed.toString()) }),
  },
}));
vi.mock("electron", () => ({ app, safeStorage }));

let profile: string;
beforeEach(() => {
  profile = temporaryFolder();
  app.getPath.mockReturnValue(profile);
});

test("the key stays the same and lies sealed by the system", async () => {
  const key = await loadSessionKey();
  expect(key).toMatch(/^[0-9a-f]{64}$/);
  expect(readFolder(profile)).toEqual({ "session-key": btoa(key) });
  expect(await loadSessionKey()).toBe(key);
});

test("without the system's encryption only the user can read it", async () => {
  // Refuses only the first call's write. The second call recognises the plain key by its form and
  // does not ask about encryption.
  safeStorage.isAsyncEncryptionAvailable.mockResolvedValueOnce(false);
  const key = await loadSessionKey();
  expect(await loadSessionKey()).toBe(key);
  if (process.platform !== "win32") expect(statSync(join(profile, "session-key")).mode & 0o077).toBe(0);
});

test("a key that cannot be opened is replaced by one that lasts", async () => {
  // `atob` throws on "§", so reading yields no key and the file is overwritten.
  writeFileSync(join(profile, "session-key"), "§ damaged");
  const key = await loadSessionKey();
  expect(await loadSessionKey()).toBe(key);
});
