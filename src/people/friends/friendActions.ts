/** Changes to the user's relation to a person. Each operation shows its result, and never rejects. */
import type { Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { insertOrUpdateProfiles, updateFriendRelationships } from "@/database/repositories/people";
import { coverWindow } from "@/kit/feedback/loading";
import { showSuccessToast, withdrawFailure } from "@/kit/feedback/toasts";
import { type TextKey, translator } from "@/locales/translator";
import { profileAnswers } from "@/people/profile/profileAnswers";
import { SocialService } from "@/services/api/SocialService";
import { showActionFailure } from "@/services/requests/actionFailure";
import { syncFriendLists } from "./syncFriendLists";

interface Action {
  tag: string;
  call(uid: string): Promise<unknown>;
  store(uid: string): Promise<unknown>;
  toast?: TextKey;
  hasOverlay?: boolean;
}

/** Returns whether the service accepted the change. */
async function act(uid: string | null | undefined, { tag, call, store, toast, hasOverlay }: Action): Promise<boolean> {
  if (!uid) return false;
  withdrawFailure(tag);
  const uncover = hasOverlay ? coverWindow(true) : undefined;
  try {
    await call(uid);
    profileAnswers.noteChange(uid);
    await store(uid);
    if (toast) showSuccessToast(translator.t(toast));
    return true;
  } catch (error) {
    showActionFailure(tag, error);
    return false;
  } finally {
    uncover?.();
    // Also after a failure: a refusal may mean that the lists are outdated, and without an answer, it may have
    // succeeded.
    void syncFriendLists();
  }
}

const changeRelation =
  (relation: ProfileType | "" | null, action: Omit<Action, "store">) =>
  ({ uid }: { uid: string | null | undefined }): Promise<boolean> =>
    act(uid, { ...action, store: (userId) => updateFriendRelationships(userId, relation) });

export const addFriendRequest = changeRelation(ProfileType.MY_REQUESTS, {
  tag: "addFriendRequest",
  call: (uid) => SocialService.sendUserFriendRequest({ uid, source: "PHONE" }),
  toast: "msg_search_friend_invited_success",
  hasOverlay: true,
});

export const cancelRequestAddFriend = changeRelation("", {
  tag: "cancelRequestAddFriend",
  call: (uid) => SocialService.cancelRequestAddFriend({ uid }),
  toast: "msg_friend_cancel_add_friend_success",
  hasOverlay: true,
});

export const acceptRequestAddFriend = changeRelation(ProfileType.FRIEND, {
  tag: "acceptRequestAddFriend",
  call: (uid) => SocialService.acceptRequestAddFriend({ uid }),
  hasOverlay: true,
});

export const rejectRequestAddFriend = changeRelation("", {
  tag: "rejectRequestAddFriend",
  call: (uid) => SocialService.rejectRequestAddFriend({ uid }),
  hasOverlay: true,
});

export const deleteFriend = changeRelation(null, {
  tag: "deleteFriend",
  call: (uid) => SocialService.deleteFriend({ uid }),
  toast: "msg_friend_deleted_success",
});

export const blockFriend = changeRelation(ProfileType.BLOCK, {
  tag: "blockFriend",
  call: (uid) => SocialService.blockFriend({ uid }),
  toast: "msg_friend_blocked_success",
});

export const unBlockFriend = changeRelation("", {
  tag: "unBlockFriend",
  call: (uid) => SocialService.unblockRequestFriend({ uid }),
  toast: "msg_friend_unblocked_success",
  hasOverlay: true,
});

/** Despite its name, changes the friendship's types. `relationship` contains them, joined by "_". */
export const changeNickName = ({ id, user, friendship }: Profile, relationship: string): Promise<boolean> =>
  act(user?.id, {
    tag: "changeNickName",
    call: (uid) => SocialService.updateFriendShip({ uid, relationship }),
    store: () => insertOrUpdateProfiles([{ id, user, friendship: { ...friendship, relationship } }]),
  });
