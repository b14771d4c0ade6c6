import { getSessionNumber } from "@/database/session/sessionNumber";
import { deleteNullKeys } from "@/foundation/recordFields";
import { translator } from "@/locales/translator";
import { ApiError } from "@/services/http/ApiError";
import { type Envelope, openEnvelope } from "@/services/http/envelope";
import { ResponseCode } from "@/services/http/ResponseCode";
import { assertSameSession } from "@/services/http/sendRequest";
import { timeouts } from "@/services/timeouts";
import { SocketEventName } from "./SocketEventName";
import { SocketState, setSocketState } from "./SocketState";
import { connectSocket, getOpenSocket } from "./socketClient";

function readAcknowledgement(event: string, envelope: Envelope): unknown {
  if (envelope.code === ResponseCode.UNAUTHORIZED || envelope.code === ResponseCode.FORBIDDEN) {
    setSocketState(SocketState.CONNECTED);
    // If the connection is open, this registers again.
    if (event !== SocketEventName.REGISTER) connectSocket();
  }
  return openEnvelope(envelope);
}

/**
 * Sends a request over the socket and returns the data of its acknowledgement. It is never sent twice, and rejects with
 * the same errors as an HTTP call. Even an acknowledgement after the timeout is checked for an expired session.
 */
export function emitWithAck(event: string, payload: object = {}, timeout = timeouts.acknowledgement): Promise<unknown> {
  const socket = getOpenSocket();
  if (!socket) return Promise.reject(new ApiError(translator.t("error_app_network_error")));

  const sessionNumber = getSessionNumber();
  let timer: ReturnType<typeof setTimeout>;
  return new Promise((resolve, reject) => {
    timer = setTimeout(() => reject(new ApiError("Socket Timeout")), timeout);
    socket.emit(event, deleteNullKeys({ ...payload }), (envelope: Envelope | null) => {
      try {
        assertSameSession(sessionNumber);
        resolve(readAcknowledgement(event, envelope ?? {}));
      } catch (error) {
        reject(error);
      }
    });
  }).finally(() => {
    clearTimeout(timer);
    assertSameSession(sessionNumber);
  });
}
