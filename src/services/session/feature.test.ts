/*
 * Drives the session feature from outside: tests dispatch `LOGIN` and `LOGOUT`, or let the steered
 * service push socket events, and then compare slices, storage, database, toasts and navigation.
 * The handlers are installed once, before the first test, and all tests share one store, so what a
 * test leaves behind is reset before the next. Where the order of events counts,
 * `client.steer.hold` keeps an answer back until the test releases it. The fake IndexedDB comes
 * first because importing it sets the globals that the database code uses.
 */
import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, describe, expect, it, onTestFinished, vi } from "vitest";
import { createOrUpdateGroups, getGroup } from "@/database/repositories/groups";
import { openDatabase } from "@/database/session/openDatabase";
import { readSessionTokens } from "@/database/session/session";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { closing$, heldWritesDone } from "@/foundation/closing";
import { appStore, readState } from "@/foundation/state/appStore";
import {
  LoginState,
  logoutSuccess,
  selectErrorMessage,
  selectLoadingLogin,
  selectLoginState,
  selectUid,
} from "@/foundation/state/authSlice";
import { selectFilterUserId, selectSearchKeyWord, setSearchKeyWord, setUserId } from "@/foundation/state/desktopSlice";
import { getStoredDeviceId } from "@/foundation/storage/device";
import {
  getAnonymousToken,
  getAwaitedLoginRequest,
  getSalt,
  getToken,
  getUid,
  hasToken,
} from "@/foundation/storage/session";
import { setSkipVersion } from "@/foundation/storage/versions";
import { useIsLoading } from "@/kit/feedback/loading";
import { showErrorToast, useToast } from "@/kit/feedback/toasts";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { goToLogin, goToMain } from "@/kit/navigation/navigation";
import { translator } from "@/locales/translator";
import { SocialService } from "@/services/api/SocialService";
import { LoginRequestAction } from "@/services/socket/SocketEventActions";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { getSocketState, SocketState } from "@/services/socket/SocketState";
import { dispatchSocketEvent, onRegistered, onSocketEvent, registerListener } from "@/services/socket/socketEvents";
import { shortenTimeouts } from "@/services/timeouts";
import { FETCH_GENERAL, LOGIN, LOGOUT } from "./actions";
import { featureClearingPort } from "./clearSession";
import { session } from "./feature";
import { handleFetchGeneral } from "./handleFetchGeneral";
import { handleLoginRequestAction } from "./handleLoginRequestAction";
import { watchSessionRefusal, whenLogoutHasEnded } from "./logout";
import { restoreSession } from "./restoreSession";

// With `spy`, the real functions still run and their calls are only recorded.
vi.mock("@/kit/navigation/navigation", { spy: true });

const client = setUpClientSession();
const openModal = vi.spyOn(modalManager, "open");

// Without this, `LOGIN` and `LOGOUT` would have no handler here, and the verdicts pushed by the
// service no listener.
session.install?.();
registerListener(session.socketEvents ?? {});

/**
 * Resolves after a failed sign-in too, so each test has to check the outcome itself.
 */
async function logIn({ phone, password }: { phone: string; password: string }, onSuccess?: () => void) {
  appStore.dispatch(LOGIN({ phone, password, callback: { onSuccess } }));
  await expect.poll(() => readState(selectLoadingLogin)).toBe(false);
}

/**
 * The dispatch gives nothing to wait for, so the end is asked for separately, after the sign-out
 * has begun.
 */
function logOut(): Promise<void> {
  appStore.dispatch(LOGOUT());
  return whenLogoutHasEnded();
}

/**
 * Calls the handler directly instead of pushing through the socket, so that a test can await its
 * end, also when the verdict is to be ignored. An undefined `user_id` makes a verdict that names
 * nobody.
 */
const verdictOn = (user_id: string | undefined, action: LoginRequestAction, device = getClientDeviceId()) =>
  handleLoginRequestAction({ to_devices: [device], data: { action, login_request: { user_id } } });

beforeEach(() => {
  // The spies live as long as the file. Without clearing their calls, `toHaveBeenCalledOnce` would
  // also count those of earlier tests.
  vi.clearAllMocks();
  appStore.dispatch(logoutSuccess());
  // One test fills in a function that throws; it must not run in the sign-outs of later tests.
  featureClearingPort.fill([]);
});

describe("signing in", () => {
  it("stores the session, registers and opens the main screen, once for two presses", async () => {
    const onPending = vi.fn();
    // Both presses are dispatched before either is awaited, so the second meets a sign-in that is
    // still under way.
    await Promise.all([logIn(mina, onPending), logIn(mina, onPending)]);

    expect(client.steer.requests("/auth/v1/login")).toHaveLength(1);
    // Searches everything that was sent, not only the login, for the password as typed.
    expect(JSON.stringify(client.steer.requests())).not.toContain(mina.password);
    expect([readState(selectLoginState), readState(selectUid), getUid()]).toEqual([
      LoginState.NORMAL,
      mina.id,
      mina.id,
    ]);
    expect(getSalt()).toBeTruthy();
    expect(goToMain).toHaveBeenCalledOnce();
    // The callback is for sign-ins that need approval. A plain one must leave it alone.
    expect(onPending).not.toHaveBeenCalled();
    // The socket registers on its own time, possibly after the loading flag has dropped, hence the
    // poll.
    await expect.poll(() => client.steer.isRegistered(mina.id)).toBe(true);
  });

  it.each([
    ["a wrong password", "wrong", undefined],
    ["an answer without a token", mina.password, { code: 200, data: { uid: mina.id } }],
  ])("says why it failed for %s", async (_, password, answer) => {
    // `fail` serves whatever answer it is given, here even one with code 200. Success must depend
    // on the token, not on the code.
    if (answer) client.steer.fail("login/validate", answer);
    await logIn({ phone: mina.phone, password });
    expect(readState(selectErrorMessage)).not.toBe("");
    expect(useToast.getState()?.text).toBe(readState(selectErrorMessage));
    expect(hasToken()).toBe(false);
    expect(goToMain).not.toHaveBeenCalled();
  });
});

describe("a sign-in that awaits approval", () => {
  const onPending = vi.fn();
  const afterRegister = vi.fn();

  beforeEach(async () => {
    // Listens before the sign-in, so that a call made too early, while approval is awaited, would
    // be noticed.
    const stop = onRegistered(afterRegister);
    client.steer.requireApproval();
    await logIn(mina, onPending);
    // The verdict comes through the socket, so no test may push one before the socket is
    // registered.
    await expect.poll(getSocketState).toBe(SocketState.REGISTERED);
    // Vitest runs a function returned from `beforeEach` after the test, which removes the
    // listener.
    return stop;
  });

  it("counts for nothing until it is approved", async () => {
    expect(onPending.mock.calls[0]?.[0].login_request.correct_number).toBeDefined();
    expect([hasToken(), readState(selectLoginState)]).toEqual([false, LoginState.NOT_LOGIN]);
    // The socket is registered already, but the listeners must not hear of it before the approval.
    expect(afterRegister).not.toHaveBeenCalled();

    const onMessage = vi.fn();
    onTestFinished(onSocketEvent(SocketEventName.NEW_MESSAGE, onMessage));
    // Pushed before the approval, so that it has had its chance to arrive once the state is
    // `NORMAL`. The last check would prove little if the message came later.
    client.steer.push(mina.id, SocketEventName.NEW_MESSAGE, { id: "too early" });
    client.steer.approveLogin(mina.id);
    await expect.poll(() => readState(selectLoginState)).toBe(LoginState.NORMAL);
    expect(hasToken()).toBe(true);
    expect(goToMain).toHaveBeenCalledOnce();
    // The registration made while waiting does not count: the first one after the approval is
    // still reported as the first.
    expect(afterRegister).toHaveBeenCalledExactlyOnceWith({ isFirst: true });
    expect(onMessage).not.toHaveBeenCalled();
  });

  it("is erased by its refusal", async () => {
    client.steer.rejectLogin(mina.id);
    await expect.poll(readSessionTokens).toBeUndefined();
    expect(getToken()).toBeUndefined();
    expect(openModal).toHaveBeenCalledWith(
      ModalName.ALERT,
      expect.objectContaining({ message: translator.t("title_login_warning_login_error") }),
    );
  });

  it("ends with a word when its approval cannot be stored", async () => {
    // Only the next write fails, which is the one that stores the approved session. Later writes
    // work again.
    vi.spyOn(IDBObjectStore.prototype, "put").mockImplementationOnce(() => {
      throw new DOMException("full", "QuotaExceededError");
    });
    await verdictOn(mina.id, LoginRequestAction.LOGIN_REQUEST_APPROVED);
    expect(openModal).toHaveBeenLastCalledWith(
      ModalName.ALERT,
      expect.objectContaining({ message: translator.t("error_app_session_not_stored") }),
    );
    // No half of a session may remain: neither the wait, nor a token in storage, nor one in the
    // database.
    expect([getAwaitedLoginRequest(), hasToken(), await readSessionTokens()]).toEqual([undefined, false, undefined]);
    expect(goToMain).not.toHaveBeenCalled();
  });

  // A refusal without a name does no more than end the wait, but an approval without one could
  // sign in the wrong user. The approval has to be tried first, because the refusal leaves nothing
  // to approve.
  it("takes a refusal that names nobody, but no such approval", async () => {
    await verdictOn(undefined, LoginRequestAction.LOGIN_REQUEST_APPROVED);
    expect(getAwaitedLoginRequest()).toBe(mina.id);
    await verdictOn(undefined, LoginRequestAction.LOGIN_REQUEST_REJECTED);
    expect([getToken(), await readSessionTokens()]).toEqual([undefined, undefined]);
  });

  it("is erased by a restart", async () => {
    // Stands for the restart: a session that still awaits approval is not resumed from the
    // database.
    await restoreSession(await openDatabase());
    expect([getToken(), await readSessionTokens()]).toEqual([undefined, undefined]);
    expect(readState(selectLoginState)).toBe(LoginState.NOT_LOGIN);
  });

  it("heeds no verdict on another user or device, and none that comes late", async () => {
    await verdictOn(daniel.id, LoginRequestAction.LOGIN_REQUEST_REJECTED);
    await verdictOn(daniel.id, LoginRequestAction.LOGIN_REQUEST_APPROVED);
    await verdictOn(mina.id, LoginRequestAction.LOGIN_REQUEST_APPROVED, "another device");
    // A payload without devices or data must be passed over without an error.
    await handleLoginRequestAction({});
    expect(getAwaitedLoginRequest()).toBe(mina.id);

    await verdictOn(mina.id, LoginRequestAction.LOGIN_REQUEST_APPROVED);
    // The approval has ended the wait, so a refusal that comes after it finds nothing to refuse
    // and the session stays.
    await verdictOn(mina.id, LoginRequestAction.LOGIN_REQUEST_REJECTED);
    expect(hasToken()).toBe(true);
  });
});

describe("signing out", () => {
  beforeEach(() => logIn(mina));

  it("tells the service once and leaves nothing, even when a feature fails to clear", async () => {
    const clear = vi.fn();
    // The function that throws stands first, so `clear` is reached only if the loop goes on after
    // an error.
    featureClearingPort.fill([() => JSON.parse("{"), clear, () => session.clear?.()]);
    showErrorToast("Not added to the album: Salary.png", 10_000);
    await createOrUpdateGroups([{ id: "hike", is_hidden: false }]);
    // Shows that the group was really stored; otherwise finding nothing after the sign-out would
    // prove nothing.
    expect(await getGroup("hike")).not.toBeNull();
    appStore.dispatch(setSearchKeyWord("salary"));
    appStore.dispatch(setUserId(daniel.id));
    await Promise.all([logOut(), logOut()]);

    // Two overlapping sign-outs make one request, and it still goes out in Mina's name although
    // her session is being erased.
    expect(client.steer.requests("logout").map(({ userId }) => userId)).toEqual([mina.id]);
    expect(await getGroup("hike")).toBeNull();
    expect([getToken(), getUid(), await readSessionTokens()]).toEqual([undefined, undefined, undefined]);
    expect(useToast.getState()).toBeNull();
    expect([readState(selectLoginState), getSocketState()]).toEqual([LoginState.NOT_LOGIN, SocketState.DISCONNECTED]);
    expect([readState(selectSearchKeyWord), readState(selectFilterUserId)]).toEqual(["", ""]);
    expect(clear).toHaveBeenCalledOnce();
    expect(goToLogin).toHaveBeenCalledOnce();
    expect(useIsLoading.getState()).toBe(false);
  });

  it("does not wait long for the service, and spares the session that begins meanwhile", async () => {
    shortenTimeouts({ logout: 500 });
    const held = client.steer.hold("logout");
    appStore.dispatch(LOGOUT());
    // The sign-out has reached the service but gets no answer until `release`, so Daniel's whole
    // sign-in happens while it hangs.
    await held.arrived;
    await logIn(daniel);
    held.release();

    // A real request shows that Daniel's session is still accepted after the late answer to Mina's
    // sign-out.
    expect((await SocialService.fetchUserProfile({ uid: daniel.id })).id).toBe(daniel.id);
    await whenLogoutHasEnded();
    await expect.poll(() => client.steer.isRegistered(daniel.id)).toBe(true);
    expect([getUid(), readState(selectUid), hasToken()]).toEqual([daniel.id, daniel.id, true]);
    expect(getClientDeviceId()).toContain(getStoredDeviceId());
  });

  it("is completed by a closing window, which waits less long for the service", async () => {
    // Far longer than the test may take, so only the closing can end the wait for the service,
    // whose answer is held until the test is over.
    shortenTimeouts({ logout: 50_000 });
    const held = client.steer.hold("logout");
    onTestFinished(held.release);
    appStore.dispatch(LOGOUT());
    await held.arrived;
    closing$.next();
    // Resolves when the work that holds the closing is done. By then the session must be gone from
    // storage and database.
    await heldWritesDone();
    expect([hasToken(), await readSessionTokens()]).toEqual([false, undefined]);
  });

  it("is not begun by a refusal that a sticky window meets", async () => {
    // The expired access token forces a renewal, and the refused refresh token makes that fail. As
    // `watchSessionRefusal` is not running here, the request rejects and the session stays.
    client.steer.expireAccessTokens();
    client.steer.refuseRefreshTokens();
    await expect(SocialService.fetchFriendAndRequestList()).rejects.toThrow();
    expect(hasToken()).toBe(true);
  });

  it("follows a refused renewal in the main window, and says so", async () => {
    // Starts the watch at once and hands the function that ends it to Vitest, so that other tests
    // run without it.
    onTestFinished(watchSessionRefusal());
    client.steer.expireAccessTokens();
    client.steer.refuseRefreshTokens();
    await expect(SocialService.fetchFriendAndRequestList()).rejects.toThrow();
    // Checked before the sign-out has ended: the token must be gone as soon as the request has
    // rejected.
    expect(hasToken()).toBe(false);
    await whenLogoutHasEnded();
    expect(goToLogin).toHaveBeenCalledOnce();
    expect(useToast.getState()?.text).toBe(translator.t("msg_token_expired_please_login_again"));
  });
});

describe("an anonymous session that the start is offered", () => {
  // Puts an anonymous session into the next answer to `general` and handles that answer directly,
  // so that a test can await its effect.
  function offer(): Promise<unknown> {
    client.steer.fail("general", { code: 200, data: { anonymous: { token: "guest token", uid: "guest" } } });
    return handleFetchGeneral({ device_id: getClientDeviceId(), device_name: "test" });
  }

  it("is stored without signing anybody in, and gives way to a sign-in", async () => {
    await offer();
    expect([readState(selectLoginState), getAnonymousToken(), hasToken()]).toEqual([
      LoginState.ANONYMOUS,
      "guest token",
      false,
    ]);
    await logIn(mina);
    expect([readState(selectLoginState), getAnonymousToken(), getUid()]).toEqual([LoginState.NORMAL, "", mina.id]);
  });

  it("neither voids a sign-in that is under way nor replaces its session", async () => {
    const held = client.steer.hold("login/validate");
    const loggedIn = logIn(mina);
    await held.arrived;
    // The first offer comes while the sign-in waits for its answer, the second after it has
    // succeeded. Neither may leave the state `ANONYMOUS`.
    await offer();
    held.release();
    await loggedIn;
    await offer();
    expect([readState(selectLoginState), hasToken(), getUid()]).toEqual([LoginState.NORMAL, true, mina.id]);
  });
});

it("runs overlapping request actions side by side, each with its own callbacks", async () => {
  const request = { device_id: getClientDeviceId(), device_name: "test" };
  const outcomes: string[] = [];
  const held = client.steer.hold("general");
  onTestFinished(held.release);
  appStore.dispatch(FETCH_GENERAL({ request, callback: { onSuccess: () => outcomes.push("first") } }));
  // The first request must have arrived before the next answer is set, or it would take the
  // failure meant for the second.
  await held.arrived;

  client.steer.fail("general", { code: 400, message: "second" });
  appStore.dispatch(FETCH_GENERAL({ request, callback: { onFailure: (error) => outcomes.push(error.message) } }));
  // The second outcome arrives while the first request is still held, so requests do not queue.
  // That "first" follows after the release shows that the earlier run was not cancelled either.
  await expect.poll(() => outcomes).toEqual(["second"]);
  held.release();
  await expect.poll(() => outcomes).toEqual(["second", "first"]);
});

// 1014 is newer than the skipped version and is offered. 1012 is already running, so even a
// required update to it is not. 1013 is offered only when required, because that overrides the
// skipping. Versions may come as text, and a notice without one is ignored.
it.each([
  [{ version: 1014 }, true],
  [{ version: 1012, required_update: true }, false],
  [{ version: "1013" }, false],
  [{ version: "1013", required_update: true }, true],
  [{}, false],
])("in version 1012, with 1013 skipped, offers the update %j: %s", (notice, isOffered) => {
  setSkipVersion(1013);
  dispatchSocketEvent(SocketEventName.UPDATE_APP_VERSION, notice);
  // Read right after the dispatch, so the listener has to open the modal before
  // `dispatchSocketEvent` returns.
  expect(openModal).toHaveBeenCalledTimes(Number(isOffered));
});
