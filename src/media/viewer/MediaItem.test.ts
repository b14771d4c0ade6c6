/*
 * Compares tables of items with the kind, the addresses and the expiry that the helpers of
 * MediaItem derive from them.
 */
import { afterEach, expect, test, vi } from "vitest";
import { AppConfig } from "@/foundation/config";
import { getMediaThumbnailUrl, getOriginMediaUrl, isExpired, isVideoItem, type MediaItem } from "./MediaItem";

const host = AppConfig.MEDIA_HOST;
const still = `${host}photo/thumbnail_a.png`;

// Brings the real clock back, since a time set by one test would otherwise last into the next.
afterEach(() => vi.useRealTimers());

// An empty address means that nothing may be loaded, as for a file address or a device in the
// local network.
test.each<[MediaItem, boolean, string, string]>([
  ["a.jpg", false, `${host}photo/a.jpg`, still],
  [{ file_data: { url: "a.MP4" } }, true, `${host}video/a.MP4`, still],
  [{ url: "a.mkv", file_type: "video" }, true, `${host}video/a.mkv`, still],
  [`${host}video/a.mp4`, true, `${host}video/a.mp4`, still],
  ["https://elsewhere.test/a.jpg", false, "https://elsewhere.test/a.jpg", "https://elsewhere.test/a.jpg"],
  [{ uri: "blob:1", name: "clip.mov" }, true, "blob:1", "blob:1"],
  [{ cropUri: "blob:2", uri: "blob:1", url: "a.jpg" }, false, "blob:2", "blob:2"],
  [{ url: "a.mp3", file_type: "file" }, false, `${host}file/a.mp3`, still],
  [{ url: "file://stranger/share/a.jpg" }, false, "", ""],
  [{ url: "http://192.168.0.1/reboot.jpg" }, false, "", ""],
  [undefined, false, "", ""],
])("kind, address and thumbnail of %j", (item, isVideo, address, thumbnail) => {
  expect([isVideoItem(item), getOriginMediaUrl(item), getMediaThumbnailUrl(item)]).toEqual([
    isVideo,
    address,
    thumbnail,
  ]);
});

// Whole minutes are compared: 09:29:59 lies in an earlier minute than 09:30:40 and has expired,
// while 09:30:00 shares its minute and has not.
test.each([
  ["2026-03-01T09:29:59Z", true],
  ["2026-03-01T09:30:00Z", false],
  [null, false],
])("at 09:30:40, what expires at %s has expired: %s", (expired_at, expected) => {
  vi.setSystemTime("2026-03-01T09:30:40Z");
  expect(isExpired({ url: "a.jpg", expired_at })).toBe(expected);
});
