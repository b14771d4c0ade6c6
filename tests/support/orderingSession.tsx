/** Ordering with the real client, service, navigator and modals, but with empty screens. Import it first. */
import { mina } from "@local/service/sample/samplePeople";
import { render } from "@testing-library/react";
import { setUpClientSession } from "@tests/support/clientSession";
import type { ReactNode } from "react";
import { beforeEach } from "vitest";
import { business } from "@/business";
import { appStore } from "@/foundation/state/appStore";
import { followState } from "@/frame/navigator/RootNavigator";
import { WindowNavigator } from "@/frame/navigator/WindowNavigator";
import { Providers } from "@/frame/Providers";
import { kit } from "@/kit/feature";
import { hideToast } from "@/kit/feedback/toasts";
import { modalManager } from "@/kit/modals/modalManager";
import { getCurrentRoutes } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { people } from "@/people";
import { LOGOUT } from "@/services/session/actions";

const Blank = () => null;

/** Mina is signed in at the start of each test. */
export function setUpOrderingSession() {
  const session = setUpClientSession();
  business.install?.();
  people.install?.();
  modalManager.setup({ ...kit.modals, ...business.modals, ...people.modals });
  beforeEach(async () => {
    appStore.dispatch(LOGOUT());
    modalManager.closeAll();
    hideToast();
    await session.signIn(mina.id);
  });
  return session;
}

/** Draws `page` as the main screen of a window with all other screens, except `without`. */
export function renderInWindow(page: ReactNode = null, without?: RouteName) {
  const others = Object.values(RouteName).filter((name) => name !== without);
  const screens = { ...Object.fromEntries(others.map((name) => [name, Blank])), [RouteName.MAIN]: () => page };
  return render(
    <Providers>
      <WindowNavigator screens={screens} first={RouteName.MAIN} onStateChange={followState} />
    </Providers>,
  );
}

export const getTopRoute = () => getCurrentRoutes().at(-1);
