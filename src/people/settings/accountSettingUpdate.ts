/*
 * Sends a change of settings to the service and copies the answer into the social store, the app
 * store and the local database. The copies hold the settings that the service returned, not the
 * `change` that was sent.
 */
import type { ProfileSettings } from "@/database/records/Profile";
import { insertOrUpdateProfiles } from "@/database/repositories/people";
import { getSocialStore } from "@/database/SocialStore";
import { appStore } from "@/foundation/state/appStore";
import { getUid } from "@/foundation/storage/session";
import { profileAnswers } from "@/people/profile/profileAnswers";
import { updateUserSettingSuccess } from "@/people/profile/profileSlice";
import { SocialService } from "@/services/api/SocialService";
import { underOverlay } from "@/services/requests/underOverlay";

/** Changes only the given settings of the account. Returns whether it succeeded. */
export function accountSettingUpdate(change: ProfileSettings, onFailure: (message: string) => void): Promise<boolean> {
  // The copies wait for the service, so a rejected request leaves all of them untouched. The
  // database comes last: if writing fails, both stores already have the new settings.
  const work = async () => {
    const settings = await SocialService.accountSettingUpdate(change);
    const id = getUid() ?? "";
    profileAnswers.noteChange(id);
    getSocialStore().updateSetting(settings);
    appStore.dispatch(updateUserSettingSuccess(settings));
    await insertOrUpdateProfiles([{ id, user_id: id, settings }]);
  };
  return underOverlay("accountSettingUpdate", work, onFailure);
}
