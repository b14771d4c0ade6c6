import { RouteName } from "@/kit/navigation/RouteName";
import type { Feature } from "@/services/Feature";
import { MainScreen } from "./main/MainScreen";
import { DesktopSplashScreen } from "./splash/DesktopSplashScreen";

export const frame: Feature = {
  screens: {
    // Every start shows it, so loading it on demand would only delay it.
    [RouteName.DESKTOP_SPLASH_SCREEN]: DesktopSplashScreen,
    [RouteName.MAIN]: MainScreen,
  },
};
