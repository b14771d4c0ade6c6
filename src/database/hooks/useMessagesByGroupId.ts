import { useMemo } from "react";
import { observeMessages } from "@/database/observation/observations";
import type { Message } from "@/database/records/Message";
import type { MessageType } from "@/database/records/MessageType";
import { isMessageListed } from "@/database/records/messageOrder";
import { useObserved } from "./useObserved";

interface MessageListOptions {
  groupId: string | null | undefined;
  /**
   * Only messages that this member wrote, or that mention or quote them. Without `sortBy`, also the messages quoted
   * there.
   */
  creator?: string;
  messageType?: MessageType;
  isHasLink?: boolean;
  ignoreRecall?: boolean;
  /** Sorts by number. Without it, the newest are first, after scheduled and unsent ones. */
  sortBy?: "asc" | "desc";
}

function select(messages: readonly Message[], creator: string | undefined, sortBy: MessageListOptions["sortBy"]) {
  const found = creator
    ? messages.filter(
        (message) =>
          message.creator_id === creator || message.quote_creator_id === creator || message.mentions.includes(creator),
      )
    : messages;
  if (sortBy) return found.toSorted((one, other) => (one.message_id - other.message_id) * (sortBy === "asc" ? 1 : -1));
  if (!creator) return found;

  const concerned = new Set(found);
  const quoted = new Set(found.flatMap((message) => message.quote_message_id || []));
  return messages.filter((message) => concerned.has(message) || quoted.has(message.message_id));
}

/**
 * Keeps all matching messages of the group in memory, each with its creator. A conversation uses `ChatPage` instead.
 */
export function useMessagesByGroupId(options: MessageListOptions): {
  messages: readonly Message[];
  isLoading: boolean;
} {
  const { groupId, creator, messageType, isHasLink, ignoreRecall, sortBy } = options;
  const observation = useMemo(() => {
    const isWanted = (message: Message) =>
      isMessageListed(message) &&
      (!messageType || message.type === messageType) &&
      (!isHasLink || message.has_link === true) &&
      !(ignoreRecall && message.is_recalled);
    return groupId ? observeMessages(groupId, isWanted) : undefined;
  }, [groupId, messageType, isHasLink, ignoreRecall]);

  const held = useObserved(observation);
  const messages = useMemo(() => select(held ?? [], creator, sortBy), [held, creator, sortBy]);
  return { messages, isLoading: observation !== undefined && held === undefined };
}
