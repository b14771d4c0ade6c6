/** The sections in the order of the menu. Each value is the text key of the title. */
export enum SettingSection {
  settingCommon = "title_setting_common",
  loginAndSecure = "title_setting_login_and_secure",
  personal = "title_setting_personal",
  introduction = "title_setting_introduction",
  settingLogout = "title_setting_logout",
}
