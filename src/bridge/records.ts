/** What crosses the bridge. Every record is copied on the way, so it holds plain values only. */

/** What a page needs before it can load the app. */
export interface StartRecord {
  /** The profile's key for sealing tokens, as 64 hexadecimal characters. */
  sessionKey: string;
  /** These open what was sealed while that one was locked. */
  spareKeys: string[];
  version: string;
  /** Only in a development run. */
  localServiceUrl?: string;
  /** The profile's data and session came from an earlier run of the local service, which no longer knows them. */
  isOfFormerService?: boolean;
  /** Only in a test: how many milliseconds each named wait takes. */
  shortenedTimeouts?: Record<string, number>;
}

export interface DesktopNotification {
  /** The message that caused it. */
  id: string;
  title: string;
  body: string;
  /** Handed back unchanged on a click, as is `type`. */
  data: unknown;
  type: string;
}

export interface StickyWindowParams {
  /** The planner item that the window shows. */
  id: string;
  text: string;
}

export interface StickyMessage {
  eventTaskId: string;
  /** The position of a picture among the item's pictures. */
  index?: number;
  action: "VIEW_IMAGE" | "EDIT";
}

export interface DownloadRequest {
  url: string;
  name: string;
  /** A full path: one that `selectFolder` has returned, also in an earlier run, or a folder of the profile. */
  folder: string;
  /** Whether to announce the finished download and open the result. A failure is always announced. */
  isShowNoti: boolean;
  /** Whether to open the file itself rather than its folder. */
  isOpenFile?: boolean;
}

export interface DrawnPicture {
  /** One word and ".png". */
  name: string;
  /** The whole content in Base64. */
  buffer: string;
}

export interface CopiedImageResult {
  success: true;
  path: string;
  name: string;
  size: number;
}

export interface PastedFile {
  path: string;
  name: string;
  size: number;
  /** The whole content in Base64. */
  buffer: string;
}

export interface WorkAreaSize {
  width: number;
  height: number;
}

/** Sent in place of a fraction when the installer could not be downloaded or opened. */
export const DOWNLOAD_FAILED = -1;

/** A page cannot set its socket's "User-Agent", so it puts its device id into the address, and the shell sets it. */
export const SOCKET_DEVICE_PARAMETER = "client_device_id";
