import { create } from "zustand";

export enum SocketState {
  NEW = "NEW",
  CONNECTING = "CONNECTING",
  /** Open, but the service pushes nothing until this device has registered. */
  CONNECTED = "CONNECTED",
  REGISTERED = "REGISTERED",
  /** The service refused the connection. */
  ERROR = "ERROR",
  /** Closed by a sign-out. */
  DISCONNECTED = "DISCONNECTED",
  /** The connection was lost. */
  CLOSED = "CLOSED",
}

export const useSocketState = create<SocketState>(() => SocketState.NEW);

export const getSocketState = (): SocketState => useSocketState.getState();

export const setSocketState = (state: SocketState): void => useSocketState.setState(state);
