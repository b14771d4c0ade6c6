/*
 * Shows the post editor in a modal and decides where the written post goes: into an existing post,
 * a new one in a single group, or new ones in several groups. For a new post the editor appears at
 * once, while with an `eventId` it waits until the post has been read. The editor then calls
 * `save` with its form and closes the modal through `close`.
 */
import { CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { createEvent } from "@/boards/posts/postOperations";
import { useEvent } from "@/boards/posts/useEvent";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { waitingPlaces } from "@/services/requests/createOnce";
import type { FailureListener } from "@/services/requests/FailureListener";
import { createMultipleGroupEvent } from "./createMultipleGroupEvent";
import { PostEditor, type WrittenPost } from "./PostEditor";
import { type PostPrefill, readForm, startForm, toRequest } from "./postForm";
import { saveEditedPost } from "./saveEditedPost";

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
  // Also the editor's key, so another post or group gets a fresh editor with its own input. With
  // the group "a" and the further groups "b" and "c", it is "new post a b c".
  const place = eventId ? `post ${eventId}` : `new post ${[groupId, ...groupIds].join(" ")}`;

  function save({ form, opened, attempt }: WrittenPost, onFailure: FailureListener): Promise<boolean> {
    // An edit comes first: `groupIds` and `attempt` play no part in it.
    if (eventId) return saveEditedPost(eventId, opened, form, onFailure);
    const request = { ...toRequest(form), group_id: groupId };
    if (groupIds.length > 0)
      return createMultipleGroupEvent(request, waitingPlaces(attempt, groupIds.filter(Boolean)), onFailure);
    return createEvent(request, onFailure, attempt);
  }

  // Runs for a close by the frame only. The editor gets the plain `close`, so its own closing does
  // not call the `onClose` of whoever opened the modal.
  function dismiss() {
    onClose?.();
    close();
  }

  return (
    <MyModalFrame style={{ height: 800 }} onClose={dismiss}>
      {(event || !eventId) && (
        <PostEditor
          key={place}
          place={place}
          groupId={groupId}
          event={event}
          fill={() => (event ? readForm(event) : startForm(prefill))}
          hasOwnContents={
            prefill.selectedCategory === CATEGORY_GENERAL || !isDeepEqual(startForm(prefill), startForm({}))
          }
          onSave={save}
          onClose={close}
        />
      )}
    </MyModalFrame>
  );
}
