import type { Group, GroupPatch } from "./Group";

export const NOT_PINNED = -1;

/** A group that the service sent without `pinned` counts as pinned on top. */
export const isGroupPinned = (group: Pick<GroupPatch, "pinned">): boolean => (group.pinned ?? 0) !== NOT_PINNED;

/** The most recently active first. */
export const compareGroups = (one: Group, other: Group): number => other.sort_time - one.sort_time;

/** Moves each pinned group of a list that is sorted by time to its pinned position. */
export function placePinnedGroups(groups: readonly Group[]): Group[] {
  const placed = groups.filter((group) => !isGroupPinned(group));
  const pinned = groups.filter(isGroupPinned).sort((one, other) => one.pin_position - other.pin_position);
  for (const group of pinned) placed.splice(group.pin_position, 0, group);
  return placed;
}
