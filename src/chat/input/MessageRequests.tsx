import type { RefObject } from "react";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { useMembersContext } from "@/messaging";
import { changeDraft } from "./drafts";
import { startEdit } from "./editing";

interface MessageRequestsProperties {
  groupId: string;
  fieldRef: RefObject<HTMLTextAreaElement | null>;
}

/** Hears the rows' Edit and Reply. It is a view of its own because the members change with every seen mark. */
export function MessageRequests({ groupId, fieldRef }: MessageRequestsProperties) {
  const { members } = useMembersContext();
  // A menu that closes hands the focus back to its row first.
  const focusAfterMenu = () => setTimeout(() => fieldRef.current?.focus());

  useEventListener(AppEvent.EDIT_MESSAGE, ({ message }) => {
    if (message.group_id !== groupId) return;
    startEdit(groupId, message, members);
    focusAfterMenu();
  });
  useEventListener(AppEvent.REPLY_MESSAGE, ({ message }) => {
    if (message.group_id !== groupId) return;
    changeDraft(groupId, { quote: message, edit: undefined });
    focusAfterMenu();
  });
  return null;
}
