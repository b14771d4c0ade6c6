import { approveSession } from "@/database/session/session";
import { getClientDeviceId } from "@/foundation/clientIdentity";
import { logFailure } from "@/foundation/logFailure";
import { SessionEndedError } from "@/foundation/SessionEndedError";
import { getAwaitedLoginRequest } from "@/foundation/storage/session";
import { showAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { type TextKey, translator } from "@/locales/translator";
import { LoginRequestAction } from "@/services/socket/SocketEventActions";
import type { SocketEventName } from "@/services/socket/SocketEventName";
import type { SocketEventPayloads } from "@/services/socket/SocketEventPayloads";
import { announceApprovedRegistration } from "@/services/socket/socketClient";
import { clearSession } from "./clearSession";
import { enterApp } from "./finishSignIn";

/** The alert replaces the one with the number to pick, which has no buttons. */
async function endSignIn(reason: TextKey): Promise<void> {
  showAlert({ title: translator.t("title_notification"), message: translator.t(reason) });
  await clearSession();
}

async function enterApproved(uid: string): Promise<void> {
  try {
    await approveSession();
  } catch (error) {
    if (error instanceof SessionEndedError) return;
    logFailure("approveSession", error);
    return endSignIn("error_app_session_not_stored");
  }
  modalManager.close(ModalName.ALERT);
  enterApp(uid);
  announceApprovedRegistration();
}

/** Handles the other device's decision about a sign-in. A late one, or one about another user, is ignored. */
export async function handleLoginRequestAction({
  to_devices,
  data,
}: SocketEventPayloads[SocketEventName.LOGIN_REQUEST_ACTION]): Promise<void> {
  const awaitedUser = getAwaitedLoginRequest();
  if (!awaitedUser || !data || !to_devices?.includes(getClientDeviceId())) return;
  const namedUser = data.login_request?.user_id;
  if (namedUser && namedUser !== awaitedUser) return;

  // An approval must contain the right user id; a refusal may come without one.
  if (data.action === LoginRequestAction.LOGIN_REQUEST_APPROVED && namedUser) await enterApproved(awaitedUser);
  else if (data.action === LoginRequestAction.LOGIN_REQUEST_REJECTED) {
    await endSignIn("title_login_warning_login_error");
  }
}
