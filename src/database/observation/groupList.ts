import { database } from "@/database/database";
import { type Group, GroupModel } from "@/database/records/Group";
import { compareGroups } from "@/database/records/groupOrder";
import { getGroups } from "@/database/repositories/groups";
import { uniqueByKey } from "@/foundation/lists";
import { HeldRows, type Revision } from "./HeldRows";

/** Half as many again as fit into the window. More would delay the start, most of which is the decoding of rows. */
const FIRST_GROUPS = 20;
/** The longest wait for a frame, because a hidden window gets none. */
const FRAME_PATIENCE_MILLISECONDS = 100;

const afterNextFrame = () =>
  new Promise((resolve) => {
    globalThis.requestAnimationFrame?.(() => setTimeout(resolve));
    setTimeout(resolve, FRAME_PATIENCE_MILLISECONDS);
  });

class GroupList extends HeldRows<Group> {
  /** False while only the first groups are loaded. */
  isComplete = false;
  private hasFirstGroups = false;

  constructor() {
    super(GroupModel);
  }

  /** Loads the other groups only after the first ones are drawn, so that the start does not depend on their number. */
  protected async load(): Promise<Revision<Group>> {
    return this.hasFirstGroups ? this.loadAll() : this.loadFirst();
  }

  protected belongs(group: Group): boolean {
    return group.is_hidden === false;
  }

  protected compare(one: Group, other: Group): number {
    return compareGroups(one, other);
  }

  protected override forget(): void {
    this.hasFirstGroups = false;
    this.isComplete = false;
  }

  private async loadFirst(): Promise<Revision<Group>> {
    const table = database.table(GroupModel);
    const [newest, pinned] = await Promise.all([
      table.orderBy("sort_time").reverse().limit(FIRST_GROUPS).toArray(),
      table.where("pin_position").aboveOrEqual(0).toArray(),
    ]);
    return () => {
      this.hasFirstGroups = true;
      this.isComplete = newest.length < FIRST_GROUPS;
      if (!this.isComplete) void afterNextFrame().then(() => this.complete());
      return uniqueByKey([...newest, ...pinned], "id").filter((group) => this.belongs(group));
    };
  }

  private async complete(): Promise<void> {
    const first = this.get();
    await this.reload();
    // If nothing has changed, publish all the same: views have to learn that `isComplete` is now true.
    if (first && first === this.get()) this.publish([...first]);
  }

  private async loadAll(): Promise<Revision<Group>> {
    const groups = await getGroups();
    return () => {
      this.isComplete = true;
      return groups.filter((group) => this.belongs(group));
    };
  }
}

/** All groups that are not hidden, the most recently active first. All lists and badges of a window share it. */
export const groupList = new GroupList();
