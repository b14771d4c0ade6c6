import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { getMediaSource } from "./MediaItem";
import { MediaViewer, type MediaViewerProperties } from "./MediaViewer";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.PREVIEW_MEDIA_MODAL]: MediaViewerProperties;
  }
}

const WHOLE_WINDOW = { position: "fixed", inset: 0, width: "auto", maxHeight: "none", borderRadius: 0 } as const;

const close = () => modalManager.close(ModalName.PREVIEW_MEDIA_MODAL);

export function PreviewMediaModal({ images, index = 0, renderBottom }: MediaViewerProperties) {
  const { t } = useTranslator();
  // A sticky window can ask for another picture while the viewer is open.
  const opening = `${index} ${getMediaSource(images[index])}`;
  return (
    <MyModalFrame style={WHOLE_WINDOW} onClose={close}>
      <MyModalHeader title={t("title_preview_media")} onRightPress={close} />
      <MediaViewer key={opening} images={images} index={index} renderBottom={renderBottom} />
    </MyModalFrame>
  );
}
