/*
 * Checks how `loadSessionKeys` writes, seals and recovers keys, with Electron's encryption stubbed
 * as Base64. A new key is written in plain form first and sealed by a step that nobody awaits, so
 * the tests poll the profile folder for the sealed content. A lock or refusal is set up for one
 * call only, and the next load shows what was kept.
 */
import { statSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { readFolder, temporaryFolder } from "@tests/support/temporaryFolder";
import { beforeEach, expect, test, vi } from "vitest";
import { loadSessionKeys } from "./loadSessionKeys";

const { app, safeStorage } = vi.hoisted(() => ({
  app: { getPath: vi.fn() },
  safeStorage: {
    isAsyncEncryptionAvailable: vi.fn(async () => true),
    encryptStringAsync: vi.fn(async (text: string) => Buffer.from(btoa(text))),
    decryptStringAsync: vi.fn(async (sealed: Buffer) => ({ result: atob(sealed.toString()), shouldReEncrypt: false })),
  },
}));
vi.mock("electron", () => ({ app, safeStorage }));

let profile: string;
beforeEach(() => {
  // Puts back the implementations given to `vi.fn`, so an encryption that never settles in one
  // test does not reach the next. It also empties `getPath`, which is why the folder is set
  // afterwards.
  vi.resetAllMocks();
  profile = temporaryFolder();
  app.getPath.mockReturnValue(profile);
});

const loadSessionKey = async () => (await loadSessionKeys()).sessionKey;

test("the key stays the same and lies sealed by the system", async () => {
  const key = await loadSessionKey();
  expect(key).toMatch(/^[0-9a-f]{64}$/);
  await expect.poll(() => readFolder(profile)).toEqual({ "session-key": btoa(key) });
  expect(await loadSessionKey()).toBe(key);
});

test("no key that can be read waits for the key ring, which may be asking for a password", async () => {
  // This promise never settles, so a load that awaited the sealing would hang here. The file stays
  // plain, and the second load recognises the key by its form.
  safeStorage.encryptStringAsync.mockReturnValue(new Promise(() => undefined));
  const key = await loadSessionKey();
  expect(await loadSessionKey()).toBe(key);
});

test.each([
  ["is not there", () => safeStorage.isAsyncEncryptionAvailable.mockResolvedValueOnce(false)],
  ["refuses", () => safeStorage.encryptStringAsync.mockRejectedValueOnce(new Error("Refused"))],
])("while the key ring %s only the user can read the key; it is sealed when that has changed", async (_case, lock) => {
  // The failure is used up by the first load's sealing. The second load finds a plain key, which
  // still needs sealing, and succeeds.
  lock();
  const key = await loadSessionKey();
  expect(readFolder(profile)).toEqual({ "session-key": key });
  if (process.platform !== "win32") expect(statSync(join(profile, "session-key")).mode & 0o077).toBe(0);
  expect(await loadSessionKey()).toBe(key);
  await expect.poll(() => readFolder(profile)).toEqual({ "session-key": btoa(key) });
});

test("a key ring that is locked once costs neither the key nor what was sealed meanwhile", async () => {
  const key = await loadSessionKey();
  await expect.poll(() => readFolder(profile)).toEqual({ "session-key": btoa(key) });
  // Hits the read of "session-key", since the sealing above has finished. The load leaves that
  // file alone and makes "session-key-1".
  safeStorage.decryptStringAsync.mockRejectedValueOnce(new Error("Locked"));
  const spare = await loadSessionKey();
  expect(spare).toMatch(/^[0-9a-f]{64}$/);
  // Both files open now. The older key comes first again, and the one used meanwhile becomes the
  // spare.
  expect(await loadSessionKeys()).toEqual({ sessionKey: key, spareKeys: [spare] });
});

test("a key that never opens again gets a spare one that lasts", async () => {
  // This content fails on every load, so both calls pass over it and use "session-key-1".
  writeFileSync(join(profile, "session-key"), "§ damaged");
  const key = await loadSessionKey();
  expect(await loadSessionKey()).toBe(key);
});
