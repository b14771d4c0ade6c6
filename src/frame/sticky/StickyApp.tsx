import { WindowNavigator } from "@/frame/navigator/WindowNavigator";
import { Providers } from "@/frame/Providers";
import { RouteName } from "@/kit/navigation/RouteName";
import { onDemand } from "@/kit/onDemand";
import type { ScreenComponents } from "@/kit/ViewContribution";

const screens: ScreenComponents = {
  [RouteName.STICKY_PLANNER]: onDemand(() => import("./StickyPlannerScreen"), "StickyPlannerScreen"),
};

/** The root of a sticky window. It has no background, because the window is transparent, and shows no toasts. */
export function StickyApp() {
  return (
    <Providers>
      <WindowNavigator screens={screens} first={RouteName.STICKY_PLANNER} />
    </Providers>
  );
}
