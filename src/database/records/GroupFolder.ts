import type { TimeInput } from "@/database/schema/columns";
import type { GroupMemberPatch } from "./GroupMember";
import type { MemberRole } from "./MemberRole";

export enum FolderStatus {
  PENDING = "PENDING",
  ACTIVE = "ACTIVE",
  EXPIRED = "EXPIRED",
  DELETED = "DELETED",
}

export enum FolderKind {
  NORMAL = "NORMAL",
}

export enum FolderRole {
  OWNER = "OWNER",
  ADMIN = "ADMIN",
  MEMBER = "MEMBER",
}

/** The text keys for the titles of a folder's options. */
export enum FolderOptionTitle {
  leaveFolder = "title_leave_folder",
  editFolder = "title_edit_folder",
  copyLink = "title_copy_link",
  shareFolder = "title_share_folder",
  deleteFolder = "title_delete_folder",
}

export enum FolderFeeType {
  FREE = "FREE",
  PAID = "PAID",
}

/** A folder of support chats. Folders have no table; they are kept in the chat store. */
export interface GroupFolder {
  id: string;
  name?: string;
  avatar?: string;
  members?: readonly GroupMemberPatch[];
  status?: FolderStatus;
  /** The pinned position among the folder tabs; -1 when the folder is not pinned. */
  pinned?: number;
  created_at?: TimeInput;
  fee_type?: FolderFeeType;
  /** Greetings that are offered to customers. */
  suggestions?: readonly string[];
  share_link?: string;
  /** The user's role; only in the copy inside a chat of the folder. */
  role?: MemberRole;
}
