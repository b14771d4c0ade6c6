/*
 * Hashes a text with SHA-256 into 64 lowercase hexadecimal digits.
 */
import { createHash } from "node:crypto";

export const digest = (text: string): string => createHash("sha256").update(text).digest("hex");
