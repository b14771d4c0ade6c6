import { useMemo } from "react";
import { observeGroupMembers, observeRoster } from "@/database/observation/observations";
import type { GroupMember } from "@/database/records/GroupMember";
import { useObserved } from "./useObserved";

const NO_MEMBERS: readonly GroupMember[] = [];

/** The group's members, each with its user. */
export const useGroupMembers = (groupId: string | null | undefined): readonly GroupMember[] =>
  useObserved(useMemo(() => (groupId ? observeGroupMembers(groupId) : undefined), [groupId])) ?? NO_MEMBERS;

/** The group's members without seen and received marks, so that no message and no receipt changes the list. */
export const useRoster = (groupId: string | null | undefined): readonly GroupMember[] =>
  useObserved(useMemo(() => (groupId ? observeRoster(groupId) : undefined), [groupId])) ?? NO_MEMBERS;
