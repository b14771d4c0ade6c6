/*
 * Shows the settings dialog, with a menu of sections and the content of the chosen one. The choice
 * is local state: a press on a menu cell sets it, and `SECTIONS` maps it to the component to draw.
 * Signing out sits in the same menu but never becomes the choice, because its press closes the
 * dialog and dispatches `LOGOUT` instead.
 */
import "./settings.css";
import { type ComponentType, useState } from "react";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { useArrowKeys } from "@/kit/layout/useArrowKeys";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { LOGOUT } from "@/services/session/actions";
import { CommonSettings } from "./CommonSettings";
import { LoginSecuritySettings } from "./LoginSecuritySettings";
import { MySettingCell } from "./MySettingCell";
import { PrivacySettings } from "./PrivacySettings";
import { SettingSection } from "./SettingSection";
import { useIsUpdateAvailable } from "./useUpdateBadge";
import { VersionInfoSettings } from "./VersionInfoSettings";

/**
 * Partial, because `settingLogout` has no content to show.
 */
const SECTIONS: Partial<Record<SettingSection, ComponentType>> = {
  [SettingSection.settingCommon]: CommonSettings,
  [SettingSection.loginAndSecure]: LoginSecuritySettings,
  [SettingSection.personal]: PrivacySettings,
  [SettingSection.introduction]: VersionInfoSettings,
};

const SectionList = styled.div(({ theme }) => ({
  display: "flex",
  flex: "none",
  gap: Spacing.xxxs,
  padding: Spacing.xs,
  overflow: "auto",
  // Lines to the right and below, for both layouts. The dialog's edge hides the one that does not face the settings.
  boxShadow: `1px 0 ${theme.color.lineDark}, 0 1px ${theme.color.lineDark}`,
}));

/**
 * `minWidth: 0` lets this part become narrower than its content, so that wide content does not
 * squeeze the menu.
 */
const SectionContent = styled.div({ flex: 1, minWidth: 0, overflow: "hidden auto" });

const close = () => modalManager.close(ModalName.SETTING_PROFILE_MODAL);

export function SettingProfileModal() {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const walk = useArrowKeys();
  const isUpdateAvailable = useIsUpdateAvailable();
  const [current, setCurrent] = useState(SettingSection.settingCommon);
  const Content = SECTIONS[current];

  function signOut() {
    close();
    dispatch(LOGOUT());
  }

  // The enum value does three jobs here: React key, text key of the title, and the `type` that
  // picks the icon. The badge is a mark rather than a real count: 1 if an update is available,
  // otherwise 0, which draws none.
  function renderCell(section: SettingSection) {
    const isSignOut = section === SettingSection.settingLogout;
    return (
      <MySettingCell
        key={section}
        title={t(section)}
        type={section}
        badge={section === SettingSection.introduction && isUpdateAvailable ? 1 : 0}
        isShowNext={false}
        isSelected={section === current}
        onPress={isSignOut ? signOut : () => setCurrent(section)}
      />
    );
  }

  // The `key` on the content box makes React build a new one for each section, so a section opens
  // scrolled to its top. `Object.values` gives just the sections because the enum holds strings; a
  // numeric enum would add its member names.
  return (
    <MyModalFrame onClose={close} style={{ height: 600 }}>
      <MyModalHeader title={t("title_setting")} onRightPress={close} />
      <div className="settings">
        <SectionList className="settings-sections" onKeyDown={walk}>
          {Object.values(SettingSection).map(renderCell)}
        </SectionList>
        <SectionContent key={current}>{Content && <Content />}</SectionContent>
      </div>
    </MyModalFrame>
  );
}
