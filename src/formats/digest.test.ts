/*
 * Compares the digests with those of Node's own crypto module, using letters that take several
 * bytes in UTF-8.
 */
import { createHash } from "node:crypto";
import { expect, test } from "vitest";
import { hashPassword, md5 } from "./digest";

test("digests are those of the UTF-8 bytes, the salt behind the password", () => {
  expect(hashPassword("비밀 đ", "salt")).toBe(createHash("sha256").update("비밀 đsalt").digest("hex"));
  expect(md5("비밀 đ")).toBe(createHash("md5").update("비밀 đ").digest("hex"));
});
