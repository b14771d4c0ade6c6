/*
 * Registers the screens and modals of the window's frame under their route and modal names,
 * together with what to do when the user's data is cleared. Apart from the start and main screens,
 * each component is imported on demand, so its module stays out of the initial load.
 */
import { ModalName } from "@/kit/modals/ModalName";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import type { Feature } from "@/services/Feature";
import { MainScreen } from "./main/MainScreen";
import { DesktopSplashScreen } from "./splash/DesktopSplashScreen";

/**
 * Shared by two routes below. The second argument names the module's export and has to change with
 * it.
 */
const SplashScreen = onDemand(() => import("./splash/SplashScreen"), "SplashScreen");

export const frame: Feature = {
  screens: {
    // Not loaded on demand, because every start shows it.
    [RouteName.DESKTOP_SPLASH_SCREEN]: DesktopSplashScreen,
    [RouteName.SPLASH]: SplashScreen,
    [RouteName.WEB_SPLASH_SCREEN]: SplashScreen,
    [RouteName.WEB_UPDATE_USER_INFO_SCREEN]: onDemand(
      () => import("./folderLink/WebUpdateUserInfoScreen"),
      "WebUpdateUserInfoScreen",
    ),
    [RouteName.MAIN]: MainScreen,
    [RouteName.SYSTEM_MAINTENANCE]: onDemand(
      () => import("./update/SystemMaintenanceScreen"),
      "SystemMaintenanceScreen",
    ),
    [RouteName.SYSTEM_REQUIRED_UPDATE]: onDemand(
      () => import("./update/SystemRequiredUpdateScreen"),
      "SystemRequiredUpdateScreen",
    ),
  },
  modals: {
    [ModalName.SPLASH_NETWORK_ERROR]: onDemand(
      () => import("./splash/SplashNetworkErrorModal"),
      "SplashNetworkErrorModal",
    ),
    [ModalName.UPDATE_APP_VERSION_MODAL]: onDemand(() => import("./update/UpdateVersionModal"), "UpdateVersionModal"),
  },
  // The bridge is looked up at the call, so importing this module does not need it.
  clear: () => window.desktopBridge.forgetUser(),
};
