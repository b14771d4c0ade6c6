import type { GroupPatch, GroupSettings } from "@/database/records/Group";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import type { GroupRolePatch } from "@/database/records/GroupRole";
import type { OpaqueRecord } from "@/database/schema/columns";
import { type OfGroup, operation } from "./chatClient";

export enum MuteDuration {
  NONE = "NONE",
  ONE_HOUR = "ONE_HOUR",
  FOUR_HOUR = "FOUR_HOUR",
  UNTIL_8 = "UNTIL_8",
  FOREVER = "FOREVER",
}

/** Position -1 unpins. */
export interface GroupPin extends OfGroup {
  position: number;
}

interface OfMembers extends OfGroup {
  members: readonly string[];
}

type ChangedMember = { member: GroupMemberPatch };

export const memberOperations = {
  updateLockGroup: operation<OfGroup & { is_lock: boolean; pin_code?: string }>("member/lock"),
  muteGroupChat: operation<OfGroup & { mute: MuteDuration }, { settings?: GroupSettings }>(
    "member/update-mute-setting",
  ),
  pinGroupChat: operation<{ pins: readonly GroupPin[]; channel_id?: string }>("member/update-group-pin"),
  updateTranslateSetting: operation<OfGroup & { translate_setting: OpaqueRecord }>("member/update-translate-setting"),
  leaveMember: operation<OfGroup>("member/leave"),
  addMember: operation<OfMembers, { members?: GroupMemberPatch[] }>("member/add"),
  removeMember: operation<OfMembers>("member/remove"),
  promoteMember: operation<OfMembers>("member/promote"),
  demoteMember: operation<OfMembers>("member/demote"),
  updateIsolatedMember: operation<OfGroup & { user_id: string; is_isolated: boolean }, ChangedMember>("member/isolate"),
  updateMemberProfile: operation<OfGroup & { profile_id: string }, ChangedMember>("member/update-profile"),
  /** Code 412 asks for the chat's password. */
  joinOpenChat: operation<OfGroup & { profile_id?: string; password?: string }, GroupPatch>("member/join-open-chat"),
  listRoleByGroup: operation<Partial<OfGroup>, GroupRolePatch[]>("group-role/list-by-group"),
};
