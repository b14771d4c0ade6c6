export { AlbumImageGrid } from "./grid/AlbumImageGrid";
