/*
 * Runs the main screen with two small features in the port and the real store, modals and
 * navigation. The first test follows which menu entry is marked as presses and an event change the
 * tab, the second how often the features are started.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import { Provider } from "react-redux";
import { beforeEach, expect, test, vi } from "vitest";
import { getSessionNumber, setSessionNumber } from "@/database/session/sessionNumber";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore } from "@/foundation/state/appStore";
import { selectFolderId, setFolderId } from "@/foundation/state/desktopSlice";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { ChatIcon as Icon } from "@/kit/icons/ChatIcon";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { getCurrentRoutes } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { mountRoutes } from "@/kit/navigation/routeStack";
import { MainTab } from "@/services/MainTab";
import { featuresPort } from "./featuresPort";
import { MainScreen } from "./MainScreen";

vi.mock("./OwnAvatar", () => ({ OwnAvatar: () => null }));
// The same object at each call, because the screen's effect depends on `size` and would otherwise
// run after every render.
vi.mock("@/foundation/hooks/useLayout", () => {
  const layout = { size: { width: 1500, height: 960 } };
  return { useLayout: () => layout };
});

const start = vi.fn();
const openSettings = vi.fn();

function useFolders() {
  const isSelected = useAppSelector(selectFolderId) === "work";
  return [{ id: "work", label: "Work", Icon, isSelected, onPress: () => appStore.dispatch(setFolderId("work")) }];
}

// The tabs are given in the reverse of the expected order, so that the menu has to sort them
// itself. Settings has an `onPress` but no `Content`, so pressing it leaves the shown tab as it
// is.
featuresPort.fill([
  { mainTabs: [{ tab: MainTab.SETTINGS, labelKey: "title_setting", Icon, onPress: openSettings }], start },
  {
    mainTabs: [
      { tab: MainTab.OPEN_CHAT, labelKey: "title_setting_languages", Icon, Content: () => "other content" },
      {
        tab: MainTab.CHAT,
        labelKey: "title_folder_chat_default",
        Icon,
        Content: () => "chats",
        useSubEntries: useFolders,
      },
    ],
  },
]);

const open = () =>
  render(
    <Provider store={appStore}>
      <MainScreen />
    </Provider>,
  );
const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
/**
 * A star marks the current entry, so one comparison checks names, order and selection.
 */
const entries = () =>
  screen.getAllByRole("button").map((entry) => entry.textContent + (entry.hasAttribute("aria-current") ? "*" : ""));

// The features start once per session number, so each test needs a new one to see a start of its
// own.
beforeEach(() => {
  start.mockClear();
  setSessionNumber(getSessionNumber() + 1);
});

test("the menu orders the tabs and selects one entry at a time, and a chat opens under no dialog or screen", () => {
  open();
  expect(entries()).toEqual(["Chat*", "Work", "Languages", "Settings"]);

  press("Work");
  press("Settings");
  expect(openSettings).toHaveBeenCalledOnce();
  // Work is still marked because Settings shows nothing of its own. Chat has lost its mark, since
  // a tab gives it up to a selected sub-entry.
  expect(entries()).toEqual(["Chat", "Work*", "Languages", "Settings"]);

  press("Languages");
  // Sub-entries are drawn only below the shown tab, so Work disappears although its folder is
  // still selected in the store.
  expect(entries()).toEqual(["Chat", "Languages*", "Settings"]);
  expect(screen.queryByText("chats")).toBeNull();

  modalManager.setup({ [ModalName.ALERT]: () => null });
  modalManager.open(ModalName.ALERT, {});
  // Puts a second screen above the main one, so that the event has both a modal and a screen to
  // remove.
  mountRoutes([RouteName.MAIN, RouteName.WEBVIEW], [{ name: RouteName.MAIN }, { name: RouteName.WEBVIEW }]);
  act(() => eventBus.emit(AppEvent.OPEN_CHAT, MainTab.CHAT));
  expect(modalManager.isShowingModal()).toBe(false);
  expect(getCurrentRoutes()).toHaveLength(1);
  // The event also resets the folder, which takes the mark from Work and gives it back to Chat.
  expect(entries()).toEqual(["Chat*", "Work", "Languages", "Settings"]);
  expect(screen.queryByText("chats")).not.toBeNull();
});

test("the features start once per session, however often the screen opens", () => {
  open().unmount();
  open().unmount();
  expect(start).toHaveBeenCalledTimes(1);

  // A new number stands for the next session, in which the same features start again.
  setSessionNumber(getSessionNumber() + 1);
  open();
  expect(start).toHaveBeenCalledTimes(2);
});
