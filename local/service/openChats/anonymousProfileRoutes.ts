/*
 * Lets callers list the profiles they can appear under in open chats and create further ones. Both
 * routes answer with entries of the same shape, built from the profiles that the service state
 * holds.
 */
import { givenName } from "@local/service/chat/namedInCall";
import type { Routes } from "@local/service/http/Route";
import { type AnonymousProfile, addAnonymousProfile, toAnonymousUser } from "./AnonymousProfile";

/**
 * Adds the owner's id, which `toAnonymousUser` leaves out. Use it only in answers to the owner,
 * because it ties the mask to the person.
 */
const toEntry = (profile: AnonymousProfile) => ({ ...toAnonymousUser(profile), uid: profile.ownerId });

/**
 * The caller's own profile comes first and bears the caller's id, the value that `namedProfile`
 * takes to mean no anonymous profile.
 */
export const anonymousProfileRoutes: Routes = {
  "profile-anonymous/get-list-profile-anonymous": ({ state, me }) => ({
    profile_anonymous_list: [
      { id: me.id, uid: me.id, name: me.name, avatar: me.avatar, is_default: true },
      ...[...state.anonymousProfiles.values()].filter(({ ownerId }) => ownerId === me.id).map(toEntry),
    ],
  }),

  "profile-anonymous/create"(call) {
    const { state, body, me } = call;
    return toEntry(addAnonymousProfile(state, me.id, givenName(call), body.has("avatar") ? body.text("avatar") : ""));
  },
};
