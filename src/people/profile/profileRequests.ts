/** The request actions of the profile service. Their handlers load with the first one that is dispatched. */
import { type ActionCreatorWithPayload, createAction } from "@reduxjs/toolkit";
import type { RequestCallback } from "@/services/requests/RequestCallback";
import { runRequest, watchAction } from "@/services/requests/watchRequest";

type Handlers = typeof import("./profileHandlers");

/** What the handler of that name takes, and the callbacks for its answer. */
type PayloadFor<Name extends keyof Handlers> = Parameters<Handlers[Name]>[0] & {
  callback?: RequestCallback<Awaited<ReturnType<Handlers[Name]>>>;
};

const bindings: (() => void)[] = [];

function defineRequest<Name extends keyof Handlers>(type: string, name: Name, { callsOnStart = true } = {}) {
  const action = createAction<object>(type);
  const run = ({ callback, ...fields }: { callback?: RequestCallback } = {}) =>
    runRequest(type, callsOnStart ? callback : { ...callback, onStart: undefined }, async () => {
      const handlers = await import("./profileHandlers");
      return handlers[name](fields as never);
    });
  bindings.push(() => watchAction(action, run));
  return action as ActionCreatorWithPayload<PayloadFor<Name>>;
}

export const FETCH_PROFILE = defineRequest("FETCH_PROFILE", "handleFetchProfile");
export const UPDATE_PROFILE = defineRequest("UPDATE_PROFILE", "handleUpdateProfile");
export const UpdateGuestProfile = defineRequest("UpdateGuestProfile", "handleUpdateGuestProfile");
export const UPDATE_USER_SETTING = defineRequest("UPDATE_USER_SETTING", "handleUpdateUserSetting");
export const FETCH_PROFILE_WITH_PHONE = defineRequest("FETCH_PROFILE_WITH_PHONE", "handleFetchProfileWithPhone", {
  callsOnStart: false,
});
export const CLIENT_FETCH_USER_POINT_BUSINESS_LIST = defineRequest(
  "CLIENT_FETCH_USER_POINT_BUSINESS_LIST",
  "handleFetchBusinessByPoint",
);
export const CLIENT_FETCH_POINT_HISTORY = defineRequest("CLIENT_FETCH_POINT_HISTORY", "handleFetchPointHistory");
export const CLIENT_FOLLOW_USER = defineRequest("CLIENT_FOLLOW_USER", "handleFollowUser");
export const CLIENT_UNFOLLOW_USER = defineRequest("CLIENT_UNFOLLOW_USER", "handleUnfollowUser");
export const CLIENT_FETCH_LIST_FOLLOWER = defineRequest("CLIENT_FETCH_LIST_FOLLOWER", "handleFetchListFollower");
export const CLIENT_FETCH_LIST_FOLLOWING = defineRequest("CLIENT_FETCH_LIST_FOLLOWING", "handleFetchListFollowing");
export const setReferralCode = defineRequest("setReferralCode", "handleSetReferralCode");
export const FETCH_REFER_INFO = defineRequest("FETCH_REFER_INFO", "handleFetchReferInfo");

// The service has no operations for these two.
export const fetchStampTickBusiness = createAction("fetchStampTickBusiness");
export const fetchStampTickHistory = createAction("fetchStampTickHistory");

export function watchProfileRequests(): void {
  for (const bind of bindings) bind();
}
