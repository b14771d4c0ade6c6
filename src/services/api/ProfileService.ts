/*
 * Sends the requests about an account: profile and settings, points, follows and blocks,
 * favorites, referral codes and shipping addresses. The operations are built at module load by the
 * builders of one client, chosen by the kind of answer. Fetching, creating and updating addresses
 * also goes through `inShape`, with the shape from `ShippingAddress`. Where the answer is typed
 * `unknown`, the caller has to narrow it before use.
 */
import type { ProfilePatch, ProfileSettings } from "@/database/records/Profile";
import type { OpaqueRecord } from "@/database/schema/columns";
import { ServicePath } from "@/foundation/constants/ServicePath";
import { createApiClient } from "@/services/http/ApiClient";
import { ServiceName } from "@/services/http/addresses";
import { inShape } from "@/services/http/neededData";
import { type AddressRequest, SHIPPING_ADDRESS_SHAPE, type ShippingAddress } from "./ShippingAddress";

/**
 * `name` and `avatar` are declared here instead of picked, so their types do not follow
 * `ProfilePatch`. The ordinary and the guest update share this type.
 */
export type ProfileUpdate = Pick<ProfilePatch, "gender" | "birthday" | "address"> & { name?: string; avatar?: string };

/**
 * Follows and blocks require the `uid`; `fetchProfile` takes it as `Partial`, so a request without
 * a user is allowed there.
 */
interface OfUser {
  uid: string;
}

/**
 * Joined to an operation's own keys, so a page of the point history is requested with
 * `business_id`, `page_number` and `page_count` side by side in one object.
 */
interface OfPage {
  page_number: number;
  page_count: number;
}

const { command, forList, forOptional, forRecord } = createApiClient(ServiceName.PROFILE);

/**
 * `updateAddress` names its target by `address_id`, since `AddressRequest` leaves out `id`. The
 * shape stands in brackets for the address list, which is an array, and bare where one address is
 * returned.
 */
export const ProfileService = {
  fetchProfile: forRecord<Partial<OfUser>, ProfilePatch>("account/profile", "id", "user"),
  updateProfile: forRecord<ProfileUpdate, ProfilePatch>("account/profile/update", "id", "user"),
  updateGuestProfile: forRecord<ProfileUpdate, ProfilePatch>("account/profile/anonymous-update", "id", "user"),
  /** Returns all settings, not only the changed ones. */
  updateUserSetting: forRecord<ProfileSettings, ProfileSettings>("account/setting/update"),
  fetchProfileWithPhone: forRecord<{ phone: string; business_id?: string }, ProfilePatch>(
    "account/search-by-phone",
    "id",
    "user",
  ),

  fetchBusinessByPoint: forRecord<OfPage & { keyword?: string }, OpaqueRecord>("user-point/accumulated-businesses"),
  fetchPointHistory: forRecord<OfPage & { business_id: string }, OpaqueRecord>("user-point/histories"),

  clientFollowUser: forOptional<OfUser, unknown>("follow-user/follow"),
  clientUnFollowUser: forOptional<OfUser, unknown>("follow-user/unfollow"),
  clientFetchListFollower: forRecord<OfUser & OfPage, OpaqueRecord>("follow-user/followers"),
  clientFetchListFollowing: forRecord<OfUser & OfPage, OpaqueRecord>("follow-user/followings"),

  clientBlockUser: forOptional<OfUser, unknown>(ServicePath.BLOCK),
  clientUnBlockUser: forOptional<OfUser, unknown>(ServicePath.UNBLOCK),
  clientGetBlockedUserList: forOptional<object, unknown>(ServicePath.BLOCK_LIST),

  requestProductFavorite: forOptional<{ product_id: string }, unknown>("favorite/product/favorite"),
  requestProductUnFavorite: forOptional<{ product_id: string }, unknown>("favorite/product/unfavorite"),

  clientSetReferralCode: forOptional<{ refer_code: string }, unknown>("account/refer"),
  clientFetchReferralCode: forRecord<void, OpaqueRecord>("account/refer-info"),

  fetchAddressList: inShape([SHIPPING_ADDRESS_SHAPE], forList<void, ShippingAddress>("address/list")),
  createAddress: inShape(SHIPPING_ADDRESS_SHAPE, forRecord<AddressRequest, ShippingAddress>("address/create", "id")),
  updateAddress: inShape(
    SHIPPING_ADDRESS_SHAPE,
    forRecord<AddressRequest & { address_id: string }, ShippingAddress>("address/update", "id"),
  ),
  deleteAddress: command<{ address_id: string }>("address/delete"),

  fetchLocalize: forOptional<object, unknown>(ServicePath.GET_LOCALIZE),
};
