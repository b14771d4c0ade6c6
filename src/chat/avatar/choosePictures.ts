/*
 * Decides which pictures stand for a group. An avatar of its own comes first, then the support
 * sign for the owner of a support folder, then the other person of a chat between two, and the
 * grid is left for the rest. The order of these checks is the rule itself, so moving one changes
 * the result.
 */
import type { Group } from "@/database/records/Group";
import type { GroupMember } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { getAvatarSource } from "@/database/records/getAvatarSource";
import { MEMBER_ROLE_ORDER, MemberRole } from "@/database/records/MemberRole";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { isMyUid } from "@/foundation/storage/session";

const MOST_PICTURES = 4;

/** People without a picture have an empty address. */
type GroupPictures =
  { kind: "memo" | "single"; address: string } | { kind: "support" } | { kind: "grid"; addresses: string[] };

function rankOf({ role }: GroupMember): number {
  // A missing role and one that the order doesn't list both give -1, which would sort before the
  // greatest role. They are moved to the end instead.
  const rank = role ? MEMBER_ROLE_ORDER.indexOf(role) : -1;
  return rank < 0 ? MEMBER_ROLE_ORDER.length : rank;
}

const gridsByMembers = new WeakMap<readonly GroupMember[], GroupPictures>();

/** Cached by the list of members, which stays the same object while every message redraws the group. */
function gridOf(members: readonly GroupMember[]): GroupPictures {
  const known = gridsByMembers.get(members);
  if (known) return known;
  // `toSorted` leaves the caller's list as it is and keeps members of equal rank in their order.
  const shown = members.toSorted((one, other) => rankOf(one) - rankOf(other)).slice(0, MOST_PICTURES);
  const grid: GroupPictures = { kind: "grid", addresses: shown.map((member) => getAvatarSource(member.user)) };
  // The grid is found by the identity of the list, so a list changed in place would keep its old
  // grid.
  gridsByMembers.set(members, grid);
  return grid;
}

const isSomebodyElse = (member: GroupMember) =>
  !isMyUid(member.user?.original_id ?? member.original_id ?? member.member_id);

export function choosePictures(group: Group, members: readonly GroupMember[]): GroupPictures {
  const type = group.group_type;
  if (group.avatar) {
    return { kind: type === GroupType.MYSELF_FOLDER ? "memo" : "single", address: getPhotoUrl(group.avatar) };
  }

  const isSupport = type === GroupType.SUPPORT_FOLDER;
  if (isSupport && group.group_role?.role === MemberRole.OWNER) return { kind: "support" };
  // A support folder with three members or more gets the grid.
  if (type === GroupType.PERSONAL || (isSupport && members.length === 2)) {
    return { kind: "single", address: getAvatarSource(members.find(isSomebodyElse)?.user) };
  }
  return gridOf(members);
}
