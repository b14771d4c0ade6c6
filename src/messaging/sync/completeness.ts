/**
 * Up to which number this device has all messages of a group. A fetch sets this number, and each message that follows
 * without a gap raises it. A group that was not fetched since the socket registered has no such number.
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

/** Notes that newer messages are missing. The number up to which all are here stays the same. */
export const markBehind = (groupId: string): void => setCaughtUp(groupId, false);

export function forgetCompleteness(): void {
  completeNumbers.clear();
  useCaughtUpGroups.setState(new Set(), true);
}

/** False from a reconnection or a noticed gap until the missing messages are stored. */
export const useIsCaughtUp = (groupId: string): boolean => useCaughtUpGroups((groupIds) => groupIds.has(groupId));
