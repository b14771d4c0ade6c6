/*
 * Describes the people part of the program as one `Feature` object: state slices, screens, modals,
 * main tabs, socket handlers and lifecycle functions. The views are wrapped in `onDemand` around a
 * dynamic import, so their code is not part of the initial load. `install` fills ports that belong
 * to the database, formats and kit folders, which lets code there use profile data without
 * importing this folder. Catching up at the start, after registration and on clearing is left to
 * `catchUpPeople`.
 */
import { profileRefresh, useProfile } from "@/database/hooks/useProfile";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { ownPhonePort } from "@/formats/dialCodes";
import { readState } from "@/foundation/state/appStore";
import { ownCountryPort } from "@/kit/country/ownCountryPort";
import { BellIcon } from "@/kit/icons/BellIcon";
import { PeopleIcon } from "@/kit/icons/PeopleIcon";
import { SettingsIcon } from "@/kit/icons/SettingsIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import { avatarPort } from "@/kit/pictures/avatarPort";
import type { Feature } from "@/services/Feature";
import { MainTab } from "@/services/MainTab";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { catchUpAfterRegister, catchUpAtStart, resetCatchUp } from "./catchUpPeople";
import { handleFriendAction } from "./friends/handleFriendAction";
import { fetchNewNotifications, watchNotificationRequests } from "./notifications/notificationRequests";
import { notificationSlice } from "./notifications/notificationSlice";
import { profileSlice, selectOwnProfile } from "./profile/profileSlice";
import { syncUserProfile } from "./profile/syncUserProfile";
import { useUpdateBadge } from "./settings/useUpdateBadge";

/**
 * Handed to the desktop bridge when the friends tab is pressed.
 */
const FRIENDS_WINDOW_WIDTH = 1100;

/**
 * Reads the store at the time of the call and does not subscribe to it. Because of `||`, an empty
 * `phone` also falls through to the number in the user record, and the result is undefined when
 * neither exists.
 */
function getOwnPhone() {
  const { phone, user } = readState(selectOwnProfile);
  return phone || user?.phone;
}

/**
 * A hook, so whoever takes it from the port must call it under React's rules for hooks. A null
 * country is turned into undefined.
 */
const useOwnCountry = () => useProfile(undefined, false).profile?.country ?? undefined;

/**
 * Created once and registered under two modal names below, so both share one component and one
 * load.
 */
const PinCodeModal = onDemand(() => import("./pin/PinCodeModal"), "PinCodeModal");

/**
 * The keys under `modals` and `screens` are the names that callers pass when opening them. The
 * notification and settings tabs below, for example, open modals registered in this same object,
 * so renaming a key must go together with its callers.
 */
export const people: Feature = {
  slices: [profileSlice, notificationSlice],
  screens: {
    [RouteName.CHOOSE_ADDRESS_SCREEN]: onDemand(() => import("./addresses/ChooseAddressScreen"), "ChooseAddressScreen"),
    [RouteName.CREATE_USER_ADDRESS_SCREEN]: onDemand(
      () => import("./addresses/CreateUserAddressScreen"),
      "CreateUserAddressScreen",
    ),
    [RouteName.MAP_SEARCH_AUTO_COMPLETE_SCREEN]: onDemand(
      () => import("./addresses/MapSearchAutoCompleteScreen"),
      "MapSearchAutoCompleteScreen",
    ),
    [RouteName.WEB_LANGUAGE_SETTING_SCREEN]: onDemand(
      () => import("./language/WebLanguageSettingScreen"),
      "WebLanguageSettingScreen",
    ),
  },
  modals: {
    [ModalName.NOTIFICATION_MODAL]: onDemand(() => import("./notifications/NotificationModal"), "NotificationModal"),
    [ModalName.ADD_FRIEND_MODAL]: onDemand(() => import("./friends/AddFriendModal"), "AddFriendModal"),
    [ModalName.MEMBER_PROFILE_MODAL]: onDemand(() => import("./card/MemberProfileModal"), "MemberProfileModal"),
    [ModalName.UPDATE_PROFILE_MODAL]: onDemand(() => import("./edit/UpdateProfileModal"), "UpdateProfileModal"),
    [ModalName.CHOOSE_GENDER_MODAL]: onDemand(() => import("./edit/ChooseGenderModal"), "ChooseGenderModal"),
    [ModalName.SETTING_PIN_CODE_MODAL]: PinCodeModal,
    [ModalName.CLIENT_PINCODE_SETUP_MODAL]: PinCodeModal,
    [ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL]: onDemand(
      () => import("./pin/PinCodeForgetVerifyModal"),
      "PinCodeForgetVerifyModal",
    ),
    [ModalName.CHOOSE_LANGUAGE_MODAL]: onDemand(() => import("./language/ChooseLanguageModal"), "ChooseLanguageModal"),
    [ModalName.CHANGE_LANGUAGE_MODAL]: onDemand(() => import("./language/ChangeLanguageModal"), "ChangeLanguageModal"),
    [ModalName.SETTING_PROFILE_MODAL]: onDemand(() => import("./settings/SettingProfileModal"), "SettingProfileModal"),
  },
  mainTabs: [
    {
      tab: MainTab.MEMBER,
      labelKey: "menu_bottom_tab_friend",
      Icon: PeopleIcon,
      Content: onDemand(() => import("./friends/MemberTabScreen"), "MemberTabScreen"),
      // Unlike the two tabs that follow, this one has `Content` of its own, and pressing it also
      // resizes the window to make room for that.
      onPress: () => window.desktopBridge.resizeWindow(FRIENDS_WINDOW_WIDTH),
    },
    {
      tab: MainTab.NOTIFICATION,
      labelKey: "title_notification",
      Icon: BellIcon,
      // No `Content` here: the press opens a modal, and the tab has nothing to show in the main
      // area.
      onPress: () => modalManager.open(ModalName.NOTIFICATION_MODAL, {}),
    },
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
  // Hands over functions rather than values. `getOwnPhone`, for example, looks into the store at
  // every call, so a number that changes after installation is still found. A port left out here
  // would leave its users in other folders without an implementation.
  install() {
    profileRefresh.fill(syncUserProfile);
    ownPhonePort.fill(getOwnPhone);
    ownCountryPort.fill({ useOwnCountry });
    avatarPort.fill({ getAvatarSource });
    // Unlike the lines above, this fills no port but starts the watching of notification requests.
    watchNotificationRequests();
  },
  start: catchUpAtStart,
  afterRegister: catchUpAfterRegister,
  clear: resetCatchUp,
};
