/*
 * Tests the order of the verifiable countries, the multiple choice and both phone fields. The
 * component tests work through keyboard, pointer and clipboard, and check what the callbacks
 * receive and where the focus ends.
 */
import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import { expect, test, vi } from "vitest";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { ChooseCountryModal } from "./ChooseCountryModal";
import { listVerifiableCountries } from "./listCountries";
import { MyPhoneInput } from "./MyPhoneInput";
import { MyPhoneOrEmailInput } from "./MyPhoneOrEmailInput";

// Vitest hoists this above the imports, so the components already load with the mocked guard.
vi.mock("@/kit/buttons/usePressGuard");

const modals = { [ModalName.CHOOSE_COUNTRY_MODAL]: ChooseCountryModal };

// The table itself begins VN US KR JP, and the person's country moves to the front. The profile
// wins over the language, as the first row shows. CN is not in the list, so nothing moves, and the
// language ko is not consulted in its place.
test.each([
  ["KR", "en", "KR VN US JP"],
  [undefined, "ko", "KR VN US JP"],
  [undefined, "unknown", "US VN KR JP"],
  ["CN", "ko", "VN US KR JP"],
])("with the country %s and the language %s the verifiable countries begin %s", (country, language, first) => {
  const codes = listVerifiableCountries(country, language).map(({ code }) => code);
  expect(codes.slice(0, 4).join(" ")).toBe(first);
});

test("the row for all countries is ticked only when every listed one is, and then chooses just those", async () => {
  const callback = vi.fn();
  renderWithModals(null, modals);
  act(() =>
    modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, { multiSelect: true, global: true, code: ["KR"], callback }),
  );
  // Nothing is clicked first, because the search field takes the focus when the modal opens.
  await userEvent.keyboard("viet");
  await userEvent.click(screen.getByRole("checkbox", { name: "All", checked: false }));
  // The two are the row for all countries and Vietnam, the one row left by the search.
  expect(screen.getAllByRole("checkbox", { checked: true })).toHaveLength(2);
  await userEvent.click(screen.getByRole("button", { name: "Apply" }));
  // One call with one argument, the list of codes. KR was selected at the start but is replaced.
  expect(callback.mock.calls).toEqual([[["VN"]]]);
});

test("a phone field groups what is typed, reports digits at once, and takes another country by keyboard", async () => {
  const [onTextChanged, onPhoneCodeChanged] = [vi.fn(), vi.fn()];
  renderWithModals(<MyPhoneInput label="Phone" phoneCode="82" {...{ onTextChanged, onPhoneCodeChanged }} />, modals);
  const field = screen.getByLabelText<HTMLInputElement>("Phone");
  // The caret goes back three places, in front of 678, so 2345 lands in the middle: 0101, 2345 and
  // 678 make 01012345678.
  await userEvent.type(field, "0101678{ArrowLeft}{ArrowLeft}{ArrowLeft}2345");
  expect(field.value).toBe("010-1234-5678");
  expect(onTextChanged).toHaveBeenLastCalledWith("01012345678");
  expect(onPhoneCodeChanged).toHaveBeenLastCalledWith("+82");

  // Shift and Tab lead back to the dial code button, and Enter opens the chooser. The arrow keys
  // then walk from the search field into the rows that match +8.
  await userEvent.keyboard("{Shift>}{Tab}{/Shift}{Enter}+8{ArrowDown}{ArrowDown}{Enter}");
  expect(onPhoneCodeChanged).not.toHaveBeenLastCalledWith("+82");
  // The field had the focus when the chooser opened, so it gets it back.
  expect(document.activeElement).toBe(field);

  // Enter chooses nothing while several countries are listed, and the only one at once.
  await userEvent.keyboard("{Shift>}{Tab}{/Shift}{Enter}+8{Enter}4{Enter}");
  expect(onPhoneCodeChanged).toHaveBeenLastCalledWith("+84");
  expect(document.activeElement).toBe(field);
});

// The field starts with dial code 1. The third number has no plus sign, so it is pasted as a
// national one and the country stays. The last is written in Arabic-Indic digits.
test.each([
  ["+82 1020000001", "+82", "1020000001"],
  [" (+84) 91-200-0004\n", "+84", "912000004"],
  ["202 555 0105", "+1", "2025550105"],
  ["+٨٢ ١٠٢٠٠٠٠٠٠١", "+82", "1020000001"],
])("pasting %j into a phone field gives %s and %s", async (pasted, dialCode, digits) => {
  const [onTextChanged, onPhoneCodeChanged] = [vi.fn(), vi.fn()];
  renderWithModals(<MyPhoneInput label="Phone" phoneCode="1" {...{ onTextChanged, onPhoneCodeChanged }} />);
  await userEvent.click(screen.getByLabelText("Phone"));
  await userEvent.paste(pasted);
  expect(onPhoneCodeChanged).toHaveBeenLastCalledWith(dialCode);
  expect(onTextChanged).toHaveBeenLastCalledWith(digits);
});

// A single letter hides the dial code, and deleting it leaves "12", which could be a phone number
// again.
test("the dial code gives way to a mail address", async () => {
  renderWithModals(<MyPhoneOrEmailInput label="Account" phoneCode="+82" />);
  await userEvent.type(screen.getByLabelText("Account"), "12a");
  expect(screen.queryByText("(+82)")).toBeNull();
  await userEvent.keyboard("{Backspace}");
  expect(screen.queryByText("(+82)")).not.toBeNull();
});
