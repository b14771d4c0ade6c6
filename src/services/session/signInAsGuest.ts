import { getDeviceName } from "@/foundation/clientIdentity";
import { appStore } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { AuthService, type Guest } from "@/services/api/AuthService";
import { openSession } from "./finishSignIn";
import { whenLogoutHasEnded } from "./logout";

/** For a customer who has opened the link of a folder. It does not navigate. */
export async function signInAsGuest(guest: Guest): Promise<void> {
  await whenLogoutHasEnded();
  const response = await AuthService.loginWeb({ ...guest, device_name: getDeviceName() });
  await openSession(response);
  appStore.dispatch(loginSuccess({ uid: response.uid }));
}
