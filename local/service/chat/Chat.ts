import { randomUUID } from "node:crypto";
import { Refusal } from "@local/service/http/Refusal";
import type { AnonymousProfile } from "@local/service/openChats/AnonymousProfile";
import type { ServiceState } from "@local/service/ServiceState";

export type GroupType = "PERSONAL" | "NORMAL" | "MYSELF_FOLDER" | "OPEN_CHAT" | "SUPPORT_FOLDER" | "CALENDAR_EVENT";

export type Role = "OWNER" | "GENERAL_STAFF" | "ADMIN" | "MEMBER";

export interface FolderTerms {
  feeType: "FREE" | "PAID";
  isExpired?: boolean;
  /** When the staff answers, such as ["09:00", "18:00"]. */
  hours?: [start: string, end: string];
  /** Greetings that are offered to customers. */
  suggestions?: string[];
}

export interface Message {
  id: string;
  /** 1, 2, 3 … in each chat; negative while a scheduled message waits for its time. */
  message_id: number;
  group_id: string;
  creator_id: string;
  /** The profile under which the message was sent. It does not change when the sender takes another one. */
  profile?: AnonymousProfile;
  type: string;
  content: { message?: unknown; [field: string]: unknown };
  mentions: string[];
  reactions: { reactions?: Record<string, string[]>; last_react?: Record<string, string> };
  is_edited: boolean;
  is_recalled: boolean;
  is_hide?: boolean;
  schedule_at: string | null;
  created_at: string;
  delivered_at: string;
  updated_at: number;
}

export interface Member {
  userId: string;
  /** The anonymous profile in an open chat. Without one, the member appears under their own name. */
  profile?: AnonymousProfile;
  role: Role;
  isIsolated: boolean;
  translateSetting?: Record<string, unknown>;
  latestSeen: number;
  latestReceived: number;
  pinned: number;
  muteUntil: number;
  /** Only in a memo folder. */
  isLocked?: boolean;
  /** The chat of a planner item is not in the member's list until they have entered it or somebody has written. */
  isUnlisted?: boolean;
  /** When the member left the chat or deleted it. */
  removedAt: number | undefined;
  /** The messages up to this number went when the member deleted the chat. */
  clearedUpTo: number;
  /** By the message's `id`. */
  bookmarks: Map<string, Bookmark>;
}

export interface Bookmark {
  id: string;
  name: string;
}

/** A group as the service keeps it; `toGroup` makes the record that one member sees. */
export interface Chat {
  id: string;
  type: GroupType;
  name: string;
  avatar: string;
  cover: string;
  /** The settings that are the same for all members. */
  settings: Record<string, unknown>;
  info: Record<string, unknown>;
  /** The digest of the entrance password. It is not among `settings`, because those are sent to clients. */
  passwordDigest?: string;
  /** How far a community with a place is from whoever asks. */
  distanceKm?: number;
  isFinished: boolean;
  /** The number of posts on the chat's board. */
  postCount?: number;
  /** Only in a group that represents a folder. */
  folderTerms?: FolderTerms;
  /** The folder of a support chat. */
  parentId?: string;
  /** Only in the chat of a planner item: what names it. */
  calendarEvent?: { id: string; event_type: string; name: string; title: string; content: string };
  members: Map<string, Member>;
  messages: Message[];
  scheduled: Message[];
  /** By sender and the message id that their device chose, so that a repeated request stores no second message. */
  sent: Map<string, Message>;
  lastNumber: number;
  lastScheduledNumber: number;
  createdAt: number;
  updatedAt: number;
}

export interface ChatDetails extends Pick<Chat, "folderTerms" | "parentId" | "passwordDigest" | "distanceKm"> {
  id?: string;
  type: GroupType;
  name?: string;
  avatar?: string;
  cover?: string;
  settings?: Chat["settings"];
  info?: Chat["info"];
  /** The first member owns the group. */
  memberIds: string[];
  createdAt?: number;
}

export const personalChatId = (...userIds: string[]): string => userIds.sort().join("&");

/** Adds a new or a former member, who can read all earlier messages; none of them counts as unread. */
export function addMember(chat: Chat, userId: string, role: Role = "MEMBER"): Member {
  const member: Member = {
    userId,
    role,
    isIsolated: false,
    latestSeen: chat.lastNumber,
    latestReceived: chat.lastNumber,
    pinned: -1,
    muteUntil: 0,
    removedAt: undefined,
    clearedUpTo: 0,
    bookmarks: new Map(),
  };
  chat.members.set(userId, member);
  return member;
}

export function createChat(state: ServiceState, details: ChatDetails): Chat {
  const { type, memberIds, name = "", avatar = "", cover = "", settings = {}, createdAt = Date.now() } = details;
  const chat: Chat = {
    id: type === "PERSONAL" ? personalChatId(...memberIds) : (details.id ?? randomUUID()),
    type,
    name,
    avatar,
    cover,
    settings,
    info: details.info ?? {},
    passwordDigest: details.passwordDigest,
    distanceKm: details.distanceKm,
    isFinished: false,
    folderTerms: details.folderTerms,
    parentId: details.parentId,
    members: new Map(),
    messages: [],
    scheduled: [],
    sent: new Map(),
    lastNumber: 0,
    lastScheduledNumber: 0,
    createdAt,
    updatedAt: state.stamp(),
  };
  for (const [index, userId] of memberIds.entries()) {
    addMember(chat, userId, index === 0 && type !== "PERSONAL" ? "OWNER" : "MEMBER");
  }
  state.chats.set(chat.id, chat);
  return chat;
}

export function findChat(state: ServiceState, groupId: string): Chat {
  const chat = state.chats.get(groupId);
  if (!chat) throw new Refusal(404, "This chat does not exist.");
  return chat;
}

export function findMembership(state: ServiceState, groupId: string, userId: string) {
  const chat = findChat(state, groupId);
  const member = chat.members.get(userId);
  if (member && !member.removedAt) return { chat, member };
  if (member && chat.type === "PERSONAL") throw new Refusal(404, "This chat does not exist.");
  throw new Refusal(403, "You are not a member of this chat.");
}

export function findMessage(chat: Chat, messageId: number): Message {
  const message = (messageId < 0 ? chat.scheduled : chat.messages).findLast((each) => each.message_id === messageId);
  if (!message) throw new Refusal(404, "This message does not exist.");
  return message;
}

export const isScheduled = (message: Message): boolean => message.message_id < 0;

export const isActive = (member: Member | undefined): member is Member => member !== undefined && !member.removedAt;

/** Returns the folder of a support chat. The group that represents a folder is its own folder. */
export const folderOf = (state: ServiceState, chat: Chat): Chat | undefined =>
  chat.folderTerms ? chat : state.chats.get(chat.parentId ?? "");

/** Returns the person's role among the folder's staff, or nothing for a customer. */
export function staffRoleOf(state: ServiceState, chat: Chat, userId: string): Role | undefined {
  const member = folderOf(state, chat)?.members.get(userId);
  return isActive(member) ? member.role : undefined;
}

export const activeMembers = (chat: Chat): Member[] => [...chat.members.values()].filter(isActive);

export const activeMemberIds = (chat: Chat): string[] => activeMembers(chat).map((member) => member.userId);

export const canRead = (member: Member, message: Message): boolean =>
  isScheduled(message) ? message.creator_id === member.userId : message.message_id > member.clearedUpTo;

/** Makes the next incremental fetches bring the chat, and the message when one is given. */
export function markChanged(state: ServiceState, chat: Chat, message?: Message) {
  chat.updatedAt = state.stamp();
  if (message) message.updated_at = chat.updatedAt;
}
