/*
 * Tests the inputs from outside: keys, clicks and changes go in, and the shown text, roles and
 * handler calls are read back. The number tests go through `Owner`, which returns each reported
 * text as `value`, so they cover the whole round between field and owner.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { useState } from "react";
import { expect, onTestFinished, test, vi } from "vitest";
import { MyCheckbox } from "./MyCheckbox";
import { MySearchInput, SearchAction } from "./MySearchInput";
import { MySwitch } from "./MySwitch";
import { MyTextInput, type MyTextInputProperties } from "./MyTextInput";

/**
 * Stands in for a form that accepts every report. The `output` element has the implicit role
 * "status", by which `shownAndHeld` finds the held value.
 */
function Owner(field: MyTextInputProperties) {
  const [value, setValue] = useState("");
  return (
    <>
      <MyTextInput label="Field" value={value} onTextChanged={setValue} {...field} />
      <output>{value}</output>
    </>
  );
}

const field = () => screen.getByLabelText<HTMLInputElement>("Field");
const shownAndHeld = () => [field().value, screen.getByRole("status").textContent];

// In "1234{Home}{ArrowRight}{Delete}{Delete}", the first Delete hits the comma of 1,234, which
// comes back, so only the caret moves on. The second removes the 2 and leaves 134. In
// "1.23{ArrowLeft}{ArrowLeft}98", the 9 makes 1.923, cut to 1.92, and the 8 after it makes 1.982,
// cut to 1.98.
test.each([
  [0, "5000", "5,000", "5000"],
  [0, "1234567890", "999,999,999", "999999999"],
  [0, "7{Backspace}", "0", "0"],
  [0, "1.5", "15", "15"],
  [2, "12.", "12.", "12"],
  [2, "1234.0", "1,234.0", "1234"],
  [2, "1.05", "1.05", "1.05"],
  [2, "1.500", "1.50", "1.5"],
  [2, "12.345", "12.34", "12.34"],
  [2, "1.0.x5", "1.05", "1.05"],
  [2, "999999999.5", "999,999,999", "999999999"],
  [2, "12.{Tab}", "12", "12"],
  // The caret stays between the same digits while the commas move.
  [0, "123{ArrowLeft}{ArrowLeft}987", "198,723", "198723"],
  [0, "1234{ArrowLeft}{Backspace}9", "1,294", "1294"],
  [0, "1234{Home}{ArrowRight}{Delete}{Delete}", "134", "134"],
  [2, "123.45{ArrowLeft}{ArrowLeft}{ArrowLeft}67", "12,367.45", "12367.45"],
  [2, "1.23{ArrowLeft}{ArrowLeft}98", "1.98", "1.98"],
])("an amount with %i decimals, typed %j, shows %j and holds %j", async (decimalScale, keys, shown, held) => {
  renderWithModals(<Owner onlyNumber isFormatNumber decimalScale={decimalScale} />);
  await userEvent.type(field(), keys);
  expect(shownAndHeld()).toEqual([shown, held]);
});

// The leading zero stays, because without `isFormatNumber` the digits are reported as text and not
// as an amount.
test("a digits field takes Arabic, Persian and full-width digits", async () => {
  renderWithModals(<Owner onlyNumber />);
  await userEvent.type(field(), "٠١۲３4");
  expect(shownAndHeld()).toEqual(["01234", "01234"]);
});

test("a digits field refuses a letter without moving the caret, and can be cleared", async () => {
  renderWithModals(<Owner onlyNumber />);
  // The caret stands between 1 and 3 when the letter is refused. Had it jumped to the end, the 2
  // would give 132.
  await userEvent.type(field(), "13{ArrowLeft}a2");
  expect(shownAndHeld()).toEqual(["123", "123"]);
  await userEvent.click(screen.getByRole("button", { name: "Clear text" }));
  expect(shownAndHeld()).toEqual(["", ""]);
});

test("a password is masked until the eye is pressed; the Enter of an input method does not submit it", async () => {
  const onSubmitEditing = vi.fn();
  renderWithModals(<Owner passwordVisibility onSubmitEditing={onSubmitEditing} />);
  await userEvent.type(field(), "secret");
  expect(field().type).toBe("password");
  // Finds the eye without a name, so it must be the only button here: `getByRole` throws when
  // several match.
  await userEvent.click(screen.getByRole("button"));
  expect(field().type).toBe("text");
  // This Enter must not count. The plain one after it must, which makes exactly one call.
  fireEvent.keyDown(field(), { key: "Enter", isComposing: true });
  await userEvent.keyboard("{Enter}");
  expect(onSubmitEditing).toHaveBeenCalledOnce();
});

// `isOn` stays fixed and the mock changes nothing, so a switch that flipped by itself would end up
// unchecked. The exact list of calls also rules out a second report from the click on the label.
test("a switch reports the opposite of its state and stays as its owner has it", async () => {
  const onToggle = vi.fn();
  renderWithModals(<MySwitch label="Sound" isOn onToggle={onToggle} />);
  await userEvent.click(screen.getByText("Sound"));
  expect(onToggle.mock.calls).toEqual([[false]]);
  expect(screen.queryByRole("switch", { checked: true })).not.toBeNull();
});

test("a search bar reports the last text of a burst, and nothing once it is gone", () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const onTextChange = vi.fn();
  const { unmount } = renderWithModals(<MySearchInput onTextChange={onTextChange} />);
  // "a" is replaced one millisecond before its 2000 are over, so it is never reported. "ab" and
  // the blank get their full time, and "late" still waits at the unmount.
  for (const [value, pause] of [
    ["a", 1999],
    ["ab", 2000],
    [" ", 2000],
    ["late", 0],
  ] as const) {
    fireEvent.change(screen.getByRole("searchbox"), { target: { value } });
    act(() => vi.advanceTimersByTime(pause));
  }
  unmount();
  // Would fire a timer that outlived the unmount, and so bring "late" into the calls.
  vi.runAllTimers();
  expect(onTextChange.mock.calls).toEqual([
    ["ab", SearchAction.TEXT_CHANGE],
    [" ", SearchAction.EMPTY],
  ]);
});

// An emoji is part of the text that is read, while an address as icon adds none.
test.each([
  ["🍎", "🍎Apples"],
  ["https://example.com/apple.png", "Apples"],
])("a check box with the icon %s reads %s", (leftIcon, shown) => {
  renderWithModals(<MyCheckbox leftIcon={leftIcon} leftText="Apples" />);
  expect(screen.getByRole("checkbox").textContent).toBe(shown);
});
