import type { GroupMember } from "@/database/records/GroupMember";
import { isDeepEqual } from "./isDeepEqual";
import { Observation } from "./Observation";

export const withoutMarks = (member: GroupMember): GroupMember => ({
  ...member,
  latest_seen: null,
  latest_received: null,
});

const isAlike = (one: GroupMember, other: GroupMember | undefined) =>
  one === other || (other !== undefined && isDeepEqual(withoutMarks(one), withoutMarks(other)));

/**
 * The members of a group. Every message and every receipt changes a member's marks, but this list stays the same
 * object, so that nothing derived from it is computed again.
 */
export class Roster extends Observation<readonly GroupMember[]> {
  constructor(private readonly source: Observation<readonly GroupMember[]>) {
    super();
  }

  protected begin(): () => void {
    let earlier: readonly GroupMember[] | undefined;
    const update = () => {
      const rows = this.source.get();
      if (!rows) return;
      const isSame = earlier?.length === rows.length && rows.every((row, index) => isAlike(row, earlier?.[index]));
      earlier = rows;
      if (!isSame) this.publish(rows);
    };
    const end = this.source.subscribe(update);
    update();
    return end;
  }
}
