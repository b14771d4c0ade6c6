/** The profile service's view of an account: settings, follows, referrals and points. */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { findByAccount, findPerson, type Person, referCodeOf, toProfile, toUser } from "@local/service/social/Person";
import { answerProfile } from "@local/service/social/profileRoutes";
import { updateProfile } from "@local/service/social/updateProfile";

/**
 * Used for following and unfollowing alike, so naming oneself is refused in both.
 */
function namedOther({ state, body, me }: Call): Person {
  const other = findPerson(state, body.text("uid"));
  if (other === me) throw new Refusal(400, "You cannot follow yourself.");
  return other;
}

/** Returns a page of the people for whom `isTied` holds with the person that the call names. */
function listPeople({ state, body, me }: Call, isTied: (other: Person, named: Person) => boolean) {
  // The named person may be someone other than the caller. The profiles are still built for the
  // caller, and the total counts everyone who matches, not just the page.
  const named = findPerson(state, body.text("uid"));
  const all = [...state.people.values()].filter((other) => isTied(other, named));
  return { profiles: body.page(all).map((person) => toProfile(state, person, me)), total: all.length };
}

/**
 * Follows are stored on the follower's side only, as followedIds. Followings are therefore read
 * from the named person's set, while followers are found by looking through everyone else's. The
 * settings update merges the sent fields into the stored ones and answers with the full result.
 */
export const accountRoutes: Routes = {
  "account/profile": answerProfile,
  "account/profile/update": updateProfile,
  "account/profile/anonymous-update": updateProfile,

  "account/setting/update": ({ body, me }) => Object.assign(me.settings, body.all()),

  "account/search-by-phone"({ state, body, me }) {
    const person = findByAccount(state, body.text("phone"));
    if (!person) throw new Refusal(404, "This user does not exist.");
    return toProfile(state, person, me);
  },

  "follow-user/follow"(call) {
    // The ids form a set, so following someone twice changes nothing and still answers true.
    call.me.followedIds.add(namedOther(call).id);
    return true;
  },

  "follow-user/unfollow"(call) {
    call.me.followedIds.delete(namedOther(call).id);
    return true;
  },

  "follow-user/followers": (call) => listPeople(call, (other, named) => other.followedIds.has(named.id)),

  "follow-user/followings": (call) => listPeople(call, (other, named) => named.followedIds.has(other.id)),

  "account/refer"({ state, body, me }) {
    // The code is worked out from each person and compared, so the search goes through the people
    // until one matches.
    const referrer = [...state.people.values()].find((person) => referCodeOf(person) === body.text("refer_code"));
    if (!referrer) throw new Refusal(404, "This referral code does not exist.");
    if (referrer === me) throw new Refusal(400, "You cannot enter your own referral code.");
    // Only the id is kept; refer-info looks the person up again when asked. Entering another valid
    // code replaces the earlier referrer.
    me.referrerId = referrer.id;
    return true;
  },

  "account/refer-info": ({ state, me }) => ({
    refer_code: referCodeOf(me),
    referral_user: me.referrerId ? toUser(findPerson(state, me.referrerId)) : null,
  }),

  "user-point/accumulated-businesses": () => ({ businesses: [], total: 0 }),

  "user-point/histories": () => ({ histories: [], total: 0 }),
};
