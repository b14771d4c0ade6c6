import type { GroupPatch } from "@/database/records/Group";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { assertStored } from "@/messaging/assertStored";
import { noteGroupChanged } from "@/messaging/sync/ChatChanges";

/** Writes what the user's own change has made of a group, so that no older fetch undoes it. */
export async function storeAnsweredGroup(group: GroupPatch): Promise<GroupPatch> {
  noteGroupChanged(group.id);
  assertStored(await createOrUpdateGroups([group]));
  return group;
}
