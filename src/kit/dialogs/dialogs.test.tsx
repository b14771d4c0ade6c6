/*
 * Opens dialogs, mostly through `modalManager` or `showAlert`, and checks what a user would
 * notice: which one is shown, where the focus is and what was reported to the callbacks. Before
 * each test, a page with an Options button and the four modal components is rendered, and a test
 * that needs another page removes that one first. Calls that change modals outside of an event are
 * wrapped in `act`, so that React has rendered and run its effects before the next check.
 */
import { act, cleanup, fireEvent, screen, within } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { useState } from "react";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ActionSheetType } from "./ActionSheetType";
import { AlertButtonStyle } from "./AlertButtonStyle";
import { MyActionSheet } from "./MyActionSheet";
import { MyAlertDialog } from "./MyAlertDialog";
import { MyInputModal } from "./MyInputModal";
import { MyMenuModal } from "./MyMenuModal";
import { openMenu } from "./openMenu";
import { AlertIconType, type AlertProperties, showAlert } from "./showAlert";

const onConfirm = vi.fn();
const openRename = () => modalManager.open(ModalName.MY_INPUT_MODAL, { title: "Rename", text: "Club", onConfirm });
const openOptions = () =>
  openMenu({
    left: 0,
    top: 0,
    datas: [{ name: "Pin" }, { name: "Rename" }],
    // Only Rename leads on, which gives a chain of two layers: the button opens the menu, and the
    // menu opens the input modal.
    onPress: ({ name }) => name === "Rename" && openRename(),
  });
const button = (name: string) => screen.getByRole("button", { name });
/**
 * The texts of the alert and its buttons run together, as in "LeftOK", or undefined when no alert
 * is shown.
 */
const shownAlert = () => screen.queryByRole("alertdialog")?.textContent;

beforeEach(() => {
  // The mock is shared by the whole module, so calls from the test before would otherwise count
  // here.
  onConfirm.mockClear();
  renderWithModals(
    <button type="button" onClick={openOptions}>
      Options
    </button>,
    {
      [ModalName.ALERT]: MyAlertDialog,
      [ModalName.MY_INPUT_MODAL]: MyInputModal,
      [ModalName.MY_MENU_MODAL]: MyMenuModal,
      [ModalName.MY_ACTION_SHEET]: MyActionSheet,
    },
  );
});
// Done here and not at the end of the test that fakes the timers, so that a failed expectation
// cannot leave them faked for the tests after it.
afterEach(() => void vi.useRealTimers());

describe("a dialog", () => {
  test("is reached, used and left by keyboard, and the focus returns past the menu that opened it", async () => {
    // Tab reaches Options and Enter opens the menu. ArrowUp has to land on Rename, the last item,
    // for the next line to find its dialog.
    await userEvent.keyboard("{Tab}{Enter}{ArrowUp}{Enter}");
    screen.getByRole("dialog", { name: "Rename" });
    // The dialog has three stops, the field and two buttons, so three Tabs end where they began.
    await userEvent.keyboard("{End}s{Tab}{Tab}{Tab}");
    expect(document.activeElement).toBe(screen.getByRole("textbox"));
    await userEvent.tab({ shift: true });
    expect(document.activeElement).toBe(button("OK"));
    // Tab wraps from OK to the field, so this Enter is pressed in the field and confirms from
    // there.
    await userEvent.keyboard("{Tab}{Enter}");
    expect(onConfirm.mock.calls).toEqual([["Clubs"]]);
    expect(document.activeElement).toBe(button("Options"));
  });

  test("leaves the focus where its opener was, if that has gone meanwhile", async () => {
    let recall = () => {};
    function Message() {
      const [isRecalled, setIsRecalled] = useState(false);
      // Hands the setter out of the component, so that the test can remove the button while the
      // dialog is open.
      recall = () => setIsRecalled(true);
      return <article tabIndex={-1}>{!isRecalled && <button type="button">Forward</button>}</article>;
    }
    // Removes the page from `beforeEach`; otherwise two pages would be mounted at once.
    cleanup();
    renderWithModals(<Message />, { [ModalName.MY_INPUT_MODAL]: MyInputModal });
    // Must come before opening, because the openers are read from the focused element. Here they
    // are the button and then the article, which is the first one still in the page after the
    // recall.
    button("Forward").focus();
    act(openRename);
    act(recall);
    await userEvent.keyboard("{Escape}");
    expect(document.activeElement).toBe(screen.getByRole("article"));
  });

  test("gives back what was typed when something else closes it, but not after Cancel", async () => {
    const onDismiss = vi.fn();
    const open = () => act(() => modalManager.open(ModalName.MY_INPUT_MODAL, { text: "Club", onDismiss }));
    open();
    await userEvent.keyboard("{End}s");
    act(() => modalManager.closeAll());
    expect(onDismiss.mock.calls).toEqual([["Clubs"]]);
    open();
    await userEvent.click(button("Cancel"));
    // Still the one call from `closeAll`, since the mock is not cleared in between.
    expect(onDismiss).toHaveBeenCalledTimes(1);
  });

  test("closes on Escape only when it is the top one, and not in the middle of a syllable", async () => {
    act(openRename);
    act(() => showAlert({ message: "Offline" }));
    await userEvent.keyboard("{Escape}");
    expect(shownAlert()).toBeUndefined();
    expect(document.activeElement).toBe(screen.getByRole("textbox"));
    // Fired by hand to set `isComposing`, which marks a key press that belongs to the input
    // method.
    fireEvent.keyDown(screen.getByRole("textbox"), { key: "Escape", isComposing: true });
    expect(modalManager.isShowingModal()).toBe(true);
    await userEvent.keyboard("{Escape}");
    expect(modalManager.isShowingModal()).toBe(false);
  });

  test("closes on a click beside it, but not on the second half of a double click", () => {
    act(openRename);
    // The backdrop is found by its place, directly before the dialog.
    const backdrop = screen.getByRole("dialog").previousElementSibling ?? document.body;
    // `detail` is the click count, so 2 stands for the second click of a double click.
    fireEvent.click(backdrop, { detail: 2 });
    expect(modalManager.isShowingModal()).toBe(true);
    fireEvent.click(backdrop, { detail: 1 });
    expect(modalManager.isShowingModal()).toBe(false);
  });
});

describe("the alert", () => {
  // With an empty button list the alert's text is the message alone, which the comparisons below
  // rely on.
  const question: AlertProperties = { message: "Question", buttons: [] };
  const notice: AlertProperties = { message: "Notice", buttons: [], options: { autoHide: true } };

  // In the last case the second notice opens at 1500 ms, is still there at 3000 and is gone by
  // 3500. A timer kept from the first would have closed it by 2000, when it was only 500 ms old.
  test.each([
    { first: notice, second: question, atLast: "Question" },
    { first: question, second: notice, atLast: undefined },
    { first: notice, second: notice, atLast: undefined },
  ])("$second.message does not inherit the timer of $first.message", ({ first, second, atLast }) => {
    vi.useFakeTimers();
    for (const alert of [first, second]) {
      // Opened directly, because `showAlert` would close the first alert before opening the
      // second.
      act(() => modalManager.open(ModalName.ALERT, alert));
      act(() => vi.advanceTimersByTime(1500));
    }
    // `needCloseModal` is false while a notice is shown and true for a question.
    expect([shownAlert(), sessionGlobals.needCloseModal]).toEqual([second.message, second === question]);
    act(() => vi.advanceTimersByTime(500));
    expect([shownAlert(), sessionGlobals.needCloseModal]).toEqual([atLast, true]);
  });

  test("a notice ignores Escape, and lets navigations close modals again once all were closed", async () => {
    // The long delay keeps the timer, which is real here, from closing the notice during the test.
    // Options without `cancelable` are what makes it ignore Escape.
    act(() => showAlert({ ...notice, options: { autoHide: true, delayTimeHide: 60_000 } }));
    await userEvent.keyboard("{Escape}");
    expect(shownAlert()).toBe("Notice");
    act(() => modalManager.closeAll());
    expect(sessionGlobals.needCloseModal).toBe(true);
  });

  test("a stray Enter answers no question, and a button may show the next alert", async () => {
    const buttons = [
      { text: "Leave", onPress: () => showAlert({ message: "Left" }) },
      { text: "Stay", style: AlertButtonStyle.CANCEL },
      { text: "Third", style: AlertButtonStyle.DESTRUCTIVE },
    ];
    act(() => showAlert({ buttons }));
    await userEvent.keyboard("{Enter}");
    // The cancel button comes first whatever its place in the list, and Third is dropped as the
    // second button that does not cancel. Had Enter pressed either button, this text would be
    // gone.
    expect(shownAlert()).toBe("StayLeave");
    // The press both closes this alert and opens another under the same modal name; the closing
    // must not take the new one with it.
    await userEvent.click(button("Leave"));
    expect(shownAlert()).toBe("LeftOK");
    await userEvent.click(button("OK"));
    expect(shownAlert()).toBeUndefined();
  });
});

describe("the action sheet", () => {
  const datas = [
    { id: -1, name: "All" },
    { id: 1, name: "A" },
    { id: 2, name: "B" },
  ];

  // Opened with all, pressing A unticks it and leaves B; pressing it again completes the list, so
  // "all" returns. Opened without, ticking A and B one by one does not tick "all".
  test.each([
    { withAll: true, presses: ["A"], ids: [2], isAll: false },
    { withAll: true, presses: ["A", "A"], ids: [-1, 1, 2], isAll: true },
    { withAll: false, presses: ["A", "B"], ids: [1, 2], isAll: false },
    { withAll: false, presses: ["All"], ids: [-1, 1, 2], isAll: true },
    { withAll: false, presses: ["All", "All"], ids: [], isAll: false },
  ])("opened with all: $withAll, ticking $presses confirms $ids", async ({ withAll, presses, ids, isAll }) => {
    const onSelected = vi.fn();
    // Only the entry "all" is passed, not A and B, so the sheet itself has to count those as
    // ticked.
    const itemsSelected = datas.slice(0, withAll ? 1 : 0);
    act(() =>
      modalManager.open(ModalName.MY_ACTION_SHEET, {
        type: ActionSheetType.CHECKBOX,
        datas,
        itemsSelected,
        buttonName: "Apply",
        onSelected,
      }),
    );
    for (const name of presses) await userEvent.click(screen.getByRole("checkbox", { name }));
    await userEvent.click(button("Apply"));
    expect(onSelected.mock.calls).toEqual([[datas.filter(({ id }) => ids.includes(id)), isAll]]);
  });

  test("a radio sheet reports each press, and nothing more when it is cancelled", async () => {
    const [onSelected, onPress, onClosed] = [vi.fn(), vi.fn(), vi.fn()];
    act(() =>
      modalManager.open(ModalName.MY_ACTION_SHEET, {
        type: ActionSheetType.RADIO,
        datas,
        onSelected,
        onPress,
        onClosed,
      }),
    );
    // The second ArrowDown reaches A, Space chooses it and Escape then cancels.
    await userEvent.keyboard("{ArrowDown}{ArrowDown} {Escape}");
    // Expected are one `onSelected` with a list holding just A and false, no `onPress`, and one
    // `onClosed` without arguments.
    expect([onSelected.mock.calls, onPress.mock.calls, onClosed.mock.calls]).toEqual([[[[datas[1]], false]], [], [[]]]);
  });
});

// In the last case the icon overrides `isLargeButton: false`. Neither button is a cancel button,
// so only the first is offered.
test.each<[Partial<AlertProperties>, string[]]>([
  [{ buttons: [{ text: "Keep" }, { text: "Drop" }] }, ["Keep", "Drop"]],
  [{ buttons: [] }, ["OK"]],
  [{ buttons: [{ text: "Keep" }, { text: "Drop" }], iconType: AlertIconType.WARNING }, ["Keep"]],
])("an alert with text buttons and %j offers %j", (alert, titles) => {
  act(() => showAlert({ message: "Sure?", isLargeButton: false, ...alert }));
  const buttons = within(screen.getByRole("alertdialog")).getAllByRole("button");
  expect(buttons.map((each) => each.textContent)).toEqual(titles);
  fireEvent.click(button(titles.at(-1) ?? ""));
  expect(shownAlert()).toBeUndefined();
});

test.each<[string, AlertProperties, { name: string; description: string }]>([
  ["heading and text", { title: "Leave", message: "Sure?" }, { name: "Leave", description: "Sure?" }],
  ["a text", { message: "Sure?" }, { name: "Sure?", description: "" }],
  ["other content", { title: "Leave", renderContent: <b>The club?</b> }, { name: "Leave", description: "The club?" }],
])("a question with %s is heard whole when it opens, and once", (_, alert, heard) => {
  act(() => showAlert(alert));
  // This is the assertion: `getByRole` throws unless name and description both match. The empty
  // description in the second case ensures that a message serving as the name is not read again.
  screen.getByRole("alertdialog", heard);
});

test("a hidden dialog leaves Escape to the one under it", async () => {
  act(openRename);
  act(() => showAlert({ message: "Sure?" }));
  act(() => modalManager.hide(ModalName.ALERT));
  await userEvent.keyboard("{Escape}");
  // Hiding keeps the alert in the stack, so its being the only entry left shows that Escape closed
  // the input modal.
  expect(modalManager.getStack().map(({ name }) => name)).toEqual([ModalName.ALERT]);
});
