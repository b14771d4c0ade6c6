/*
 * Checks where the user lands after a sign-in that a feature has demanded, and whether the
 * interrupted action then runs. Each case demands the sign-in from one screen, may drop the
 * pending action as a sign-out does, and then repeats the two navigation steps of enterApp. The
 * recorded steps are compared in order, because the action must come after the modals are closed.
 */
import { act } from "@testing-library/react";
import { renderInWindow } from "@tests/support/orderingSession";
import { expect, it, onTestFinished } from "vitest";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { getCurrentRoutes, goToMain, reset } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { clearPendingLoginAction, requireLoginAndRun, runPendingLoginAction } from "./pendingLoginAction";

const { MAIN, LOGIN, CHAT_TAB_SCREEN, PROFILE_SCREEN } = RouteName;

const shownRoutes = () => getCurrentRoutes().map(({ name }) => name);

// A tab screen resumes as MAIN itself, so only PROFILE_SCREEN is opened again on top of it.
it.each([
  { from: CHAT_TAB_SCREEN, resume: true, signsOut: false, routes: [MAIN], steps: ["modals closed", "action"] },
  {
    from: PROFILE_SCREEN,
    resume: true,
    signsOut: false,
    routes: [MAIN, PROFILE_SCREEN],
    steps: ["modals closed", "action"],
  },
  { from: PROFILE_SCREEN, resume: false, signsOut: false, routes: [MAIN, PROFILE_SCREEN], steps: ["modals closed"] },
  { from: PROFILE_SCREEN, resume: true, signsOut: true, routes: [MAIN], steps: ["modals closed"] },
])(
  "asked on $from (resume $resume, sign-out $signsOut) ends on $routes",
  async ({ from, resume, signsOut, ...expected }) => {
    renderInWindow();
    act(() => reset([{ name: from }]));
    const steps: string[] = [];
    act(() => requireLoginAndRun(() => steps.push("action"), resume));
    expect(shownRoutes()).toEqual([from, LOGIN]);
    if (signsOut) clearPendingLoginAction();

    // Subscribed only now, so that the steps contain nothing from the way to LOGIN.
    onTestFinished(eventBus.on(AppEvent.CLOSE_MODAL, () => steps.push("modals closed")));
    // Asynchronous, so that the microtask which runs the action has finished before the
    // comparison.
    await act(async () => {
      goToMain();
      runPendingLoginAction();
    });
    expect({ routes: shownRoutes(), steps }).toEqual(expected);
  },
);
