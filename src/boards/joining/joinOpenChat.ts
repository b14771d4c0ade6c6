import { md5 } from "@/formats/digest";
import { fetchAndStoreGroups } from "@/messaging";
import { ChatService } from "@/services/api/ChatService";
import { getErrorCode, getErrorMessage } from "@/services/http/ApiError";
import type { FailureListener } from "@/services/requests/FailureListener";
import { underOverlay } from "@/services/requests/underOverlay";

const PASSWORD_NEEDED = 412;

interface Joining {
  groupId: string;
  /** Required, because the service would otherwise use the real profile. */
  profileId: string;
  password?: string;
}

interface JoinListeners {
  onFailure: FailureListener;
  /** Called when the entrance password is missing or wrong. */
  onPasswordNeeded(message: string): void;
}

/** Returns whether the user is a member now. Does not open the chat. */
export async function joinOpenChat(
  { groupId, profileId, password }: Joining,
  { onFailure, onPasswordNeeded }: JoinListeners,
): Promise<boolean> {
  const request = { group_id: groupId, profile_id: profileId, password: password ? md5(password) : undefined };
  let hasJoined = false;
  const work = async () => {
    try {
      await fetchAndStoreGroups(async () => [await ChatService.joinOpenChat(request)]);
      hasJoined = true;
    } catch (error) {
      if (getErrorCode(error) !== PASSWORD_NEEDED) throw error;
      onPasswordNeeded(getErrorMessage(error));
    }
  };
  await underOverlay("joinOpenChat", work, onFailure);
  return hasJoined;
}
