import type { ProfilePatch, ProfileSettings } from "@/database/records/Profile";
import type { TranslationLanguage } from "@/database/records/TranslationLanguage";
import type { OpaqueRecord } from "@/database/schema/columns";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { inShape } from "@/services/http/neededData";
import type { LoginResponse } from "./auth/signInOperations";

export interface GeneralRequest {
  device_id: string;
  device_name: string;
}

/** The general information that the app fetches at its start. */
export interface General {
  /** The newest version, without its dots; 0 when there is no update. */
  version?: number | string;
  required_update?: boolean;
  required_update_message?: string;
  /** True when the session cannot be renewed any more. */
  token_expired?: boolean;
  anonymous?: LoginResponse;
}

export interface FriendLists {
  friends?: ProfilePatch[];
  invitations?: ProfilePatch[];
  requests?: ProfilePatch[];
  blocks?: ProfilePatch[];
}

/** A name and picture under which the user takes part in open chats. */
export interface AnonymousProfile extends OpaqueRecord {
  id: string;
  name?: string;
  avatar?: string;
  /** True for the user's ordinary profile, which is also in the list. */
  is_default?: boolean;
  /** The id of the account. */
  uid?: string;
}

interface OfUser {
  uid: string;
}

export type ProfileChange = Pick<ProfilePatch, "gender" | "birthday" | "address"> & { name?: string; avatar?: string };

const LANGUAGE = { language: "text!", name: "text!", code: "text!" } as const;
const ANONYMOUS_PROFILE = { id: "text!", name: "text", avatar: "text", uid: "text" } as const;

const { command, forOptional, forRecord } = createApiClient(ServiceName.SOCIAL);

export const SocialService = {
  fetchGeneral: forRecord<GeneralRequest, General>("general"),
  fetchTranslationLanguages: inShape(
    { languages: [LANGUAGE] },
    forRecord<void, { languages?: TranslationLanguage[] }>("translation/target-translation-languages"),
  ),
  createDynamicLink: inShape(
    { dynamic_link: "text!" },
    forRecord<{ qr_type: "chat"; data: string }, { dynamic_link?: string }>("dynamic-link/create", "dynamic_link"),
  ),

  fetchUserProfile: forRecord<Partial<OfUser>, ProfilePatch>("account/profile", "id", "user"),
  updateUserProfile: forRecord<ProfileChange, ProfilePatch>("account/profile/update", "id", "user"),
  updateTargetLanguage: forRecord<{ target_language: string }, ProfilePatch>(
    "account/update-target-language",
    "id",
    "user",
  ),
  accountSettingUpdate: forRecord<ProfileSettings, ProfileSettings>("account/setting/update"),

  fetchFriendAndRequestList: forRecord<void, FriendLists>("friend/friend-and-request-list"),
  /** Returns the person, alone or in a list, or nothing when nobody has that number. */
  searchFriends: forOptional<{ phone: string }, ProfilePatch | ProfilePatch[]>("friend/search/phone"),
  sendUserFriendRequest: command<OfUser & { source: "PHONE" }>("friend/request"),
  cancelRequestAddFriend: command<OfUser>("friend/cancel"),
  acceptRequestAddFriend: command<OfUser>("friend/accept"),
  rejectRequestAddFriend: command<OfUser>("friend/reject"),
  deleteFriend: command<OfUser>("friend/delete"),
  blockFriend: command<OfUser>("friend/block"),
  unblockRequestFriend: command<OfUser>("friend/unblock"),
  updateFriendShip: command<OfUser & { relationship?: string }>("friend/update"),

  fetchProfileAnonymousList: inShape(
    { profile_anonymous_list: [ANONYMOUS_PROFILE] },
    forRecord<void, { profile_anonymous_list?: AnonymousProfile[] }>("profile-anonymous/get-list-profile-anonymous"),
  ),
  createProfileAnonymous: inShape(
    ANONYMOUS_PROFILE,
    forRecord<{ name?: string; avatar?: string }, AnonymousProfile>("profile-anonymous/create", "id"),
  ),
};
