/*
 * Lists the privacy settings as groups of switches, followed by a group with the row for blocked
 * accounts. The groups are drawn from a table of text keys, so a new switch needs only a new entry
 * there. Every switch and the last row lead to the same alert, and nothing is stored here.
 */
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { type TextKey, useTranslator } from "@/locales/translator";
import { MySettingCell } from "./MySettingCell";
import { SettingGroup } from "./SettingGroup";
import { SettingToggleRow } from "./SettingToggleRow";

/**
 * The order here is the order on the screen. The text keys also serve as React keys, so a heading
 * must be unique in the table and a row within its group.
 */
const TOGGLE_GROUPS: readonly { heading: TextKey; rows: TextKey[] }[] = [
  {
    heading: "title_setting_private_request_friend",
    rows: [
      "title_setting_private_request_friend_by_phone_number",
      "title_setting_private_request_friend_by_qr_number",
      "title_setting_private_request_friend_by_account",
    ],
  },
  { heading: "title_user_privacy_setting_message", rows: ["title_setting_private_message_form_stranger"] },
  {
    heading: "title_setting_private_voice_call_and_image",
    rows: ["title_setting_private_voice_call_and_image_form_strange"],
  },
  {
    heading: "title_user_privacy_setting_personal",
    rows: ["title_setting_private_myself_show_date_of_birth", "title_setting_private_myself_show_phone"],
  },
];

export function PrivacySettings() {
  const { t } = useTranslator();
  return (
    <>
      {TOGGLE_GROUPS.map(({ heading, rows }) => (
        <SettingGroup key={heading} title={t(heading)}>
          {rows.map((key) => (
            <SettingToggleRow key={key} title={t(key)} onToggle={showFeatureDevelopingAlert} />
          ))}
        </SettingGroup>
      ))}
      <SettingGroup title={t("title_setting_private_block_account")}>
        <MySettingCell title={t("menu_user_blocked_list")} onPress={showFeatureDevelopingAlert} />
      </SettingGroup>
    </>
  );
}
