import { beginSession } from "@/database/session/session";
import { appStore, readState } from "@/foundation/state/appStore";
import { loginSuccess, selectLoadingLogin } from "@/foundation/state/authSlice";
import { getToken } from "@/foundation/storage/session";
import { type General, type GeneralRequest, SocialService } from "@/services/api/SocialService";
import { fetchGeneralSuccess, updateVersionCode } from "./actions";

export async function handleFetchGeneral(request: GeneralRequest): Promise<General> {
  const general = await SocialService.fetchGeneral(request);
  appStore.dispatch(updateVersionCode(general.version));
  appStore.dispatch(fetchGeneralSuccess(general));
  // Only if nobody is signed in: an anonymous session would erase the user's data, or cancel a sign-in under way.
  if (general.anonymous && !getToken() && !readState(selectLoadingLogin)) {
    await beginSession(general.anonymous, { isAnonymous: true });
    appStore.dispatch(loginSuccess({ uid: general.anonymous.uid, isAnonymous: true }));
  }
  return general;
}
