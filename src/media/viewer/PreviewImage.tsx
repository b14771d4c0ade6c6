import { type CSSProperties, useState } from "react";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { getFileName } from "@/media/getFileName";
import {
  getMediaThumbnailUrl,
  isObjectAddress,
  isPlainFile,
  isVideoItem,
  type MediaItem,
  toMediaRecord,
} from "./MediaItem";
import { PlainFileView } from "./PlainFileView";

const FILL: CSSProperties = { position: "absolute", inset: 0, width: "100%", height: "100%", objectFit: "cover" };

/**
 * The thumbnail of a picture or a video. It fills its positioned parent and does not influence its size.
 *
 * Unlike `MyImage` it keeps its element when the address changes: a picture that has just been uploaded stays in view
 * until the service's copy has arrived.
 */
export function PreviewImage({ item }: { item: MediaItem }) {
  const address = getMediaThumbnailUrl(item);
  const [failedAddress, setFailedAddress] = useState("");
  const onError = () => setFailedAddress(address);
  const isVideo = isVideoItem(item);

  if (isPlainFile(item)) return <PlainFileView name={getFileName(toMediaRecord(item))} />;
  // A video has a play icon in the same place.
  if (!address || address === failedAddress) return isVideo ? null : <ImageErrorView style={FILL} />;
  // The service makes the thumbnails of videos. Before the upload, a paused player shows the first frame instead.
  if (isObjectAddress(address) && isVideo) {
    return <video src={address} preload="metadata" muted disablePictureInPicture style={FILL} onError={onError} />;
  }
  return <img loading="lazy" decoding="async" src={address} alt="" draggable={false} style={FILL} onError={onError} />;
}
