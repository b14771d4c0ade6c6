/** They open one another, so they load as one. */
export { AlbumDetailModal } from "./detail/AlbumDetailModal";
export { AlbumListModal } from "./list/AlbumListModal";
export { PendingAlbumListModal } from "./uploads/PendingAlbumListModal";
