import type { ModalName, ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { type PinCodeRequest, PinCodeScreen } from "./PinCodeScreen";
import { PinModalFrame } from "./PinModalFrame";
import { PIN_CODE_KINDS } from "./pinCodeKinds";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.SETTING_PIN_CODE_MODAL]: Pick<PinCodeRequest, "screenType">;
    [ModalName.CLIENT_PINCODE_SETUP_MODAL]: PinCodeRequest;
  }
}

/**
 * The component for two modal names: one is opened by the settings, the other by later steps and all other features.
 */
export function PinCodeModal({
  name,
  ...request
}: ShownModal<ModalName.SETTING_PIN_CODE_MODAL | ModalName.CLIENT_PINCODE_SETUP_MODAL>) {
  const { t } = useTranslator();
  const close = () => modalManager.close(name);
  return (
    <PinModalFrame title={t(PIN_CODE_KINDS[request.screenType].title)} onClose={close}>
      {/* Each type starts empty, so that digits typed for the old PIN cannot become the new one. */}
      <PinCodeScreen key={request.screenType} {...request} onClose={close} />
    </PinModalFrame>
  );
}
