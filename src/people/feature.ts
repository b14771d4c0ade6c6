import { profileRefresh, useProfile } from "@/database/hooks/useProfile";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { ownPhonePort } from "@/formats/dialCodes";
import { readState } from "@/foundation/state/appStore";
import { ownCountryPort } from "@/kit/country/ownCountryPort";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import { avatarPort } from "@/kit/pictures/avatarPort";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { catchUpAfterRegister, catchUpAtStart, resetCatchUp } from "./catchUp";
import { handleFriendAction } from "./friends/handleFriendAction";
import { fetchNewNotifications, watchNotificationRequests } from "./notifications/notificationRequests";
import { notificationSlice } from "./notifications/notificationSlice";
import { profileSlice, selectOwnProfile } from "./profile/profileSlice";
import { syncUserProfile } from "./profile/syncUserProfile";
import { useUpdateBadge } from "./settings/useUpdateBadge";

function getOwnPhone() {
  const { phone, user } = readState(selectOwnProfile);
  return phone || user?.phone;
}

const useOwnCountry = () => useProfile(undefined, false).profile?.country ?? undefined;

export const people: Feature = {
  slices: [profileSlice, notificationSlice],
  screens: {
    [RouteName.WEB_LANGUAGE_SETTING_SCREEN]: onDemand(
      () => import("./language/WebLanguageSettingScreen"),
      "WebLanguageSettingScreen",
    ),
  },
  modals: {
    [ModalName.CHOOSE_LANGUAGE_MODAL]: onDemand(() => import("./language/ChooseLanguageModal"), "ChooseLanguageModal"),
    [ModalName.CHANGE_LANGUAGE_MODAL]: onDemand(() => import("./language/ChangeLanguageModal"), "ChangeLanguageModal"),
    [ModalName.SETTING_PROFILE_MODAL]: onDemand(() => import("./settings/SettingProfileModal"), "SettingProfileModal"),
  },
  mainTabs: [
    {
      tab: MainTab.SETTINGS,
      labelKey: "title_setting",
      Icon: SettingsIcon,
      onPress: () => modalManager.open(ModalName.SETTING_PROFILE_MODAL, {}),
      useBadge: useUpdateBadge,
    },
  ],
  socketEvents: {
    [SocketEventName.FRIEND_ACTION]: handleFriendAction,
    [SocketEventName.FETCH_NOTIFICATION]: fetchNewNotifications,
  },
  install() {
    profileRefresh.fill(syncUserProfile);
    ownPhonePort.fill(getOwnPhone);
    ownCountryPort.fill({ useOwnCountry });
    avatarPort.fill({ getAvatarSource });
    watchNotificationRequests();
  },
  start: catchUpAtStart,
  afterRegister: catchUpAfterRegister,
  clear: resetCatchUp,
};
