/*
 * The tests operate the PIN modals and the settings cells by keyboard, paste and click, and
 * compare the outcome with what the test service holds. Faults are arranged through
 * `client.steer`, which can lose a request before or after the service has acted on it. A PIN set
 * directly through `AuthService` plays the part of another device. The IndexedDB substitute is
 * imported first, so that it is in place before modules that may use the database are loaded.
 */
import "fake-indexeddb/auto";
import { daniel } from "@local/service/sample/samplePeople";
import { act, screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { setUpClientSession } from "@tests/support/clientSession";
import { renderWithModals } from "@tests/support/renderWithModals";
import { beforeEach, expect, test, vi } from "vitest";
import { hashPassword } from "@/formats/digest";
import { PinCodeScreenType } from "@/foundation/constants/PinCodeScreenType";
import { readState, rootReducer } from "@/foundation/state/appStore";
import { getSalt } from "@/foundation/storage/session";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { profileSlice, selectOwnProfile } from "@/people/profile/profileSlice";
import { syncUserProfile } from "@/people/profile/syncUserProfile";
import { PinCodeCells } from "@/people/settings/PinCodeCells";
import { AuthService } from "@/services/api/AuthService";
import { PinCodeForgetVerifyModal } from "./PinCodeForgetVerifyModal";
import { PinCodeModal } from "./PinCodeModal";

// `selectOwnProfile` reads from this slice, so it has to be part of the store before the tests
// run.
rootReducer.inject(profileSlice);

const client = setUpClientSession();
const MODALS = {
  [ModalName.SETTING_PIN_CODE_MODAL]: PinCodeModal,
  [ModalName.CLIENT_PINCODE_SETUP_MODAL]: PinCodeModal,
  [ModalName.CLIENT_PINCODE_FORGET_VERIFY_MODAL]: PinCodeForgetVerifyModal,
};

/**
 * Built like the digest in `PinCodeScreen`, so both agree for the same digits. The salt is read at
 * each call because the sign-in happens only in `beforeEach`.
 */
const digestOf = (digits: string) => hashPassword(digits, getSalt() ?? "");
/**
 * Goes past `pinCodeSetUp`, so the profile in the store does not learn of the PIN.
 */
const setPinElsewhere = (digits: string) => AuthService.pinCodeSetup({ pincode: digestOf(digits) });
const field = () => screen.getByLabelText<HTMLInputElement>("PIN code");
/**
 * Types into whatever has the focus. This relies on the screen, which focuses the field at first
 * and the button after the sixth digit, where Enter submits.
 */
const enter = (digits: string) => userEvent.keyboard(`${digits}{Enter}`);

function ask(screenType: PinCodeScreenType, more = {}) {
  renderWithModals(null, MODALS);
  act(() => modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, { screenType, ...more }));
}

beforeEach(() => client.signIn(daniel.id));

test("the field takes six plain digits from whatever is pasted, and hides them", async () => {
  ask(PinCodeScreenType.TYPE_SETUP);
  // Full-width digits are turned into plain ones, while letters, spaces and the hyphen are
  // dropped, which leaves 1234.
  await userEvent.paste("PIN: １２ 3-4x");
  expect(field().value).toBe("1234");
  expect(screen.getByRole("dialog").textContent).toContain("••••|");
  expect(screen.getByRole("button", { name: "OK" })).toHaveProperty("disabled", true);

  // Only two of these four digits still fit: 1234 becomes 123456. Backspace on the button then
  // leaves 12345, which the last expectation sees once the digits are shown.
  await userEvent.paste("5678");
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "OK" }));
  await userEvent.keyboard("{Backspace}");
  expect(document.activeElement).toBe(field());
  await userEvent.click(screen.getByRole("button", { name: "Show password" }));
  expect(screen.getByRole("dialog").textContent).toContain("12345|");
});

test("a change that got no answer stays at the new PIN, and keeps the present one", async () => {
  await setPinElsewhere("111111");
  ask(PinCodeScreenType.TYPE_CHANGE);
  // The request is lost before the service acts, so 111111 still applies. The check in `store`
  // therefore finds that 222222 is not set, and the failure is shown.
  client.steer.drop("pincode/change");
  await enter("111111");
  await enter("222222");
  await screen.findByRole("alert");
  screen.getByText("Enter a new PIN code.");

  // The present PIN is not typed again: the open step still holds its digest and sends it a second
  // time.
  await enter("222222");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  expect(await AuthService.pinCodeValidate({ pincode: digestOf("222222") })).toBe(true);
});

test("a PIN that was set although the answer was lost counts as set, at the latest at the next try", async () => {
  ask(PinCodeScreenType.TYPE_SETUP);
  // The service has stored the PIN here, so the check after the lost answer confirms it and the
  // modal closes as after a normal success.
  client.steer.drop("pincode/setup", { afterActing: true });
  await enter("111111");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  expect(readState(selectOwnProfile).has_set_pincode).toBe(true);

  act(() => modalManager.open(ModalName.CLIENT_PINCODE_SETUP_MODAL, { screenType: PinCodeScreenType.TYPE_CHANGE }));
  client.steer.drop("pincode/change", { afterActing: true });
  // The check is lost as well, so the first try has to end in an alert although 222222 is already
  // set. The second try still sends 111111 as the old PIN, which no longer applies, and succeeds
  // only because `store` remembers 222222 as unconfirmed and checks it again.
  client.steer.drop("pincode/validate");
  await enter("111111");
  await enter("222222");
  await screen.findByRole("alert");
  await enter("222222");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
});

test("digits that were a guess do not become the new PIN, and unlock nothing", async () => {
  await setPinElsewhere("111111");
  const callback = vi.fn();
  ask(PinCodeScreenType.TYPE_VALIDATE, { callback });
  // Six digits are typed but not submitted. They must not turn up in the field of the recovery
  // step.
  await userEvent.keyboard("999999");
  await userEvent.click(screen.getByRole("button", { name: "Forgot your PIN code?" }));
  await userEvent.keyboard("wrong{Enter}");
  await screen.findByText("The password is incorrect.");
  await userEvent.clear(screen.getByPlaceholderText("Enter password"));
  await userEvent.keyboard(`${daniel.password}{Enter}`);
  await screen.findByRole("dialog", { name: "Forgot your PIN code?" });
  expect(field().value).toBe("");

  // Keys go to the focused element, so typing has to wait until the new field has the focus.
  await waitFor(() => expect(document.activeElement).toBe(field()));
  await enter("333333");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  // The last request is taken because `setPinElsewhere` has used the same operation before.
  expect(client.steer.requests("pincode/setup").at(-1)?.body).toEqual({ pincode: digestOf("333333") });
  expect(readState(selectOwnProfile).has_set_pincode).toBe(true);
  expect(callback).not.toHaveBeenCalled();
});

test("an old profile without a PIN offers no set-up, neither while the fresh one is awaited nor when it fails", async () => {
  // Loads a profile that has no PIN yet. The PIN set afterwards makes this stored profile out of
  // date.
  await syncUserProfile();
  await setPinElsewhere("111111");
  client.steer.drop("account/profile", { times: Number.POSITIVE_INFINITY });
  renderWithModals(<PinCodeCells />);
  expect(screen.queryByRole("button")).toBeNull();
  await screen.findByRole("alert");
  expect(screen.queryByText("Set pin code")).toBeNull();

  client.steer.clearFaults();
  await userEvent.click(screen.getByRole("button"));
  await screen.findByText("Change PIN Code");
});

test("after the refusal of a second PIN, a change is offered instead", async () => {
  renderWithModals(<PinCodeCells />, MODALS);
  await userEvent.click(await screen.findByText("Set pin code"));
  // The PIN appears while the set-up modal is already open, so the service refuses the second one.
  // `pinCodeSetUp` then loads the profile again, and that changes the offer in the cells.
  await setPinElsewhere("111111");
  await enter("222222");
  await screen.findByText("Change PIN Code");
});
