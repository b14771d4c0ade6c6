import { database } from "@/database/database";
import { type Profile, ProfileModel, type ProfilePatch } from "@/database/records/Profile";
import type { ProfileType } from "@/database/records/ProfileType";
import { getProfileName } from "@/database/records/personNames";
import { type User, UserModel, type UserPatch } from "@/database/records/User";
import { hasLetter } from "@/formats/characters";
import { normalizeForSearch } from "@/formats/searchText";
import { getUid } from "@/foundation/storage/session";
import { layOver, type Rules } from "./layOver";
import { changeRow, findRow } from "./rows";
import { type OptionalList, succeeds, upsert } from "./upsert";

/** Rejects when the person is not stored. */
export const getUserBy = (userId: string): Promise<User> => findRow(UserModel, userId);

export async function getUserByIds(userIds: OptionalList<string>): Promise<User[]> {
  if (!userIds?.length) return [];
  const users = await database.table(UserModel).bulkGet([...new Set(userIds)]);
  return users.filter((user) => user !== undefined);
}

/** Everybody who stands in some relation to the signed-in user. */
export const getRelatedProfiles = async (): Promise<Profile[]> =>
  (await database.table(ProfileModel).toArray()).filter((profile) => profile.type);

export const insertOrUpdateUsers = (users: OptionalList<UserPatch>): Promise<boolean> =>
  upsert("insertOrUpdateUsers", [UserModel], users, (portion) => layOver(UserModel, portion));

const userOf = ({ id, user, friendship }: ProfilePatch): UserPatch[] =>
  user?.id ? [{ ...user, original_id: user.id, profile_id: id, nick_name: friendship?.nickname }] : [];

const sectionLetterOf = (name: string) => (hasLetter(name) ? [...name.toUpperCase()][0] : "#");

const profileRules: Rules<Profile, ProfilePatch> = (profile, stored) => {
  const name = normalizeForSearch(getProfileName(profile));
  // A row that began as a bare relation gets its person and its letter with the first full profile.
  return {
    user_id: stored?.user_id || profile.user?.id || profile.user_id,
    search_name: name || stored?.search_name || "",
    first_character: stored?.search_name ? stored.first_character : sectionLetterOf(name),
  };
};

export const insertOrUpdateProfiles = (profiles: OptionalList<ProfilePatch>): Promise<boolean> =>
  upsert("insertOrUpdateProfiles", [UserModel, ProfileModel], profiles, async (portion) => {
    await layOver(UserModel, portion.filter(Boolean).flatMap(userOf));
    return layOver(ProfileModel, portion, profileRules);
  });

/** An empty relation or null ends the one that was there. */
export const updateFriendRelationships = (userId: string, relation: ProfileType | "" | null): Promise<boolean> =>
  insertOrUpdateProfiles([{ id: userId, user_id: userId, type: relation }]);

export const updateHasPinCode = (): Promise<boolean> =>
  succeeds("updateHasPinCode", () =>
    database.write([ProfileModel], async () =>
      changeRow(ProfileModel, await findRow(ProfileModel, getUid() ?? ""), { has_set_pincode: true }),
    ),
  );
