import { beginSession } from "@/database/session/session";
import { appStore } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import { type General, type GeneralRequest, SocialService } from "@/services/api/SocialService";
import { fetchGeneralSuccess } from "./actions";

export async function handleFetchGeneral(request: GeneralRequest): Promise<General> {
  const general = await SocialService.fetchGeneral(request);
  appStore.dispatch(fetchGeneralSuccess(general));
  if (general.anonymous) {
    await beginSession(general.anonymous, { isAnonymous: true });
    appStore.dispatch(loginSuccess({ uid: general.anonymous.uid, isAnonymous: true }));
  }
  return general;
}
