/** The one socket of the main window. A sticky window never connects. */
import { SocketConnection } from "./SocketConnection";
import { SocketState, setSocketState } from "./SocketState";

let connection: SocketConnection | undefined;

/** Opens and registers the socket, or does nothing when it is. One that belongs to an earlier session is replaced. */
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

/** The socket registered while the approval was awaited; only now may the features fetch. */
export const announceApprovedRegistration = (): void => connection?.announce();
