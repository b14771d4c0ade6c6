/*
 * Tells each waiting session of a person the decision, then carries it out: approval clears the
 * session's waiting mark, rejection ends the session and its connection.
 */
import type { ServiceState } from "@local/service/ServiceState";

/** Answers a person's waiting sign-ins as their other device would. */
export function decideApprovals(state: ServiceState, userId: string, approved: boolean) {
  const waiting = state.sessions.of(userId).filter((session) => session.awaitsApproval);
  if (waiting.length === 0) throw new Error(`No sign-in of ${userId} waits for approval.`);
  for (const session of waiting) {
    // Comes before the rejection below, while the session is still registered.
    state.connections.pushToSession(session, "LoginRequestAction", {
      to_devices: [session.deviceId],
      data: {
        action: approved ? "LOGIN_REQUEST_APPROVED" : "LOGIN_REQUEST_REJECTED",
        login_request: { user_id: userId },
      },
    });
    if (approved) {
      session.awaitsApproval = false;
    } else {
      state.sessions.end(session);
      state.connections.unregister(session);
    }
  }
}
