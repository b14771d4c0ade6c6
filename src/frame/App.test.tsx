import { act, render, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { StrictMode } from "react";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { resetSessionGlobals, sessionGlobals } from "@/foundation/sessionGlobals";
import { showLoading } from "@/kit/feedback/loading";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import * as navigation from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { App } from "./App";

const { DESKTOP_SPLASH_SCREEN: SPLASH, MAIN, LOGIN, REGISTER, SYSTEM_REQUIRED_UPDATE, MAP_PICKER } = RouteName;
/**
 * Which name it is does not matter, since beforeEach registers Fragile for it.
 */
const MODAL = Object.values(ModalName)[0] as never;

/**
 * Read at each drawing, so it has to be switched before the action that draws.
 */
let isBroken = false;

function Fragile({ name }: { name: string }) {
  if (isBroken) throw new Error("Cannot draw");
  return <h1>{name}</h1>;
}

/**
 * MAP_PICKER is left out, which gives the navigation test a route without a screen.
 */
const screens = Object.fromEntries(
  [SPLASH, MAIN, LOGIN, REGISTER, SYSTEM_REQUIRED_UPDATE].map((name) => [name, () => <Fragile name={name} />]),
);

/**
 * StrictMode runs effects twice in development, so an effect that does not clean up after itself
 * would show here.
 */
const start = () => render(<App screens={screens} />, { wrapper: StrictMode });
const openModal = () => act(() => modalManager.open(MODAL, {} as never));
const routeNames = () => navigation.getCurrentRoutes().map(({ name }) => name);
/**
 * An entry without state counts as depth 0.
 */
const reachDepth = (depth: number) => waitFor(() => expect(history.state?.depth ?? 0).toBe(depth));

function open(...names: RouteName[]) {
  // One act per push, so that each screen is drawn before the next one opens.
  for (const name of names) act(() => navigation.push(name));
}

/** Goes back or forward in the history, and resolves when the page has received the event. */
const stepInHistory = (distance: number) =>
  act(async () => {
    // The jump happens later, so the listener added on the next line is still in time.
    history.go(distance);
    await new Promise((resolve) => window.addEventListener("popstate", resolve, { once: true }));
  });

beforeEach(() => {
  isBroken = false;
  resetSessionGlobals();
  modalManager.setup({ [MODAL]: () => <Fragile name="Modal" /> });
  // The history cannot be emptied between tests; a new entry at depth 0 serves as the base
  // instead.
  history.pushState({ depth: 0 }, "");
});

afterEach(async () => {
  // The first screen has depth 0, so three screens mean depth 2. Without this wait, a pending jump
  // could reach the next test.
  await reachDepth(routeNames().length - 1);
  act(() => modalManager.closeAll());
  vi.restoreAllMocks();
});

describe("navigation", () => {
  test("navigate returns to an open screen, and ignores one that is not registered", () => {
    start();
    open(LOGIN, REGISTER);
    // LOGIN is already open, so REGISTER above it is closed and no second LOGIN is added.
    act(() => navigation.navigate(LOGIN));
    act(() => navigation.navigate(MAP_PICKER));
    expect(routeNames()).toEqual([SPLASH, LOGIN]);
    expect(screen.getByRole("heading").textContent).toBe(LOGIN);
  });

  test("neither sign-in nor main screen is left beneath the other", () => {
    start();
    open(MAIN);
    act(navigation.goToLogin);
    expect(routeNames()).toEqual([LOGIN]);

    const form = screen.getByRole("heading");
    act(navigation.goToLogin);
    // The same element, not merely an equal one: going to the sign-in again must not mount it anew
    // and lose what was typed.
    expect(screen.getByRole("heading")).toBe(form);

    open(REGISTER);
    act(navigation.goToMain);
    expect(routeNames()).toEqual([MAIN]);
  });

  test("a required update takes the stack and the overlay away", () => {
    start();
    open(MAIN);
    act(showLoading);
    act(() => navigation.goToRequiredUpdate());
    expect(routeNames()).toEqual([SYSTEM_REQUIRED_UPDATE]);
    expect(screen.queryByRole("progressbar")).toBeNull();
  });

  test.each([true, false])("modals close on a navigation: %s", (needCloseModal) => {
    start();
    openModal();
    sessionGlobals.needCloseModal = needCloseModal;
    open(MAIN);
    expect(modalManager.isShowingModal()).toBe(!needCloseModal);
  });

  test("a navigator that is drawn anew returns to its screens, but not to those of the sign-in", () => {
    const { unmount } = start();
    open(MAIN, LOGIN);
    // The stack outlives the unmounted tree; of its screens, LOGIN is dropped at the next start.
    unmount();
    start();
    expect(routeNames()).toEqual([SPLASH, MAIN]);
  });
});

describe("browser history", () => {
  test("a step back closes one screen, and a step forward is undone", async () => {
    start();
    open(MAIN, LOGIN);
    await stepInHistory(-1);
    expect(routeNames()).toEqual([SPLASH, MAIN]);

    // The closed screen is not reopened. The page returns from depth 2 to depth 1, which takes a
    // moment.
    await stepInHistory(1);
    await reachDepth(1);
    expect(routeNames()).toEqual([SPLASH, MAIN]);
  });

  test("a step back closes the modals before any screen", async () => {
    start();
    open(MAIN);
    openModal();
    await stepInHistory(-1);
    expect(modalManager.isShowingModal()).toBe(false);
    expect(routeNames()).toEqual([SPLASH, MAIN]);
    // The step was spent on the modal, so the history has to come back to the depth of MAIN.
    await reachDepth(1);
  });

  test("a screen that opens while the history still jumps back stays open", async () => {
    start();
    open(MAIN, LOGIN, REGISTER);
    // The stack shrinks from four screens to three and then to one at once, while the history is
    // still on its way. The push that follows must not be undone by the late events.
    act(navigation.goBack);
    act(navigation.popToTop);
    open(REGISTER);
    await reachDepth(1);
    expect(routeNames()).toEqual([SPLASH, REGISTER]);
  });
});

describe("failures", () => {
  // React logs errors that a boundary catches. The outer afterEach restores the console.
  beforeEach(() => void vi.spyOn(console, "error").mockImplementation(() => undefined));

  test("a screen that cannot be drawn says so and can be tried again", async () => {
    start();
    isBroken = true;
    open(MAIN);
    // Has to precede the click, because trying again draws the screen at once.
    isBroken = false;
    await userEvent.click(screen.getByRole("button", { name: "Try again" }));
    expect(screen.getByRole("heading").textContent).toBe(MAIN);
  });

  test("a modal that cannot be drawn closes over an unharmed screen, and the next one opens", () => {
    start();
    isBroken = true;
    openModal();
    expect(screen.getByRole("alert").textContent).toContain("Something went wrong");
    // isBroken is still true, so drawing the splash screen again would have thrown.
    expect(screen.getByRole("heading").textContent).toBe(SPLASH);

    isBroken = false;
    // Opens only if the boundary has cleared its failure flag.
    openModal();
    expect(screen.getByText("Modal")).toBeDefined();
  });
});
