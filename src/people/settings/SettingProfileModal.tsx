import { type ComponentType, useState } from "react";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import type { IconProperties } from "@/kit/icons/createIcon";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { LockIcon } from "@/kit/icons/LockIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { ShieldIcon } from "@/kit/icons/ShieldIcon";
import { SignOutIcon } from "@/kit/icons/SignOutIcon";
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

const SECTIONS: Record<SettingSection, { Icon: ComponentType<IconProperties>; Content?: ComponentType }> = {
  [SettingSection.settingCommon]: { Icon: SettingsIcon, Content: CommonSettings },
  [SettingSection.loginAndSecure]: { Icon: LockIcon, Content: LoginSecuritySettings },
  [SettingSection.personal]: { Icon: ShieldIcon, Content: PrivacySettings },
  [SettingSection.introduction]: { Icon: InfoIcon, Content: VersionInfoSettings },
  [SettingSection.settingLogout]: { Icon: SignOutIcon },
};

const Body = styled.div({ display: "flex", flex: 1, minHeight: 0 });

const SectionList = styled.div(({ theme }) => ({
  display: "flex",
  flex: "none",
  flexDirection: "column",
  gap: Spacing.xxxs,
  width: 220,
  padding: Spacing.xs,
  overflow: "hidden auto",
  borderRight: `1px solid ${theme.color.lineDark}`,
}));

const SectionContent = styled.div({ flex: 1, minWidth: 0, overflow: "hidden auto" });

const close = () => modalManager.close(ModalName.SETTING_PROFILE_MODAL);

export function SettingProfileModal() {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const walk = useArrowKeys();
  const isUpdateAvailable = useIsUpdateAvailable();
  const [current, setCurrent] = useState(SettingSection.settingCommon);
  const { Content } = SECTIONS[current];

  function signOut() {
    close();
    dispatch(LOGOUT());
  }

  function renderCell(section: SettingSection) {
    const { Icon } = SECTIONS[section];
    const isSignOut = section === SettingSection.settingLogout;
    return (
      <MySettingCell
        key={section}
        title={t(section)}
        icon={<Icon size={20} />}
        badge={section === SettingSection.introduction && isUpdateAvailable ? 1 : 0}
        isShowNext={false}
        isSelected={section === current}
        isDestructive={isSignOut}
        onPress={isSignOut ? signOut : () => setCurrent(section)}
      />
    );
  }

  return (
    <MyModalFrame onClose={close} style={{ height: 600 }}>
      <MyModalHeader title={t("title_setting")} onRightPress={close} />
      <Body>
        <SectionList onKeyDown={walk}>{Object.values(SettingSection).map(renderCell)}</SectionList>
        <SectionContent key={current}>{Content && <Content />}</SectionContent>
      </Body>
    </MyModalFrame>
  );
}
