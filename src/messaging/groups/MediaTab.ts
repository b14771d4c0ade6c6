/** The tabs of a group's storage. */
export enum MediaTab {
  IMAGE = "IMAGE",
  FILE = "FILE",
  LINK = "LINK",
  ALBUM = "ALBUM",
}
