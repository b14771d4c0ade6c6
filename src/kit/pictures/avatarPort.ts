import type { ClientKind } from "@/formats/ClientKind";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { createPort } from "@/foundation/createPort";
import type { ImageSource } from "./MyImage";

/** A user, a member or a profile, as far as its picture goes. */
export interface AvatarOwner {
  avatar?: string | null;
  action_from?: ClientKind;
}

export const avatarPort = createPort<{ getAvatarSource(owner: AvatarOwner): ImageSource }>({
  getAvatarSource: ({ avatar }) => toPhotoUrl(avatar),
});
