/*
 * Puts a Socket.IO server on the HTTP server and ties it to the shared state. A handshake first
 * has to pass the two switches of `connections`; an accepted socket is then tracked, gets the chat
 * handlers and waits for `Register`. Until that has linked it to a session, it receives no pushes.
 */
import type { Server as HttpServer } from "node:http";
import { refused, success } from "@local/service/http/Answer";
import { isRecord } from "@local/service/http/Fields";
import type { ServiceState } from "@local/service/ServiceState";
import { Server, type Socket } from "socket.io";
import { answerChatRequests } from "./answerChatRequests";

export function attachSocket(state: ServiceState, server: HttpServer): Server {
  const { connections } = state;
  const sockets = new Server(server, {
    serveClient: false,
    transports: ["websocket"],
    cors: { origin: "*" },
    // This rejects before a WebSocket exists, whereas the middleware below refuses after it has
    // opened.
    allowRequest: (_request, decide) => decide(null, !connections.unreachable),
  });
  sockets.use((_socket, next) => {
    if (connections.refusals === 0) return next();
    connections.refusals -= 1;
    next(new Error("The connection was refused."));
  });
  sockets.on("connection", (socket) => {
    connections.add(socket);
    answerChatRequests(state, socket);
    socket.on("Register", async (payload: unknown, acknowledge: unknown) => {
      const answer = await register(state, socket, isRecord(payload) ? payload : {});
      if (answer && typeof acknowledge === "function") acknowledge(answer.envelope);
    });
  });
  return sockets;
}

function register(state: ServiceState, socket: Socket, body: Record<string, unknown>) {
  const token = String(body.token ?? "");
  const { headers } = socket.handshake;
  state.requests.push({ path: "Register", body, headers, userId: state.sessions.find(token)?.userId });
  return state.faults.apply("Register", async () => {
    const session = state.sessions.authorize(token);
    // Kept even when no session is found, so later chat requests are judged by the newest token.
    socket.data.token = token;
    state.connections.register(socket, session);
    return session ? success(true) : refused(401, "The token has expired.");
  });
}
