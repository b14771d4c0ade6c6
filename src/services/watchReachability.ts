import { AppConfig } from "@/foundation/config";
import { sessionGlobals } from "@/foundation/sessionGlobals";
import { getSocketState, SocketState, useSocketState } from "./socket/SocketState";

const LOOPBACK_HOSTS = ["localhost", "127.0.0.1", "[::1]"];

const isServiceOnThisMachine = () => LOOPBACK_HOSTS.includes(new URL(AppConfig.API_URL).hostname);

function setReachable(isReachable: boolean): void {
  sessionGlobals.isInternetReachable = isReachable;
}

/** Asks the system now, and so also knows of a network that was missing from the start. */
export const checkNetworkReachable = (): boolean =>
  navigator.onLine || isServiceOnThisMachine() || getSocketState() === SocketState.REGISTERED;

/**
 * Keeps `isInternetReachable` for the life of the page. Behind some tunnels the system says "offline" though the
 * service answers, and believing it would lock the user out. So only the loss of the network counts, never the state
 * at the start, and a socket that connects overrules it.
 */
export function watchReachability(): void {
  addEventListener("offline", () => setReachable(isServiceOnThisMachine()));
  addEventListener("online", () => setReachable(true));
  useSocketState.subscribe((state) => {
    if (state === SocketState.CONNECTED) setReachable(true);
  });
}
