/*
 * Shows the country chooser in a modal frame. Frame and chooser share one function that closes the
 * modal by its name.
 */
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { CountryChoice } from "./CountryChoice";
import { MyCountryChooser } from "./MyCountryChooser";

/**
 * Merged into the shared interface, so that the properties for this modal name are typed as
 * `CountryChoice`.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CHOOSE_COUNTRY_MODAL]: CountryChoice;
  }
}

const close = () => modalManager.close(ModalName.CHOOSE_COUNTRY_MODAL);

export function ChooseCountryModal(choice: CountryChoice) {
  return (
    <MyModalFrame style={{ height: 500 }} onClose={close}>
      <MyCountryChooser choice={choice} onClose={close} />
    </MyModalFrame>
  );
}
