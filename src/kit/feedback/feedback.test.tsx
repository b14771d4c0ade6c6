/*
 * Tests the overlay, the toasts and the error text of a form together, as a user with a keyboard
 * or a screen reader meets them. Toasts and loading state live in stores outside React, so they
 * can be changed before anything is rendered and survive from one test to the next. Timed tests
 * use fake timers and step to just before and exactly at the end of a toast.
 */
import { act, fireEvent, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { translator } from "@/locales/translator";
import { GlobalLoading } from "./GlobalLoading";
import { hideLoading, showLoading } from "./loading";
import { ToastHost } from "./ToastHost";
import { hideToast, showErrorToast, showFailure, showSuccessToast, withdrawFailure } from "./toasts";

beforeEach(() => {
  // Clears a toast left by the test before. One call removes one toast, so a waiting one would
  // appear instead.
  hideToast();
  // `showErrorToast` logs every text it gets, which would fill the test output.
  vi.spyOn(console, "error").mockImplementation(() => undefined);
});
afterEach(() => vi.useRealTimers());

test("the overlay keeps the keyboard from the form beneath, and gives it back after one hideLoading", async () => {
  render(
    <>
      <input aria-label="Name" />
      <GlobalLoading />
    </>,
  );
  const field = screen.getByLabelText<HTMLInputElement>("Name");
  await userEvent.type(field, "a");

  act(showLoading);
  // The second call sets the same flag again; calls are not counted, so one `hideLoading` is
  // enough.
  act(showLoading);
  await userEvent.keyboard("b{Shift>}{Tab}{/Shift}c");
  expect(screen.getByRole("progressbar")).toBeDefined();

  act(hideLoading);
  await userEvent.keyboard("d");
  expect(screen.queryByRole("progressbar")).toBeNull();
  // The "b" and "c" typed under the overlay are lost, while the "d" shows that the field has the
  // focus again.
  expect(field.value).toBe("ad");
});

test("a new toast replaces the shown one and gets its whole time", () => {
  vi.useFakeTimers();
  render(<ToastHost />);
  act(() => showSuccessToast("Saved"));
  // The success toast has 500 ms left of its 2000. If its timer went on, it would remove the next
  // toast far too early.
  act(() => vi.advanceTimersByTime(1500));
  expect(screen.getByRole("status").textContent).toBe("Saved");

  act(() => showErrorToast("Not sent"));
  expect(screen.queryByText("Saved")).toBeNull();
  act(() => vi.advanceTimersByTime(3999));
  expect(screen.getByRole("alert").textContent).toBe("Not sent");
  act(() => vi.advanceTimersByTime(1));
  expect(screen.queryByRole("alert")).toBeNull();
});

test("toasts that are meant to stay wait until somebody looks at the window, and then come one after the other", () => {
  vi.useFakeTimers();
  const hasFocus = vi.spyOn(document, "hasFocus").mockReturnValue(false);
  // Changes both what `document.hasFocus` answers and the event that announces it, so that the two
  // agree.
  const turnTo = (isFocused: boolean) => {
    hasFocus.mockReturnValue(isFocused);
    fireEvent(window, new Event(isFocused ? "focus" : "blur"));
  };
  const wait = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
  render(<ToastHost />);
  act(() => showErrorToast("Not saved", 10_000, "save"));
  act(() => showErrorToast("Not added: a", 10_000, "add"));
  // Takes the place of the earlier "add" toast, which is dropped and not queued. Only the "save"
  // toast remains waiting.
  act(() => showErrorToast("Not added: a, b", 10_000, "add"));
  // Far longer than the ten seconds, yet nothing expires, because no timer runs without focus.
  wait(60);
  const unread = screen.getByText("Not added: a, b");

  turnTo(true);
  wait(9);
  turnTo(false);
  // Coming back restarts the ten seconds. The 9 seconds before do not count, so 9 more still leave
  // the toast in place.
  turnTo(true);
  wait(9);
  // Screen readers read only a new alert.
  expect(screen.getByRole("alert")).not.toBe(unread);
  expect(screen.getByRole("alert").textContent).toBe("Not added: a, b");
  wait(1);
  expect(screen.getByRole("alert").textContent).toBe("Not saved");
  // The toast that was replaced gets its full ten seconds too.
  wait(10);
  expect(screen.queryByRole("alert")).toBeNull();
});

// The first two texts have nothing to show, and the third is one that the connection badge already
// covers.
test.each([undefined, "  ", translator.t("error_app_network_error")])("the error %j shows no toast", (text) => {
  render(<ToastHost />);
  act(() => showErrorToast(text));
  expect(screen.queryByRole("alert")).toBeNull();
});

test("the toast of a failure goes with the next try of the same action, and with no other", () => {
  render(<ToastHost />);
  act(() => showFailure("signIn", "Wrong password"));
  // The name matches neither the shown toast nor a waiting one, so this changes nothing.
  act(() => withdrawFailure("rename"));
  expect(screen.getByRole("alert").textContent).toBe("Wrong password");
  act(() => withdrawFailure("signIn"));
  expect(screen.queryByRole("alert")).toBeNull();
});

test("a screen reader hears a failure once, though a form and a toast both show it", () => {
  const page = (failure: string) => (
    <>
      <MyErrorText errorMessage={failure} />
      <ToastHost />
    </>
  );
  act(() => showErrorToast("Not now."));
  const { rerender } = render(page("Not now."));
  // The text is in the page twice, but only one of the two elements has the alert role.
  expect([screen.getAllByText("Not now.").length, screen.getAllByRole("alert").length]).toEqual([2, 1]);

  // When the toast goes, the page's text does not become an alert.
  act(hideToast);
  rerender(page("Not now."));
  expect(screen.queryByRole("alert")).toBeNull();
  rerender(page("A name is missing."));
  expect(screen.getByRole("alert").textContent).toBe("A name is missing.");
});
