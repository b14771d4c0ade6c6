export { albums } from "./feature";
export { AlbumImageGrid } from "./grid/AlbumImageGrid";
export { AlbumPicker } from "./list/AlbumPicker";
export { AlbumTile } from "./list/AlbumTile";
export { AlbumDropTarget } from "./uploads/AlbumDropTarget";
