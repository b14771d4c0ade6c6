import { beforeAll, beforeEach, expect, test } from "vitest";
import { directToLocalService } from "@/foundation/config";
import { isInternetReachable, resetSessionGlobals } from "@/foundation/sessionGlobals";
import { SocketState, setSocketState } from "./socket/SocketState";
import { watchReachability } from "./watchReachability";

const announce = (name: "online" | "offline") => dispatchEvent(new Event(name));

beforeAll(watchReachability);
beforeEach(resetSessionGlobals);

test.each([
  ["the network returns", () => announce("online")],
  ["the socket connects all the same", () => setSocketState(SocketState.CONNECTED)],
])("a distant service is out of reach from the loss of the network until %s", (_case, recover) => {
  directToLocalService("https://service.example");
  announce("offline");
  setSocketState(SocketState.CONNECTING);
  expect(isInternetReachable()).toBe(false);
  recover();
  expect(isInternetReachable()).toBe(true);
});

test("a service on this machine needs no network", () => {
  directToLocalService("http://127.0.0.1:4000");
  announce("offline");
  expect(isInternetReachable()).toBe(true);
});
