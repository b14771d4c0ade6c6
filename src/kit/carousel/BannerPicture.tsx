/*
 * Shows one banner as a thumbnail, with a play sign over it if the address is that of a video. The
 * same address decides both the thumbnail and the sign.
 */
import type { CSSProperties } from "react";
import { isVideoFile } from "@/formats/fileKinds";
import { getThumbnailUrl } from "@/formats/mediaAddresses";
import { PlayIcon } from "@/kit/icons/PlayIcon";
import { DimOverlay } from "@/kit/layout/overlays";
import { ImageErrorView } from "@/kit/pictures/ImageErrorView";
import { MyImage, type ResizeMode } from "@/kit/pictures/MyImage";
import { BannerPlaceholder } from "./BannerPlaceholder";

export interface BannerItem {
  url?: string | null;
  file_data?: { url?: string | null } | null;
}

export interface BannerLook {
  resizeMode?: ResizeMode;
  /** False shows the general placeholder for a picture that fails. */
  isShowBannerError?: boolean;
  /**
   * Goes to the picture itself; the container around it keeps its own fixed style.
   */
  imageStyle?: CSSProperties;
}

export function BannerPicture({
  item,
  resizeMode,
  isShowBannerError = true,
  imageStyle,
}: BannerLook & { item: BannerItem }) {
  // The uploaded file comes before the plain `url`. With `||` an empty string counts as missing
  // too, so a `file_data.url` of "" still falls back to `url`.
  const address = item.file_data?.url || item.url;
  return (
    <>
      <MyImage
        source={getThumbnailUrl(address)}
        resizeMode={resizeMode}
        containerStyle={{ flex: 1, minHeight: 0 }}
        style={imageStyle}
        childrenError={isShowBannerError ? <BannerPlaceholder /> : <ImageErrorView />}
      />
      {isVideoFile(address) && (
        <DimOverlay style={{ display: "grid", placeItems: "center" }}>
          <PlayIcon size={50} color="white" />
        </DimOverlay>
      )}
    </>
  );
}
