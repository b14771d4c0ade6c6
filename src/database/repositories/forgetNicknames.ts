import { database } from "@/database/database";
import { getGroupMemberRowId } from "@/database/records/chatIds";
import { type Group, GroupModel } from "@/database/records/Group";
import { GroupMemberModel } from "@/database/records/GroupMember";
import { getUserDisplayName } from "@/database/records/personNames";
import { type User, UserModel } from "@/database/records/User";
import { createOrUpdateGroups } from "./groups";
import { MEMBER_MODELS } from "./storeMembers";

/** A write must include these models to call `forgetNicknames`. */
export const NICKNAME_MODELS = [...MEMBER_MODELS, GroupModel];

/** The names of a chat's members stand in its own name, if it has been given none. */
function replaceMemberName(
  { name, display_name }: Pick<Group, "name" | "display_name">,
  former: string | null,
  present: string,
): string | null {
  if (!display_name || display_name === name) return display_name;
  const names = display_name.split(", ");
  return names.map((each) => (each === former ? present : each)).join(", ");
}

/** The service does not send the chats again when a friendship ends. */
async function renameInChats(user: User, ownName: string): Promise<void> {
  const members = database.table(GroupMemberModel);
  const groupIds = await database.table(GroupModel).toCollection().primaryKeys();
  const found = await members.bulkGet(groupIds.map((groupId) => getGroupMemberRowId(groupId, user.id)));
  const rows = found.filter((row) => row !== undefined);
  await members.bulkPut(rows.map((row) => ({ ...row, friend_ship: {} })));

  const groups = await database.table(GroupModel).bulkGet(rows.map(({ group_id }) => group_id));
  const renamed = groups
    .filter((group) => group !== undefined)
    // The time is kept, because the chat would move in the list.
    .map(({ id, updated_at, ...group }) => ({
      id,
      updated_at,
      display_name: replaceMemberName(group, user.nick_name, ownName),
    }));
  await createOrUpdateGroups(renamed);
}

/** Call it inside a write. Returns the changed users. */
export async function forgetNicknames(users: readonly User[]): Promise<User[]> {
  const changed = users.map((user) => ({ ...user, nick_name: null }));
  await database.table(UserModel).bulkPut(changed);
  for (const [index, user] of users.entries()) await renameInChats(user, getUserDisplayName(changed[index]));
  return changed;
}
