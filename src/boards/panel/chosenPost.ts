import { useState } from "react";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { useEventListener } from "@/foundation/events/useEventListener";

export const choosePost = (postId: string | undefined): void => eventBus.emit(AppEvent.VISIBLE_POST_DETAIL, postId);

/** The post that was last chosen since the component was mounted. */
export function useChosenPost(): string | undefined {
  const [postId, setPostId] = useState<string>();
  useEventListener(AppEvent.VISIBLE_POST_DETAIL, setPostId);
  return postId;
}
