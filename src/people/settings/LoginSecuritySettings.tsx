/*
 * Lays out the sign-in settings in two groups: the password and the PIN code first, then the
 * management of the account.
 */
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { useTranslator } from "@/locales/translator";
import { MySettingCell } from "./MySettingCell";
import { PinCodeCells } from "./PinCodeCells";
import { SettingGroup } from "./SettingGroup";

/**
 * `PinCodeCells` gets no properties, so nothing about the PIN code passes through here. The cell
 * for deletion stands in a group of its own and is marked as destructive.
 */
export function LoginSecuritySettings() {
  const { t } = useTranslator();
  return (
    <>
      <SettingGroup title={t("title_login_and_secure_login")}>
        <MySettingCell title={t("title_change_password")} onPress={showFeatureDevelopingAlert} />
        <PinCodeCells />
      </SettingGroup>
      <SettingGroup title={t("title_login_setting_account_management")}>
        <MySettingCell
          title={t("title_delete_account")}
          isDestructive
          isShowNext={false}
          onPress={showFeatureDevelopingAlert}
        />
      </SettingGroup>
    </>
  );
}
