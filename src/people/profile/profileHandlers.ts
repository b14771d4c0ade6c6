/** Each takes the payload of its action in `profileRequests`, and answers what goes to `onSuccess`. */
import type { ProfilePatch, ProfileSettings } from "@/database/records/Profile";
import { getSocialRepository } from "@/database/repositories/SocialRepository";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { appStore } from "@/foundation/state/appStore";
import { setUserName } from "@/foundation/storage/profile";
import { getUid, isMyUid } from "@/foundation/storage/session";
import { FileService } from "@/services/api/FileService";
import { ProfileService, type ProfileUpdate } from "@/services/api/ProfileService";
import { requireRecord } from "@/services/http/neededData";
import { fetchUnchanged, noteProfileChanged } from "./profileChanges";
import { fetchProfileSuccess, fetchProfileWithPhoneSuccess, updateUserSettingSuccess } from "./profileSlice";
import { storeOwnProfile } from "./storeOwnProfile";

/**
 * Takes the payload type from the service method's first parameter, so a changed signature shows
 * up in the handlers when compiling.
 */
type RequestOf<Name extends keyof typeof ProfileService> = Parameters<(typeof ProfileService)[Name]>[0];

/**
 * Only the first id present is compared, in the order `original_id`, `user.id`, `id`. With an
 * `original_id` of "a" and an `id` of "b", the profile belongs to user "a".
 */
const isOwnProfile = ({ id, user }: ProfilePatch) => isMyUid(user?.original_id ?? user?.id ?? id);

export async function handleFetchProfile({ uid }: RequestOf<"fetchProfile">): Promise<ProfilePatch> {
  // Without a `uid` the profile is watched under the signed-in user's id, the one that
  // `handleUpdateUserSetting` reports. Under `undefined`, that change would go unnoticed and a
  // stale answer would be stored.
  const profile = await fetchUnchanged(uid ?? getUid(), () => ProfileService.fetchProfile({ uid }));
  if (isOwnProfile(profile)) {
    // An answer without a `user` part leaves the stored name as it is.
    if (profile.user) setUserName(profile.user.name ?? "");
    appStore.dispatch(fetchProfileSuccess(profile));
  }
  return profile;
}

async function uploadAvatar(picture: File, personName: string | undefined): Promise<string> {
  // A `File` cannot be renamed, so a new one is made around the same content. Its type has to be
  // given again, as it is not taken over from the parts. `||` also replaces an empty person's name
  // by the file's own.
  const file = new File([picture], personName || picture.name, { type: picture.type });
  const [stored] = await FileService.uploadFiles([file], UploadSource.DEFAULT);
  return toPhotoUrl(requireRecord<{ url: string }>(stored, ["url"]).url);
}

export async function handleUpdateProfile({ request }: { request: ProfileUpdate & { avatarLocal?: File } }) {
  const { avatarLocal, ...update } = request;
  // The upload comes first because the update needs the address of the picture. If it fails, the
  // error ends the handler and no part of the update is sent. `update` is a copy, so the caller's
  // request stays unchanged.
  if (avatarLocal) update.avatar = await uploadAvatar(avatarLocal, update.name);
  const profile = await ProfileService.updateProfile(update);
  if (isOwnProfile(profile)) await storeOwnProfile(profile);
  return profile;
}

export async function handleUpdateGuestProfile({ request }: { request: ProfileUpdate }) {
  const profile = await ProfileService.updateGuestProfile(request);
  if (isOwnProfile(profile)) await storeOwnProfile(profile);
  return profile;
}

export async function handleUpdateUserSetting({ request }: { request: ProfileSettings }) {
  const settings = await ProfileService.updateUserSetting(request);
  const id = getUid();
  // Has to come before the dispatch: a profile request still under way is marked as stale and
  // asked again, instead of putting the former settings back.
  noteProfileChanged(id);
  appStore.dispatch(updateUserSettingSuccess(settings));
  // The row needs an id, so without a signed-in user only the store is updated.
  if (id) await getSocialRepository().insertOrUpdateProfiles([{ id, user_id: id, settings }]);
  return settings;
}

export async function handleFetchProfileWithPhone(request: RequestOf<"fetchProfileWithPhone">) {
  const profile = await ProfileService.fetchProfileWithPhone(request);
  appStore.dispatch(fetchProfileWithPhoneSuccess(profile));
  return profile;
}

/**
 * These need no work after the answer, so the service's methods serve as handlers directly. Taken
 * out of the object, they are called without it as `this` and must not depend on it.
 */
export const {
  fetchBusinessByPoint: handleFetchBusinessByPoint,
  fetchPointHistory: handleFetchPointHistory,
  clientFollowUser: handleFollowUser,
  clientUnFollowUser: handleUnfollowUser,
  clientFetchListFollower: handleFetchListFollower,
  clientFetchListFollowing: handleFetchListFollowing,
  clientSetReferralCode: handleSetReferralCode,
} = ProfileService;

export const handleFetchReferInfo = (_fields: object) => ProfileService.clientFetchReferralCode();
