import { type MouseEvent, memo, useSyncExternalStore } from "react";
import { IsLayerHidden } from "@/kit/dialogs/useHeldFocus";
import { styled } from "@/kit/theme/styled";
import { Layer } from "@/kit/theme/tokens";
import { ModalBoundary } from "./ModalBoundary";
import { modalManager, type OpenModal } from "./modalManager";

const Slot = styled.div({ position: "fixed", inset: 0, zIndex: Layer.modal });

/**
 * Until the modal's code is loaded, its layer is empty, and gets the second press of a double click. The keyboard must
 * stay on the opener then, or the modal could not give it back.
 */
function keepFocus(event: MouseEvent): void {
  if (event.target === event.currentTarget) event.preventDefault();
}

const ModalSlot = memo(function ModalSlot({ modal }: { modal: OpenModal }) {
  const Modal = modalManager.componentOf(modal);
  return (
    <Slot hidden={modal.isHidden} onMouseDown={keepFocus}>
      <ModalBoundary name={modal.name}>
        <IsLayerHidden value={modal.isHidden}>
          {Modal && <Modal {...modal.properties} name={modal.name} visible={!modal.isHidden} />}
        </IsLayerHidden>
      </ModalBoundary>
    </Slot>
  );
});

/** Each open modal gets a layer over the whole window, a later one over an earlier one; it draws its own backdrop. */
export function ModalHost() {
  const stack = useSyncExternalStore(modalManager.subscribe, modalManager.getStack);
  return stack.map((modal) => <ModalSlot key={modal.instance} modal={modal} />);
}
