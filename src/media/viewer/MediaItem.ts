/** The items of the viewer and their addresses. */
import { isBeforeMinute } from "@/formats/dates/comparisons";
import { isImageFile, isVideoFile } from "@/formats/fileKinds";
import { isInLocalNetwork } from "@/formats/localNetwork";
import { MediaType } from "@/formats/MediaType";
import { getThumbnailUrl, parseWebAddress, toFileUrl, toPhotoUrl, toVideoUrl } from "@/formats/mediaAddresses";

interface MediaRecord {
  cropUri?: string;
  uri?: string;
  url?: string;
  file_data?: { url?: string };
  file_type?: string;
  /** The name of a local file, because its object address does not show its type. */
  name?: string;
  origin_name?: string;
  expired_at?: string | null;
  post_id?: string;
  watermark_file?: string;
}

/** A string is an address or a path of the service. `undefined` is a placeholder for a file that cannot be shown. */
export type MediaItem = MediaRecord | string | undefined;

export const toMediaRecord = (item: MediaItem): MediaRecord => (typeof item === "object" ? item : { url: item });

export const isObjectAddress = (address: string): boolean => address.startsWith("blob:");

export function getMediaSource(item: MediaItem): string {
  const { cropUri, uri, url, file_data } = toMediaRecord(item);
  return cropUri || uri || url || file_data?.url || "";
}

export function isVideoItem(item: MediaItem): boolean {
  const { file_type, name } = toMediaRecord(item);
  const source = getMediaSource(item);
  return file_type === MediaType.video || isVideoFile(isObjectAddress(source) ? name : source);
}

/**
 * Whether it is neither picture nor video, but a pasted document, or a sound, which can be sent together with media.
 */
export function isPlainFile(item: MediaItem): boolean {
  const { file_type, origin_name } = toMediaRecord(item);
  return file_type === MediaType.file && !isVideoItem(item) && !isImageFile(origin_name || getMediaSource(item));
}

/**
 * Other people choose these addresses, so one that leads to a local file, a network share or a device in the reader's
 * own network must not be loaded.
 */
function ifLoadable(address = ""): string {
  const url = parseWebAddress(address);
  return isObjectAddress(address) || (url && !isInLocalNetwork(url)) ? address : "";
}

export function getOriginMediaUrl(item: MediaItem): string {
  const source = getMediaSource(item);
  if (toMediaRecord(item).file_type === MediaType.file) return ifLoadable(toFileUrl(source));
  return ifLoadable(isVideoItem(item) ? toVideoUrl(source) : toPhotoUrl(source));
}

/** A picture with a full address has no thumbnail, so the picture itself is used. */
export function getMediaThumbnailUrl(item: MediaItem): string {
  const source = getMediaSource(item);
  return ifLoadable(parseWebAddress(source) && !isVideoItem(item) ? source : getThumbnailUrl(source));
}

export const getWatermarkUrl = (item: MediaItem): string => toPhotoUrl(toMediaRecord(item).watermark_file);

export function hasWatermark(item: MediaItem): boolean {
  const { post_id, watermark_file } = toMediaRecord(item);
  return Boolean(post_id && watermark_file);
}

export function isExpired(item: MediaItem): boolean {
  const { expired_at } = toMediaRecord(item);
  return expired_at ? isBeforeMinute(expired_at, new Date()) : false;
}
