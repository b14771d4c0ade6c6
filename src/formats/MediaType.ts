/** The `file_type` of a stored media item. */
export enum MediaType {
  file = "file",
  photo = "photo",
  video = "video",
}
