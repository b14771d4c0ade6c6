/*
 * Shows a post's detail in a modal frame, where the frame, the close button and a deleted post all
 * end in the same close function.
 */
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { DetailEventScreen, type DetailEventScreenProperties } from "./DetailEventScreen";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    /**
     * Whoever opens the modal cannot pass these two properties, because the modal sets them
     * itself.
     */
    [ModalName.EVENT_DETAIL_MODAL]: Omit<DetailEventScreenProperties, "hasCloseButton" | "onClose">;
  }
}

const close = () => modalManager.close(ModalName.EVENT_DETAIL_MODAL);

export function EventDetailModal(detail: ShownModal<ModalName.EVENT_DETAIL_MODAL>) {
  return (
    <MyModalFrame style={{ height: 800 }} onClose={close}>
      <DetailEventScreen {...detail} hasCloseButton onClose={close} />
    </MyModalFrame>
  );
}
