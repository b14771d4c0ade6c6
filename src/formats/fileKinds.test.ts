/*
 * Checks how file names are split, sorted into kinds and given MIME types, and how sizes are
 * rounded.
 */
import { expect, test } from "vitest";
import { getMimeType, isImageFile, isMediaFileName, isVideoFile } from "./fileKinds";
import { getFileExtension, getNameWithoutExtension } from "./fileNames";
import { formatFileSize } from "./formatFileSize";

// "png" without a dot counts as its own extension, but the media check needs a real dot.
// "constructor" would find an inherited member if the types were kept in a plain object.
test.each([
  ["PHOTO.JPG", true, false, true, "image/jpeg"],
  ["png", true, false, false, "image/png"],
  ["a.heic", true, false, false, "*/*"],
  ["a.webm", false, true, false, "*/*"],
  ["a.mkv", false, false, true, "*/*"],
  ["a.png.html", false, false, false, "text/plain"],
  ["a.constructor", false, false, false, "*/*"],
  [undefined, false, false, false, "*/*"],
])("%s: picture %s, video %s, media %s, type %s", (name, ...expected) => {
  expect([isImageFile(name), isVideoFile(name), isMediaFileName(name), getMimeType(name)]).toEqual(expected);
});

// `getFileExtension` does not know about folders or leading dots, so "home/" comes back whole.
test.each([
  ["C:\\files\\a.tar.GZ", "a.tar", "GZ"],
  ["notes", "notes", "notes"],
  ["notes.", "notes", ""],
  ["home/.profile", ".profile", "profile"],
  ["home/", "", "home/"],
])("%s is named %j with the extension %j", (path, name, extension) => {
  expect([getNameWithoutExtension(path), getFileExtension(path)]).toEqual([name, extension]);
});

// The unit is chosen before rounding, so 999,999 bytes are 999.999 KB and read "1000 KB". Negative
// decimals count as 0.
test.each([
  [0, 2, "0 Bytes"],
  [999, 2, "999 Bytes"],
  [1000, 2, "1 KB"],
  [1536, 2, "1.54 KB"],
  [1536, -1, "2 KB"],
  [999_999, 2, "1000 KB"],
  [1e15, 2, "1 PB"],
])("%d bytes with %i decimals are %s", (bytes, decimals, expected) => {
  expect(formatFileSize(bytes, decimals)).toBe(expected);
});
