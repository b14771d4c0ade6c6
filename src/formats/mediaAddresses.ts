// Builds full addresses from the relative paths of the service's media. The results are not checked: before loading or
// opening an address that came from outside, call `parseWebAddress`.
import { AppConfig } from "@/foundation/config";
import { isUrl } from "@/foundation/isUrl";
import { getNameWithoutExtension } from "./fileNames";
import { MediaType } from "./MediaType";

type Path = string | null | undefined;

interface MediaRecord {
  url?: string | null;
  file_type?: string | null;
}

const SHOWABLE_LOCAL_PREFIXES = ["file://", "/private/var/mobile/Containers/Data/Application"];
/** Messages from phones can contain paths on the sender's device. */
const LOCAL_PREFIXES = [...SHOWABLE_LOCAL_PREFIXES, "blob:", "content://", "/storage/", "ph://"];

const mediaBase = (type: MediaType) => `${AppConfig.MEDIA_HOST}${type}/`;
const businessPhotoBase = () => `${AppConfig.ZENTU_MEDIA_HOST}${MediaType.photo}/`;
const thumbnailBase = () => `${mediaBase(MediaType.photo)}thumbnail_`;
const startsWithAny = (path: string, prefixes: string[]) => prefixes.some((prefix) => path.startsWith(prefix));

/** Returns the parsed address if its scheme is http or https, and nothing for any other text. */
export function parseWebAddress(address: Path): URL | undefined {
  if (!address || !URL.canParse(address)) return undefined;
  const url = new URL(address);
  return url.protocol === "http:" || url.protocol === "https:" ? url : undefined;
}

export const isLocalFile = (path: Path): boolean => startsWithAny(path ?? "", LOCAL_PREFIXES);

export const asNativeLocalPath = (path: string): string | undefined =>
  startsWithAny(path, SHOWABLE_LOCAL_PREFIXES) ? path : undefined;

function toAddress(base: string, path: Path): string {
  if (!path?.trim() || isUrl(path) || isLocalFile(path)) return path ?? "";
  return base + path;
}

export const toPhotoUrl = (path: Path): string => toAddress(mediaBase(MediaType.photo), path);

export const toVideoUrl = (path: Path): string => toAddress(mediaBase(MediaType.video), path);

export const toFileUrl = (path: Path): string => toAddress(mediaBase(MediaType.file), path);

export const getPhotoUrl = (photo: Path | MediaRecord): string =>
  toPhotoUrl(typeof photo === "string" ? photo : photo?.url);

/** Keeps the positions: the result is undefined for entries that are neither photo nor video. */
export const mediaListToUrls = (media: readonly MediaRecord[] | null | undefined): (string | undefined)[] =>
  (media ?? []).map(({ file_type, url }) => {
    if (file_type === MediaType.photo) return toPhotoUrl(url);
    return file_type === MediaType.video ? toVideoUrl(url) : undefined;
  });

/** The thumbnail of "name.mp4" is the photo "thumbnail_name.png". A photo with a full address is its own thumbnail. */
export function getThumbnailUrl(path: Path): string | undefined {
  if (!path?.trim()) return "";
  if (path.includes("blob:")) return path;
  if (isUrl(path)) {
    if (startsWithAny(path, [mediaBase(MediaType.photo), businessPhotoBase()])) return path;
    return path.replace(/\.[^./]*$/, ".png").replace(mediaBase(MediaType.video), thumbnailBase);
  }
  if (isLocalFile(path)) return asNativeLocalPath(path);
  return `${thumbnailBase()}${getNameWithoutExtension(path)}.png`;
}

/** Expects an upper-case country code, or "WORLD". */
export const getFlagUrl = (countryCode: string): string => `${AppConfig.FLAG_URL}/${countryCode}.svg`;
