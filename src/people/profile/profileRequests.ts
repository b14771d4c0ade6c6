/** Requests to the profile service. Each action has the name of its type. */
import { createAction } from "@reduxjs/toolkit";
import type { ProfilePatch, ProfileSettings } from "@/database/records/Profile";
import { insertOrUpdateProfiles } from "@/database/repositories/people";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { appStore } from "@/foundation/state/appStore";
import { setUserName } from "@/foundation/storage/profile";
import { getUid, isMyUid } from "@/foundation/storage/session";
import { FileService } from "@/services/api/FileService";
import { ProfileService, type ProfileUpdate } from "@/services/api/ProfileService";
import { requireRecord } from "@/services/http/neededData";
import { defineRequest, sendingFields, sendingRequest } from "@/services/requests/defineRequest";
import { profileAnswers } from "./profileAnswers";
import { fetchProfileSuccess, fetchProfileWithPhoneSuccess, updateUserSettingSuccess } from "./profileSlice";
import { storeOwnProfile } from "./storeOwnProfile";

/**
 * Keeps the handlers' payloads in step with the service: the type is whatever the named method
 * takes as its first argument.
 */
type RequestOf<Name extends keyof typeof ProfileService> = Parameters<(typeof ProfileService)[Name]>[0];

/**
 * `original_id` takes precedence over the other two ids, and a later id is not tried when an
 * earlier one is present but belongs to somebody else.
 */
const isOwnProfile = ({ id, user }: ProfilePatch) => isMyUid(user?.original_id ?? user?.id ?? id);

async function handleFetchProfile({ uid }: RequestOf<"fetchProfile">): Promise<ProfilePatch> {
  // The second argument says whose changes make the answer stale. It falls back to the signed-in
  // user, because a request without `uid` would otherwise not be matched with the changes noted
  // under that id.
  const profile = await profileAnswers.fetchUnchanged(() => ProfileService.fetchProfile({ uid }), uid ?? getUid());
  if (isOwnProfile(profile)) {
    // The name is also kept in storage outside the store, and only for the user's own profile.
    // Other people's profiles are just returned to the caller.
    if (profile.user) setUserName(profile.user.name ?? "");
    appStore.dispatch(fetchProfileSuccess(profile));
  }
  return profile;
}

async function uploadAvatar(picture: File, personName: string | undefined): Promise<string> {
  // The upload carries the person's name if there is one, else the name of the picked file. The
  // content type is passed on explicitly, since a new `File` would have none.
  const file = new File([picture], personName || picture.name, { type: picture.type });
  const [stored] = await FileService.uploadFiles([file], UploadSource.DEFAULT);
  return toPhotoUrl(requireRecord<{ url: string }>(stored, ["url"]).url);
}

/**
 * `avatarLocal` is split off because the service takes an address, not a file. The rest is a fresh
 * object, so setting `avatar` on it does not touch the action's payload.
 */
async function handleUpdateProfile({ avatarLocal, ...update }: ProfileUpdate & { avatarLocal?: File }) {
  // Awaited before the update: when the upload fails, the profile remains as it was, without a new
  // name but the old picture.
  if (avatarLocal) update.avatar = await uploadAvatar(avatarLocal, update.name);
  const profile = await ProfileService.updateProfile(update);
  if (isOwnProfile(profile)) await storeOwnProfile(profile);
  return profile;
}

async function handleUpdateGuestProfile(request: ProfileUpdate) {
  const profile = await ProfileService.updateGuestProfile(request);
  // The answer decides whose profile this is. Only one that turns out to be the user's own goes
  // into the local copies.
  if (isOwnProfile(profile)) await storeOwnProfile(profile);
  return profile;
}

async function handleUpdateUserSetting(request: ProfileSettings) {
  const settings = await ProfileService.updateUserSetting(request);
  const id = getUid();
  // Noted after the service has taken the settings and before they are stored.
  // `handleFetchProfile` uses the same `profileAnswers`, so a profile requested earlier cannot
  // bring the old settings back.
  profileAnswers.noteChange(id);
  appStore.dispatch(updateUserSettingSuccess(settings));
  // Writes just the ids and the settings, and is skipped when nobody is signed in, as the row
  // would have no key.
  if (id) await insertOrUpdateProfiles([{ id, user_id: id, settings }]);
  return settings;
}

/**
 * Picks the two fields by name, so that other parts of the payload, such as `callback`, do not
 * reach the service.
 */
async function handleFetchProfileWithPhone({ phone, business_id }: RequestOf<"fetchProfileWithPhone">) {
  const profile = await ProfileService.fetchProfileWithPhone({ phone, business_id });
  appStore.dispatch(fetchProfileWithPhoneSuccess(profile));
  return profile;
}

/**
 * The handlers of `defineRequest` receive the payload itself, those of `sendingRequest` what lies
 * under its `request` key. For example, `{ request: { name } }` reaches `handleUpdateProfile` as
 * `{ name }`.
 */
export const FETCH_PROFILE = defineRequest("FETCH_PROFILE", handleFetchProfile);
export const UPDATE_PROFILE = sendingRequest("UPDATE_PROFILE", handleUpdateProfile);
export const UpdateGuestProfile = sendingRequest("UpdateGuestProfile", handleUpdateGuestProfile);
export const UPDATE_USER_SETTING = sendingRequest("UPDATE_USER_SETTING", handleUpdateUserSetting);
export const FETCH_PROFILE_WITH_PHONE = defineRequest("FETCH_PROFILE_WITH_PHONE", handleFetchProfileWithPhone, {
  skipsOnStart: true,
});

/**
 * Shared by the four paged lists below. `as const` keeps the literal field names, which an
 * ordinary array would widen to `string`.
 */
const PAGE = ["page_number", "page_count"] as const;

/**
 * For `sendingFields` the list names what is passed from the payload to the service. A field added
 * to the service's request also has to be added here, or it will not be sent.
 */
export const CLIENT_FETCH_USER_POINT_BUSINESS_LIST = sendingFields(
  "CLIENT_FETCH_USER_POINT_BUSINESS_LIST",
  ProfileService.fetchBusinessByPoint,
  ["keyword", ...PAGE],
);
export const CLIENT_FETCH_POINT_HISTORY = sendingFields(
  "CLIENT_FETCH_POINT_HISTORY",
  ProfileService.fetchPointHistory,
  ["business_id", ...PAGE],
);

/**
 * The service's methods are handed over without their object here and in the neighbouring
 * requests, so they must work without `this`.
 */
export const CLIENT_FOLLOW_USER = sendingFields("CLIENT_FOLLOW_USER", ProfileService.clientFollowUser, ["uid"]);
export const CLIENT_UNFOLLOW_USER = sendingFields("CLIENT_UNFOLLOW_USER", ProfileService.clientUnFollowUser, ["uid"]);
export const CLIENT_FETCH_LIST_FOLLOWER = sendingFields(
  "CLIENT_FETCH_LIST_FOLLOWER",
  ProfileService.clientFetchListFollower,
  ["uid", ...PAGE],
);
export const CLIENT_FETCH_LIST_FOLLOWING = sendingFields(
  "CLIENT_FETCH_LIST_FOLLOWING",
  ProfileService.clientFetchListFollowing,
  ["uid", ...PAGE],
);

export const setReferralCode = sendingFields("setReferralCode", ProfileService.clientSetReferralCode, ["refer_code"]);
/**
 * The arrow function drops the payload, as the service method is to be called without arguments.
 */
export const FETCH_REFER_INFO = defineRequest("FETCH_REFER_INFO", () => ProfileService.clientFetchReferralCode());

// Without handlers, because the service has no operations for these two.
export const fetchStampTickBusiness = createAction("fetchStampTickBusiness");
export const fetchStampTickHistory = createAction("fetchStampTickHistory");
