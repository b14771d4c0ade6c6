import { memo, useSyncExternalStore } from "react";
import { IsLayerHidden } from "@/kit/dialogs/useHeldFocus";
import { Layer } from "@/kit/theme/tokens";
import { ModalBoundary } from "./ModalBoundary";
import { modalManager, type OpenModal } from "./modalManager";

const ModalSlot = memo(function ModalSlot({ modal }: { modal: OpenModal }) {
  const Modal = modalManager.componentOf(modal);
  return (
    <div hidden={modal.isHidden} style={{ position: "fixed", inset: 0, zIndex: Layer.modal }}>
      <ModalBoundary name={modal.name}>
        <IsLayerHidden value={modal.isHidden}>
          {Modal && <Modal {...modal.properties} name={modal.name} visible={!modal.isHidden} />}
        </IsLayerHidden>
      </ModalBoundary>
    </div>
  );
});

/** Each open modal gets a layer over the whole window, a later one over an earlier one; it draws its own backdrop. */
export function ModalHost() {
  const stack = useSyncExternalStore(modalManager.subscribe, modalManager.getStack);
  return stack.map((modal) => <ModalSlot key={modal.instance} modal={modal} />);
}
