/** Who may do what to a group, its members and its folder. */
import { daniel, emma, jihoon, linh, mina } from "@local/service/sample/samplePeople";
import { type LocalService, startService } from "@local/service/startService";
import { afterEach, beforeEach, expect, it } from "vitest";
import { withDisplayTimes } from "./workingTimes";

let service: LocalService;
let ids: Record<"group" | "free" | "paid" | "support", string>;

/**
 * A refusal comes out as a thrown error and not as an answer, so a test that expects one must wrap
 * the call in a function.
 */
const post = (who: { id: string }, path: string, body = {}) => service.steer.as(who.id).post(`/chat/v1/${path}`, body);

// Each test gets a fresh service. The cases rely on Mina owning the group and both folders, and on
// Linh being the customer in the support chat, which needs the paid folder's id as its parent.
beforeEach(async () => {
  service = await startService({ sampleChats: false });
  const { addChat, addFolder } = service.steer;
  const staffIds = [mina.id, daniel.id];
  const paid = addFolder({ name: "Paid", feeType: "PAID", staffIds, customerIds: [] });
  ids = {
    group: addChat({ memberIds: [mina.id, daniel.id, emma.id] }),
    free: addFolder({ name: "Free", feeType: "FREE", staffIds, customerIds: [] }),
    paid,
    support: addChat({ type: "SUPPORT_FOLDER", parentId: paid, memberIds: [linh.id, ...staffIds] }),
  };
  // Lifts Emma one step, from MEMBER to ADMIN. The cases need her as a manager who is not the
  // owner, beside Daniel as a plain member.
  post(mina, "member/promote", { group_id: ids.group, members: [emma.id] });
});
afterEach(() => service.close());

// The columns are code, path, caller, target and body. The target is a key of `ids` and not an id,
// because the table is built before beforeEach has filled `ids`. In the third case Mina invites
// only herself, which leaves no other member; in the demotion Daniel already stands on the lowest
// step.
it.each([
  [400, "group/create", mina, "group", { group_type: "NORMAL", name: " ", members: [daniel.id] }],
  [400, "group/create", mina, "group", { group_type: "NORMAL", name: "A", members: ["nobody"] }],
  [400, "group/create", mina, "group", { group_type: "NORMAL", name: "A", members: [mina.id] }],
  [403, "group/update", daniel, "group", { name: "A" }],
  [400, "group/update", mina, "group", { name: "" }],
  [403, "member/remove", daniel, "group", { members: [emma.id] }],
  [403, "member/remove", emma, "group", { members: [mina.id] }],
  [400, "member/remove", emma, "group", { members: [emma.id] }],
  [400, "member/demote", mina, "group", { members: [daniel.id] }],
  [403, "member/isolate", emma, "group", { user_id: mina.id, is_isolated: true }],
  [403, "group/finish", linh, "support", {}],
  [403, "group/delete", daniel, "support", {}],
  [403, "group-folder/update", daniel, "paid", { name: "A", members: [mina.id, daniel.id] }],
  [400, "group-folder/update", mina, "paid", { name: "A", members: [daniel.id] }],
  [400, "group-folder/leave", mina, "paid", {}],
  [400, "group-folder/leave", mina, "paid", { assignee: emma.id }],
  [400, "group-folder/leave", mina, "free", { assignee: daniel.id }],
] as const)("refuses with %i: %s (case %#)", (code, path, who, target, body) => {
  expect(() => post(who, path, { group_id: ids[target], ...body })).toThrow(expect.objectContaining({ code }));
});

// Jihoon replaces Daniel in the folder and thereby in its chat, which then has Linh, Mina and
// Jihoon: three members. Daniel's list names both as removed, the folder first because it was
// created first.
it("consultants join and leave the folder's chats, which its owner may delete", () => {
  const support = { group_id: ids.support };
  post(mina, "group-folder/update", { group_id: ids.paid, name: "A", members: [mina.id, jihoon.id], suggestions: "" });
  expect(post(jihoon, "group/detail", support)).toMatchObject({ is_staff: true, total_members: 3 });
  expect(post(daniel, "group/list")).toMatchObject({ delete_group_ids: [ids.paid, ids.support] });

  post(mina, "group/delete", support);
  expect(post(linh, "group/list")).toMatchObject({ delete_group_ids: [ids.support] });
});

it("merges settings key by key", () => {
  post(mina, "group/update", { group_id: ids.group, settings: { one: 1, other: 1 } });
  const answer = post(emma, "group/update", { group_id: ids.group, settings: { other: 2 } });
  expect(answer).toMatchObject({ settings: { one: 1, other: 2 } });
});

// The stored times belong to zone 9, so 08:00 is 23:00 UTC. That is 04:30 at 5.5 and 18:00 at -5:
// the clock wraps around midnight, and no date is shown.
it.each([
  [9, "08:00", "18:00"],
  [5.5, "04:30", "14:30"],
  [-5, "18:00", "04:00"],
])("shows Korean working times in the zone %s", (utcOffset, display_start_time, display_end_time) => {
  const time = { start_time: "08:00", end_time: "18:00", tz: 9 };
  expect(withDisplayTimes({ working_times: [time] }, utcOffset)).toEqual({
    working_times: [{ ...time, display_start_time, display_end_time }],
  });
});
