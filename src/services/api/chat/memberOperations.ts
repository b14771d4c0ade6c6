/*
 * Sends the requests about membership: a user's own settings in a group, such as lock, mute, pin
 * and translation, and changes to its members and their roles. Adding, removing, promoting and
 * demoting take a list of members, whereas isolation and the profile change concern one member and
 * return it under `member`.
 */
import type { GroupPatch, GroupSettings, TranslateSetting } from "@/database/records/Group";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import type { GroupRolePatch } from "@/database/records/GroupRole";
import { inShape } from "@/services/http/neededData";
import { command, forList, forRecord, type OfGroup } from "./chatClient";

/**
 * The texts are sent to the service as `mute`; `NONE` is a value like the others, so unmuting
 * needs no separate operation.
 */
export enum MuteDuration {
  NONE = "NONE",
  ONE_HOUR = "ONE_HOUR",
  FOUR_HOUR = "FOUR_HOUR",
  UNTIL_8 = "UNTIL_8",
  FOREVER = "FOREVER",
}

/** The position -1 unpins a group. */
export interface GroupPin extends OfGroup {
  /**
   * `pinGroupChat` takes several pins at once: a at 1 and b at -1 pins a and unpins b in one
   * request.
   */
  position: number;
}

export interface OfMembers extends OfGroup {
  members: readonly string[];
}

export interface Isolation extends OfGroup {
  user_id: string;
  /**
   * The same operation isolates a member with true and ends the isolation with false.
   */
  is_isolated: boolean;
}

type ChangedMember = { member: GroupMemberPatch };

export const memberOperations = {
  updateLockGroup: command<OfGroup & { is_lock: boolean; pin_code?: string }>("member/lock"),
  muteGroupChat: forRecord<OfGroup & { mute: MuteDuration }, { settings?: GroupSettings }>(
    "member/update-mute-setting",
    "settings",
  ),
  pinGroupChat: command<{ pins: readonly GroupPin[]; channel_id?: string }>("member/update-group-pin"),
  updateTranslateSetting: command<OfGroup & { translate_setting: TranslateSetting }>("member/update-translate-setting"),
  leaveMember: command<OfGroup>("member/leave"),
  addMember: forRecord<OfMembers, { members?: GroupMemberPatch[] }>("member/add"),
  removeMember: command<OfMembers>("member/remove"),
  promoteMember: command<OfMembers>("member/promote"),
  demoteMember: command<OfMembers>("member/demote"),
  updateIsolatedMember: forRecord<Isolation, ChangedMember>("member/isolate", "member"),
  updateMemberProfile: forRecord<OfGroup & { profile_id: string }, ChangedMember>("member/update-profile", "member"),
  /** Fails with code 412 when the chat requires a password. */
  joinOpenChat: forRecord<OfGroup & { profile_id: string; password?: string }, GroupPatch>(
    "member/join-open-chat",
    "id",
  ),
  listRoleByGroup: inShape(
    [{ id: "text!", name: "text" }],
    forList<Partial<OfGroup>, GroupRolePatch>("group-role/list-by-group"),
  ),
};
