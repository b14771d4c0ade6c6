/*
 * Lays out the common settings in two groups, one with toggle rows made from a list of text keys
 * and one with the language field.
 */
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ShieldIcon } from "@/kit/icons/ShieldIcon";
import { useTranslator } from "@/locales/translator";
import { LanguageField } from "@/people/language/LanguageField";
import { SettingGroup } from "./SettingGroup";
import { SettingToggleRow } from "./SettingToggleRow";

/**
 * Each key is both the title of a row and its React key, so no key may occur twice. `as const`
 * keeps the exact texts as types, which a plain array of strings would lose.
 */
const START_ROWS = ["title_setting_common_start_quillet", "title_setting_common_remember_account"] as const;

export function CommonSettings() {
  const { t } = useTranslator();
  return (
    <>
      <SettingGroup title={t("title_setting_common_start_remember_account")}>
        {START_ROWS.map((key) => (
          <SettingToggleRow
            key={key}
            title={t(key)}
            icon={<ShieldIcon size={20} />}
            onToggle={showFeatureDevelopingAlert}
          />
        ))}
      </SettingGroup>
      <SettingGroup title={t("title_setting_languages")}>
        <LanguageField />
      </SettingGroup>
    </>
  );
}
