import { useMembersContext } from "@/chat/contexts/MembersProvider";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { startEdit, startReply } from "./editing";

/**
 * Handles "Edit" and "Reply" of the message menus. A separate component, so that changes of the members redraw only
 * this.
 */
export function MessageRequests({ groupId, onRequest }: { groupId: string; onRequest(): void }) {
  const { members } = useMembersContext();

  useEventListener(AppEvent.EDIT_MESSAGE, (notice) => {
    if (notice.groupId !== groupId) return;
    startEdit(groupId, notice.message, members);
    onRequest();
  });
  useEventListener(AppEvent.REPLY_MESSAGE, (notice) => {
    if (notice.groupId !== groupId) return;
    startReply(groupId, notice.message);
    onRequest();
  });
  return null;
}
