/*
 * Runs the API client against a local service whose answers the tests steer, and checks both what
 * a call gives back and which requests reached the service. Each test starts with a fresh sign-in.
 * The renewal tests then expire the access token, so that a call is answered with 401 and goes on
 * to the token renewal and a replay. Stored tokens, logout events and the navigation spies show
 * the side effects. Where the local service cannot play the part, a test replaces `fetch` or
 * starts another server.
 */
import "fake-indexeddb/auto";
import { inspect } from "node:util";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { startService } from "@local/service/startService";
import { setUpClientSession } from "@tests/support/clientSession";
import { serve } from "@tests/support/serve";
import { beforeEach, describe, expect, it, onTestFinished, vi } from "vitest";
import { readSessionTokens, renewSession } from "@/database/session/session";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { getRefreshToken, getToken, setToken } from "@/foundation/storage/session";
import { goToMaintenance, goToRequiredUpdate } from "@/kit/navigation/navigation";
import { translator } from "@/locales/translator";
import { SocialService } from "@/services/api/SocialService";
import { shortenTimeouts } from "@/services/timeouts";
import { createApiClient } from "./ApiClient";
import { getServiceUrl, ServiceName } from "./addresses";

// With `spy`, the real functions still run and their calls are recorded.
vi.mock("@/kit/navigation/navigation", { spy: true });

const client = setUpClientSession();
const PROFILE = "account/profile";
const REFRESH = "token/refresh";
const NETWORK_TEXT = translator.t("error_connect_to_server");
/**
 * Ten faults outlast the three tries of a renewal, so an unwanted further request would fail too
 * and be counted.
 */
const ALWAYS = { times: 10 };

const fetchProfile = () => SocialService.fetchUserProfile({ uid: mina.id });

function countLogouts() {
  const logouts = vi.fn();
  onTestFinished(eventBus.on(AppEvent.ACTION_LOGOUT, logouts));
  return logouts;
}

beforeEach(async () => {
  // The navigation spies are shared by the whole file, and the checks for exactly one call need
  // their counts to start at zero.
  vi.clearAllMocks();
  await client.signIn(mina.id);
});

describe("a call", () => {
  it("takes its own headers and time-out", async () => {
    const { post } = createApiClient(ServiceName.SOCIAL);
    // The caller's content type wins and its own extra header is passed on, but the app type "1"
    // is overruled by the client's "5".
    await post(PROFILE, {}, { headers: { "Content-type": "text/plain", "X-App-Type": "1", "x-trace": "7" } });
    expect(client.steer.requests(PROFILE)[0]?.headers).toMatchObject({
      "content-type": "text/plain",
      "x-app-type": "5",
      "x-trace": "7",
    });
    // This answer is never released, so only the time-out of 50 ms can end the call.
    client.steer.hold(PROFILE);
    await expect(post(PROFILE, {}, { timeout: 50 })).rejects.toThrow(NETWORK_TEXT);
  });

  it("carries the token to an absolute address of the service, and to no other", async () => {
    const { post } = createApiClient(ServiceName.CHAT);
    // The client is made for CHAT, but an absolute address is used as it stands. It gets the token
    // because it begins with the service's own origin.
    expect(await post(getServiceUrl(ServiceName.SOCIAL, PROFILE))).toMatchObject({ id: mina.id });

    const stranger = await startService({ sampleChats: false, print: () => {} });
    onTestFinished(stranger.close);
    await expect(post(`${stranger.url}/social/v1/${PROFILE}`)).rejects.toMatchObject({ status: 401 });
    expect(stranger.steer.requests().map(({ headers }) => headers["x-access-token"])).toEqual([undefined]);
    // The 401 of a foreign host says nothing about the token, so `perform` returns before it
    // reaches the renewal.
    expect(client.steer.requests(REFRESH)).toEqual([]);
  });

  it("is not carried to another host by a redirect", async () => {
    const requests: unknown[] = [];
    const stranger = await serve((request, response) => response.end(String(requests.push(request.headers))));
    // A 307 asks for the same POST, with its body, at the new address. The call has to fail
    // instead, and the second server must see no request.
    const host = await serve((_request, response) => response.writeHead(307, { Location: stranger }).end());
    await expect(createApiClient(ServiceName.SOCIAL).post(`${host}/${PROFILE}`)).rejects.toThrow(NETWORK_TEXT);
    expect(requests).toEqual([]);
  });

  it("names the client, sends null fields and leaves unset ones out", async () => {
    // The leading slash is removed when the address is built, so the request is still found under
    // `PROFILE`.
    await createApiClient(ServiceName.SOCIAL).post(`/${PROFILE}`, { uid: mina.id, cleared: null, unset: undefined });
    const [request] = client.steer.requests(PROFILE);
    expect(request?.body).toStrictEqual({ uid: mina.id, cleared: null });
    expect(request?.headers).toMatchObject({
      "x-access-token": getToken(),
      "x-app-type": "5",
      "x-app-ver": "1012",
      "x-device-id": getClientDeviceId(),
      "accept-language": "en",
    });
  });

  it.each([
    [
      { code: 412, message: "No.", data: { a: 1 } },
      { code: 412, message: "No.", data: { a: 1 } },
    ],
    [{ status: 204 }, { code: 204, message: NETWORK_TEXT }],
    [{ status: 500 }, { code: 500, message: translator.t("error_app_service_failed") }],
  ])("fails for %j, with an error that can be logged", async (failure, expected) => {
    client.steer.fail(PROFILE, failure);
    // The rejection is turned into a value, because the same error is checked twice: for its
    // fields and for its printed form. The depth of 10 makes `inspect` print nested objects too,
    // where a token could hide.
    const error = await fetchProfile().catch((reason) => reason);
    expect(error).toMatchObject(expected);
    expect(inspect(error, { depth: 10 })).not.toContain(getToken());
  });

  it("can be a GET, with the same headers and no body", async () => {
    // Only the next `fetch` is replaced, so no request reaches the local service and the arguments
    // are read from the spy.
    const send = vi.spyOn(globalThis, "fetch").mockResolvedValueOnce(Response.json({ code: 200, data: [1] }));
    onTestFinished(() => send.mockRestore());
    expect(await createApiClient(ServiceName.WALLET).get("/banks")).toEqual([1]);
    expect(send.mock.lastCall).toMatchObject([
      expect.stringMatching(/\/wallet\/v1\/banks$/),
      { method: "GET", body: undefined, headers: { "x-access-token": getToken() } },
    ]);
  });

  // `openEnvelope` shows a message only if it is a string. JSON leaves out undefined, so the last
  // case is an envelope with no message at all.
  it.each([[{ en: "No." }], [7], [null], [undefined]])("gives the general text for the message %j", async (message) => {
    const send = vi.spyOn(globalThis, "fetch").mockResolvedValueOnce(Response.json({ code: 400, message }));
    onTestFinished(() => send.mockRestore());
    await expect(fetchProfile()).rejects.toMatchObject({
      code: 400,
      message: translator.t("error_app_service_failed"),
    });
  });

  it("is not sent while the machine is offline", async () => {
    sessionGlobals.isInternetReachable = false;
    await expect(fetchProfile()).rejects.toThrow(translator.t("error_app_network_error"));
    expect(client.steer.requests()).toEqual([]);
  });

  it("opens the maintenance screen for 999 and the update screen for 888", async () => {
    // `time` should be a text, so the object is dropped from the notice while the title is kept.
    // The error's own message is empty because the opened screen does the telling.
    client.steer.fail(PROFILE, { code: 999, data: { title: "Back at noon", time: { from: 12 } } });
    await expect(fetchProfile()).rejects.toMatchObject({ code: 999, message: "" });
    expect(goToMaintenance).toHaveBeenCalledExactlyOnceWith({ title: "Back at noon" });

    client.steer.fail(PROFILE, { code: 888, data: { required_update_message: "Too old" } });
    await expect(fetchProfile()).rejects.toMatchObject({ code: 888, message: "" });
    expect(goToRequiredUpdate).toHaveBeenCalledExactlyOnceWith("Too old");
  });
});

describe("a success", () => {
  const PATH = "anything";
  // The methods can be taken out of the client like this because they are closures and do not use
  // `this`.
  const { command, forList, forOptional, forRecord } = createApiClient(ServiceName.SOCIAL);
  const operations = {
    command: command(PATH),
    record: forRecord<void, { id: string; name?: string }>(PATH, "id", "name"),
    "record that may be empty": forRecord<void, { name?: string }>(PATH),
    list: forList<void, string>(PATH),
    "optional answer": forOptional<void, boolean>(PATH),
  };
  type Kind = keyof typeof operations;

  // One key field is enough: the record with only a name passes although its id is missing. An
  // empty list is an answer too. For the optional answer, null and "" become undefined, but false
  // is a value and must survive.
  it.each<[Kind, unknown, unknown]>([
    ["command", null, undefined],
    ["record", { name: "Mina" }, { name: "Mina" }],
    ["record that may be empty", {}, {}],
    ["list", [], []],
    ["optional answer", null, undefined],
    ["optional answer", "", undefined],
    ["optional answer", false, false],
  ])("gives a %s for the data %j", async (kind, data, answer) => {
    client.steer.answer(PATH, data);
    expect(await operations[kind]()).toEqual(answer);
  });

  it.each<[Kind, unknown]>([
    ["record", null],
    ["record", { id: null }],
    ["record that may be empty", "Success"],
    ["record that may be empty", []],
    ["list", null],
    ["list", {}],
  ])("that lacks its %s (%j) fails as if unanswered, and is not posted again", async (kind, data) => {
    client.steer.answer(PATH, data);
    await expect(operations[kind]()).rejects.toMatchObject({ message: NETWORK_TEXT, code: undefined });
    // The service may already have done the operation, so posting again could do it twice.
    // `perform` repeats a call after a 401 only.
    expect(client.steer.requests(PATH)).toHaveLength(1);
  });
});

describe("the renewal", () => {
  // This runs after the outer sign-in, so the client still has its tokens but the service no
  // longer accepts the access token.
  beforeEach(() => client.steer.expireAccessTokens());

  it("runs once for ten calls, also for one whose 401 comes after it", async () => {
    // The held call goes out with the expired token before the nine others start. They renew the
    // token, and only then does its 401 arrive. `perform` hands `renewToken` the token it read
    // before sending, which by then differs from the stored one, so no second renewal is needed.
    const late = client.steer.hold(PROFILE);
    const lateCall = fetchProfile();
    await late.arrived;
    const answers = await Promise.all(Array.from({ length: 9 }, fetchProfile));
    late.release();

    expect([...answers, await lateCall].map((profile) => profile.id)).toEqual(Array(10).fill(mina.id));
    expect(client.steer.requests(REFRESH)).toHaveLength(1);
    expect(await readSessionTokens()).toEqual({ token: getToken(), refresh_token: getRefreshToken() });
  });

  // A code 403 in the envelope ends the session, unlike the bare HTTP 403 among the cases of the
  // next test.
  it.each([
    ["HTTP 401", { status: 401 }],
    ["code 401", { code: 401 }],
    ["code 403", { code: 403 }],
  ])("signs out once when it is refused with %s", async (_, refusal) => {
    const logouts = countLogouts();
    client.steer.fail(REFRESH, refusal, ALWAYS);
    const fails = () => expect(fetchProfile()).rejects.toThrow(translator.t("msg_token_expired_please_login_again"));
    await Promise.all([fails(), fails(), fails()]);
    // A call made after the three simultaneous ones must neither ask for a renewal again nor
    // announce a second logout.
    await fails();
    expect(logouts).toHaveBeenCalledOnce();
    expect(client.steer.requests(REFRESH)).toHaveLength(1);
  });

  it.each<[string, () => unknown, number?]>([
    ["no connection", () => client.steer.drop(REFRESH, ALWAYS)],
    [
      "a time-out",
      () => {
        shortenTimeouts({ request: 700 });
        // One hold for each of the three tries, so that every one of them runs into the time-out.
        for (let held = 0; held < 3; held++) client.steer.hold(REFRESH, { beforeActing: true });
      },
    ],
    ["maintenance", () => client.steer.fail(REFRESH, { code: 999 }, ALWAYS), 999],
    ["HTTP 500", () => client.steer.fail(REFRESH, { status: 500 }, ALWAYS)],
    ["a proxy's HTTP 403", () => client.steer.fail(REFRESH, { status: 403 }, ALWAYS)],
    ["an answer without a token", () => client.steer.fail(REFRESH, { code: 200, data: {} }, ALWAYS)],
  ])("keeps the session after three tries with %s", async (_, disturb, code) => {
    const logouts = countLogouts();
    const tokens = await readSessionTokens();
    disturb();
    await expect(fetchProfile()).rejects.toMatchObject({ message: NETWORK_TEXT, code });
    expect(client.steer.requests(REFRESH)).toHaveLength(3);
    expect({ token: getToken(), refresh_token: getRefreshToken() }).toEqual(tokens);
    expect(logouts).not.toHaveBeenCalled();

    // With the disturbance gone, the same session must work again without a new sign-in.
    client.steer.clearFaults();
    shortenTimeouts({ request: 20_000 });
    expect((await fetchProfile()).id).toBe(mina.id);
  });

  it("keeps the refresh token when the answer brings none", async () => {
    const refreshToken = getRefreshToken();
    // The service issues a valid access token here, but the answer has no `refresh_token`.
    // Overwriting the stored one with nothing would make the next renewal impossible.
    client.steer.fail(REFRESH, { code: 200, data: { token: client.steer.signIn(mina.id).token } });
    await fetchProfile();
    expect(getRefreshToken()).toBe(refreshToken);
  });

  it("takes the token of another window that was faster, instead of signing out", async () => {
    const logouts = countLogouts();
    const expired = getToken();
    await renewSession(client.steer.signIn(mina.id));
    // The database now has the newer tokens, while this window goes back to the expired one. Its
    // own renewal would be refused, as the next line arranges, so the call can only succeed with
    // the token from the database.
    setToken(expired);
    client.steer.fail(REFRESH, { status: 401 });

    expect((await fetchProfile()).id).toBe(mina.id);
    expect(logouts).not.toHaveBeenCalled();
  });

  it("takes the token that another window could keep in local storage only, as on a full disk", async () => {
    // Stands in for waiting on the lock: the other window stores its token just before this
    // window's work begins. The work must therefore read the token again once it has the lock.
    const runWork = (_name: string, work: () => unknown) => {
      setToken(client.steer.signIn(mina.id).token);
      return work();
    };
    vi.spyOn(navigator.locks, "request").mockImplementationOnce(runWork as typeof navigator.locks.request);
    expect((await fetchProfile()).id).toBe(mina.id);
    expect(client.steer.requests(REFRESH)).toEqual([]);
  });

  it("is not started again by a replay that is refused", async () => {
    // The profile is refused both times: first call, one renewal, one replay. The replay's error
    // goes straight to the caller, which prevents an endless loop.
    client.steer.fail(PROFILE, { status: 401 }, ALWAYS);
    await expect(fetchProfile()).rejects.toMatchObject({ code: 401 });
    expect(client.steer.requests(REFRESH)).toHaveLength(1);
    expect(client.steer.requests(PROFILE)).toHaveLength(2);
  });
});

describe("after its session has ended", () => {
  it.each([
    ["an answer", PROFILE, false],
    ["a 401", PROFILE, true],
    ["a renewal", REFRESH, true],
  ])("%s is dropped and leaves the next session alone", async (_, path, hasExpired) => {
    if (hasExpired) client.steer.expireAccessTokens();
    const held = client.steer.hold(path);
    // The handler is attached at once, because the call may reject while the next person is still
    // being signed in, and that would count as an unhandled rejection.
    const call = fetchProfile().catch((error) => error);
    await held.arrived;
    await client.signIn(daniel.id);
    const tokens = await readSessionTokens();
    held.release();

    expect(await call).toMatchObject({ name: "SessionEndedError", message: "" });
    expect(await readSessionTokens()).toEqual(tokens);
    expect(getToken()).toBe(tokens?.token);
    // No replay may follow, since it would carry the token of the next person.
    expect(client.steer.requests(PROFILE)).toHaveLength(1);
  });
});
