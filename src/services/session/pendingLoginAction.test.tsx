import {
  BaseNavigationContainer,
  createNavigatorFactory,
  StackRouter,
  useNavigationBuilder,
} from "@react-navigation/core";
import { act, render } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, it } from "vitest";
import { getCurrentRoutes, goToMain, navigationRef } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { clearPendingLoginAction, requireLoginAndRun, runPendingLoginAction } from "./pendingLoginAction";

const { MAIN, LOGIN, CHAT_TAB_SCREEN, PROFILE_SCREEN } = RouteName;

function BareStack({ children, initialRouteName }: { children: ReactNode; initialRouteName?: string }) {
  const { NavigationContent } = useNavigationBuilder(StackRouter, { children, initialRouteName });
  return <NavigationContent>{null}</NavigationContent>;
}

const { Navigator, Screen } = createNavigatorFactory(BareStack)();
const Nothing = () => null;
const shownRoutes = () => getCurrentRoutes().map(({ name }) => name);

it.each([
  { from: CHAT_TAB_SCREEN, resume: true, signsOut: false, routes: [MAIN], steps: ["navigated", "action"] },
  {
    from: PROFILE_SCREEN,
    resume: true,
    signsOut: false,
    routes: [MAIN, PROFILE_SCREEN],
    steps: ["navigated", "action"],
  },
  { from: PROFILE_SCREEN, resume: false, signsOut: false, routes: [MAIN, PROFILE_SCREEN], steps: ["navigated"] },
  { from: PROFILE_SCREEN, resume: true, signsOut: true, routes: [MAIN], steps: ["navigated"] },
])(
  "asked on $from (resume $resume, sign-out $signsOut) ends on $routes",
  async ({ from, resume, signsOut, ...expected }) => {
    const steps: string[] = [];
    render(
      <BaseNavigationContainer ref={navigationRef} onStateChange={() => steps.push("navigated")}>
        <Navigator initialRouteName={from}>
          {[MAIN, LOGIN, CHAT_TAB_SCREEN, PROFILE_SCREEN].map((name) => (
            <Screen key={name} name={name} component={Nothing} />
          ))}
        </Navigator>
      </BaseNavigationContainer>,
    );
    act(() => requireLoginAndRun(() => steps.push("action"), resume));
    expect(shownRoutes()).toEqual([from, LOGIN]);
    if (signsOut) clearPendingLoginAction();

    steps.length = 0;
    await act(async () => {
      goToMain();
      runPendingLoginAction();
    });
    expect({ routes: shownRoutes(), steps }).toEqual(expected);
  },
);
