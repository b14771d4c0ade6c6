/*
 * Checks who has the keyboard focus while the loading overlay covers a form or a dialog, and when
 * a slow request may release the window. The tests drive the real loading state, modals and alert,
 * and read the result from the page. That loading state lives at module level and outlasts a test,
 * so each test ends the requests it began. The later group uses fake timers to pass the ten
 * seconds after which the overlay offers its button.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { MyAlertDialog } from "@/kit/dialogs/MyAlertDialog";
import { MyInputModal } from "@/kit/dialogs/MyInputModal";
import { showAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { blockOrigin } from "./blockOrigin";
import { GlobalLoading } from "./GlobalLoading";
import { coverWindow, type GoOn, hideLoading, showLoading } from "./loading";

const field = (name: string) => screen.getByRole("textbox", { name });
/**
 * The async `act` also waits for updates that follow in a microtask, so the focus has moved before
 * the next line looks at it.
 */
const step = (change: () => void) => act(async () => change());

beforeEach(() => {
  renderWithModals(<input aria-label="Name" />, {
    [ModalName.ALERT]: MyAlertDialog,
    [ModalName.MY_INPUT_MODAL]: MyInputModal,
  });
  // Rendered second, because the overlay must come after the modals in the page.
  render(<GlobalLoading />);
  // Makes the field the element that the overlay finds as its opener, and to which the focus
  // should return.
  field("Name").focus();
});

test("an alert under the overlay waits for it, and then gives the focus back to the form", async () => {
  await step(showLoading);
  await step(() => showAlert({ message: "Refused" }));
  // Either key would close the alert if it got through. That the alert is still there afterwards
  // shows that the overlay held both.
  await userEvent.keyboard("{Enter}{Escape}");
  await step(hideLoading);
  expect(document.activeElement).toBe(screen.getByRole("alertdialog"));
  await userEvent.keyboard("{Enter}");
  expect(document.activeElement).toBe(field("Name"));
});

test("a dialog that opens under the overlay gets its field afterwards; its own request ends at the form", async () => {
  // Confirming the dialog starts a request of its own, so the overlay returns just as the dialog
  // is done.
  const onConfirm = vi.fn(showLoading);
  await step(showLoading);
  await step(() => modalManager.open(ModalName.MY_INPUT_MODAL, { title: "Rename", onConfirm }));
  await userEvent.keyboard("a{Enter}");
  await step(hideLoading);
  await userEvent.keyboard("b{Enter}");
  // A single call with "b" proves two things: the "a" typed under the overlay never reached the
  // field, and the first Enter did not submit.
  expect(onConfirm.mock.calls).toEqual([["b"]]);
  await step(hideLoading);
  expect(document.activeElement).toBe(field("Name"));
});

describe("an answer that takes long", () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
  /** Returns the function that ends the request. */
  function begin(goOn: GoOn | null = blockOrigin): () => void {
    let uncover = () => {};
    act(() => {
      uncover = coverWindow(goOn ?? undefined);
    });
    return () => act(uncover);
  }
  const freeButton = () => screen.queryByRole("button", { name: "Continue meanwhile" });

  test("frees the window on demand, but not the control that began the request", () => {
    const end = begin();
    // One second short of the ten, so the button must not be there yet; the next second brings it.
    wait(9);
    expect(freeButton()).toBeNull();
    wait(1);
    fireEvent.click(freeButton() as HTMLElement);
    expect(screen.queryByRole("progressbar")).toBeNull();
    expect(field("Name").inert).toBe(true);

    // This request sets the firm flag after the first was freed. Ending the first one now runs
    // only its `settle`, which unblocks the field.
    act(showLoading);
    end();
    expect(field("Name").inert).toBe(false);
    // The overlay of a later request stays.
    expect(screen.queryByRole("progressbar")).not.toBeNull();
    act(hideLoading);
  });

  test("does not free it from a payment that follows", () => {
    const end = begin();
    act(showLoading);
    // The first request is late after ten of these seconds, but the firm flag from `showLoading`
    // still rules out the button.
    wait(20);
    expect(freeButton()).toBeNull();
    end();
    expect(screen.queryByRole("progressbar")).not.toBeNull();
    act(hideLoading);
  });

  // Three covers are open at once. Ending the first and the third leaves one in the set, and the
  // overlay goes only when the set is empty.
  test("covers a form that is being saved to its end, whatever fetch ends before", () => {
    const endEarlierFetch = begin(null);
    const endSave = begin();
    const endLaterFetch = begin(null);
    endEarlierFetch();
    endLaterFetch();
    expect(screen.queryByRole("progressbar")).not.toBeNull();
    endSave();
    expect(screen.queryByRole("progressbar")).toBeNull();
  });
});
