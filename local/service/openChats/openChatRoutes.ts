/** Finding and entering communities. */
import { addHistory } from "@local/service/chat/announcements";
import { activeMembers, addMember, type Chat, findChat, isActive, markChanged } from "@local/service/chat/Chat";
import { namedChat } from "@local/service/chat/namedInCall";
import { toGroup, toMember } from "@local/service/chat/records";
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import type { ServiceState } from "@local/service/ServiceState";
import { namedProfile } from "./AnonymousProfile";

/**
 * Used both for a missing and for a wrong password; only the text tells the two apart.
 */
const PASSWORD_NEEDED = 412;
/** The number of countries that the filter offers. A request that names them all is not filtered. */
const LISTED_COUNTRY_COUNT = 33;

/**
 * Builds a new array on each call, so callers may sort the result without disturbing the state.
 */
const openChats = (state: ServiceState) => [...state.chats.values()].filter(({ type }) => type === "OPEN_CHAT");

/** The fields of a group that people outside it may see. */
function toPublicGroup(state: ServiceState, chat: Chat) {
  const members = activeMembers(chat).map((member) => {
    const { id, member_id, profile_id, role, user } = toMember(state, chat, member);
    // The user is rebuilt from three named fields, so that anything else in the member record
    // stays inside the group. A field added to `toMember` reaches outsiders only if it is also
    // named here.
    return { id, member_id, profile_id, role, user: { id: user.id, name: user.name, avatar: user.avatar } };
  });
  return {
    id: chat.id,
    group_type: chat.type,
    name: chat.name,
    avatar: chat.avatar,
    cover: chat.cover,
    info: chat.info,
    settings: { is_has_password: chat.settings.is_has_password === true },
    distance: { distanceKm: chat.distanceKm },
    total_members: members.length,
    members,
  };
}

/**
 * An empty keyword is part of every text, so a request without one matches by name. Keywords are
 * trimmed and compared in lower case: " Night " finds "Night owls". For countries ["VN"], a
 * community passes if its country is "VN" or "WORLD"; with no countries, or with 33 or more, the
 * country is not looked at.
 */
function isSought({ name, info }: Chat, search: Fields): boolean {
  const keyword = search.has("keyword") ? search.text("keyword").trim().toLowerCase() : "";
  const countries = search.texts("countries");
  const isAnywhere = countries.length === 0 || countries.length >= LISTED_COUNTRY_COUNT;
  return (
    [name, info.description].some((text) => typeof text === "string" && text.toLowerCase().includes(keyword)) &&
    ["topic", "sub_topic"].every((field) => !search.has(field) || search.text(field) === info[field]) &&
    (isAnywhere || ["WORLD", ...countries].some((country) => country === info.country))
  );
}

/**
 * Shared by joining and by changing the profile, so both refuse other kinds of chat and profiles
 * of other people. It returns undefined when the caller appears as themselves, which needs no
 * permission from the community.
 */
function admittedProfile(call: Call, chat: Chat) {
  if (chat.type !== "OPEN_CHAT") throw new Refusal(400, "This chat is no community.");
  const profile = namedProfile(call);
  if (profile && !chat.info.allow_anonymous_account) {
    throw new Refusal(403, "This community does not admit anonymous profiles.");
  }
  return profile;
}

/**
 * Must run before the newcomer is added, as it counts the present members: with `max_member` 5, a
 * fifth person is admitted and a sixth is refused. Without `max_member` the comparison is with
 * NaN, which is never true, so there is no limit.
 */
function checkEntrance({ body }: Call, chat: Chat) {
  if (activeMembers(chat).length >= Number(chat.info.max_member)) throw new Refusal(400, "This community is full.");
  if (chat.settings.is_has_password) {
    if (!body.has("password")) throw new Refusal(PASSWORD_NEEDED, "This community asks for a password.");
    // The value from the request is compared directly with the stored digest, so the client has to
    // send the digest itself.
    if (body.text("password") !== chat.passwordDigest) throw new Refusal(PASSWORD_NEEDED, "The password is wrong.");
  }
  if (chat.settings.member_need_to_approve) {
    throw new Refusal(403, "Joining needs the owner's approval, which this service cannot ask for.");
  }
}

export const openChatRoutes: Routes = {
  "group/my-open-chat-groups": ({ state, me, utcOffset }) => ({
    groups: openChats(state).flatMap((chat) => {
      const member = chat.members.get(me.id);
      return isActive(member) ? toGroup(state, chat, member, utcOffset) : [];
    }),
  }),

  "group/popular-open-chat"({ state, body }) {
    // Sorting comes before paging, so the first page holds the largest communities. Those of equal
    // size keep the order of the state, which keeps pages steady between requests.
    const found = openChats(state)
      .filter((chat) => activeMembers(chat).length > 0 && isSought(chat, body))
      .sort((one, other) => activeMembers(other).length - activeMembers(one).length);
    return { groups: body.page(found).map((chat) => toPublicGroup(state, chat)) };
  },

  "group/detail-public": ({ state, body }) => toPublicGroup(state, findChat(state, body.text("group_id"))),

  /** Somebody who is a member already, as after a lost answer, gets the group and keeps their profile. */
  "member/join-open-chat"(call) {
    const { state, body, me, utcOffset } = call;
    const chat = findChat(state, body.text("group_id"));
    // Checked before the early return below, so even a present member is refused if they name a
    // profile that is not theirs.
    const profile = admittedProfile(call, chat);
    const earlier = chat.members.get(me.id);
    // Comes before `checkEntrance`, so a repeated request succeeds without a password and in a
    // community that has since filled up.
    if (isActive(earlier)) return toGroup(state, chat, earlier, utcOffset);

    checkEntrance(call, chat);
    const member = addMember(chat, me.id);
    member.profile = profile;
    // Taken before the join is recorded in the history, so the mark covers only what the chat held
    // until then.
    if (!chat.settings.allow_view_old_message_on_join) member.clearedUpTo = chat.lastNumber;
    addHistory(call, chat, "GROUP_JOIN_MEMBER", [me.id]);
    return toGroup(state, chat, member, utcOffset);
  },

  "member/update-profile"(call) {
    const { chat, member } = namedChat(call);
    // Without a `profile_id` this becomes undefined, which returns the member to their own name
    // and picture.
    member.profile = admittedProfile(call, chat);
    markChanged(call.state, chat);
    return { member: toMember(call.state, chat, member, member) };
  },
};
