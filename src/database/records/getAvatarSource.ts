/*
 * Chooses a person's picture: an action from a point of sale or a tablet gives a bundled drawing,
 * even if the person has an avatar; otherwise the avatar's photo address is used.
 */
import { ClientKind } from "@/formats/ClientKind";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import pointOfSalePicture from "./pictures/point-of-sale.svg?no-inline";
import tabletPicture from "./pictures/tablet.svg?no-inline";
import type { UserPatch } from "./User";

/** The address of a person's picture, or "". */
export function getAvatarSource(user: Pick<UserPatch, "avatar" | "action_from"> | null | undefined): string {
  if (user?.action_from === ClientKind.POS) return pointOfSalePicture;
  if (user?.action_from === ClientKind.TABLET) return tabletPicture;
  return getPhotoUrl(user?.avatar);
}
