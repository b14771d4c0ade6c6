import { act, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { translator } from "@/locales/translator";
import { GlobalLoading } from "./GlobalLoading";
import { hideLoading, showLoading } from "./loading";
import { ToastHost } from "./ToastHost";
import { hideToast, showErrorToast, showFailure, showSuccessToast, withdrawFailure } from "./toasts";

beforeEach(() => {
  hideToast();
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
  act(showLoading);
  await userEvent.keyboard("b{Shift>}{Tab}{/Shift}c");
  expect(screen.getByRole("progressbar")).toBeDefined();

  act(hideLoading);
  await userEvent.keyboard("d");
  expect(screen.queryByRole("progressbar")).toBeNull();
  expect(field.value).toBe("ad");
});

test("a new toast replaces the shown one and gets its whole time", () => {
  vi.useFakeTimers();
  render(<ToastHost />);
  act(() => showSuccessToast("Saved"));
  act(() => vi.advanceTimersByTime(1500));
  expect(screen.getByRole("status").textContent).toBe("Saved");

  act(() => showErrorToast("Not sent"));
  expect(screen.queryByText("Saved")).toBeNull();
  act(() => vi.advanceTimersByTime(3999));
  expect(screen.getByRole("alert").textContent).toBe("Not sent");
  act(() => vi.advanceTimersByTime(1));
  expect(screen.queryByRole("alert")).toBeNull();
});

test.each([undefined, "  ", translator.t("error_app_network_error")])("the error %j shows no toast", (text) => {
  render(<ToastHost />);
  act(() => showErrorToast(text));
  expect(screen.queryByRole("alert")).toBeNull();
});

test("the toast of a failure goes with the next try of the same action, and with no other", () => {
  render(<ToastHost />);
  act(() => showFailure("signIn", "Wrong password"));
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
  expect([screen.getAllByText("Not now.").length, screen.getAllByRole("alert").length]).toEqual([2, 1]);

  // When the toast goes, the page's text does not become an alert.
  act(hideToast);
  rerender(page("Not now."));
  expect(screen.queryByRole("alert")).toBeNull();
  rerender(page("A name is missing."));
  expect(screen.getByRole("alert").textContent).toBe("A name is missing.");
});
