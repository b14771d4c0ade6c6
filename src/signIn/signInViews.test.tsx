/** Tests the forms that cannot be reached in the app yet. Login and recovery are tested in the whole app. */
import "fake-indexeddb/auto";
import { linh, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { screen, waitFor } from "@testing-library/react";
import { userEvent } from "@testing-library/user-event";
import { renderWithModals } from "@tests/support/renderWithModals";
import type { ReactNode } from "react";
import { Provider } from "react-redux";
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from "vitest";
import { Gender } from "@/database/records/Gender";
import { beginSession } from "@/database/session/session";
import { directToLocalService } from "@/foundation/config";
import { initPlatformInfo } from "@/foundation/platformInfo";
import { appStore } from "@/foundation/state/appStore";
import { getUid, setTempToken } from "@/foundation/storage/session";
import { MyActionSheet } from "@/kit/dialogs/MyActionSheet";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { goToMain, navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { DatePickerMode } from "@/pickers/DatePickerMode";
import { AuthService } from "@/services/api/AuthService";
import { OtpPurpose } from "@/services/api/auth/OtpPurpose";
import type { LoginResponse } from "@/services/api/auth/signInOperations";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { LOGIN } from "@/services/session/actions";
import { clearSession } from "@/services/session/clearSession";
import { session } from "@/services/session/feature";
import { ConfirmPasswordModal } from "./confirmation/ConfirmPasswordModal";
import { toRecoveryTarget } from "./recovery/ForgotPasswordScreen";
import { ResetPasswordScreen } from "./recovery/ResetPasswordScreen";
import { RegisterScreen } from "./registration/RegisterScreen";

// Keeps the real functions and only records their calls, so the tests can read where the app
// wanted to go.
vi.mock("@/kit/navigation/navigation", { spy: true });

let service: LocalService;
/**
 * Collects what the service prints, which includes its text messages. The last six characters of
 * the newest line are the verification code.
 */
const textMessages: string[] = [];

beforeAll(async () => {
  // The service has to run before its address can be handed to the app.
  service = await startService({ sampleChats: false, print: (line) => textMessages.push(line) });
  directToLocalService(service.url);
  initPlatformInfo("1.0.0");
  session.install?.();
});
// Forgets recorded calls, so that a navigation of one test cannot satisfy the next.
beforeEach(() => void vi.clearAllMocks());
// The store and the session are shared by the tests, so each one ends signed out.
afterEach(clearSession);
afterAll(() => service.close());

const withStore = (view: ReactNode) => <Provider store={appStore}>{view}</Provider>;
/**
 * What the app has really sent to a path, as the service received it.
 */
const bodiesOf = (path: string) => service.steer.requests(path).map(({ body }) => body);
const press = (name: string) => userEvent.click(screen.getByRole("button", { name }));

/**
 * Clearing also focuses the field, and the paste goes to whatever has the focus. The field keeps
 * it afterwards, which is why the tests can press Enter right after filling.
 */
async function fill(label: RegExp, text: string): Promise<void> {
  await userEvent.clear(screen.getByLabelText(label));
  await userEvent.paste(text);
}

/** Does what the screen for the verification code would do with the code of the last text message. */
const sendCode = (path: string, request: object) =>
  createApiClient(ServiceName.AUTH).forRecord<object, LoginResponse>(path)({
    ...request,
    device_id: "phone",
    token: textMessages.at(-1)?.slice(-6),
  });

async function expectToSignIn(phone: string, password: string): Promise<void> {
  // A session that is still open would prove nothing about the password.
  await clearSession();
  // An earlier call would let the wait below pass at once.
  vi.mocked(goToMain).mockClear();
  appStore.dispatch(LOGIN({ phone, password }));
  await waitFor(() => expect(goToMain).toHaveBeenCalled());
}

it("registers a number once the form is right and the service takes it", async () => {
  const params = { phoneCode: mina.dialCode, phoneNumber: mina.nationalNumber };
  renderWithModals(withStore(<RegisterScreen route={{ key: "", name: RouteName.REGISTER, params }} />));
  // Too short for a phone number, to bring up the problem that is looked for below.
  await fill(/^Phone/, "12");
  await fill(/^Name/, "Sora");
  // Heard with the field, whenever that gets the focus.
  await screen.findByRole("textbox", { name: /^Phone/, description: "This is not a valid phone number." });
  await fill(/^Phone/, mina.nationalNumber);
  await fill(/^Password/, "too-plain");
  // Both fields hold the same text, so the rule for a new password is the only one broken.
  await fill(/^Confirm Password/, "too-plain");
  await fill(/^Referral/, "ab12cd");
  await press("Join");
  expect((await screen.findByRole("alert")).textContent).toContain("At least 8 characters");

  // Only the password changes, yet the confirmation must now report that the two differ.
  await fill(/^Password/, "Strong#2026");
  await waitFor(() => expect(screen.getByRole("alert").textContent).toMatch(/match/));
  // None of the attempts with a problem has reached the service.
  expect(bodiesOf("register")).toEqual([]);

  await fill(/^Confirm Password/, "Strong#2026");
  // Sent from the keyboard, as the confirmation still has the focus.
  await userEvent.keyboard("{Enter}");
  await screen.findByText("This phone number is already registered.");
  // The exact comparison also shows that neither the name nor the password is part of the first
  // call. The number arrives without its plus, and the referral code in capitals.
  expect(bodiesOf("register")).toEqual([{ account: mina.phone.slice(1), refer_code: "AB12CD" }]);

  // A number that nobody has yet; the other fields keep their values after the refusal.
  await fill(/^Phone/, "1055557777");
  await userEvent.keyboard("{Enter}");
  await waitFor(() => expect(navigate).toHaveBeenCalledWith(RouteName.VERIFY_OTP, expect.anything()));
  // The second argument holds the route's parameters, which the code screen would receive.
  const codeStep = vi.mocked(navigate<RouteName.VERIFY_OTP>).mock.lastCall?.[1];
  await sendCode("register/validate", { ...codeStep?.payload.request });
  // Signing in with the typed password proves that the digest in the request was made with the
  // right salt.
  await expectToSignIn("+821055557777", "Strong#2026");
});

it("hands a date of birth and a gender to the code step, and not to the first call", async () => {
  const params = { phoneCode: "+82", phoneNumber: "1055558888" };
  renderWithModals(withStore(<RegisterScreen route={{ key: "", name: RouteName.REGISTER, params }} />), {
    [ModalName.MY_ACTION_SHEET]: MyActionSheet,
    // Stands in for the calendar with a button that picks a fixed date. The mode is checked
    // because only the calendar's handler takes a date in this form.
    [ModalName.MY_CALENDAR_PICKER]: (picker) => (
      <button
        type="button"
        onClick={() => picker.mode === DatePickerMode.calendar && picker.onTimePickerChange?.("1990-05-17")}
      >
        Pick
      </button>
    ),
  });
  await fill(/^Name/, "Sora");
  await fill(/^Password/, "Strong#2026");
  await fill(/^Confirm Password/, "Strong#2026");
  // The order matters: opening the section brings the date button, and pressing that brings
  // "Pick". The names include the present value, so they also check that nothing was chosen
  // before.
  for (const name of ["Enter Additional Information", "Date of Birth No Information", "Pick"]) await press(name);
  for (const name of ["Gender Not selected", "Female", "Join"]) await press(name);

  await waitFor(() => expect(navigate).toHaveBeenCalledWith(RouteName.VERIFY_OTP, expect.anything()));
  // A partial match, because the request also holds the account, the name and the digest.
  expect(vi.mocked(navigate<RouteName.VERIFY_OTP>).mock.lastCall?.[1]?.payload.request).toMatchObject({
    birthday: "1990-05-17",
    gender: Gender.FEMALE,
    frequently_visited_addresses: [{}, {}, {}],
  });
  // The first call has no other keys, so the personal data waits for the code step.
  expect(Object.keys(bodiesOf("register").at(-1) ?? {})).toEqual(["account", "refer_code"]);
});

it("sets a new password with the token of the recovery, and signs in", async () => {
  // Makes the service send a code, which the next line reads from the collected messages.
  await AuthService.forgotPasswordV2({ target: linh.email, name: linh.name });
  const data = await sendCode("forgot-password/validate", { account: linh.phone });
  renderWithModals(withStore(<ResetPasswordScreen route={{ key: "", name: RouteName.RESET_PWD, params: { data } }} />));
  await fill(/^New Password/, "Strong#2026");
  await fill(/^Confirm Password/, "Strong#2026");
  await userEvent.keyboard("{Enter}");
  // The temporary token has not been stored yet, so the service refuses the change.
  await screen.findByText("Please ask for a new code.");
  // The refused attempt must not leave a session behind, although the screen already holds the
  // recovery answer.
  expect(getUid()).toBeUndefined();

  setTempToken(data.token);
  // The form still has both passwords and the focus, so Enter alone repeats the attempt.
  await userEvent.keyboard("{Enter}");
  await waitFor(() => expect(goToMain).toHaveBeenCalled());
  expect(getUid()).toBe(linh.id);
  // Signs in afresh, to show that the service has stored the new password and not just opened a
  // session.
  await expectToSignIn(linh.phone, "Strong#2026");
});

it("confirms a step with the right password, unless the user has cancelled meanwhile", async () => {
  await beginSession(service.steer.signIn(mina.id));
  renderWithModals(null, {
    [ModalName.CONFIRM_PASSWORD_MODAL]: (modal) => withStore(<ConfirmPasswordModal {...modal} />),
  });
  // Types without choosing a field first, so it also relies on the dialog putting the focus into
  // the password field. Each call returns its own callback, which keeps the two rounds apart.
  async function ask(password: string) {
    const onConfirmed = vi.fn();
    modalManager.open(ModalName.CONFIRM_PASSWORD_MODAL, { action: OtpPurpose.DELETE_ACCOUNT, onConfirmed });
    await screen.findByRole("dialog");
    await userEvent.keyboard(`${password}{Enter}`);
    return onConfirmed;
  }

  // Holds back the answer to the first check, so that the user can cancel while it is on its way.
  const held = service.steer.hold("password/validate");
  const cancelled = await ask(mina.password);
  // Without this wait, Cancel could come before the request and the case would not be tested.
  await held.arrived;
  await press("Cancel");
  // The right password is now confirmed for a dialog that is already closed.
  held.release();

  const confirmed = await ask("wrong");
  await screen.findByRole("alert");
  await fill(/^Password$/, mina.password);
  // Changing the password takes the old error away before the next attempt.
  expect(screen.queryByRole("alert")).toBeNull();
  await press("OK");
  await waitFor(() => expect(confirmed).toHaveBeenCalledExactlyOnceWith(expect.any(String)));
  expect(screen.queryByRole("dialog")).toBeNull();
  // Checked last, after a whole second round, which leaves the late answer time to do harm.
  expect(cancelled).not.toHaveBeenCalled();
});

// The mail addresses keep their dots and plus sign, the local numbers gain "+82", and the number
// that brings "+84" keeps its own country.
it.each([
  [" mina@quillet.info ", "mina@quillet.info"],
  ["mina.park+chat@quillet.example", "mina.park+chat@quillet.example"],
  [" 01020000001", "+821020000001"],
  ["010-2000-0001", "+821020000001"],
  ["+84 912 000 004", "+84912000004"],
])("asks for the code of %j at %j", (typed, target) => {
  expect(toRecoveryTarget("+82", typed)).toBe(target);
});
