import type { GroupPatch } from "@/database/records/Group";
import { createOrUpdateGroups } from "@/database/repositories/groups";
import { assertStored } from "@/messaging/assertStored";
import { noteGroupChanged } from "@/messaging/sync/ChatChanges";

/** Stores the group that the service returned for the user's change, and protects it from stale answers. */
export async function storeAnsweredGroup(group: GroupPatch): Promise<GroupPatch> {
  noteGroupChanged(group.id);
  assertStored(await createOrUpdateGroups([group]));
  return group;
}
