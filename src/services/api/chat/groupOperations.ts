/*
 * Sends the requests for chat groups, open chats and group folders. `fetchGroups` brings a local
 * copy up to date by a cursor, while the other requests concern one group or fetch a list as a
 * whole. Folders have their own paths but are also addressed by `group_id`, and their list comes
 * under the key `groups`. The shapes are constants above `groupOperations` because they are read
 * while that object is built at module load.
 */
import { PERSON_SHAPE } from "@/database/records/contentColumn";
import type { GroupPatch, GroupSettings } from "@/database/records/Group";
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupType } from "@/database/records/GroupType";
import type { OpaqueRecord } from "@/database/schema/columns";
import { inShape } from "@/services/http/neededData";
import { command, forOptional, forRecord, type OfGroup } from "./chatClient";

/** The groups that changed since the cursor `updated_at`; all groups without one. */
interface ChangedGroups {
  groups?: GroupPatch[];
  /**
   * With a cursor, `groups` contains only changes, so a group's absence there does not mean that
   * it is gone; deletions are known from these ids.
   */
  delete_group_ids?: string[];
  /**
   * The cursor for the next call: an answer with "T2" here is followed by a request whose
   * `updated_at` is "T2". Save it only after the groups and deletions have been applied, or a
   * failure in between would skip those changes for good.
   */
  last_updated_at?: string;
}

export interface GroupChange {
  name?: string;
  avatar?: string;
  cover?: string;
  settings?: GroupSettings | OpaqueRecord;
  info?: OpaqueRecord;
}

export interface NewGroup extends GroupChange {
  group_type: GroupType;
  /** User ids. */
  members?: readonly string[];
  profile_id?: string;
  categories?: readonly OpaqueRecord[];
}

interface OpenChatSearch {
  keyword?: string;
  topic?: string;
  sub_topic?: string;
  page_count: number;
  /** Counted from 1. */
  page_number: number;
  latitude?: number;
  longitude?: number;
  countries?: readonly string[];
}

/**
 * `suggestions` and `members` are not optional, and `updateGroupFolder` takes the same draft as
 * `createGroupFolder`. So an update that only changes the name still has to pass both.
 */
export interface FolderDraft extends Pick<GroupFolder, "name" | "avatar"> {
  /** An empty text removes all of them. */
  suggestions: readonly string[] | "";
  members: readonly string[];
}

/**
 * Has neither a cursor nor deleted ids, unlike `ChangedGroups`, so nothing can be concluded about
 * groups that are not in it.
 */
type Groups = { groups?: GroupPatch[] };

/** A picture that is offered for memo folders. */
export interface MemoAvatar {
  icon?: string;
  name?: string;
  /** The addresses of all pictures; only in the first entry of the list. */
  icons?: readonly string[];
}

/**
 * Serves both the public detail of one group and, in brackets, the entries of the popular open
 * chats.
 */
const OPEN_CHAT = {
  id: "text!",
  name: "text",
  avatar: "text",
  cover: "text",
  info: { country: "text", description: "text", display_description: "text" },
} as const;

export const MEMO_AVATAR_SHAPE = { icon: "text", name: "text", icons: ["text"] } as const;

/**
 * Shared by the folder list and by the operations that return one folder, so a change here affects
 * all of them. `pinned` is a number, not a boolean.
 */
export const FOLDER_SHAPE = {
  id: "text!",
  name: "text",
  avatar: "text",
  members: [{ id: "scalar", user: PERSON_SHAPE }],
  pinned: "number",
  suggestions: ["text"],
  share_link: "text",
} as const;

/**
 * `createGroup` and `createSupportGroup` use the same path. The second is built with
 * `forOptional`, because an answer without a group is normal there, and its callers have to handle
 * that case.
 */
export const groupOperations = {
  fetchGroups: forRecord<{ updated_at?: string | number }, ChangedGroups>(
    "group/list",
    "groups",
    "delete_group_ids",
    "last_updated_at",
  ),
  /** Fails with code 404 for a one-to-one chat without messages. */
  fetchGroupDetail: forRecord<OfGroup, GroupPatch>("group/detail", "id"),
  fetchGroupCagendarDetail: forRecord<OfGroup, GroupPatch>("group/detail-calendar", "id"),
  fetchGroupPublicDetail: inShape(OPEN_CHAT, forRecord<OfGroup, GroupPatch>("group/detail-public", "id")),
  /** Marks the messages of all groups. */
  markMessageAsRead: command("group/mark-as-read"),
  createGroup: forRecord<NewGroup, GroupPatch>("group/create", "id"),
  /** `parent_id` is the folder's id. Returns no group for members of the folder's staff. */
  createSupportGroup: forOptional<{ group_type: GroupType; parent_id: string }, GroupPatch>("group/create"),
  updateGroup: forRecord<OfGroup & GroupChange, GroupPatch>("group/update", "id"),
  deleteGroup: command<OfGroup>("group/delete"),
  finishGroup: command<OfGroup>("group/finish"),
  reopenGroup: command<OfGroup>("group/reopen"),
  fetchPopularOpenChat: inShape({ groups: [OPEN_CHAT] }, forRecord<OpenChatSearch, Groups>("group/popular-open-chat")),
  fetchListOpenChatRoom: forRecord<void, Groups>("group/my-open-chat-groups"),
  fetchMemoAvatarList: inShape(
    { data: [MEMO_AVATAR_SHAPE] },
    forRecord<void, { data?: MemoAvatar[] }>("group/memo-avatars"),
  ),
  reportGroup: command<{ report_id: string; report_type: string; reason: string; content?: string }>("report/create"),

  fetchGroupFolders: inShape(
    { groups: [FOLDER_SHAPE] },
    forRecord<void, { groups?: GroupFolder[] }>("group-folder/list", "groups"),
  ),
  fetchGroupFolderDetail: inShape(FOLDER_SHAPE, forRecord<OfGroup, GroupFolder>("group-folder/detail", "id")),
  fetchGroupFolderBasicDetail: inShape(
    FOLDER_SHAPE,
    forRecord<OfGroup, GroupFolder>("group-folder/basic-detail", "id", "name"),
  ),
  createGroupFolder: inShape(FOLDER_SHAPE, forRecord<FolderDraft, GroupFolder>("group-folder/create", "id")),
  updateGroupFolder: inShape(FOLDER_SHAPE, forRecord<OfGroup & FolderDraft, GroupFolder>("group-folder/update", "id")),
  deleteGroupFolder: command<OfGroup>("group-folder/delete"),
  leaveGroupFolder: command<OfGroup & { assignee?: string }>("group-folder/leave"),
};
