/*
 * Tests sign-in, registration, password recovery, account changes and sign-out by dispatching
 * actions, then reading the slices, the storage and the requests that reached the simulated
 * service. Requests with a callback are awaited through `ask`, forms through `submit`, which
 * follows the loading flag, and a sign-out through `whenLogoutHasEnded`. The store is shared by
 * all tests, so the auth slice and the recorded calls are reset before each one.
 */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { createSlice, type UnknownAction } from "@reduxjs/toolkit";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createOrUpdateGroups, getGroup } from "@/database/repositories/groups";
import { hashPassword } from "@/formats/digest";
import { appStore, readState, rootReducer } from "@/foundation/state/appStore";
import {
  LoginState,
  logoutSuccess,
  selectErrorMessage,
  selectLoadingLogin,
  selectLoginState,
  selectUid,
} from "@/foundation/state/authSlice";
import { appStorage } from "@/foundation/storage/appStorage";
import { getReferralCode } from "@/foundation/storage/profile";
import { StorageKey } from "@/foundation/storage/StorageKey";
import { getAnonymousToken, getSalt, getTempToken, getUid, hasToken } from "@/foundation/storage/session";
import { goToLogin, goToMain } from "@/kit/navigation/navigation";
import { SocialService } from "@/services/api/SocialService";
import { fetchNotificationBadge, REGISTER_NOTIFICATION } from "@/services/requests/pushRequests";
import type { RequestCallback } from "@/services/requests/RequestCallback";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import {
  ChangePhoneNumber,
  ChangePhoneNumberValidate,
  CheckCanDeleteAccount,
  DeleteAccount,
  DeleteAccountReason,
  ValidatePassword,
} from "./accountRequests";
import { LOGIN, LOGOUT } from "./actions";
import { clearSession } from "./clearSession";
import { session } from "./feature";
import { whenLogoutHasEnded } from "./logout";
import {
  CHANGE_PASSWORD,
  CHECK_AUTH,
  FORGOT_PASSWORD,
  FORGOT_PASSWORD_VALIDATE,
  LOGIN_ZENTU,
  LoginAnonymous,
  REGISTER,
  REGISTER_VALIDATE,
  SETUP_PASSWORD,
} from "./signInRequests";

// With `spy`, the real navigation still runs and its calls are recorded, which the checks on
// goToMain and goToLogin need.
vi.mock("@/kit/navigation/navigation", { spy: true });

const client = setUpClientSession();
const NEW_PHONE = "+821099998888";
const NEW_PASSWORD = "Another#2024";

// Without this, LOGIN and LOGOUT would have no handler, and both `canLogIn` and the sign-out tests
// would fail.
session.install?.();

// Only the recorded calls are cleared, so a check such as toHaveBeenCalledOnce counts within a
// single test.
beforeEach(() => {
  vi.clearAllMocks();
  appStore.dispatch(logoutSuccess());
});

/**
 * Turns the callback into a promise: onSuccess resolves it and onFailure rejects it with the
 * error. If neither is called, the promise stays pending and the test times out.
 */
const ask = <Fields, Answer>(
  create: (payload: Fields & { callback?: RequestCallback<Answer> }) => UnknownAction,
  fields: Fields,
) =>
  new Promise<Answer>((onSuccess, onFailure) =>
    appStore.dispatch(create({ ...fields, callback: { onSuccess, onFailure } })),
  );

/** Dispatches the action and returns the failure that the form would show. */
async function submit(action: UnknownAction): Promise<string> {
  appStore.dispatch(action);
  // Relies on submitForm raising the flag before its first await. Otherwise the first poll could
  // take the idle state before the request for its end.
  await expect.poll(() => readState(selectLoadingLogin)).toBe(false);
  return readState(selectErrorMessage);
}

async function canLogIn(phone: string, password: string): Promise<boolean> {
  // The old token has to go first, or hasToken would be true even after a refused sign-in.
  await clearSession();
  await submit(LOGIN({ phone, password }));
  return hasToken();
}

/**
 * Needs a signed-in user, because the salt is read from the stored session. Call it before
 * `canLogIn`, which clears that session.
 */
const digestOf = (password: string) => hashPassword(password, getSalt() ?? "");

it("reads the stored sign-in anew", async () => {
  await client.signIn(mina.id);
  appStore.dispatch(CHECK_AUTH());
  expect([readState(selectLoginState), readState(selectUid)]).toEqual([LoginState.NORMAL, mina.id]);
});

it("answers the requests for push notifications without asking the service", async () => {
  // Both callbacks must still be called, although nothing is sent: a request without an answer
  // would leave this waiting.
  await Promise.all([ask(REGISTER_NOTIFICATION, {}), ask(fetchNotificationBadge, {})]);
  expect(client.steer.requests()).toEqual([]);
});

it("signs in with a Zentu token, and says when it is refused", async () => {
  expect(await submit(LOGIN_ZENTU({ token: "made up" }))).toBe("This sign-in has expired.");
  expect(await submit(LOGIN_ZENTU({ token: client.steer.issueZentuToken(mina.id) }))).toBe("");
  expect([readState(selectUid), hasToken()]).toEqual([mina.id, true]);
  // Two attempts but one call: the refused token must not open the main screen.
  expect(goToMain).toHaveBeenCalledOnce();
});

it("finishes a registration with the right code, and keeps its referral code", async () => {
  await client.signIn(daniel.id);
  const callback = { onSuccess: vi.fn(), onFailure: vi.fn() };
  await submit(REGISTER({ account: NEW_PHONE, callback }));
  // The salt comes with the answer to REGISTER, so the password cannot be hashed any earlier.
  const password = hashPassword(NEW_PASSWORD, callback.onSuccess.mock.lastCall?.[0].salt);
  const request = { account: NEW_PHONE, name: "Noa", password, refer_code: "FRIEND" };

  // The slice stays without a message because this failure goes to the callback alone, as the next
  // check shows.
  expect(await submit(REGISTER_VALIDATE({ request: { ...request, token: "wrong" }, callback }))).toBe("");
  expect(callback.onFailure.mock.calls).toMatchObject([[{ message: "The code is incorrect." }]]);
  // The referral code is kept only once the registration is accepted, not when it is submitted.
  expect(getReferralCode()).toBeUndefined();

  await submit(REGISTER_VALIDATE({ request: { ...request, token: client.steer.sentCode(NEW_PHONE) }, callback }));
  // The number is sent without its plus sign: +821099998888 becomes 821099998888.
  expect(client.steer.requests("register/validate").at(-1)?.body.account).toBe("821099998888");
  expect(getReferralCode()).toBe("FRIEND");
  expect(goToMain).toHaveBeenCalledOnce();
  // The callback is shared by all three requests, and its one success belongs to REGISTER. A
  // finished registration opens the main screen instead of calling it.
  expect(callback.onSuccess).toHaveBeenCalledOnce();
  expect(await canLogIn(NEW_PHONE, NEW_PASSWORD)).toBe(true);
});

it("recovers a password with a token that is stored sealed", async () => {
  const { phone, name } = mina;
  await ask(FORGOT_PASSWORD, { phone, name });
  expect(await submit(FORGOT_PASSWORD_VALIDATE({ phone, token: "wrong" }))).toBe("The code is incorrect.");

  const onSuccess = vi.fn();
  await submit(FORGOT_PASSWORD_VALIDATE({ phone, token: client.steer.sentCode(phone), callback: { onSuccess } }));
  const data = onSuccess.mock.lastCall?.[0];
  // The temporary token only permits setting a new password. It does not count as a sign-in, so
  // hasToken stays false.
  expect([getTempToken(), hasToken()]).toEqual([data.token, false]);
  // Reads the raw entry, past getTempToken, to see that the token's text does not appear in it.
  expect(appStorage.getString(StorageKey.KEMA_TOKEN_TEMP)).not.toContain(data.token);

  // Takes the password as typed, whereas CHANGE_PASSWORD below is given digests.
  await submit(SETUP_PASSWORD({ password: NEW_PASSWORD, data }));
  expect(await canLogIn(phone, NEW_PASSWORD)).toBe(true);
});

describe("a signed-in user", () => {
  // Runs after the outer hook, so the logoutSuccess dispatched there does not undo this sign-in.
  beforeEach(() => client.signIn(mina.id));

  it("changes the password", async () => {
    const newPassword = digestOf(NEW_PASSWORD);
    expect(await submit(CHANGE_PASSWORD({ password: "wrong", newPassword }))).toBe("The password is incorrect.");
    await ask(CHANGE_PASSWORD, { password: digestOf(mina.password), newPassword });
    // Signing in with the typed password shows that the digest sent above was made with the salt
    // that the service uses.
    expect(await canLogIn(mina.phone, NEW_PASSWORD)).toBe(true);
  });

  it("changes the number", async () => {
    // Daniel already has this number, so the request fails and Mina can still ask for another one.
    await expect(ask(ChangePhoneNumber, { request: { account: daniel.phone } })).rejects.toThrow("already registered");
    await ask(ChangePhoneNumber, { request: { account: NEW_PHONE } });
    await ask(ChangePhoneNumberValidate, { request: { account: NEW_PHONE, token: client.steer.sentCode(NEW_PHONE) } });
    expect((await SocialService.fetchUserProfile({ uid: mina.id })).phone).toBe(NEW_PHONE);
  });

  it("is signed out by deleting the account, but not by a refused attempt", async () => {
    expect(await ask(CheckCanDeleteAccount, {})).toEqual({ can_delete: true });
    await ask(DeleteAccountReason, { request: { reason: "Too many chats" } });
    await expect(ask(DeleteAccount, { request: { verify_code: "made up" } })).rejects.toThrow("confirm your password");
    expect(goToLogin).not.toHaveBeenCalled();

    // The answer to the password check is passed on unchanged as the deletion request. Without
    // such a proof the deletion is refused, as above.
    const proof = await ask(ValidatePassword, { request: { password: digestOf(mina.password) } });
    await ask(DeleteAccount, { request: Object(proof), ignoreNavigateLogin: true });
    // The answer to the deletion and the end of the sign-out are separate events, so the storage
    // is read only after the second.
    await whenLogoutHasEnded();
    expect([hasToken(), getUid()]).toEqual([false, undefined]);
    expect(goToLogin).toHaveBeenCalledOnce();
    expect(await canLogIn(mina.phone, mina.password)).toBe(false);
  });

  it("signs out without being led anywhere, when the caller says so", async () => {
    appStore.dispatch(LOGOUT({ ignoreNavigateLogin: true }));
    await whenLogoutHasEnded();
    expect(hasToken()).toBe(false);
    expect(goToLogin).not.toHaveBeenCalled();
  });

  it("gives way to an anonymous session only when the service grants one", async () => {
    const request = { device_id: "kiosk" };
    // A group of Mina's, which shows later whether the change of session has erased her data.
    await createOrUpdateGroups([{ id: "hike", is_hidden: false }]);
    // An answer with empty data grants no session. It has to be rejected before anything of Mina's
    // is touched.
    client.steer.fail("login/anonymous", { code: 200, data: {} });
    await expect(ask(LoginAnonymous, { request })).rejects.toThrow();
    expect([hasToken(), getUid()]).toEqual([true, mina.id]);

    expect(await ask(LoginAnonymous, { request })).toMatchObject({ token: getAnonymousToken(), uid: getUid() });
    // The anonymous token is kept apart from the user's, so requireLoginAndRun still asks an
    // anonymous visitor to sign in.
    expect([hasToken(), readState(selectLoginState)]).toEqual([false, LoginState.ANONYMOUS]);
    expect(await getGroup("hike")).toBeNull();
    // Polled, because the request may be answered before the socket is connected. Only then does
    // the absence of a Register request below mean anything.
    await expect.poll(getSocketState).toBe(SocketState.CONNECTED);
    expect(client.steer.requests("Register")).toEqual([]);
    expect(goToMain).not.toHaveBeenCalled();
  });

  it("leaves nothing in the slices to an anonymous session, which is not signed out with it", async () => {
    // Stands for a feature that keeps a user's data in its own slice and empties it on LOGOUT.
    const { actions, selectSlice } = createSlice({
      name: "ownData",
      initialState: "",
      reducers: { fill: () => mina.phone },
      extraReducers: (builder) => builder.addCase(LOGOUT, () => ""),
    }).injectInto(rootReducer);
    appStore.dispatch(actions.fill());
    expect(readState(selectSlice)).toBe(mina.phone);

    const { token } = await ask(LoginAnonymous, { request: { device_id: "kiosk" } });
    // A LOGOUT without `isCleared` would make handleLogout start a sign-out, which would erase the
    // new anonymous session. Waiting here gives such a sign-out time to show in the checks below.
    await whenLogoutHasEnded();
    expect([readState(selectSlice), getAnonymousToken()]).toEqual(["", token]);
    expect(goToLogin).not.toHaveBeenCalled();
  });
});
