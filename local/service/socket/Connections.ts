import type { Session } from "@local/service/auth/Sessions";
import type { Socket } from "socket.io";

/** The open sockets, and the session that each has registered. */
export class Connections {
  /** How many more handshakes to refuse. The client library does not try again after a refusal. */
  refusals = 0;
  /** While true, no connection can be opened, and the client library keeps trying. */
  unreachable = false;
  /** While true, pushes are dropped although the sockets stay open. */
  losesPushes = false;
  private readonly sockets = new Map<Socket, Session | undefined>();

  add(socket: Socket) {
    this.sockets.set(socket, undefined);
    socket.on("disconnect", () => this.sockets.delete(socket));
  }

  register(socket: Socket, session: Session | undefined) {
    if (this.sockets.has(socket)) this.sockets.set(socket, session);
  }

  unregister(session: Session) {
    for (const [socket, each] of this.sockets) if (each === session) this.sockets.set(socket, undefined);
  }

  /** Returns the user's sockets; without a user id, all of them, also those not registered yet. */
  of(userId?: string): Socket[] {
    return [...this.sockets.keys()].filter((socket) => !userId || this.sockets.get(socket)?.userId === userId);
  }

  /** Skips sessions that wait for approval, which must not receive anything of the user's chats. */
  push(userIds: string[], event: string, payload?: unknown) {
    if (this.losesPushes) return;
    for (const [socket, session] of this.sockets) {
      if (session && !session.awaitsApproval && userIds.includes(session.userId)) socket.emit(event, payload);
    }
  }

  pushToSession(session: Session, event: string, payload: unknown) {
    for (const [socket, each] of this.sockets) if (each === session) socket.emit(event, payload);
  }

  /** Breaks the connection without a close message, as a lost network does. */
  cut(userId?: string) {
    for (const socket of this.of(userId)) {
      this.sockets.delete(socket);
      socket.request.socket.destroy();
    }
  }

  /** Keeps the connection open but lets nothing pass, not even heartbeats, as after a laptop has slept. */
  silence(userId?: string) {
    for (const socket of this.of(userId)) {
      this.sockets.set(socket, undefined);
      socket.request.socket.pause().cork();
    }
  }
}
