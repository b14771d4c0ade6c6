/*
 * Lets a client make some chat requests over its socket instead of HTTP. Each event is translated
 * to a chat path and run by the handler of that path, and the envelope of the answer goes back as
 * the acknowledgement.
 */
import { success } from "@local/service/http/Answer";
import { explain, signedInPerson } from "@local/service/http/answerRequest";
import { Fields, isRecord } from "@local/service/http/Fields";
import { routes } from "@local/service/http/routes";
import type { ServiceState } from "@local/service/ServiceState";
import type { Socket } from "socket.io";

/** Socket requests that do the same as an HTTP path and take the same fields. */
const HTTP_PATHS = {
  SendMessage: "message/send",
  SeenMessage: "message/seen",
  ReceivedMessage: "message/received",
  GroupGetUpdatedList: "group/list",
  GroupGetDetail: "group/detail",
  GroupMemberAdd: "member/add",
};

/** Requests act for the user who has registered on the socket. */
export function answerChatRequests(state: ServiceState, socket: Socket) {
  for (const [name, path] of Object.entries(HTTP_PATHS)) {
    socket.on(name, async (payload: unknown, acknowledge: unknown) => {
      const body = isRecord(payload) ? payload : {};
      // `Register` leaves the token here. It is read anew for each request, and is empty before
      // the first registration.
      const token = String(socket.data.token ?? "");
      const session = state.sessions.find(token);
      state.requests.push({ path: name, body, headers: socket.handshake.headers, userId: session?.userId });
      const answer = await state.faults.apply(name, async () => {
        try {
          // Signing in and handling both happen inside the `try`, so a refusal thrown by either
          // becomes an answer.
          const me = signedInPerson(state, token);
          return success(routes.get(`/chat/v1/${path}`)?.({ state, body: new Fields(body), me, session }));
        } catch (error) {
          return explain(state, error);
        }
      });
      if (answer && typeof acknowledge === "function") acknowledge(answer.envelope);
    });
  }
}
