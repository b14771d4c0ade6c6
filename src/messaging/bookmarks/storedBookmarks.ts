/** Bookmarks are read from the chat store, since a message row keeps its `bookmark` after that was removed. */
import { useMemo } from "react";
import type { Message } from "@/database/records/Message";
import { EMPTY_BUCKET } from "@/messaging/store/Bucket";
import { type ChatStore, getChatStore, useChatStore } from "@/messaging/store/chatStore";

const bucketOf = ({ bookmarks }: ChatStore, groupId: string) => bookmarks.byGroupId[groupId] ?? EMPTY_BUCKET;

/** Looks for the row's bookmark id first, because a scheduled message gets another number when it is delivered. */
export function findBookmarkId({ group_id, message_id, bookmark }: Message): string | undefined {
  const stored = Object.values(bucketOf(getChatStore(), group_id ?? "").byId);
  return (
    stored.find(({ id }) => id === bookmark?.id) ?? stored.find(({ message }) => message?.message_id === message_id)
  )?.id;
}

/** The ids of the group's bookmarks. */
export const useBookMarks = (groupId: string): readonly string[] =>
  useChatStore((store) => bucketOf(store, groupId).allIds);

/** The numbers of the group's bookmarked messages. */
export function useBookMarkMessages(groupId: string): readonly number[] {
  const { byId } = useChatStore((store) => bucketOf(store, groupId));
  return useMemo(() => Object.values(byId).flatMap(({ message }) => message?.message_id ?? []), [byId]);
}
