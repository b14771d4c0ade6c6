import { database } from "@/database/database";
import { ProfileType } from "@/database/records/ProfileType";
import { updateFriendRelationships } from "@/database/repositories/people";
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

/** The event contains only the person's id, so the lists are fetched for the name and for all other changes. */
export async function handleFriendAction({
  action,
  from_user: userId,
}: SocketEventPayloads[SocketEventName.FRIEND_ACTION]): Promise<void> {
  const relation = RELATION_AFTER.get(action);
  profileAnswers.noteChange(userId);
  await Promise.all([
    userId && relation !== undefined && database.writeAfterUser(() => updateFriendRelationships(userId, relation)),
    syncFriendLists(),
  ]);
}
