import { type ReactNode, useEffect, useMemo, useSyncExternalStore } from "react";
import type { Observation } from "@/database/observation/Observation";
import { observeRoster } from "@/database/observation/observations";
import type { GroupMember } from "@/database/records/GroupMember";
import { updateMemberSeenMessage } from "@/database/repositories/members";
import { getUid } from "@/foundation/storage/session";
import { getUserSeenEventName } from "@/services/socket/SocketEventName";
import { onSocketEvent } from "@/services/socket/socketEvents";
import { createChatContext } from "./createChatContext";

interface MembersContextValue {
  /** Without their seen marks, so that no message and no receipt changes this value. */
  members: readonly GroupMember[];
  /** The signed-in user's own row, also after they have left the group. */
  myMember: GroupMember | undefined;
  activeMembersWithoutMe: readonly GroupMember[];
  activeCount: number;
  /** True until the database has been read. */
  isLoading: boolean;
}

const LOADING: MembersContextValue = {
  members: [],
  myMember: undefined,
  activeMembersWithoutMe: [],
  activeCount: 0,
  isLoading: true,
};
const described = new WeakMap<readonly GroupMember[], MembersContextValue>();

/** Cached by the list, since every row of the chat asks for it. */
function describe(members: readonly GroupMember[] | undefined): MembersContextValue {
  if (!members) return LOADING;
  const known = described.get(members);
  if (known) return known;

  const myUid = getUid();
  const active = members.filter((member) => member.is_active);
  const value = {
    members,
    myMember: members.find((member) => member.original_id === myUid),
    activeMembersWithoutMe: active.filter((member) => member.original_id !== myUid),
    activeCount: active.length,
    isLoading: false,
  };
  described.set(members, value);
  return value;
}

const [MembersContext, useMembersObservation] = createChatContext<Observation<readonly GroupMember[]>>();

/**
 * Redraws a view only when the selected value changes. `select` must return a plain value or a part of its argument,
 * never a new object.
 */
export function useMembersSelector<Selected>(select: (value: MembersContextValue) => Selected): Selected {
  const { subscribe, get } = useMembersObservation();
  return useSyncExternalStore(subscribe, () => select(describe(get())));
}

export const useMembersContext = (): MembersContextValue => useMembersSelector((value) => value);

export function MembersProvider({ groupId, children }: { groupId: string; children: ReactNode }) {
  useEffect(
    () =>
      onSocketEvent(getUserSeenEventName(groupId), async ({ uid, message_id }) => {
        if (uid && message_id) await updateMemberSeenMessage(groupId, uid, message_id);
      }),
    [groupId],
  );
  return <MembersContext value={useMemo(() => observeRoster(groupId), [groupId])}>{children}</MembersContext>;
}
