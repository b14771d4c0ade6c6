/*
 * Decides from a file name alone whether it is a picture, video or GIF, and which MIME type it
 * has. These checks share one lower-cased extension; the content is never read. The send dialog's
 * check tests the ending of the name itself, and another check takes a MIME type instead of a
 * name.
 */
import { getFileExtension } from "./fileNames";

type Name = string | null | undefined;

/**
 * Entries must be lower case, because `extensionOf` lowers the name before the lookup.
 */
const IMAGE_EXTENSIONS = new Set(["jpg", "jpeg", "heic", "heif", "png", "gif", "bmp", "webp"]);
const VIDEO_EXTENSIONS = new Set(["mp4", "m4v", "mov", "avi", "webm"]);
const MEDIA_ENDING = /\.(jpe?g|png|gif|bmp|webp|mp4|mov|avi|mkv|mp3|wav|m4a|aac)$/i;
/**
 * Matches the whole text in lower case only, so a type with parameters, such as "image/png; q=1",
 * is refused.
 */
const IMAGE_MIME_TYPE = /^image\/(jpeg|png|gif|svg\+xml|tiff|bmp|heif|heic|webp)$/;

export const UNKNOWN_MIME_TYPE = "*/*";

/**
 * Keys are lower-case extensions without the dot. A picture may be missing here: "a.heic" passes
 * `isImageFile` but gets `UNKNOWN_MIME_TYPE`.
 */
const MIME_TYPES = new Map([
  ["doc", "application/msword"],
  ["docx", "application/vnd.openxmlformats-officedocument.wordprocessingml.document"],
  ["ppt", "application/vnd.ms-powerpoint"],
  ["pptx", "application/vnd.openxmlformats-officedocument.presentationml.presentation"],
  ["xls", "application/vnd.ms-excel"],
  ["xlsx", "application/vnd.openxmlformats-officedocument.spreadsheetml.sheet"],
  ["pdf", "application/pdf"],
  ["png", "image/png"],
  ["bmp", "application/x-MS-bmp"],
  ["gif", "image/gif"],
  ["jpg", "image/jpeg"],
  ["jpeg", "image/jpeg"],
  ["avi", "video/x-msvideo"],
  ["aac", "audio/x-aac"],
  ["mp3", "audio/mpeg"],
  ["mp4", "video/mp4"],
  ["apk", "application/vnd.Android.package-archive"],
  ["txt", "text/plain"],
  ["log", "text/plain"],
  ["h", "text/plain"],
  ["cpp", "text/plain"],
  ["js", "text/plain"],
  ["html", "text/plain"],
]);

/**
 * A missing name gives "", which is in none of the tables.
 */
const extensionOf = (name: Name) => getFileExtension(name).toLowerCase();

export const isImageFile = (name: Name): boolean => IMAGE_EXTENSIONS.has(extensionOf(name));

export const isVideoFile = (name: Name): boolean => VIDEO_EXTENSIONS.has(extensionOf(name));

export const isGif = (name: Name): boolean => extensionOf(name) === "gif";

export const isImageMimeType = (mimeType: Name): boolean => IMAGE_MIME_TYPE.test(mimeType ?? "");

/** For the send dialog only. Unlike the checks that choose a bubble, it includes sound and mkv, but not heic. */
export const isMediaFileName = (name: Name): boolean => MEDIA_ENDING.test(name ?? "");

export const getMimeType = (name: Name): string => MIME_TYPES.get(extensionOf(name)) ?? UNKNOWN_MIME_TYPE;
