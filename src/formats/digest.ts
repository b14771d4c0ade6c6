import { md5 as md5Bytes } from "@noble/hashes/legacy.js";
import { sha256 } from "@noble/hashes/sha2.js";
import { bytesToHex, utf8ToBytes } from "@noble/hashes/utils.js";

/** SHA-256 as lower-case hexadecimal text, the form that the service expects. */
export const digest = (text: string): string => bytesToHex(sha256(utf8ToBytes(text)));

/** Returns the digest that is sent instead of a password or PIN. */
export const hashPassword = (password: string, salt: string): string => digest(password + salt);

/** Only for the entrance password of an open chat, which the service expects in this form. */
export const md5 = (text: string): string => bytesToHex(md5Bytes(utf8ToBytes(text)));
