import { installStandInBridge } from "@local/gallery/standInBridge";
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { business } from "@/business";
import type { OpenedDatabase } from "@/database/session/openDatabase";
import { installFeatures } from "@/frame/installFeatures";
import { followState } from "@/frame/navigator/RootNavigator";
import { WindowNavigator } from "@/frame/navigator/WindowNavigator";
import { Providers } from "@/frame/Providers";
import { kit } from "@/kit/feature";
import { GlobalLoading } from "@/kit/feedback/GlobalLoading";
import { ToastHost } from "@/kit/feedback/ToastHost";
import { RouteName } from "@/kit/navigation/RouteName";
import { media } from "@/media";
import { people } from "@/people";
import { pickers } from "@/pickers/feature";
import { session } from "@/services/session/feature";
import { watchSessionRefusal } from "@/services/session/logout";
import { restoreSession } from "@/services/session/restoreSession";
import { signIn } from "@/signIn";
import { Shop } from "./Shop";
import { STAND_IN_ROUTES, StandInScreen } from "./StandInScreen";

/** `?without=ROUTE_NAME` leaves that screen out. */
function createStandIns() {
  const without = new URLSearchParams(location.search).get("without") ?? "";
  const leftOut = [without, RouteName[without as keyof typeof RouteName]];
  return Object.fromEntries(
    STAND_IN_ROUTES.filter((name) => !leftOut.includes(name)).map((name) => [name, StandInScreen]),
  );
}

export async function renderShop(container: HTMLElement, database: OpenedDatabase): Promise<void> {
  installStandInBridge();
  const screens = {
    ...installFeatures([kit, session, pickers, media, business, people, signIn]),
    ...createStandIns(),
    [RouteName.MAIN]: Shop,
  };
  watchSessionRefusal();
  await restoreSession(database);

  createRoot(container).render(
    <StrictMode>
      <Providers>
        <WindowNavigator screens={screens} first={RouteName.LOGIN} onStateChange={followState} />
        <ToastHost />
        <GlobalLoading />
      </Providers>
    </StrictMode>,
  );
}
