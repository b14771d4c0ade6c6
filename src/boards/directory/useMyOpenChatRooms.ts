import { useGroupList } from "@/database/hooks/useGroupList";
import { ChannelId } from "@/database/records/ChannelId";
import type { Group } from "@/database/records/Group";
import { useMount } from "@/foundation/hooks/useMount";
import { logFailure } from "@/foundation/logFailure";
import { hasToken } from "@/foundation/storage/session";
import { showErrorToast } from "@/kit/feedback/toasts";
import { fetchAndStoreGroups } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import { getErrorMessage } from "@/services/http/ApiError";

/** Does not delete communities that are missing in the answer, because the group list reports those that were left. */
async function fetchMyOpenChatRoom(): Promise<void> {
  if (!hasToken()) return;
  try {
    await fetchAndStoreGroups(async () => (await ChatService.fetchListOpenChatRoom()).groups ?? []);
  } catch (error) {
    logFailure("fetchMyOpenChatRoom", error);
    showErrorToast(getErrorMessage(error));
  }
}

/** The user's stored communities, which are also fetched at the mount. Returns undefined until they are read. */
export function useMyOpenChatRooms(): readonly Group[] | undefined {
  useMount(() => void fetchMyOpenChatRoom());
  const { groups, isLoading } = useGroupList({ folderId: ChannelId.OPEN_CHAT, needSortByPinned: true });
  return isLoading ? undefined : groups;
}
