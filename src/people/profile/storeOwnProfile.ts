import type { ProfilePatch } from "@/database/records/Profile";
import { insertOrUpdateProfiles } from "@/database/repositories/people";
import { appStore } from "@/foundation/state/appStore";
import { setUserName } from "@/foundation/storage/profile";
import { getUid } from "@/foundation/storage/session";
import { profileAnswers } from "./profileAnswers";
import { updateProfileSuccess } from "./profileSlice";

/** Stores the user's own profile, as returned after a change, in the slice and the database. */
export async function storeOwnProfile(profile: ProfilePatch): Promise<void> {
  profileAnswers.noteChange(getUid());
  if (profile.user?.name) setUserName(profile.user.name);
  appStore.dispatch(updateProfileSuccess(profile));
  await insertOrUpdateProfiles([profile]);
}
