import type { Socket } from "socket.io-client";
import { SOCKET_DEVICE_PARAMETER } from "@/bridge/records";
import { getSessionNumber } from "@/database/session/sessionNumber";
import { getAppBuildNumber, getClientDeviceId, getClientType } from "@/foundation/clientIdentity";
import { AppConfig } from "@/foundation/config";
import { afterFirstScreen } from "@/foundation/firstScreen";
import { logFailure } from "@/foundation/logFailure";
import { getHeaderLanguage } from "@/foundation/storage/language";
import { getAwaitedLoginRequest, getToken } from "@/foundation/storage/session";
import { getErrorCode, isBlockingError } from "@/services/http/ApiError";
import { type Envelope, openEnvelope } from "@/services/http/envelope";
import { DESKTOP_APP_TYPE } from "@/services/http/RequestHeader";
import { ResponseCode } from "@/services/http/ResponseCode";
import { renewToken } from "@/services/http/renewToken";
import { timeouts } from "@/services/timeouts";
import { SocketEventName } from "./SocketEventName";
import { getSocketState, SocketState, setSocketState } from "./SocketState";
import { announceRegistration, dispatchSocketEvent } from "./socketEvents";

const createRegisterPayload = (token: string | undefined) => ({
  device_id: getClientDeviceId(),
  token,
  app_version: getAppBuildNumber(),
  app_type: DESKTOP_APP_TYPE,
  client_lang: getHeaderLanguage(),
  platform: getClientType(),
});

/** The socket of one session. It reconnects and registers by itself until `close` is called. */
export class SocketConnection {
  private readonly sessionNumber = getSessionNumber();
  private socket: Socket | undefined;
  private isClosed = false;
  private hasAnnounced = false;
  /** The id of the connection on which a registration is under way. Each reconnection has a new id. */
  private registeringId: string | undefined;
  private checkTimer: ReturnType<typeof setInterval> | undefined;
  private lastCheck = 0;

  get isCurrent(): boolean {
    return !this.isClosed && this.sessionNumber === getSessionNumber();
  }

  get openSocket(): Socket | undefined {
    return this.isCurrent && this.socket?.connected ? this.socket : undefined;
  }

  /** Connects or registers, whichever is needed next, and repeats that at every check. */
  open(): void {
    if (!this.checkTimer) {
      this.lastCheck = Date.now();
      this.checkTimer = setInterval(() => this.check(), timeouts.socketCheck);
    }
    if (this.socket?.connected) void this.register();
    else if (getSocketState() !== SocketState.CONNECTING) void this.connect();
  }

  close(): void {
    this.isClosed = true;
    this.stopChecking();
    this.socket?.offAny().off().disconnect();
  }

  /** Notifies the features of the registration, unless the sign-in still awaits approval. */
  announce(): void {
    if (getSocketState() !== SocketState.REGISTERED || getAwaitedLoginRequest()) return;
    const isFirst = !this.hasAnnounced;
    this.hasAnnounced = true;
    announceRegistration({ isFirst });
  }

  private stopChecking(): void {
    clearInterval(this.checkTimer);
    this.checkTimer = undefined;
  }

  /**
   * After the computer has slept, the socket still seems open although the service has dropped it, so it reconnects.
   */
  private check(): void {
    const hasSlept = Date.now() - this.lastCheck > timeouts.sleep;
    this.lastCheck = Date.now();
    if (hasSlept) this.reconnect();
    else this.open();
  }

  private reconnect(): void {
    this.socket?.disconnect();
    void this.connect();
  }

  private async connect(): Promise<void> {
    setSocketState(SocketState.CONNECTING);
    try {
      await afterFirstScreen();
      const { io } = await import("socket.io-client");
      if (!this.isCurrent) return;
      this.socket ??= this.listenTo(
        io(AppConfig.API_URL, {
          transports: ["websocket"],
          query: { [SOCKET_DEVICE_PARAMETER]: getClientDeviceId() },
          autoConnect: false,
          forceNew: true,
          reconnectionDelay: timeouts.firstReconnection,
          reconnectionDelayMax: timeouts.longestReconnection,
        }),
      );
      // An active socket is already reconnecting, and a second "connect" would make the service drop the connection.
      if (!this.socket.active) this.socket.connect();
    } catch (error) {
      logFailure("CheckSignal connectSocket", error);
      if (this.isCurrent) setSocketState(SocketState.ERROR);
    }
  }

  private listenTo(socket: Socket): Socket {
    socket.on("connect", () => {
      setSocketState(SocketState.CONNECTED);
      void this.register();
    });
    socket.on("disconnect", () => setSocketState(SocketState.CLOSED));
    socket.on("connect_error", () => {
      // The library retries after a missing answer, but not after a refusal.
      if (!socket.active) setSocketState(SocketState.ERROR);
    });
    return socket.onAny((name: string, payload: unknown) => {
      const isAllowed = !getAwaitedLoginRequest() || name === SocketEventName.LOGIN_REQUEST_ACTION;
      if (this.isCurrent && isAllowed) dispatchSocketEvent(name, payload);
    });
  }

  private async register(): Promise<void> {
    const { socket } = this;
    if (!socket || this.registeringId === socket.id) return;
    if (!this.isCurrent || getSocketState() !== SocketState.CONNECTED || !getToken()) return;

    const { id } = socket;
    this.registeringId = id;
    try {
      if (await this.registerWithRenewal(socket, id)) {
        setSocketState(SocketState.REGISTERED);
        this.announce();
      }
    } catch (error) {
      logFailure("CheckSignal registerSocket", error);
      // Otherwise every check would open the maintenance or the update screen again.
      if (isBlockingError(error)) this.stopChecking();
    } finally {
      if (this.registeringId === id) this.registeringId = undefined;
    }
  }

  private async registerWithRenewal(socket: Socket, id: string | undefined): Promise<boolean> {
    const token = getToken();
    try {
      return await this.sendRegister(socket, id);
    } catch (error) {
      if (getErrorCode(error) !== ResponseCode.UNAUTHORIZED) throw error;
      await renewToken(token, this.sessionNumber);
      return this.sendRegister(socket, id);
    }
  }

  private async sendRegister(socket: Socket, id: string | undefined): Promise<boolean> {
    const isSameLine = () => this.isCurrent && socket.connected && socket.id === id;
    if (!isSameLine()) return false;

    let acknowledgement: Envelope | undefined;
    try {
      acknowledgement = await socket
        .timeout(timeouts.acknowledgement)
        .emitWithAck(SocketEventName.REGISTER, createRegisterPayload(getToken()));
    } catch {
      // An open connection without an answer is dead.
      if (isSameLine()) this.reconnect();
      return false;
    }
    return isSameLine() && Boolean(openEnvelope(acknowledgement ?? {}));
  }
}
