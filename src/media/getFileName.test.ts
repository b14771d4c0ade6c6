/*
 * Checks that `getFileName` gives the same name for a file and for its copy from `toPickerFiles`.
 */
import { expect, test } from "vitest";
import { getFileName } from "./getFileName";
import { toPickerFiles } from "./uploads/toPickerFiles";

test.each([
  ["an encoded name", { url: "a", origin_name: "%ED%9A%8C%EC%9D%98%20100%25.pdf" }, "회의 100%.pdf"],
  ["a name that looks encoded when it is decoded", { url: "a", origin_name: "a%2520b+c.pdf" }, "a%20b+c.pdf"],
  ["a name that cannot be decoded", { url: "a", origin_name: "100%.pdf" }, "100%.pdf"],
  ["a picked file", { uri: "blob:a", origin_name: "a%20b.pdf" }, "a%20b.pdf"],
  ["a record without the sender's name", { url: "a", name: "b.pdf" }, "b.pdf"],
])("%s, in a bubble and in an editor", (_, file, name) => {
  // The copy keeps `url` and the encoded `origin_name`, so its name is decoded once, like the
  // record's: "a%2520b" becomes "a%20b", not "a b".
  expect([file, ...toPickerFiles([file])].map(getFileName)).toEqual([name, name]);
});
