/** Keeps secrets unreadable in the profile. The key is the shell's, which has it sealed by the operating system. */
import { xchacha20poly1305 } from "@noble/ciphers/chacha.js";
import { bytesToHex, bytesToUtf8, hexToBytes, managedNonce, randomBytes, utf8ToBytes } from "@noble/ciphers/utils.js";

const SEALED_MARK = "sealed1:";

// Until the shell's key has arrived (in tests: for good), what is sealed can be opened by this page alone.
let key: Uint8Array = randomBytes(32);

const cipher = () => managedNonce(xchacha20poly1305)(key);

export function setSealingKey(hexadecimalKey: string): void {
  key = hexToBytes(hexadecimalKey);
}

export const isSealed = (text: string): boolean => text.startsWith(SEALED_MARK);

export const seal = (secret: string): string => SEALED_MARK + bytesToHex(cipher().encrypt(utf8ToBytes(secret)));

/** Nothing for a text that is damaged or was sealed with another key. */
export function unseal(sealed: string): string | undefined {
  try {
    return bytesToUtf8(cipher().decrypt(hexToBytes(sealed.slice(SEALED_MARK.length))));
  } catch {
    return undefined;
  }
}
