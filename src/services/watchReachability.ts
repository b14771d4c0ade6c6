import { AppConfig } from "@/foundation/config";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { getSocketState, SocketState, useSocketState } from "./socket/SocketState";

const LOOPBACK_HOSTS = ["localhost", "127.0.0.1", "[::1]"];

const isServiceOnThisMachine = () => LOOPBACK_HOSTS.includes(new URL(AppConfig.API_URL).hostname);

function setReachable(isReachable: boolean): void {
  sessionGlobals.isInternetReachable = isReachable;
}

/** Asks the system for the present state, which also finds a network that was missing from the start. */
export const checkNetworkReachable = (): boolean =>
  navigator.onLine || isServiceOnThisMachine() || getSocketState() === SocketState.REGISTERED;

/**
 * Keeps `isInternetReachable` up to date. Behind some VPNs, the system reports "offline" although the service can be
 * reached, and the user would be locked out. So only a change to "offline" counts, not the state at the start, and a
 * successful connection of the socket overrides it.
 */
export function watchReachability(): void {
  addEventListener("offline", () => setReachable(isServiceOnThisMachine()));
  addEventListener("online", () => setReachable(true));
  useSocketState.subscribe((state) => {
    if (state === SocketState.CONNECTED) setReachable(true);
  });
}
