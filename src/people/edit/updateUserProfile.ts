import type { ProfilePatch } from "@/database/records/Profile";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { getUid } from "@/foundation/storage/session";
import { storeOwnProfile } from "@/people/profile/storeOwnProfile";
import { FileService } from "@/services/api/FileService";
import { type ProfileChange, SocialService } from "@/services/api/SocialService";
import { createNetworkError } from "@/services/http/sendRequest";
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

/**
 * Saves the given fields and a new picture, if any. Returns whether the service accepted them. Changes on other devices
 * are not pushed, so a form with several fields passes a function, which gets the profile as the service has it now.
 */
export const updateUserProfile = (
  change: Change | ((current: ProfilePatch) => Change),
  callback?: RequestCallback<ProfilePatch>,
): Promise<boolean> =>
  underOverlay(
    "handleUpdateProfile",
    async () => {
      callback?.onStart?.();
      const { avatarLocal, ...fields } =
        typeof change === "function" ? change(await SocialService.fetchUserProfile({ uid: getUid() })) : change;
      const request = avatarLocal?.length ? { ...fields, avatar: await uploadAvatar(avatarLocal) } : fields;
      const profile = await SocialService.updateUserProfile(request);
      await storeOwnProfile(profile);
      callback?.onSuccess?.(profile);
    },
    (message) => callback?.onFailure?.(new Error(message)),
  );
