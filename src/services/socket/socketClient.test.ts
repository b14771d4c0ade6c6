import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, it, onTestFinished, vi } from "vitest";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { getToken } from "@/foundation/storage/session";
import { goToMaintenance, goToRequiredUpdate } from "@/kit/navigation/navigation";
import { shortenTimeouts } from "@/services/timeouts";
import { SocketEventName } from "./SocketEventName";
import { getSocketState, SocketState, useSocketState } from "./SocketState";
import { connectSocket, logoutSocket } from "./socketClient";
import { onRegistered, onSocketEvent } from "./socketEvents";

vi.mock("@/kit/navigation/navigation", { spy: true });

const client = setUpClientSession();
const REGISTER = SocketEventName.REGISTER;

/** For each registration so far, whether it was the first. */
let registrations: boolean[];

async function connect(): Promise<void> {
  connectSocket();
  await expect.poll(getSocketState).toBe(SocketState.REGISTERED);
}

beforeEach(async () => {
  vi.clearAllMocks();
  shortenTimeouts({ firstReconnection: 10, longestReconnection: 20, socketCheck: 20 });
  await client.signIn(mina.id);
  registrations = [];
  return onRegistered(({ isFirst }) => registrations.push(isFirst));
});

it("registers once however often it is asked, and again after a lost line", async () => {
  connectSocket();
  await connect();
  connectSocket();
  expect(client.steer.requests(REGISTER).map(({ body }) => body)).toMatchObject([
    { token: getToken(), device_id: getClientDeviceId(), app_type: 5, app_version: 1012, client_lang: "en" },
  ]);

  client.steer.cutSocket();
  await expect.poll(() => registrations).toEqual([true, false]);
  expect(client.steer.isRegistered(mina.id)).toBe(true);
});

it("brings an event to every handler that is left, whatever the others do", async () => {
  const [removed, kept] = [vi.fn(), vi.fn()];
  onTestFinished(onSocketEvent(SocketEventName.FRIEND_ACTION, () => JSON.parse("{")));
  onTestFinished(onSocketEvent(SocketEventName.FRIEND_ACTION, () => Promise.reject(new Error("late"))));
  const remove = onSocketEvent(SocketEventName.FRIEND_ACTION, removed);
  onTestFinished(onSocketEvent(SocketEventName.FRIEND_ACTION, kept));
  remove();
  await connect();

  client.steer.push(mina.id, SocketEventName.FRIEND_ACTION, { from_user: daniel.id });
  client.steer.push(mina.id, SocketEventName.FRIEND_ACTION);
  await expect.poll(() => kept.mock.calls).toEqual([[{ from_user: daniel.id }], [{}]]);
  expect(removed).not.toHaveBeenCalled();
});

it("renews an expired token and registers at once with the new one", async () => {
  shortenTimeouts({ socketCheck: 60_000 });
  client.steer.expireAccessTokens();
  await connect();
  expect(client.steer.requests().map(({ path }) => path)).toEqual([REGISTER, "/auth/v1/token/refresh", REGISTER]);
});

it("asks again when the acknowledgement is empty", async () => {
  client.steer.fail(REGISTER, { code: 200, data: false });
  await connect();
  expect(client.steer.requests(REGISTER)).toHaveLength(2);
  expect(registrations).toEqual([true]);
});

it("shows a refused connection as an error, and comes back from it", async () => {
  const states: SocketState[] = [];
  onTestFinished(useSocketState.subscribe((state) => states.push(state)));
  client.steer.refuseNextHandshake();
  await connect();
  expect(states).toContain(SocketState.ERROR);
});

it.each([
  [999, goToMaintenance],
  [888, goToRequiredUpdate],
])("opens the screen of %i, and waits there until it is asked to connect", async (code, goToScreen) => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  onTestFinished(() => void vi.useRealTimers());
  client.steer.fail(REGISTER, { code });
  const opened = new Promise((resolve) => vi.mocked(goToScreen).mockImplementationOnce(resolve));
  connectSocket();
  await opened;
  await expect.poll(vi.getTimerCount).toBe(0);
  expect(client.steer.requests(REGISTER)).toHaveLength(1);
  await connect();
});

it("replaces a line that died silently while the machine slept", async () => {
  await connect();
  client.steer.silenceSocket();
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 3_600_000 });
  onTestFinished(() => void vi.useRealTimers());
  await expect.poll(() => registrations).toEqual([true, false]);
  expect(client.steer.isRegistered(mina.id)).toBe(true);
});

it("replaces a line on which the acknowledgement never comes", async () => {
  shortenTimeouts({ acknowledgement: 500 });
  const held = client.steer.hold(REGISTER, { beforeActing: true });
  connectSocket();
  await held.arrived;
  client.steer.silenceSocket();
  await expect.poll(() => client.steer.isRegistered(mina.id)).toBe(true);
});

it("connects for the next user after a sign-out in the middle of connecting", async () => {
  connectSocket();
  logoutSocket();
  await client.signIn(daniel.id);
  await connect();
  expect(client.steer.requests(REGISTER).map(({ userId }) => userId)).toEqual([daniel.id]);
});

it("does not stay registered as the former user when somebody else signs in", async () => {
  await connect();
  await client.signIn(daniel.id);
  await connect();
  expect(client.steer.isRegistered(daniel.id)).toBe(true);
  expect(registrations).toEqual([true, true]);
  await expect.poll(() => client.steer.isRegistered(mina.id)).toBe(false);
});
