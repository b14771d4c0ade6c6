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
 * Who is in a group. Every message and every receipt moves a member's marks; this list stays the same through that, so
 * that nothing which is made from it is made again.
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
