/*
 * Runs the member operations against a local service whose requests can be recorded, held, dropped
 * or failed, and compares the service calls with the rows stored afterwards. Most tests begin with
 * prepareDaniel, which gives Daniel a role and an isolation from elsewhere and returns his stored
 * row. That row then goes into updateEmpower or removeMember, often after the service has moved
 * on, so it also plays the part of an outdated view. Failures are read from the shared toast
 * state.
 */
import "@tests/support/english";
import { daniel, emma, mina } from "@local/service/sample/samplePeople";
import { setUpMessaging } from "@tests/support/messagingSession";
import { expect, it } from "vitest";
import { getPersonalGroupId } from "@/database/records/chatIds";
import { MemberRole } from "@/database/records/MemberRole";
import { getGroupMember } from "@/database/repositories/members";
import { hideToast, useToast } from "@/kit/feedback/toasts";
import { fetchGroupDetail } from "@/messaging/sync/fetchGroupDetail";
import { addMembers, refreshMembers, removeMember, updateEmpower } from "./memberOperations";

const { ADMIN, GENERAL_STAFF, ISOLATED, MEMBER } = MemberRole;

const chat = setUpMessaging();

/**
 * Reads the locally stored row, so an expectation on it also proves that the operation wrote its
 * result to the database.
 */
async function rowOf(userId: string) {
  const [row] = await getGroupMember(chat.id, userId);
  if (!row) throw new Error("The member is not stored.");
  return row;
}

/**
 * Keeps the calls in order and drops other paths: "/chat/v1/member/promote" gives "promote", while
 * a path without a match gives an empty array, which flatMap removes.
 */
const memberCalls = () =>
  chat.steer.requests().flatMap(({ path }) => /member\/(promote|demote|isolate)$/.exec(path)?.[1] ?? []);

/**
 * One body serves both endpoints. The posts made through `elsewhere` do not count in memberCalls,
 * or the row with one promotion and no expected call would fail.
 */
async function prepareDaniel(promotions: number, is_isolated: boolean) {
  const request = { group_id: chat.id, members: [daniel.id], user_id: daniel.id, is_isolated };
  chat.cutSocket();
  for (let step = 0; step < promotions; step++) chat.elsewhere.post("/chat/v1/member/promote", request);
  chat.elsewhere.post("/chat/v1/member/isolate", request);
  // Brings the changes made elsewhere into the database, which rowOf reads next.
  await fetchGroupDetail(chat.id);
  return rowOf(daniel.id);
}

// Two promotions lead from MEMBER through ADMIN to GENERAL_STAFF, one call for each role. Choosing
// ISOLATED leaves the role alone, and any other choice lifts an isolation before the role moves.
it.each([
  // promotions so far, isolated, chosen, calls, role afterwards
  [0, false, ADMIN, ["promote"], ADMIN],
  [0, false, GENERAL_STAFF, ["promote", "promote"], GENERAL_STAFF],
  [1, false, ADMIN, [], ADMIN],
  [1, false, MEMBER, ["demote"], MEMBER],
  [2, false, ADMIN, ["demote"], ADMIN],
  [2, false, MEMBER, ["demote", "demote"], MEMBER],
  [1, false, ISOLATED, ["isolate"], ADMIN],
  [0, true, MEMBER, ["isolate"], MEMBER],
  [0, true, ADMIN, ["isolate", "promote"], ADMIN],
])("promoted %i times, isolated: %s, choosing %s", async (promotions, isIsolated, chosen, calls, role) => {
  expect(await updateEmpower(chat, await prepareDaniel(promotions, isIsolated), chosen)).toBe(true);
  expect(memberCalls()).toEqual(calls);
  expect(await rowOf(daniel.id)).toMatchObject({ role, is_isolated: chosen === ISOLATED });
});

const PROMOTE = "member/promote";
const promoteElsewhere = () => chat.elsewhere.post(`/chat/v1/${PROMOTE}`, { group_id: chat.id, members: [daniel.id] });

// The row passed in still says MEMBER, but updateEmpower fetches the member first, finds a
// distance of 0 and sends nothing.
it("a role that another manager has given meanwhile is not given again", async () => {
  const member = await prepareDaniel(0, false);
  promoteElsewhere();
  expect(await updateEmpower(chat, member, ADMIN)).toBe(true);
  expect([memberCalls(), await rowOf(daniel.id)]).toMatchObject([[], { role: ADMIN }]);
});

// Both promotions count, whichever is applied first, so Daniel goes from one role below ADMIN to
// one above. The distance changes from -1 to 1, and moveToRole stops instead of demoting him
// again.
it("a change ends with the role that was reached when another manager passes the chosen one", async () => {
  const member = await prepareDaniel(0, false);
  const held = chat.steer.hold(PROMOTE);
  const changed = updateEmpower(chat, member, ADMIN);
  await held.arrived;
  promoteElsewhere();
  held.release();
  expect(await changed).toBe(false);
  expect(useToast.getState()?.text).toContain("Treasurer");
  expect(await rowOf(daniel.id)).toMatchObject({ role: GENERAL_STAFF });
});

// With the answer lost after acting, the fetch shows the distance shrinking from -2 to -1, so the
// second promotion follows. A demotion that never took effect leaves the distance at 1, and the
// lost request's error is thrown.
it("a change goes on when the answer to a step is lost, and ends when the step itself is", async () => {
  const member = await prepareDaniel(0, false);
  chat.steer.drop(PROMOTE, { afterActing: true });
  expect(await updateEmpower(chat, member, GENERAL_STAFF)).toBe(true);
  expect(await rowOf(daniel.id)).toMatchObject({ role: GENERAL_STAFF });
  chat.steer.drop("member/demote");
  expect(await updateEmpower(chat, member, ADMIN)).toBe(false);
  expect(await rowOf(daniel.id)).toMatchObject({ role: GENERAL_STAFF });
});

// A 403 in the isolation step is thrown before moveToRole starts, so no promotion is sent.
it("the first failure ends a change of role, and is shown", async () => {
  const member = await prepareDaniel(0, true);
  chat.steer.fail("member/isolate", { code: 403, message: "Not now." });
  expect(await updateEmpower(chat, member, ADMIN)).toBe(false);
  expect(memberCalls()).toEqual(["isolate"]);
  expect(useToast.getState()?.text).toBe("Not now.");
});

it("adding leaves the others as they are, and removing names the account of a member shown under a profile", async () => {
  const member = await prepareDaniel(1, false);
  await addMembers({ group_id: chat.id, members: [emma.id] });
  expect(await rowOf(emma.id)).toMatchObject({ is_active: true, role: MEMBER });
  expect(await rowOf(daniel.id)).toEqual(member);

  // Another manager removes somebody at the same time.
  chat.elsewhere.post("/chat/v1/member/remove", { group_id: chat.id, members: [emma.id] });
  // The request must carry the account's id although `member_id` is now a profile, because
  // getAccountId prefers `original_id`.
  await removeMember(chat, [{ ...member, member_id: "a-profile" }]);
  expect(chat.requests("member/remove")).toEqual([{ group_id: chat.id, members: [daniel.id] }]);
  expect(await rowOf(daniel.id)).toMatchObject({ is_active: false });
  // Only one member is left, since the fetch after the removal also counts Emma's departure.
  expect(await chat.group()).toMatchObject({ total_members: 1 });
});

it("a refresh says that a group is gone, but not that a one-to-one chat has yet to begin", async () => {
  // A toast left by an earlier test would break the null check below.
  hideToast();
  await refreshMembers(getPersonalGroupId(mina.id, emma.id));
  expect(useToast.getState()).toBeNull();
  await refreshMembers("gone");
  expect(useToast.getState()?.text).toBe("This chat does not exist.");
});
