import type { GroupMember } from "@/database/records/GroupMember";

const sortedMarks = new WeakMap<readonly GroupMember[], number[]>();

/** The marks are sorted once for all rows, each of which asks again whenever anybody has read something. */
export function countUnreadMembers(members: readonly GroupMember[], messageId: number): number {
  const marks =
    sortedMarks.get(members) ?? members.map(({ latest_seen }) => latest_seen ?? 0).sort((one, other) => one - other);
  sortedMarks.set(members, marks);

  let [low, high] = [0, marks.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((marks[middle] ?? 0) < messageId) low = middle + 1;
    else high = middle;
  }
  return low;
}
