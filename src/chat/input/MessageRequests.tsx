import { useMembersContext } from "@/chat/contexts/MembersProvider";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { changeDraft } from "./drafts";
import { startEdit } from "./editing";

/** Hears the rows' Edit and Reply. It is a view of its own because the members change with every seen mark. */
export function MessageRequests({ groupId, onRequest }: { groupId: string; onRequest(): void }) {
  const { members } = useMembersContext();

  useEventListener(AppEvent.EDIT_MESSAGE, (notice) => {
    if (notice.groupId !== groupId) return;
    startEdit(groupId, notice.message, members);
    onRequest();
  });
  useEventListener(AppEvent.REPLY_MESSAGE, (notice) => {
    if (notice.groupId !== groupId) return;
    changeDraft(groupId, { quote: notice.message, edit: undefined });
    onRequest();
  });
  return null;
}
