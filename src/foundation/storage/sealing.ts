/** Encrypts secrets in the profile. The key comes from the shell, which has the operating system encrypt it. */
import { xchacha20poly1305 } from "@noble/ciphers/chacha.js";
import { bytesToHex, bytesToUtf8, hexToBytes, managedNonce, randomBytes, utf8ToBytes } from "@noble/ciphers/utils.js";

const SEALED_MARK = "sealed1:";

// A random key until the shell's has arrived (in tests: always), so that only this page can open what it has sealed.
let key: Uint8Array = randomBytes(32);
let spareKeys: Uint8Array[] = [];

const cipherOf = managedNonce(xchacha20poly1305);

/** All in hexadecimal digits. The spare ones open texts, and seal none. */
export function setSealingKey(sealingKey: string, spares: readonly string[] = []): void {
  key = hexToBytes(sealingKey);
  spareKeys = spares.map(hexToBytes);
}

export const isSealed = (text: string): boolean => text.startsWith(SEALED_MARK);

export const seal = (secret: string): string => SEALED_MARK + bytesToHex(cipherOf(key).encrypt(utf8ToBytes(secret)));

/** Returns nothing for a text that is damaged or was sealed with another key. */
export function unseal(sealed: string): string | undefined {
  for (const each of [key, ...spareKeys]) {
    try {
      return bytesToUtf8(cipherOf(each).decrypt(hexToBytes(sealed.slice(SEALED_MARK.length))));
    } catch {
      // Perhaps another key fits.
    }
  }
  return undefined;
}
