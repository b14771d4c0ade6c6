import { AuthService } from "@/services/api/AuthService";
import type { Feature } from "@/services/Feature";
import { watchAction, watchRequest } from "@/services/requests/watchRequest";
import { clearReceivedQueue, queueReceipt } from "@/services/socket/receivedQueue";
import { SocketEventName } from "@/services/socket/SocketEventName";
import { getCardStore } from "@/services/stores/cardStore";
import { getMapStore } from "@/services/stores/mapStore";
import { FETCH_GENERAL, LOGIN, LOGOUT, REGISTER, SETUP_PASSWORD, ValidatePassword } from "./actions";
import { handleFetchGeneral } from "./handleFetchGeneral";
import { handleLoginRequestAction } from "./handleLoginRequestAction";
import { handleUpdateAppVersion } from "./handleUpdateAppVersion";
import { handleLogout } from "./logout";
import { handleLogin, handleRegister, handleSetupPassword } from "./signInHandlers";

export const session: Feature = {
  install() {
    watchRequest(FETCH_GENERAL, handleFetchGeneral);
    watchRequest(ValidatePassword, AuthService.validatePassword);
    watchAction(LOGIN, handleLogin);
    watchAction(REGISTER, handleRegister);
    watchAction(SETUP_PASSWORD, handleSetupPassword);
    watchAction(LOGOUT, handleLogout);
  },
  socketEvents: {
    [SocketEventName.LOGIN_REQUEST_ACTION]: handleLoginRequestAction,
    [SocketEventName.UPDATE_APP_VERSION]: handleUpdateAppVersion,
    [SocketEventName.USER_RECEIVED_MESSAGE]: queueReceipt,
  },
  clear() {
    clearReceivedQueue();
    getMapStore().reset();
    getCardStore().reset();
  },
};
