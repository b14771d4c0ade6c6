/** The main window's only socket. Sticky windows do not connect. */
import { storageReturned$ } from "@/database/gate/outage";
import { SocketConnection } from "./SocketConnection";
import { SocketState, setSocketState } from "./SocketState";

let connection: SocketConnection | undefined;

/** Opens and registers the socket, if necessary. Replaces a socket of an earlier session. */
export function connectSocket(): void {
  if (connection && !connection.isCurrent) logoutSocket();
  connection ??= new SocketConnection();
  connection.open();
}

export const getOpenSocket = () => connection?.openSocket;

export function logoutSocket(): void {
  connection?.close();
  connection = undefined;
  setSocketState(SocketState.DISCONNECTED);
}

// Pushes that could not be stored are missing as if the socket had been cut, and are fetched in the same way.
storageReturned$.subscribe(() => connection?.announce());

/** Call it after the approval of a sign-in. The socket has registered before, but the features may only fetch now. */
export const announceApprovedRegistration = (): void => connection?.announce();
