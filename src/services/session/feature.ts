/*
 * Binds the session's actions and socket events to their handlers, and says what has to be emptied
 * when a user's data goes. `install` has to run before a LOGIN or LOGOUT is dispatched, or no
 * handler here reacts to it.
 */
import { withdrawLastingToasts } from "@/kit/feedback/toasts";
import type { Feature } from "@/services/Feature";
import { watchAction, watchRequest } from "@/services/requests/watchRequest";
import { clearReceivedQueue, queueReceipt } from "@/services/socket/receivedQueue";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { storeClearing } from "@/services/stores/storeClearing";
import { FETCH_GENERAL, LOGIN, LOGOUT } from "./actions";
import { handleFetchGeneral } from "./handleFetchGeneral";
import { handleLoginRequestAction } from "./handleLoginRequestAction";
import { handleUpdateAppVersion } from "./handleUpdateAppVersion";
import { handleLogout } from "./logout";
import { handleLogin } from "./signInHandlers";

export const session: Feature = {
  install() {
    watchRequest(FETCH_GENERAL, handleFetchGeneral);
    // Merely watched, not wrapped as a request: handleLogin runs its own request through
    // submitForm, which reports progress, failure and the callback.
    watchAction(LOGIN, handleLogin);
    watchAction(LOGOUT, handleLogout);
  },
  socketEvents: {
    [SocketEventName.LOGIN_REQUEST_ACTION]: handleLoginRequestAction,
    [SocketEventName.UPDATE_APP_VERSION]: handleUpdateAppVersion,
    [SocketEventName.USER_RECEIVED_MESSAGE]: queueReceipt,
  },
  clear() {
    clearReceivedQueue();
    storeClearing.next();
    withdrawLastingToasts();
  },
};
