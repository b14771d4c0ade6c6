/**
 * Selects whether CreateChatChannelModal opens a stored folder or a new one.
 */
export enum FolderEditorMode {
  EDIT = "EDIT",
  CREATE = "CREATE",
}
