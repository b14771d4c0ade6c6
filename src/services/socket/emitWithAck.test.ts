import "fake-indexeddb/auto";
import { daniel, mina } from "@local/service/sample/samplePeople";
import { setUpClientSession } from "@tests/support/clientSession";
import { beforeEach, expect, it, vi } from "vitest";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { goToMaintenance } from "@/kit/navigation/navigation";
import { translator } from "@/locales/translator";
import { clearSession } from "@/services/session/clearSession";
import { ChatSocketRequest, ChatSocketService } from "./ChatSocketService";
import { emitWithAck } from "./emitWithAck";
import { getSocketState, SocketState } from "./SocketState";
import { connectSocket, logoutSocket } from "./socketClient";

vi.mock("@/kit/navigation/navigation", { spy: true });

const client = setUpClientSession();
const DETAIL = ChatSocketRequest.GROUP_GET_DETAIL;
let group_id: string;

beforeEach(async () => {
  group_id = client.steer.addChat({ type: "NORMAL", name: "Hike", memberIds: [mina.id, daniel.id] });
  await client.signIn(mina.id);
  connectSocket();
  await expect.poll(getSocketState).toBe(SocketState.REGISTERED);
});

it("sends the fields that have a value, and answers the data or the refusal", async () => {
  expect(await ChatSocketService.groupGetDetail({ group_id, page: null })).toMatchObject({ name: "Hike" });
  expect(client.steer.requests(DETAIL)[0]?.body).toStrictEqual({ group_id });
  await expect(ChatSocketService.groupGetDetail({ group_id: "none" })).rejects.toMatchObject({ code: 404 });
});

it("fails at once on a closed line", async () => {
  logoutSocket();
  await expect(ChatSocketService.groupGetUpdatedList()).rejects.toThrow(translator.t("error_app_network_error"));
});

it("registers anew, with a renewed token, when the service no longer knows the line", async () => {
  client.steer.expireAccessTokens();
  await expect(ChatSocketService.groupGetDetail({ group_id })).rejects.toMatchObject({ code: 401 });
  await expect.poll(getSocketState).toBe(SocketState.REGISTERED);
  expect(await ChatSocketService.groupGetDetail({ group_id })).toMatchObject({ id: group_id });
});

it("opens the maintenance screen", async () => {
  client.steer.fail(DETAIL, { code: 999, data: { title: "Back at six" } });
  await expect(ChatSocketService.groupGetDetail({ group_id })).rejects.toMatchObject({ code: 999 });
  expect(goToMaintenance).toHaveBeenCalledWith({ title: "Back at six" });
});

it("gives up at its time-out, and still heeds the late answer", async () => {
  client.steer.expireAccessTokens();
  const held = client.steer.hold(DETAIL);
  await expect(emitWithAck(DETAIL, { group_id }, 20)).rejects.toThrow("Socket Timeout");
  await held.arrived;
  held.release();
  await expect.poll(() => client.steer.requests("token/refresh")).toHaveLength(1);
});

it("tells nothing to the session that follows", async () => {
  client.steer.hold(DETAIL);
  const outcome = emitWithAck(DETAIL, { group_id }, 20).catch((error) => error);
  await clearSession();
  expect(await outcome).toBeInstanceOf(SessionEndedError);
});
