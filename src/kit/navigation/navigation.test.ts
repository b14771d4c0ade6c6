/*
 * Checks how each way of navigating changes the stack of routes, on the real store and without
 * drawing a screen.
 */
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { getCurrentRoutes, goBack, navigate, popToTop, push, replace, reset, setParams } from "./navigation";
import { RouteName } from "./RouteName";
import { mountRoutes } from "./routeStack";

const { MAIN, CHAT, WEBVIEW, LOGIN } = RouteName;
const club = { groupId: "club" };
const team = { groupId: "team" };

// Mounts the stack at once and hands its unmounting function to the end of the test. LOGIN is left
// out of the names, so a reset that contains it is refused.
beforeEach(() => onTestFinished(mountRoutes([MAIN, CHAT, WEBVIEW], [{ name: MAIN }])));

const shown = () => getCurrentRoutes().map(({ name, params }) => (params ? [name, params] : name));

test.each<[string, () => void, unknown[]]>([
  ["a pushed screen stands beside an open one", () => push(CHAT, team), [MAIN, [CHAT, club], [CHAT, team]]],
  ["a replaced screen leaves those beneath", () => replace(WEBVIEW), [MAIN, WEBVIEW]],
  ["set parameters are laid over the present ones", () => setParams({ a: 1 }), [MAIN, [CHAT, { ...club, a: 1 }]]],
  [
    "a route that the window lacks voids its whole reset",
    () => reset([{ name: MAIN }, { name: LOGIN }]),
    [MAIN, [CHAT, club]],
  ],
  ["nothing goes back from the first screen", () => [goBack(), goBack(), popToTop()], [MAIN]],
])("%s", (_, act, expected) => {
  // Each case starts from MAIN with the club chat above it. In the last one, the second `goBack`
  // would leave no route, and `setRoutes` ignores an empty list.
  push(CHAT, club);
  act();
  expect(shown()).toEqual(expected);
});

test("an open screen keeps its key when it is navigated to, and takes the new parameters", () => {
  push(CHAT, club);
  const { key } = getCurrentRoutes()[1] ?? {};
  push(WEBVIEW);
  navigate(CHAT, team);
  expect(getCurrentRoutes()).toMatchObject([{ name: MAIN }, { name: CHAT, key, params: team }]);
});
