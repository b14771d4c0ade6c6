/** What an upload is for, as the file service numbers it. */
export enum UploadSource {
  DEFAULT = 0,
  URL = 1,
  CHAT = 2,
  TIMELINE = 3,
  FORM = 4,
  ADVERTISE = 5,
  ALBUM = 6,
  MAP = 7,
}
