/*
 * Gets a link for a group and opens the share sheet with it, under the loading overlay. A failure
 * that leaves no usable link goes to `underOverlay`, and the sheet stays closed.
 */
import type { GroupPatch } from "@/database/records/Group";
import { logFailure } from "@/foundation/logFailure";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { SocialService } from "@/services/api/SocialService";
import { ApiError, isBlockingError } from "@/services/http/ApiError";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { underOverlay } from "@/services/requests/underOverlay";

/** Always asks the service, even though a link in the group's own data takes precedence. */
async function getLink({ id, info }: GroupPatch): Promise<string | undefined> {
  const ownLink = info?.share_link;
  try {
    const answer = await SocialService.createDynamicLink({ qr_type: "chat", data: id });
    return ownLink || answer.dynamic_link;
  } catch (error) {
    // The group's own link can stand in only for an ordinary service error. Without such a link,
    // or with a blocking or unknown error, the failure goes on to the caller.
    if (!ownLink || !(error instanceof ApiError) || isBlockingError(error)) throw error;
    logFailure("shareFolderLink", error);
    return ownLink;
  }
}

/** Opens the sheet with the link to a chat room. */
export async function shareFolderLink(group: GroupPatch | null | undefined): Promise<boolean> {
  // Nothing is requested without a group, and the false answer matches that of a failed attempt.
  if (!group) {
    showFeatureDevelopingAlert();
    return false;
  }
  const work = async () => {
    const link = await getLink(group);
    // Opened inside the work, after the link has arrived, so that a failure never leaves a sheet
    // without one.
    modalManager.open(ModalName.SHARE_CHANNEL_SHEET, { link, folderName: group.name });
  };
  return underOverlay("shareFolderLink", work, alertLostConnection);
}
