import { GroupModel, type GroupPatch } from "@/database/records/Group";
import { MemberRole } from "@/database/records/MemberRole";
import { UserModel } from "@/database/records/User";
import { isMyUid } from "@/foundation/storage/session";

/** Returns the data of a community for cards and the overview. It is not stored, so its types are checked here. */
export function readListing(listed: GroupPatch) {
  const group = GroupModel.toRow(listed);
  const members = Array.isArray(listed.members)
    ? listed.members.filter((each) => each && each.is_active !== false)
    : [];
  const owner = members.find(({ role }) => role === MemberRole.OWNER);
  const { name, avatar } = UserModel.toRow({ ...owner?.user, id: "owner" });
  return {
    ...group,
    owner: owner && { name, avatar },
    isMember: members.some(({ member_id }) => isMyUid(member_id)),
    isFull: members.length > 0 && members.length >= (group.info.max_member ?? Number.POSITIVE_INFINITY),
  };
}
