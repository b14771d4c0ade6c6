/*
 * Checks the stack through a real `WindowNavigator` with two small screens: what a covered screen
 * keeps when it is shown again, and which changes redraw it. Navigation goes through the same
 * `navigate` that the app uses.
 */
import { act, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test } from "vitest";
import { create } from "zustand";
import { MyHeader } from "@/kit/headers/MyHeader";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName, type ShownScreen } from "@/kit/navigation/RouteName";
import { WindowNavigator } from "./WindowNavigator";

const useTitle = create(() => "Chats");

const SCREENS = {
  [RouteName.MAIN]: function First() {
    return (
      <>
        <MyHeader title={useTitle()} />
        <button type="button" onClick={() => navigate(RouteName.WEBVIEW)}>
          Open
        </button>
      </>
    );
  },
  [RouteName.WEBVIEW]: () => <MyHeader title="Page" />,
};

test("the first screen comes back with its focus, and without a back button though it was redrawn meanwhile", async () => {
  renderWithModals(<WindowNavigator screens={SCREENS} first={RouteName.MAIN} />);
  await userEvent.click(screen.getByRole("button", { name: "Open" }));
  // Redraws the first screen while it is covered. The state is a bare string, so `true` is needed
  // to replace it instead of merging.
  act(() => useTitle.setState("Chats (1)", true));
  await userEvent.click(screen.getByRole("button", { name: "Back" }));
  // One comparison proves two things: "Open" is the only button, so there is no "Back", and it has
  // the focus.
  expect(screen.getAllByRole("button")).toEqual([document.activeElement]);
});

test("a screen is redrawn for its own parameters, not for what opens above it", async () => {
  const drawn: unknown[] = [];
  const Page = ({ route }: ShownScreen<RouteName.WEBVIEW>) => {
    drawn.push(route.params);
    return null;
  };
  render(<WindowNavigator screens={{ ...SCREENS, [RouteName.WEBVIEW]: Page }} first={RouteName.WEBVIEW} />);
  act(() => navigate(RouteName.MAIN));
  act(() => navigate(RouteName.WEBVIEW, { title: "News" }));
  // Two drawings for three open screens: the lower page is not drawn again when others open above
  // it.
  expect(drawn).toEqual([undefined, { title: "News" }]);
});
