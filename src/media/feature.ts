/*
 * Registers the media feature: it lends `downloadWithShortName` to the kit through a port,
 * releases picked files when the feature is cleared, and loads its two modals through dynamic
 * imports, outside the starting code.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { onDemand } from "@/kit/onDemand";
import { downloadPort } from "@/kit/web/downloadPort";
import type { Feature } from "@/services/Feature";
import { downloadWithShortName } from "./downloads/downloadFile";
import { releaseAllPickedFiles } from "./uploads/PickedFile";

export const media: Feature = {
  install: () => downloadPort.fill({ downloadWithShortName }),
  clear: releaseAllPickedFiles,
  modals: {
    [ModalName.PREVIEW_MEDIA_MODAL]: onDemand(() => import("./viewer/PreviewMediaModal"), "PreviewMediaModal"),
    [ModalName.DOWNLOAD_FILE_OPTION_MODAL]: onDemand(
      () => import("./downloads/DownloadFileOptionModal"),
      "DownloadFileOptionModal",
    ),
  },
};
