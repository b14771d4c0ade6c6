import { CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { sendNewPost } from "@/boards/posts/postOperations";
import { uploadPostFiles } from "@/boards/posts/uploadPostFiles";
import { getGroupHeading } from "@/database/records/groupNames";
import { getGroup } from "@/database/repositories/groups";
import { navigateToChat } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import type { PostRequest } from "@/services/api/chat/boardOperations";
import { getErrorMessage } from "@/services/http/ApiError";
import type { Attempt } from "@/services/requests/createOnce";
import { type FailureListener, hasGoneOn } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";

/** In all other groups, the post is in the general category, because a category belongs to one group. */
async function postTo(group_id: string, request: PostRequest, attempt: Attempt): Promise<void> {
  const { categories = [] } = group_id === request.group_id ? {} : await ChatService.fetchEventCategories({ group_id });
  const category_id = categories.find(({ type }) => type === CATEGORY_GENERAL)?.id ?? request.category_id;
  await sendNewPost({ ...request, group_id, category_id }, attempt);
}

async function describeFailure(groupId: string, error: unknown): Promise<string> {
  const group = await getGroup(groupId);
  return `${group ? getGroupHeading(group) : groupId}: ${getErrorMessage(error)}`;
}

/**
 * Sends the same post to several groups, but uploads its files only once. The groups that got it are removed from
 * `waiting`, so a second call only tries the others, which `onFailure` names. Returns whether all have it.
 */
export function createMultipleGroupEvent(
  request: PostRequest,
  waiting: Map<string, Attempt>,
  onFailure: FailureListener,
): Promise<boolean> {
  const lastId = [...waiting.keys()].at(-1);

  async function postToAll(): Promise<void> {
    const uploaded = await uploadPostFiles(request);
    const failures = await Promise.all(
      [...waiting].map(([groupId, attempt]) =>
        postTo(groupId, uploaded, attempt).then(
          () => void waiting.delete(groupId),
          (error) => describeFailure(groupId, error),
        ),
      ),
    );
    if (waiting.size > 0) throw new Error(failures.filter(Boolean).join("\n"));
    if (lastId && !hasGoneOn(onFailure)) await navigateToChat({ groupId: lastId });
  }

  return underOverlay("createMultipleGroupEvent", postToAll, onFailure);
}
