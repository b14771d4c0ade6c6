/*
 * Sends the window's network events and sets the socket's state by hand, then reads whether the
 * service counts as reachable. The address of the service is set in each test, since a service on
 * this machine is exempt from the loss of the network.
 */
import { beforeAll, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { directToLocalService } from "@/foundation/config";
import { isInternetReachable, resetSessionGlobals } from "@/foundation/sessionGlobals";
import { SocketState, setSocketState } from "./socket/SocketState";
import { checkNetworkReachable, watchReachability } from "./watchReachability";

const announce = (name: "online" | "offline") => dispatchEvent(new Event(name));

// Once for all tests, because each call would add further listeners.
beforeAll(watchReachability);
beforeEach(resetSessionGlobals);

test.each([
  ["the network returns", () => announce("online")],
  ["the socket connects all the same", () => setSocketState(SocketState.CONNECTED)],
])("a distant service is out of reach from the loss of the network until %s", (_case, recover) => {
  directToLocalService("https://service.example");
  announce("offline");
  // Only `CONNECTED` overrides the loss, so an attempt to connect changes nothing yet.
  setSocketState(SocketState.CONNECTING);
  expect(isInternetReachable()).toBe(false);
  recover();
  expect(isInternetReachable()).toBe(true);
});

test("a network that was missing from the start is found out by asking, unless the socket knows better", () => {
  // No event is sent here: `checkNetworkReachable` reads this property itself.
  const onLine = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  onTestFinished(() => onLine.mockRestore());
  directToLocalService("https://service.example");
  setSocketState(SocketState.CONNECTING);
  expect(checkNetworkReachable()).toBe(false);
  setSocketState(SocketState.REGISTERED);
  expect(checkNetworkReachable()).toBe(true);
});

test("a service on this machine needs no network", () => {
  // The port plays no part, as only the host name is compared.
  directToLocalService("http://127.0.0.1:4000");
  announce("offline");
  expect(isInternetReachable()).toBe(true);
});
