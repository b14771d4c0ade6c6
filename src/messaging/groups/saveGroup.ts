/** Creates and changes groups of any kind. The caller releases the picked pictures, so that a retry still has them. */
import type { GroupPatch } from "@/database/records/Group";
import type { MessageFile } from "@/database/records/MessageContent";
import { getGroups } from "@/database/repositories/groups";
import { getGroupMemberByIds } from "@/database/repositories/members";
import { toPhotoUrl } from "@/formats/mediaAddresses";
import { attempt } from "@/foundation/attempt";
import { UploadSource } from "@/foundation/constants/UploadSource";
import { format } from "@/foundation/format";
import { showSuccessToast } from "@/kit/feedback/toasts";
import { translator } from "@/locales/translator";
import { handleUpdateMediaFile, type PickedFile } from "@/media";
import { isOwnerRole } from "@/messaging/roles/roleRules";
import { fetchGroupList } from "@/messaging/sync/fetchGroupList";
import { ChatService } from "@/services/api/ChatService";
import type { OfGroup } from "@/services/api/chat/chatClient";
import type { GroupChange, NewGroup } from "@/services/api/chat/groupOperations";
import { FileService } from "@/services/api/FileService";
import { createNetworkError } from "@/services/http/sendRequest";
import { alertLostConnection } from "@/services/requests/actionFailure";
import { type Attempt, type Creation, createOnce, isSameText } from "@/services/requests/createOnce";
import { underOverlay } from "@/services/requests/underOverlay";
import { storeAnsweredGroup } from "./storeAnsweredGroup";

export interface CreateGroupRequest extends NewGroup {
  avatarLocal?: readonly PickedFile[];
  coverLocal?: readonly PickedFile[];
}

export interface UpdateGroupRequest extends OfGroup, GroupChange {
  avatarLocal?: PickedFile;
  coverLocal?: PickedFile;
}

/** If the upload fails, the user is told, and the group is created without a picture. */
async function uploadIfPossible(media: readonly PickedFile[] | undefined): Promise<string | undefined> {
  const uploaded: { images?: MessageFile[] } = {};
  if (media?.length) await handleUpdateMediaFile({ media, request: uploaded });
  return uploaded.images?.[0]?.url;
}

async function upload({ file }: PickedFile): Promise<string> {
  const [stored] = await FileService.uploadFiles([file], UploadSource.DEFAULT);
  if (!stored?.url) throw new Error(format(translator.t("error_upload_files"), file.name));
  return toPhotoUrl(stored.url);
}

/** The pictures go up only now, so that a second attempt is recognised as the same request. */
async function sendNewGroup({ avatarLocal, coverLocal, ...request }: CreateGroupRequest): Promise<GroupPatch> {
  const [avatar = request.avatar, cover = request.cover] = await Promise.all(
    [avatarLocal, coverLocal].map(uploadIfPossible),
  );
  const answer = await ChatService.createGroup({ ...request, avatar, cover });
  const group = { ...answer, pinned: 0, can_chat: true };
  // The group exists, so a full disk must not look like a failure: the next press would make a second one.
  await attempt("storeNewGroup", () => storeAnsweredGroup(group));
  return group;
}

/** Whether the user has invited just these people. Those who have left since are still stored as members. */
async function hasGuests({ id, total_members }: GroupPatch, guests: readonly string[] = []): Promise<boolean> {
  const { size } = new Set(guests);
  const members = await getGroupMemberByIds(id, guests);
  // Nobody is invited to a new community, which others may have joined by now.
  return members.length === size && (size === 0 || (total_members ?? 0) <= size + 1);
}

const groupCreation: Creation<CreateGroupRequest, GroupPatch> = {
  send: sendNewGroup,
  knownIds: async () => (await getGroups()).map(({ id }) => id),
  async look() {
    if (!(await fetchGroupList())) throw createNetworkError();
    return getGroups();
  },
  isFrom: async (group, { group_type, name, members }) =>
    group.group_type === group_type &&
    isSameText(group.name, name) &&
    isOwnerRole(group.group_role?.role) &&
    (await hasGuests(group, members)),
};

/** Returns the stored group, or nothing after a failure. It opens no chat. */
export async function createGroup(
  request: CreateGroupRequest,
  onFailure = alertLostConnection,
  attempt: Attempt = {},
): Promise<GroupPatch | undefined> {
  let group: GroupPatch | undefined;
  const work = async () => {
    group = await createOnce(attempt, request, groupCreation);
  };
  await underOverlay("createGroup", work, onFailure);
  return group;
}

/** Returns the stored group, or nothing after a failure. The service keeps the settings that are not named. */
export async function updateGroup(
  { avatarLocal, coverLocal, ...request }: UpdateGroupRequest,
  onFailure = alertLostConnection,
): Promise<GroupPatch | undefined> {
  let group: GroupPatch | undefined;
  const work = async () => {
    const avatar = avatarLocal ? await upload(avatarLocal) : request.avatar;
    const cover = coverLocal ? await upload(coverLocal) : request.cover;
    group = await storeAnsweredGroup(await ChatService.updateGroup({ ...request, avatar, cover }));
    showSuccessToast(translator.t("title_update_chat_setting_success"));
  };
  await underOverlay("updateGroup", work, onFailure);
  return group;
}
