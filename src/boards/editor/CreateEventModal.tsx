import { useRef } from "react";
import { createEvent, updateEvent } from "@/boards/posts/postOperations";
import { useEvent } from "@/boards/posts/useEvent";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import type { PostRequest } from "@/services/api/chat/boardOperations";
import { createMultipleGroupEvent } from "./createMultipleGroupEvent";
import { PostEditor } from "./PostEditor";
import type { PostPrefill } from "./postForm";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CREATE_EVENT_MODAL]: PostPrefill & {
      /** The post to edit. Without it, a new one is created. */
      eventId?: string;
      groupId: string;
      /** Several groups that get the new post instead of one. */
      groupIds?: readonly string[];
      /** Called when Escape or a press beside the editor closes it. */
      onClose?(): void;
    };
  }
}

const close = () => modalManager.close(ModalName.CREATE_EVENT_MODAL);

export function CreateEventModal({
  eventId,
  groupId,
  groupIds = [],
  onClose,
  ...prefill
}: ShownModal<ModalName.CREATE_EVENT_MODAL>) {
  const { event } = useEvent(eventId, { onGone: close });
  const waitingGroupIds = useRef(groupIds);

  async function save(fields: PostRequest, onFailure: (message: string) => void): Promise<boolean> {
    if (eventId) return updateEvent({ ...fields, id: eventId }, onFailure);
    const request = { ...fields, group_id: groupId };
    if (groupIds.length === 0) return createEvent(request, onFailure);
    waitingGroupIds.current = await createMultipleGroupEvent(request, waitingGroupIds.current, onFailure);
    return waitingGroupIds.current.length === 0;
  }

  function dismiss() {
    onClose?.();
    close();
  }

  return (
    <MyModalFrame style={{ height: 800 }} onClose={dismiss}>
      {(event || !eventId) && (
        <PostEditor key={eventId} groupId={groupId} event={event} prefill={prefill} onSave={save} onClose={close} />
      )}
    </MyModalFrame>
  );
}
