import { database } from "@/database/database";
import { ProfileType } from "@/database/records/ProfileType";
import { getRelation, getUserByIds, updateFriendRelationships } from "@/database/repositories/people";
import { profileAnswers } from "@/people/profile/profileAnswers";
import { FriendActionType } from "@/services/socket/SocketEventActions";
import type { SocketEventName } from "@/services/socket/SocketEventName";
import type { SocketEventPayloads } from "@/services/socket/SocketEventPayloads";
import { syncFriendLists } from "./syncFriendLists";

const RELATION_AFTER = new Map<FriendActionType | undefined, ProfileType | null>([
  [FriendActionType.FRIEND_ADD_REQUEST, ProfileType.INVITATIONS],
  [FriendActionType.FRIEND_ACCEPT_REQUEST, ProfileType.FRIEND],
  [FriendActionType.FRIEND_CANCEL_REQUEST, null],
  [FriendActionType.FRIEND_DELETE_RELATIONSHIP, null],
]);

/** These actions are not about friendship, so nothing that is stored depends on them. */
const WITHOUT_EFFECT = new Set<FriendActionType | undefined>([
  FriendActionType.FRIEND_FOLLOW,
  FriendActionType.FRIEND_UNFOLLOW,
]);

/** Returns whether the lists have to be fetched. */
function storeRelation(userId: string, relation: ProfileType | null): Promise<boolean> {
  return database.writeAfterUser(async () => {
    if ((await getRelation(userId)) === relation) {
      // The event does not contain the name.
      return relation !== null && (await getUserByIds([userId])).length === 0;
    }
    profileAnswers.noteChange(userId);
    return updateFriendRelationships(userId, relation);
  });
}

/** The event contains only the person's id, so the lists are fetched for the name and for all other changes. */
export async function handleFriendAction({
  action,
  from_user: userId,
}: SocketEventPayloads[SocketEventName.FRIEND_ACTION]): Promise<void> {
  if (WITHOUT_EFFECT.has(action)) return;
  const relation = RELATION_AFTER.get(action);
  if (!userId || relation === undefined) {
    profileAnswers.noteChange(userId);
    await syncFriendLists();
  } else if (await storeRelation(userId, relation)) await syncFriendLists();
}
