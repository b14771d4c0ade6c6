import type { ProfilePatch } from "@/database/records/Profile";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { getUid } from "@/foundation/storage/session";
import { storeOwnProfile } from "@/people/profile/storeOwnProfile";
import { FileService } from "@/services/api/FileService";
import { type ProfileChange, SocialService } from "@/services/api/SocialService";
import { createNetworkError } from "@/services/http/sendRequest";
import type { FailureListener } from "@/services/requests/FailureListener";
import type { RequestCallback } from "@/services/requests/RequestCallback";
import { underOverlay } from "@/services/requests/underOverlay";

async function uploadAvatar(pictures: readonly File[]): Promise<string> {
  const { files } = await FileService.uploadAvatar(pictures, UploadSource.DEFAULT);
  const url = files[0]?.url;
  // Saving an empty address would delete the present picture.
  if (!url) throw createNetworkError();
  return toPhotoUrl(url);
}

type Change = ProfileChange & { avatarLocal?: readonly File[] };

/** A function gets the profile as the service has it now, since changes on other devices are not pushed. */
type ProfileEdit = Change | ((current: ProfilePatch) => Change);

/** Saves the given fields and a new picture, if any. Returns the saved profile, or nothing after a failure. */
export async function saveOwnProfile(
  change: ProfileEdit,
  onFailure?: FailureListener,
): Promise<ProfilePatch | undefined> {
  let profile: ProfilePatch | undefined;
  const work = async () => {
    const { avatarLocal, ...fields } =
      typeof change === "function" ? change(await SocialService.fetchUserProfile({ uid: getUid() })) : change;
    const request = avatarLocal?.length ? { ...fields, avatar: await uploadAvatar(avatarLocal) } : fields;
    const saved = await SocialService.updateUserProfile(request);
    await storeOwnProfile(saved);
    profile = saved;
  };
  await underOverlay("handleUpdateProfile", work, onFailure);
  return profile;
}

/** Like `saveOwnProfile`, for callers that follow the request. Returns whether the service accepted the change. */
export async function updateUserProfile(
  change: ProfileEdit,
  callback?: RequestCallback<ProfilePatch>,
): Promise<boolean> {
  callback?.onStart?.();
  const profile = await saveOwnProfile(change, (message) => callback?.onFailure?.(new Error(message)));
  if (profile) callback?.onSuccess?.(profile);
  return profile !== undefined;
}
