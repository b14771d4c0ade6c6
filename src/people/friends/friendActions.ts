/** Changes to the user's relation to a person. Each operation shows its result, and never rejects. */
import type { Friendship, Profile } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { insertOrUpdateProfiles, updateFriendRelationships } from "@/database/repositories/people";
import { holdClosing } from "@/foundation/closing";
import { blockOrigin } from "@/kit/feedback/blockOrigin";
import { coverWindow } from "@/kit/feedback/loading";
import { showSuccessToast, withdrawFailure } from "@/kit/feedback/toasts";
import { type TextKey, translator } from "@/locales/translator";
import { profileAnswers } from "@/people/profile/profileAnswers";
import { SocialService } from "@/services/api/SocialService";
import { withUserChanges } from "@/services/input/withUserChanges";
import { showActionFailure } from "@/services/requests/actionFailure";
import { splitRelationship } from "./Relationship";
import { syncFriendLists } from "./syncFriendLists";

/**
 * What differs between the operations. `act` runs `call` first, and `store` only once that has
 * succeeded.
 */
interface Action {
  /**
   * Ties a failure message to its operation, so that a new attempt can withdraw the message of the
   * previous one.
   */
  tag: string;
  call(uid: string): Promise<unknown>;
  store(uid: string): Promise<unknown>;
  toast?: TextKey;
  hasOverlay?: boolean;
}

/** Returns whether the service accepted the change. */
async function act(uid: string | null | undefined, { tag, call, store, toast, hasOverlay }: Action): Promise<boolean> {
  // Without an id there is no request, no message and no list sync.
  if (!uid) return false;
  withdrawFailure(tag);
  const uncover = hasOverlay ? coverWindow(blockOrigin) : undefined;
  try {
    // Closing the window waits for this promise, which in changeNickName spans both requests. The
    // change is noted before it is stored, so that a profile answer already under way does not
    // bring back the old relation.
    await holdClosing(call(uid));
    profileAnswers.noteChange(uid);
    await store(uid);
    if (toast) showSuccessToast(translator.t(toast));
    return true;
  } catch (error) {
    // The error ends here, so callers can ignore the promise without risking an unhandled
    // rejection.
    showActionFailure(tag, error);
    return false;
  } finally {
    // The cover goes before the sync starts, so the user does not wait for the lists.
    uncover?.();
    // Also after a failure: a refusal may mean that the lists are outdated, and without an answer, it may have
    // succeeded.
    void syncFriendLists();
  }
}

/**
 * Builds an operation from the relation that it leaves behind. The relation is stored exactly as
 * given, so "" and null remain different values.
 */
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

/**
 * Has no toast: a success shows only through the changed relation.
 */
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

/**
 * Has no overlay, so the window is not covered while the request runs.
 */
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

/**
 * The filter removes the empty piece that an empty text splits into. Otherwise, joining it with
 * FAMILY would give "_FAMILY".
 */
const toKinds = (relationship: string | null | undefined) => ({
  kinds: splitRelationship(relationship).filter(Boolean),
});

/** Applies the user's choice to the types as they are now, since changes on other devices are not pushed. */
async function mergeRelationship(uid: string, opened: Friendship, chosen: string): Promise<string> {
  const { friendship } = await SocialService.fetchUserProfile({ uid });
  // Three states are compared: the types when the choice was opened, the user's choice, and the
  // service's present types. If "FAMILY_COMPANY" is chosen while another device has added WORK,
  // the result is "FAMILY_COMPANY_WORK".
  const merged = withUserChanges(toKinds(opened.relationship), toKinds(chosen), toKinds(friendship?.relationship));
  // If no type is left, the join gives an empty text and the choice is sent as it stands.
  return merged.kinds.join("_") || chosen;
}

/** Despite its name, changes the friendship's types. `chosen` contains them, joined by "_". */
export function changeNickName({ id, user, friendship }: Profile, chosen: string): Promise<boolean> {
  // Shared by the two functions below: `call` replaces it with the merged text, and `store`, which
  // runs later, writes that same text.
  let relationship = chosen;
  return act(user?.id, {
    tag: "changeNickName",
    async call(uid) {
      // Part of `call`, so if the present types cannot be fetched, nothing is updated or stored.
      relationship = await mergeRelationship(uid, friendship, chosen);
      await SocialService.updateFriendShip({ uid, relationship });
    },
    // Only the types are replaced. The other friendship fields are those of the record that the
    // caller passed.
    store: () => insertOrUpdateProfiles([{ id, user, friendship: { ...friendship, relationship } }]),
  });
}
