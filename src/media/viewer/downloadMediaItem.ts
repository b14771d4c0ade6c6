/*
 * Downloads an item at once, or lets an action sheet decide between its two copies first.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { translator } from "@/locales/translator";
import { downloadWithShortName } from "@/media/downloads/downloadFile";
import { getOriginMediaUrl, getWatermarkUrl, hasWatermark, type MediaItem } from "./MediaItem";

enum DownloadImageOption {
  ORIGIN,
  HAS_WATERMARK,
}

/** If there are two copies, with and without a watermark, asks which one to download. */
export function downloadMediaItem(item: MediaItem): void {
  // Items that do not belong to a post take this path even if they name a watermark_file.
  if (!hasWatermark(item)) {
    downloadWithShortName(getOriginMediaUrl(item));
    return;
  }
  const { t } = translator;
  modalManager.open(ModalName.MY_ACTION_SHEET, {
    title: t("title_map_post_download_option"),
    datas: [
      { id: DownloadImageOption.ORIGIN, name: t("title_map_post_download_origin_image") },
      { id: DownloadImageOption.HAS_WATERMARK, name: t("title_map_post_download_watermark_image") },
    ],
    onPress(entry) {
      // The id is compared, not tested for truth, because ORIGIN has the value 0. Both functions
      // take the item, so the choice can be made before the call.
      const getUrl = entry?.id === DownloadImageOption.HAS_WATERMARK ? getWatermarkUrl : getOriginMediaUrl;
      downloadWithShortName(getUrl(item));
    },
  });
}
