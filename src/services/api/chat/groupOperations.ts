import type { GroupPatch } from "@/database/records/Group";
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupType } from "@/database/records/GroupType";
import type { OpaqueRecord } from "@/database/schema/columns";
import { type OfGroup, operation } from "./chatClient";

/** What has changed since the cursor `updated_at`; everything when none was sent. */
interface ChangedGroups {
  groups?: GroupPatch[];
  delete_group_ids?: string[];
  last_updated_at?: string;
}

interface GroupChange {
  name?: string;
  avatar?: string;
  cover?: string;
  settings?: OpaqueRecord;
  info?: OpaqueRecord;
}

interface NewGroup extends GroupChange {
  group_type: GroupType;
  /** User ids. */
  members: readonly string[];
  profile_id?: string;
  categories?: readonly OpaqueRecord[];
}

interface OpenChatSearch {
  keyword?: string;
  topic?: string;
  sub_topic?: string;
  page_count: number;
  /** From 1. */
  page_number: number;
  latitude?: number;
  longitude?: number;
  countries?: readonly string[];
}

interface FolderDraft extends Pick<GroupFolder, "name" | "avatar" | "suggestions"> {
  members: readonly string[];
}

type Groups = { groups?: GroupPatch[] };

/** A picture that is offered for memo folders. */
export interface MemoAvatar {
  icon?: string;
  name?: string;
  /** Only the first of the list has them. */
  icons?: readonly string[];
}

export const groupOperations = {
  fetchGroups: operation<{ updated_at?: string | number }, ChangedGroups>("group/list"),
  /** Code 404 for a one-to-one chat in which nobody has written yet. */
  fetchGroupDetail: operation<OfGroup, GroupPatch>("group/detail"),
  fetchGroupCagendarDetail: operation<OfGroup, GroupPatch>("group/detail-calendar"),
  fetchGroupPublicDetail: operation<OfGroup, GroupPatch>("group/detail-public"),
  /** Of every group. */
  markMessageAsRead: operation("group/mark-as-read"),
  createGroup: operation<NewGroup, GroupPatch>("group/create"),
  updateGroup: operation<OfGroup & GroupChange, GroupPatch>("group/update"),
  deleteGroup: operation<OfGroup>("group/delete"),
  finishGroup: operation<OfGroup>("group/finish"),
  reopenGroup: operation<OfGroup>("group/reopen"),
  fetchPopularOpenChat: operation<OpenChatSearch, Groups>("group/popular-open-chat"),
  fetchListOpenChatRoom: operation<void, Groups>("group/my-open-chat-groups"),
  fetchMemoAvatarList: operation<void, { data?: MemoAvatar[] }>("group/memo-avatars"),
  reportGroup: operation<{ report_id: string; report_type: string; reason: string; content?: string }>("report/create"),

  fetchGroupFolders: operation<void, { groups?: GroupFolder[] }>("group-folder/list"),
  fetchGroupFolderDetail: operation<OfGroup, GroupFolder>("group-folder/detail"),
  fetchGroupFolderBasicDetail: operation<OfGroup, GroupFolder>("group-folder/basic-detail"),
  createGroupFolder: operation<FolderDraft, GroupFolder>("group-folder/create"),
  updateGroupFolder: operation<OfGroup & FolderDraft, GroupFolder>("group-folder/update"),
  deleteGroupFolder: operation<OfGroup>("group-folder/delete"),
  leaveGroupFolder: operation<OfGroup & { assignee?: string }>("group-folder/leave"),
};
