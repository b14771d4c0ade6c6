/** One module for all modals, because they open one another. */
export { AlbumDetailModal } from "./detail/AlbumDetailModal";
export { AlbumListModal } from "./list/AlbumListModal";
export { PendingAlbumListModal } from "./uploads/PendingAlbumListModal";
