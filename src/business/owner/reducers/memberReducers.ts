/*
 * Keeps the member lists of businesses in step with member operations. Most successful operations
 * run through one wrapper that ends the loading state and hands the stored members to a small
 * change function. A role change is handled apart, because it may also alter the user's own role
 * on the business, and whose role it is gets determined before the reducer runs. Clearing a
 * business empties its members and its products together.
 */
import type { PayloadAction } from "@reduxjs/toolkit";
import { changeListOf } from "@/business/lists/perBusiness";
import { changeWhere, includesId, putPage, removeWhere, sameId } from "@/business/lists/recordLists";
import type { BusinessMember, OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { unfailing } from "@/business/unfailing";
import type { BusinessMemberRole } from "@/business/vocabulary/businesses";
import { isMyUid } from "@/foundation/storage/session";
import { type ForBusinessId, keepError, patchBusiness } from "./reducerPieces";

interface RoleChange {
  business_id?: string;
  member_id?: string;
  role: BusinessMemberRole;
  /** Whether to update the member list as well. */
  isNeedUpdate?: boolean;
}

/** Ends the loading state, and changes the members of the payload's business. */
const memberList =
  <Fields>(change: (members: BusinessMember[], payload: Fields) => BusinessMember[]) =>
  (state: State, { payload }: ForBusinessId<Fields>) => {
    // Without a business id nothing happens at all, so `loading` keeps its value too.
    if (!payload.business_id) return;
    state.loading = false;
    changeListOf(state.members, payload.business_id, (members) => change(members, payload));
  };

export const memberReducers = {
  getAllMemberManagerError: keepError,
  addBusinessMemberError: keepError,
  deleteBusinessMemberError: keepError,
  updateBusinessMemberRoleError: keepError,

  getAllMemberManagerSuccess: memberList<{ response?: { members?: BusinessMember[] } }>(
    (_members, { response }) => response?.members ?? [],
  ),
  addBusinessMemberSuccess: memberList<{ response?: BusinessMember[] }>((members, { response }) =>
    putPage(members, response, false),
  ),
  deleteBusinessMemberSuccess: memberList<{ response?: { removed_members?: string[] } }>((members, { response }) =>
    removeWhere(members, ({ member_id }) => includesId(response?.removed_members, member_id)),
  ),
  updateBusinessMemberSuccess: memberList<{ member: BusinessMember }>((members, { member }) =>
    changeWhere(
      members,
      ({ member_id }) => sameId(member_id, member.member_id),
      () => member,
    ),
  ),
  updateBusinessWorkingMemberSuccess: memberList<{ member_ids?: string[]; is_working: boolean }>(
    (members, { member_ids, is_working }) =>
      changeWhere(
        members,
        ({ member_id }) => includesId(member_ids, member_id),
        (member) => ({ ...member, is_working }),
      ),
  ),

  updateBusinessMemberRoleSuccess: {
    // Redux Toolkit runs `prepare` when the action is created. The session is therefore consulted
    // outside the reducer, which depends only on the state and on `meta.isMine`.
    prepare: (payload: RoleChange) => ({
      payload,
      meta: { isMine: unfailing("updateBusinessMemberRoleSuccess", () => isMyUid(payload.member_id), false) },
    }),
    reducer(state: State, { payload, meta }: PayloadAction<RoleChange, string, { isMine: boolean }>) {
      const { business_id, member_id, role, isNeedUpdate } = payload;
      const members = state.members[business_id ?? ""];
      // A business whose members are missing or empty stops here, so the user's own role on the
      // business is not patched either.
      if (!member_id || !members?.length) return;
      const member = members.find((listed) => sameId(listed.member_id, member_id));
      if (member && isNeedUpdate) member.role = role;
      // Does not depend on `isNeedUpdate` or on finding the member: a change of the user's own
      // role reaches the business even when the list entry stays as it is.
      if (meta.isMine) patchBusiness(state, business_id, { role });
    },
  },

  clearBusinessSuccess(state: State, { payload: { business_id } }: ForBusinessId<unknown>) {
    if (!business_id) return;
    // Both entries are set to empty values, not deleted, so readers still find a list, and a total
    // of 0 that matches it.
    state.members[business_id] = [];
    state.productList[business_id] = { total: 0, products: [] };
  },
};
