/*
 * Checks how stored media paths become full addresses and which texts pass as web addresses.
 * Expected values are built from the configured hosts, so they follow a change of configuration.
 */
import { expect, test } from "vitest";
import { AppConfig } from "@/foundation/config";
import { getThumbnailUrl, mediaListToUrls, parseWebAddress, toFileUrl, toPhotoUrl, toVideoUrl } from "./mediaAddresses";

const host = AppConfig.MEDIA_HOST;

// Only the parsed scheme decides. A web address further inside the text, as after "javascript:" or
// "#", does not help.
test.each([
  ["https://example.org/a b", "https://example.org/a%20b"],
  [" HTTP://example.org", "http://example.org/"],
  ["javascript:alert(1)//http://example.org", undefined],
  ["file:///etc/passwd#http://example.org", undefined],
  ["ftp://example.org/a", undefined],
  ["see http://example.org", undefined],
  ["", undefined],
])("%j is the web address %s", (text, expected) => {
  expect(parseWebAddress(text)?.href).toBe(expected);
});

test("stored paths get their base; everything else stays", () => {
  expect(toFileUrl("a.pdf")).toBe(`${host}file/a.pdf`);
  for (const build of [toPhotoUrl, toVideoUrl, toFileUrl]) {
    // A blank text, a full address and a local path must come back unchanged from each builder.
    const kept = [" ", "https://example.org/a", "blob:null/1"];
    expect([undefined, ...kept].map(build)).toEqual(["", ...kept]);
  }
});

// The "file" entry becomes `undefined` instead of being dropped, so indexes still match the input.
test("a list of media keeps its positions", () => {
  const media = ["photo", "file", "video"].map((file_type) => ({ file_type, url: "a" }));
  expect(mediaListToUrls(media)).toEqual([`${host}photo/a`, undefined, `${host}video/a`]);
});

test.each([
  ["2025/clip.mp4", `${host}photo/thumbnail_clip.png`],
  [`${host}video/clip.mp4`, `${host}photo/thumbnail_clip.png`],
  [`${host}photo/a.jpg`, `${host}photo/a.jpg`],
  [`${AppConfig.ZENTU_MEDIA_HOST}photo/a.jpg`, `${AppConfig.ZENTU_MEDIA_HOST}photo/a.jpg`],
  ["https://example.org/clip.mp4", "https://example.org/clip.png"],
  ["https://example.org/clip", "https://example.org/clip"],
  ["blob:null/1", "blob:null/1"],
  ["content://media/1", undefined],
  ["", ""],
])("the thumbnail of %j is %s", (path, expected) => {
  expect(getThumbnailUrl(path)).toBe(expected);
});
