/** What the parts of a chat tell each other. Numbers count per group, so every notice names its group. */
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
    /** The user's own message has been stored, and is about to go out. */
    [AppEvent.MESSAGE_SUBMITTED]: GroupNotice;
    /** A message from the service has been stored. An own one may be announced twice: by its answer and its push. */
    [AppEvent.NEW_MESSAGE]: GroupNotice & { message: MessagePatch };
    [AppEvent.SCROLL_TO_MESSAGE]: MessageNotice;
    [AppEvent.BOUNCING_MESSAGE]: MessageNotice;
    [AppEvent.EDIT_MESSAGE]: GroupNotice & { message: Message };
    [AppEvent.REPLY_MESSAGE]: GroupNotice & { message: Message };
    [AppEvent.CLOSE_CHAT]: GroupNotice;
    [AppEvent.SCROLL_TO_GROUP]: GroupNotice;
  }
}
