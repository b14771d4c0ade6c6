import { CATEGORY_GENERAL } from "@/boards/categories/categoryRules";
import { sendNewPost } from "@/boards/posts/postOperations";
import { uploadPostFiles } from "@/boards/posts/uploadPostFiles";
import { getGroupHeading } from "@/database/records/groupNames";
import { getGroup } from "@/database/repositories/groups";
import { navigateToChat } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import type { PostRequest } from "@/services/api/chat/boardOperations";
import { getErrorMessage } from "@/services/http/ApiError";
import { underOverlay } from "@/services/requests/underOverlay";

/** In all other groups, the post is in the general category, because a category belongs to one group. */
async function postTo(group_id: string, request: PostRequest): Promise<void> {
  const { categories = [] } = group_id === request.group_id ? {} : await ChatService.fetchEventCategories({ group_id });
  const category_id = categories.find(({ type }) => type === CATEGORY_GENERAL)?.id ?? request.category_id;
  await sendNewPost({ ...request, group_id, category_id });
}

async function describeFailure(groupId: string, error: unknown): Promise<string> {
  const group = await getGroup(groupId);
  return `${group ? getGroupHeading(group) : groupId}: ${getErrorMessage(error)}`;
}

/**
 * Sends the same post to several groups, but uploads its files only once. Returns the groups for which it failed, which
 * `onFailure` also names. Only those should be tried again.
 */
export async function createMultipleGroupEvent(
  request: PostRequest,
  groupIds: readonly string[],
  onFailure: (message: string) => void,
): Promise<string[]> {
  const remaining = new Set(groupIds.filter(Boolean));
  const lastId = [...remaining].at(-1);

  async function postToAll(): Promise<void> {
    const uploaded = await uploadPostFiles(request);
    const failures = await Promise.all(
      [...remaining].map((groupId) =>
        postTo(groupId, uploaded).then(
          () => void remaining.delete(groupId),
          (error) => describeFailure(groupId, error),
        ),
      ),
    );
    if (remaining.size > 0) throw new Error(failures.filter(Boolean).join("\n"));
    if (lastId) await navigateToChat({ groupId: lastId });
  }

  await underOverlay("createMultipleGroupEvent", postToAll, onFailure);
  return [...remaining];
}
