/*
 * Wraps the media viewer in a modal that covers the window, and declares the properties with which
 * it is opened. When viewing, the header just closes it; when editing, the header's button closes
 * it and hands the items to callback. Closing through the frame skips the callback in both cases.
 */
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { getMediaSource, type MediaItem } from "./MediaItem";
import { MediaViewer, type MediaViewerProperties } from "./MediaViewer";

interface PreviewProperties extends MediaViewerProperties {
  /** Called with the items when the user has finished editing. */
  callback?(images: readonly MediaItem[]): void;
}

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.PREVIEW_MEDIA_MODAL]: PreviewProperties;
  }
}

const WHOLE_WINDOW = { position: "fixed", inset: 0, width: "auto", maxHeight: "none", borderRadius: 0 } as const;

const close = () => modalManager.close(ModalName.PREVIEW_MEDIA_MODAL);

export function PreviewMediaModal({ images, index = 0, renderBottom, isCanEdit, callback }: PreviewProperties) {
  const { t } = useTranslator();
  // Used as a key, because a sticky window can request another picture while the viewer is open.
  const opening = `${index} ${getMediaSource(images[index])}`;

  // Closes before calling back, so a modal that the callback opens comes after this one has gone.
  function finishEditing() {
    close();
    callback?.(images);
  }

  // With a.png at index 1 the key is "1 a.png". A different key mounts a new MediaViewer, which
  // starts at the new index instead of keeping the page the user had reached.
  return (
    <MyModalFrame style={WHOLE_WINDOW} onClose={close}>
      {isCanEdit ? (
        <MyModalHeader
          title={t("title_preview_image_list")}
          rightText={t("btn_app_done")}
          onRightPress={finishEditing}
        />
      ) : (
        <MyModalHeader title={t("title_preview_media")} onRightPress={close} />
      )}
      <MediaViewer key={opening} images={images} index={index} renderBottom={renderBottom} isCanEdit={isCanEdit} />
    </MyModalFrame>
  );
}
