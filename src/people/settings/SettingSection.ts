/** In the order of the menu. Each value is the key of the section's title. */
export enum SettingSection {
  settingCommon = "title_setting_common",
  loginAndSecure = "title_setting_login_and_secure",
  personal = "title_setting_personal",
  introduction = "title_setting_introduction",
  settingLogout = "title_setting_logout",
}
