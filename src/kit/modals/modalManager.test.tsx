/*
 * Runs the modal manager together with the host that draws its stack, and checks order, mounting,
 * logging and failure. The tests open modals by name inside `act`, then read the result from the
 * text fields on the page or from the manager itself. Text typed into an uncontrolled field serves
 * as the probe for state: it survives only as long as the modal stays mounted.
 */
import { act, render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeEach, expect, test, vi } from "vitest";
import { ModalHost } from "./ModalHost";
import { ModalName } from "./ModalName";
import { modalManager } from "./modalManager";

// No feature contributes these names, so the test can choose their properties.
const { STAMP_POPUP: LOWER, REWARD_DETAIL: UPPER, QR_CODE_POPUP: UNKNOWN } = ModalName;
const Form = ({ name, label = name }: { name: string; label?: string }) => <input aria-label={label} />;
/**
 * Lists the fields in document order, which is the order of the stack. A query by role skips what
 * is hidden, so a hidden modal is missing here though it is still mounted.
 */
const labels = () => screen.queryAllByRole("textbox").map((field) => field.getAttribute("aria-label"));

beforeEach(() => {
  // The manager is one object for all tests, so modals left open by the previous one must go
  // first.
  modalManager.closeAll();
  modalManager.setup({ [LOWER]: Form, [UPPER]: Form });
  render(<ModalHost />);
});

test("opened again, a modal keeps its place and its state; closed and opened in one turn, it starts afresh", async () => {
  act(() => {
    for (const name of [LOWER, UPPER, UNKNOWN]) modalManager.open(name);
  });
  await userEvent.type(screen.getByLabelText(LOWER), "typed");

  act(() => modalManager.open(LOWER, { label: "again" }));
  expect(labels()).toEqual(["again", UPPER]);
  expect(screen.queryByDisplayValue("typed")).not.toBeNull();

  // Both changes reach React as one render. Only the new `instance`, used as the key, makes it
  // mount the modal anew instead of keeping the typed text.
  act(() => {
    modalManager.close(LOWER);
    modalManager.open(LOWER);
  });
  expect(labels()).toEqual([UPPER, LOWER]);
  expect(screen.queryByDisplayValue("typed")).toBeNull();
});

test("a modal counts as showing after the one above it has closed", () => {
  act(() => {
    modalManager.open(LOWER);
    modalManager.open(UPPER);
    modalManager.close(UPPER);
  });
  expect(modalManager.isShowingModal()).toBe(true);
});

test("what a modal is opened with never reaches the log", () => {
  const debug = vi.spyOn(console, "debug");
  act(() => modalManager.open(LOWER, { pinDigest: "secret" }));
  expect(JSON.stringify(debug.mock.calls)).toContain(LOWER);
  expect(JSON.stringify(debug.mock.calls)).not.toContain("secret");
});

test("a modal that cannot be drawn takes no other one with it", async () => {
  vi.spyOn(console, "error").mockReturnValue();
  const Broken = () => {
    throw new Error("Cannot draw");
  };
  modalManager.setup({ [LOWER]: Form, [UPPER]: Broken });
  act(() => modalManager.open(LOWER));
  await userEvent.type(screen.getByLabelText(LOWER), "typed");

  act(() => modalManager.open(UPPER));
  expect(modalManager.isOpen(UPPER)).toBe(false);
  expect(screen.queryByDisplayValue("typed")).not.toBeNull();
});

test("a hidden modal keeps its state, and the one under it becomes the current one", async () => {
  const Lower = () => null;
  // `setup` replaces the whole set of components, so LOWER has none until `register` adds it.
  modalManager.setup({ [UPPER]: Form }, { props: { label: "shared", size: 1 } });
  modalManager.register(LOWER, Lower);
  act(() => {
    modalManager.open(LOWER, { label: "own" });
    modalManager.open(UPPER);
  });
  await userEvent.type(screen.getByLabelText(UPPER), "typed");

  act(() => modalManager.hide(UPPER));
  expect(labels()).toEqual([]);
  expect(modalManager.getCurrentModal()).toBe(Lower);
  // `label` comes from the opened modal and overrides "shared", while `size` is left from the
  // defaults.
  expect(modalManager.getCurrentModalProps()).toEqual({ label: "own", size: 1 });
  act(() => modalManager.close(LOWER));
  expect(modalManager.isShowingModal()).toBe(false);

  act(() => modalManager.open(UPPER));
  expect(screen.getByRole<HTMLInputElement>("textbox").value).toBe("typed");

  // `cleanup` drops the hidden modal and the components, so the last `open` finds nothing to show.
  act(() => {
    modalManager.hide(UPPER);
    modalManager.cleanup();
    modalManager.open(UPPER);
  });
  expect(modalManager.getStack()).toEqual([]);
});
