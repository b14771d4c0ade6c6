/*
 * Answers the friend requests by reading and changing the relation that each of two people keeps
 * about the other. The changes of a relation share one factory, which checks the caller's own
 * side, writes both sides and then pushes a `FriendAction` to the other person. The list and the
 * phone search only read, and `friend/update` touches nothing but the label of an existing
 * friendship.
 */
import { Refusal } from "@local/service/http/Refusal";
import type { Call, Routes } from "@local/service/http/Route";
import { findByAccount, findPerson, type Relation, relate, toProfile } from "./Person";

interface Change {
  action: string;
  /** The relations from which this change is possible. */
  from: (Relation | undefined)[];
  mine?: Relation;
  theirs?: Relation;
}

const changeRelation =
  ({ action, from, mine, theirs }: Change) =>
  ({ state, body, me }: Call) => {
    const other = findPerson(state, body.text("uid"));
    const isBlocked = other.relations.get(me.id) === "BLOCK";
    // `from` is compared with the caller's side only. A block by the other person stops just those
    // changes that would write something on their side: a request gets a 400, while deleting or
    // blocking still goes through.
    if (other === me || !from.includes(me.relations.get(other.id)) || (isBlocked && theirs)) {
      throw new Refusal(400, "This is not possible with this user.");
    }
    relate(me, other, mine);
    // A block set by the other person stays as it stands, whatever the caller changes on their own
    // side.
    if (!isBlocked) relate(other, me, theirs);
    state.connections.push([other.id], "FriendAction", { action, from_user: me.id });
    return true;
  };

export const friendRoutes: Routes = {
  "friend/friend-and-request-list"({ state, me }) {
    const list = (relation: Relation) =>
      [...me.relations]
        .filter(([, each]) => each === relation)
        .map(([id]) => toProfile(state, findPerson(state, id), me));
    return {
      friends: list("FRIEND"),
      invitations: list("INVITATIONS"),
      requests: list("MY_REQUESTS"),
      blocks: list("BLOCK"),
    };
  },
  "friend/search/phone"({ state, body, me }) {
    const phone = body.text("phone");
    // Only plain digits are looked up, so "+82" or an empty text ends in the 404 below. Someone
    // who has blocked the caller gets the same answer, which keeps the block hidden.
    const person = /^\d+$/.test(phone) ? findByAccount(state, phone) : undefined;
    if (!person || person.relations.get(me.id) === "BLOCK") throw new Refusal(404, "This user does not exist.");
    return toProfile(state, person, me);
  },
  "friend/update"({ body, me }) {
    const friendship = me.friendships.get(body.text("uid"));
    if (!friendship) throw new Refusal(400, "This user is not your friend.");
    friendship.relationship = body.text("relationship");
    return true;
  },
  "friend/request": changeRelation({
    action: "FRIEND_ADD_REQUEST",
    from: [undefined],
    mine: "MY_REQUESTS",
    theirs: "INVITATIONS",
  }),
  "friend/accept": changeRelation({
    action: "FRIEND_ACCEPT_REQUEST",
    from: ["INVITATIONS"],
    mine: "FRIEND",
    theirs: "FRIEND",
  }),
  "friend/reject": changeRelation({ action: "FRIEND_REJECT_REQUEST", from: ["INVITATIONS"] }),
  "friend/cancel": changeRelation({ action: "FRIEND_CANCEL_REQUEST", from: ["MY_REQUESTS"] }),
  "friend/delete": changeRelation({ action: "FRIEND_DELETE_RELATIONSHIP", from: ["FRIEND"] }),
  "friend/block": changeRelation({
    action: "FRIEND_BLOCKED_REQUEST",
    from: [undefined, "FRIEND", "INVITATIONS", "MY_REQUESTS"],
    mine: "BLOCK",
  }),
  "friend/unblock": changeRelation({ action: "FRIEND_UNBLOCKED_REQUEST", from: ["BLOCK"] }),
};
