/** What the viewer shows, and the addresses at which it is found. */
import { isBeforeMinute } from "@/formats/dates/comparisons";
import { isImageFile, isVideoFile } from "@/formats/fileKinds";
import { MediaType } from "@/formats/MediaType";
import { getThumbnailUrl, parseWebAddress, toFileUrl, toPhotoUrl, toVideoUrl } from "@/formats/mediaAddresses";

interface MediaRecord {
  cropUri?: string;
  uri?: string;
  url?: string;
  file_data?: { url?: string };
  file_type?: string;
  /** Of a file on this machine, whose address does not tell its kind. */
  name?: string;
  origin_name?: string;
  expired_at?: string | null;
  post_id?: string;
  watermark_file?: string;
}

/** A text is an address or a path at the service. Nothing keeps the place of a file that cannot be shown. */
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

/** Neither picture nor video: a pasted document, or a sound, which goes out among the media when it is dropped. */
export function isPlainFile(item: MediaItem): boolean {
  const { file_type, origin_name } = toMediaRecord(item);
  return file_type === MediaType.file && !isVideoItem(item) && !isImageFile(origin_name || getMediaSource(item));
}

/** Others choose these addresses: one that points into this machine or its network's shares is never loaded. */
const ifLoadable = (address = "") => (isObjectAddress(address) || parseWebAddress(address) ? address : "");

export function getOriginMediaUrl(item: MediaItem): string {
  const source = getMediaSource(item);
  if (toMediaRecord(item).file_type === MediaType.file) return ifLoadable(toFileUrl(source));
  return ifLoadable(isVideoItem(item) ? toVideoUrl(source) : toPhotoUrl(source));
}

/** A picture that is named by its full address has no small copy that we know of. */
export function getMediaThumbnailUrl(item: MediaItem): string {
  const source = getMediaSource(item);
  return parseWebAddress(source) && !isVideoItem(item) ? source : ifLoadable(getThumbnailUrl(source));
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
