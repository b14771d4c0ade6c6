import type { ProfilePatch, ProfileSettings } from "@/database/records/Profile";
import type { TranslationLanguage } from "@/database/records/TranslationLanguage";
import type { OpaqueRecord } from "@/database/schema/columns";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import type { LoginResponse } from "./AuthService";

export interface GeneralRequest {
  device_id: string;
  device_name: string;
}

/** What the service tells a starting app. */
export interface General {
  /** The newest version, without its dots; 0 when there is no update. */
  version?: number | string;
  required_update?: boolean;
  required_update_message?: string;
  /** The session cannot be renewed. */
  token_expired?: boolean;
  anonymous?: LoginResponse;
}

export interface FriendLists {
  friends?: ProfilePatch[];
  invitations?: ProfilePatch[];
  requests?: ProfilePatch[];
  blocks?: ProfilePatch[];
}

/** A face that the user shows in open chats. */
export interface AnonymousProfile extends OpaqueRecord {
  id: string;
  name?: string;
  avatar?: string;
}

interface OfUser {
  uid: string;
}

type ProfileChange = Pick<ProfilePatch, "gender" | "birthday" | "address"> & { name?: string };

const { operation } = createApiClient(ServiceName.SOCIAL);

export const SocialService = {
  fetchGeneral: operation<GeneralRequest, General>("general"),
  fetchTranslationLanguages: operation<void, { languages?: TranslationLanguage[] }>(
    "translation/target-translation-languages",
  ),
  createDynamicLink: operation<{ qr_type: "chat"; data: string }, { dynamic_link?: string }>("dynamic-link/create"),

  fetchUserProfile: operation<Partial<OfUser>, ProfilePatch>("account/profile"),
  updateUserProfile: operation<ProfileChange, ProfilePatch>("account/profile/update"),
  updateTargetLanguage: operation<{ target_language: string }, ProfilePatch>("account/update-target-language"),
  accountSettingUpdate: operation<ProfileSettings, ProfileSettings>("account/setting/update"),

  fetchFriendAndRequestList: operation<void, FriendLists>("friend/friend-and-request-list"),
  searchFriends: operation<{ phone: string }, ProfilePatch[]>("friend/search/phone"),
  sendUserFriendRequest: operation<OfUser & { source: "PHONE" }>("friend/request"),
  cancelRequestAddFriend: operation<OfUser>("friend/cancel"),
  acceptRequestAddFriend: operation<OfUser>("friend/accept"),
  rejectRequestAddFriend: operation<OfUser>("friend/reject"),
  deleteFriend: operation<OfUser>("friend/delete"),
  blockFriend: operation<OfUser>("friend/block"),
  unblockRequestFriend: operation<OfUser>("friend/unblock"),
  updateFriendShip: operation<OfUser & { relationship?: string }>("friend/update"),

  fetchProfileAnonymousList: operation<void, { profile_anonymous_list?: AnonymousProfile[] }>(
    "profile-anonymous/get-list-profile-anonymous",
  ),
  createProfileAnonymous: operation<{ name: string; avatar?: string }, AnonymousProfile>("profile-anonymous/create"),
};
