/**
 * Up to which number this device holds all messages of a group. A fetch establishes it, and each message that follows
 * without a gap raises it. A group that has not been fetched since the socket registered has none.
 */
import { create } from "zustand";

const completeNumbers = new Map<string, number>();
const useCaughtUpGroups = create<ReadonlySet<string>>(() => new Set());

export const getCompleteNumber = (groupId: string): number | undefined => completeNumbers.get(groupId);

function setCaughtUp(groupId: string, isCaughtUp: boolean): void {
  const groupIds = useCaughtUpGroups.getState();
  if (groupIds.has(groupId) === isCaughtUp) return;
  const changed = new Set(groupIds);
  if (isCaughtUp) changed.add(groupId);
  else changed.delete(groupId);
  useCaughtUpGroups.setState(changed, true);
}

export function markCompleteUpTo(groupId: string, messageNumber: number): void {
  completeNumbers.set(groupId, Math.max(messageNumber, completeNumbers.get(groupId) ?? 0));
  setCaughtUp(groupId, true);
}

/** Something is known to be missing. What was complete stays so. */
export const markBehind = (groupId: string): void => setCaughtUp(groupId, false);

export function forgetCompleteness(): void {
  completeNumbers.clear();
  useCaughtUpGroups.setState(new Set(), true);
}

/** False from a reconnection or a noticed gap until the missing messages are stored. */
export const useIsCaughtUp = (groupId: string): boolean => useCaughtUpGroups((groupIds) => groupIds.has(groupId));
