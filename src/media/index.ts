export { downloadFileToFolder, downloadWithShortName } from "./downloads/downloadFile";
export { openFile } from "./downloads/openFile";
export { saveFiles } from "./downloads/saveFiles";
export { media } from "./feature";
export { FileAttachPicker, MediaAttachPicker } from "./fileList/attachPickers";
export { FileAttachmentList } from "./fileList/FileAttachmentList";
export { FileName } from "./fileList/FileName";
export { FileRow } from "./fileList/FileRow";
export { FileTile, TileList } from "./fileList/FileTile";
export type { ListedFile } from "./fileList/ListedFile";
export { PickedFileChip } from "./fileList/PickedFileChip";
export { getFileName } from "./getFileName";
export { chatFileUploader } from "./uploads/chatFileUploader";
export { FileDataModel } from "./uploads/FileDataModel";
export { DocumentInput, DocumentInputPicker, MediaInputPicker, PictureInputPicker } from "./uploads/filePickers";
export { handleUpdateMediaFile } from "./uploads/handleUpdateMediaFile";
export { keepMedia } from "./uploads/keepMedia";
export { measurePickedFiles } from "./uploads/measurePickedFiles";
export { nameFailedFiles } from "./uploads/nameFiles";
export {
  createPickedFile,
  getFileContent,
  type PickedFile,
  releasePickedFiles,
} from "./uploads/PickedFile";
export { toPickerFiles } from "./uploads/toPickerFiles";
export { uploadMediaList } from "./uploads/uploadMediaList";
export { useUploadProgress } from "./uploads/useUploadProgress";
export { downloadMediaItem } from "./viewer/downloadMediaItem";
export { getMediaThumbnailUrl, getOriginMediaUrl, isExpired, isVideoItem } from "./viewer/MediaItem";
export { PlayIconOverlay } from "./viewer/PlayIconOverlay";
export { PreviewImage } from "./viewer/PreviewImage";
