import { getChatStore } from "@/messaging/store/chatStore";
import { ChatService } from "@/services/api/ChatService";
import { underOverlay } from "@/services/requests/underOverlay";

/** Refreshes the chat store's `memoIcons`. After a failure the stored ones stay. */
export function fetchMemoAvatars(onFailure: (message: string) => void): Promise<boolean> {
  const work = async () => {
    const { data } = await ChatService.fetchMemoAvatarList();
    getChatStore().setIconMemos(Array.isArray(data) ? data : []);
  };
  return underOverlay("fetchMemoAvatars", work, onFailure);
}
