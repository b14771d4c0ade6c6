/*
 * Creates and updates folders at the service, then brings the chat store in line with the answer.
 * Both ways run under an overlay and end in `storeFolder`, so the returned promise settles only
 * after the group list was asked for. Creation goes through `createOnce`, which can recognise a
 * folder from an earlier try; an update first fetches the current state and builds its request
 * from that.
 */
import type { GroupFolder } from "@/database/records/GroupFolder";
import type { GroupMemberPatch } from "@/database/records/GroupMember";
import { NOT_PINNED } from "@/database/records/groupOrder";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { getChatStore } from "@/messaging/store/chatStore";
import { requireGroupDetail } from "@/messaging/sync/fetchGroupDetail";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { ChatService } from "@/services/api/ChatService";
import type { FolderDraft } from "@/services/api/chat/groupOperations";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, type Creation, createOnce, isSameText } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";

/** Waits for the group list, which brings the consultants as member rows: the folder's editor reads those. */
async function storeFolder(folder: GroupFolder): Promise<void> {
  // The folder is stored before the list is fetched, and the result of that fetch is not checked:
  // a list that fails to come does not turn a saved folder into a failure.
  getChatStore().createOrUpdateFolders([folder]);
  await fetchGroupList();
}

const folderCreation: Creation<FolderDraft, GroupFolder> = {
  send: ChatService.createGroupFolder,
  knownIds: () => getChatStore().groupFolders.allIds,
  look: async () => (await ChatService.fetchGroupFolders()).groups ?? [],
  // Only the name is compared, so two folders of the same name look alike here; `knownIds` gives
  // the ids that are already stored.
  isFrom: (folder, { name }) => isSameText(folder.name, name),
};

/**
 * For a retry, pass the same `attempt` object again. The default is a fresh one per call, with
 * which a second press counts as a new folder.
 */
export function createFolder(
  request: FolderDraft,
  onFailure = alertLostConnection,
  attempt: Attempt = {},
): Promise<boolean> {
  // `pinned` comes last to override the answer's value: a folder stored without it would get no
  // tab.
  const work = async () => storeFolder({ ...(await createOnce(attempt, request, folderCreation)), pinned: NOT_PINNED });
  return underOverlay("createFolder", work, onFailure);
}

/**
 * `build` gets the folder and its consultants as they are now. They are fetched, because nothing is pushed about what
 * the owner has changed on another device.
 */
export function updateFolder(
  groupId: string,
  build: (folder: GroupFolder, members: readonly GroupMemberPatch[]) => FolderDraft,
  onFailure = alertLostConnection,
): Promise<boolean> {
  const work = async () => {
    // If either request fails, `build` is not called and nothing is sent.
    const [folder, { members }] = await Promise.all([
      ChatService.fetchGroupFolderDetail({ group_id: groupId }),
      requireGroupDetail(groupId),
    ]);
    // `group_id` follows the spread, so the draft from `build` cannot redirect the update to
    // another folder.
    await storeFolder(await ChatService.updateGroupFolder({ ...build(folder, members ?? []), group_id: groupId }));
    showSuccessToast(translator.t("msg_update_folder_success"));
  };
  return underOverlay("updateFolder", work, onFailure);
}
