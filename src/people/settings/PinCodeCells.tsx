/*
 * Offers rows to set up the account's PIN code, or to change or reset an existing one. A fresh
 * profile is requested on mount and on each retry. If the stored profile already reports a PIN,
 * the change and reset rows appear without waiting for that answer. The rows themselves only open
 * modals.
 */
import { useCallback, useEffect, useState } from "react";
import { useProfile } from "@/database/hooks/useProfile";
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { InlineFailure } from "@/kit/empty/ErrorView";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { useTranslator } from "@/locales/translator";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { MySettingCell } from "./MySettingCell";

const askForPin = (screenType: PinCodeScreenType) =>
  modalManager.open(ModalName.SETTING_PIN_CODE_MODAL, { screenType });

/**
 * Setting a PIN does not require an old one, so it is only offered after the service has confirmed that there is none.
 */
export function PinCodeCells() {
  const { t } = useTranslator();
  const { profile } = useProfile(undefined, false);
  const [answer, setAnswer] = useState<"awaited" | "failed" | "set" | "none">("awaited");

  // Going back to "awaited" first takes the failure message away while a retry runs.
  const ask = useCallback(async () => {
    setAnswer("awaited");
    const fresh = await syncUserProfile();
    if (!fresh) setAnswer("failed");
    else setAnswer(fresh.has_set_pincode ? "set" : "none");
  }, []);
  // `void` drops the promise, because an effect may return nothing but a cleanup function. `ask`
  // is stable, so this runs on mount and not after every draw.
  useEffect(() => void ask(), [ask]);

  // Either source is enough, so a failed request shows no error to a user whose stored profile has
  // a PIN.
  const hasPin = profile?.has_set_pincode || answer === "set";
  if (!hasPin && answer === "awaited") return null;
  if (!hasPin && answer === "failed") return <InlineFailure message={t("error_connect_to_server")} onRetry={ask} />;
  return (
    <>
      <MySettingCell
        title={t(hasPin ? "title_client_pin_code_change" : "title_client_pin_code_setup")}
        onPress={() => askForPin(hasPin ? PinCodeScreenType.TYPE_CHANGE : PinCodeScreenType.TYPE_SETUP)}
      />
      {hasPin && (
        <MySettingCell
          title={t("title_client_pin_code_forget")}
          onPress={() => modalManager.open(ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL)}
        />
      )}
    </>
  );
}
