import type { GroupMember } from "@/database/records/GroupMember";
import { getUid } from "@/foundation/storage/session";

const sortedMarks = new WeakMap<readonly GroupMember[], Float64Array>();

function sortMarks(members: readonly GroupMember[]): Float64Array {
  const myUid = getUid();
  const readers = members.filter((member) => member.is_active && member.original_id !== myUid);
  // A typed array, because it sorts numbers without calling a comparison function.
  return new Float64Array(readers.map((member) => member.latest_seen ?? 0)).sort();
}

/**
 * Counts the active members, without the user, who have not read the message. The sorted marks are cached, because
 * every row asks again whenever anybody has read something.
 */
export function countUnreadMembers(members: readonly GroupMember[], messageId: number): number {
  const marks = sortedMarks.get(members) ?? sortMarks(members);
  sortedMarks.set(members, marks);

  let [low, high] = [0, marks.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if ((marks[middle] ?? 0) < messageId) low = middle + 1;
    else high = middle;
  }
  return low;
}
