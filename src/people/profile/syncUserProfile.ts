/*
 * Fetches a profile, writes it to the database and hands it to the caller. If it is the signed-in
 * user's own, its main fields also go to the storage and the slice, and the languages are
 * reconciled at the end.
 */
import type { ProfilePatch } from "@/database/records/Profile";
import { insertOrUpdateProfiles } from "@/database/repositories/people";
import { appStore } from "@/foundation/state/appStore";
import {
  setDynamicLink,
  setMyCountry,
  setReferralCode,
  setReferralLink,
  setUserName,
} from "@/foundation/storage/profile";
import { getToken, getUid, isMyUid } from "@/foundation/storage/session";
import { showErrorToast } from "@/kit/feedback/toasts";
import { prepareLanguageReconciling } from "@/people/language/languageChoice";
import { SocialService } from "@/services/api/SocialService";
import { getErrorMessage } from "@/services/http/ApiError";
import { profileAnswers } from "./profileAnswers";
import { fetchProfileSuccess } from "./profileSlice";

/**
 * Absent values are written as well, so that nothing of an earlier profile stays in the storage.
 */
function keepOwnProfile(profile: ProfilePatch): void {
  setUserName(profile.user?.name ?? "");
  setMyCountry(profile.country ?? undefined);
  setReferralCode(profile.refer_code ?? "");
  setDynamicLink(profile.dynamic_link);
  setReferralLink(profile.referral_link);
  appStore.dispatch(fetchProfileSuccess(profile));
}

/** Fetches a person's profile and stores it. After a failure, shows it and returns nothing. */
export async function syncUserProfile(uid = getUid()): Promise<ProfilePatch | undefined> {
  if (!uid && !getToken()) return undefined;
  try {
    // Prepared before the request starts, so that a language chosen while it is under way is not
    // undone by the older answer.
    const reconcileLanguages = prepareLanguageReconciling();
    const profile = await profileAnswers.fetchUnchanged(() => SocialService.fetchUserProfile({ uid }), uid);
    // The answer's own id decides, so another person's profile never reaches the user's storage or
    // slice.
    if (isMyUid(profile.user?.id)) keepOwnProfile(profile);
    await insertOrUpdateProfiles([profile]);
    if (isMyUid(uid)) await reconcileLanguages(profile);
    return profile;
  } catch (error) {
    showErrorToast(getErrorMessage(error));
    return undefined;
  }
}
