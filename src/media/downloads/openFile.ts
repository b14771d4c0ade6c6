import type { MessageFile } from "@/database/records/MessageContent";
import { isImageFile } from "@/formats/fileKinds";
import { isLocalFile, toFileUrl } from "@/formats/mediaAddresses";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";

const isPicture = ({ uri }: MessageFile) => isImageFile(uri);

/**
 * Opens one of several attached files: a picture in the viewer, together with the other pictures, any other as a page.
 */
export function openFile(file: MessageFile, files: readonly MessageFile[]): void {
  if (isPicture(file)) {
    const images = files.filter(isPicture);
    const index = images.indexOf(file);
    if (index >= 0) modalManager.open(ModalName.PREVIEW_MEDIA_MODAL, { images, index });
  } else if (!isLocalFile(file.uri)) {
    navigate(RouteName.WEBVIEW, { title: file.name, url: toFileUrl(file.url), isShowDownload: true });
  }
}
