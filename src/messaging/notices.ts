/**
 * Events between the parts of a chat. Message numbers are only unique within a group, so every notice names its group.
 */
import type { Message, MessagePatch } from "@/database/records/Message";
import type { AppEvent } from "@/foundation/events/AppEvent";

interface GroupNotice {
  groupId: string;
}

export interface MessageNotice extends GroupNotice {
  /** The message's `message_id`. */
  messageId: number;
}

declare module "@/foundation/events/AppEvent" {
  interface AppEventPayloads {
    /** The user's own message has been stored, and is about to be sent. */
    [AppEvent.MESSAGE_SUBMITTED]: GroupNotice;
    /** The user's own message could not be sent. */
    [AppEvent.MESSAGE_FAILED]: GroupNotice & { message: MessagePatch };
    /**
     * A message from the service has been stored. The user's own message may be announced twice: for the answer and for
     * the push.
     */
    [AppEvent.NEW_MESSAGE]: GroupNotice & { message: MessagePatch };
    [AppEvent.SCROLL_TO_MESSAGE]: MessageNotice;
    /** Without unread messages, to the newest one. Whoever stands among the unread ones stays there. */
    [AppEvent.SCROLL_TO_UNREAD]: GroupNotice & { lastReadNumber: number | undefined };
    [AppEvent.BOUNCING_MESSAGE]: MessageNotice;
    [AppEvent.EDIT_MESSAGE]: GroupNotice & { message: Message };
    [AppEvent.REPLY_MESSAGE]: GroupNotice & { message: Message };
    [AppEvent.CLOSE_CHAT]: GroupNotice;
    [AppEvent.SCROLL_TO_GROUP]: GroupNotice;
  }
}
