/*
 * Observes a group's stored roles and returns them sorted. A chosen order is applied first and the
 * position decides ties; without a chosen order the position decides alone. Sorting makes a copy,
 * so the observed rows keep their own order.
 */
import { useMemo } from "react";
import { useObserved } from "@/database/hooks/useObserved";
import { observeGroupRoles } from "@/database/observation/observations";
import type { GroupRole } from "@/database/records/GroupRole";
import { MEMBER_ROLE_ORDER } from "@/database/records/MemberRole";

export enum GroupRoleSort {
  BY_CREATED_AT = "BY_CREATED_AT",
  BY_NAME = "BY_NAME",
  BY_ROLES = "BY_ROLES",
}

/**
 * With `numeric`, "Team 2" comes before "Team 10"; with `base`, case and accents make no
 * difference.
 */
const collator = new Intl.Collator(["ko", "en"], { sensitivity: "base", numeric: true });
/**
 * Gives 1 or 0, so names that begin with a digit are sorted behind the others.
 */
const beginsWithDigit = ({ name }: GroupRole) => Number(/^\d/.test(name ?? ""));
/**
 * A missing or unlisted role gets the length of the list as its rank, which puts it last.
 */
const rankOf = ({ role }: GroupRole) =>
  role && MEMBER_ROLE_ORDER.includes(role) ? MEMBER_ROLE_ORDER.indexOf(role) : MEMBER_ROLE_ORDER.length;

const ORDERS: Record<GroupRoleSort, (one: GroupRole, other: GroupRole) => number> = {
  BY_CREATED_AT: (one, other) => other.created_at.getTime() - one.created_at.getTime(),
  BY_NAME: (one, other) =>
    beginsWithDigit(one) - beginsWithDigit(other) || collator.compare(one.name ?? "", other.name ?? ""),
  BY_ROLES: (one, other) => rankOf(one) - rankOf(other),
};

/** The stored roles of a group, by default sorted by position. */
export function useGroupRoles(groupId: string | undefined, sort?: GroupRoleSort): readonly GroupRole[] {
  const rows = useObserved(useMemo(() => (groupId ? observeGroupRoles(groupId) : undefined), [groupId]));
  return useMemo(
    () =>
      (rows ?? []).toSorted(
        (one, other) => (sort && ORDERS[sort](one, other)) || (one.position ?? 0) - (other.position ?? 0),
      ),
    [rows, sort],
  );
}
