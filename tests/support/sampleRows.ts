/*
 * Builds rows with plausible defaults for tests. The single-row builders spread `more` last, so a
 * test can replace any field, but nothing is derived again: a new `group_id` leaves a message's
 * `id` as it was.
 */
import type { GroupPatch } from "@/database/records/Group";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { GroupType } from "@/database/records/GroupType";
import { MemberRole } from "@/database/records/MemberRole";
import type { MessagePatch } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";

/**
 * Minutes past 59 carry over into hours and days, so a higher number is a later time: 90 gives
 * 2025-01-01T01:30:00.000Z.
 */
const timeOf = (minute: number) => new Date(Date.UTC(2025, 0, 1, 0, minute)).toISOString();

/** A text message as the service sends it. */
export const sampleMessage = (groupId: string, number: number, more?: Partial<MessagePatch>): MessagePatch => ({
  id: `${groupId}/${number}`,
  group_id: groupId,
  message_id: number,
  creator_id: "ann",
  type: MessageType.TEXT,
  content: { message: `Message ${number} of ${groupId}` },
  mentions: [],
  reactions: {},
  created_at: timeOf(number),
  delivered_at: timeOf(number),
  ...more,
});

/**
 * Both ends are included: 3 to 5 gives rows 3, 4 and 5. A `last` below `first` gives an empty
 * array.
 */
export const sampleMessages = (groupId: string, first: number, last: number): MessagePatch[] =>
  Array.from({ length: last - first + 1 }, (_, index) => sampleMessage(groupId, first + index));

/**
 * `more` replaces `user` as a whole, so passing only a name there drops both ids.
 */
export const sampleMember = (groupId: string, userId: string, more?: Partial<GroupMemberPatch>): GroupMemberPatch => ({
  id: `${groupId}_${userId}`,
  group_id: groupId,
  member_id: userId,
  role: MemberRole.MEMBER,
  is_active: true,
  user: { id: userId, original_id: userId, name: userId },
  ...more,
});

/** A group as the service sends it. A higher `minute` means more recent activity. */
export const sampleGroup = (id: string, minute = 0, more?: Partial<GroupPatch>): GroupPatch => ({
  id,
  group_type: GroupType.NORMAL,
  is_hidden: false,
  pinned: -1,
  date_sort: timeOf(minute),
  ...more,
});
