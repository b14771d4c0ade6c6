import { database } from "@/database/database";
import { isDeepEqual } from "@/database/observation/isDeepEqual";
import { type Profile, ProfileModel, type ProfilePatch } from "@/database/records/Profile";
import { ProfileType } from "@/database/records/ProfileType";
import { getProfileName } from "@/database/records/personNames";
import { type User, UserModel, type UserPatch } from "@/database/records/User";
import type { Fields } from "@/database/schema/columns";
import type { Model } from "@/database/schema/Model";
import { hasLetter } from "@/formats/characters";
import { normalizeForSearch } from "@/formats/searchText";
import { inPortions } from "@/foundation/lists";
import { getUid } from "@/foundation/storage/session";
import { forgetNicknames, NICKNAME_MODELS } from "./forgetNicknames";
import { putPatches, type Rules } from "./putPatches";
import { changeRow, findRow } from "./rows";
import { ROWS_AT_ONCE } from "./storeFetched";
import { type OptionalList, succeeds, upsert } from "./upsert";

/** Rejects when the person is not stored. */
export const getUserBy = (userId: string): Promise<User> => findRow(UserModel, userId);

export async function getUserByIds(userIds: OptionalList<string>): Promise<User[]> {
  if (!userIds?.length) return [];
  const users = await database.table(UserModel).bulkGet([...new Set(userIds)]);
  return users.filter((user) => user !== undefined);
}

/** The profile ids of all people with one of these relations to the signed-in user. */
export async function getRelatedProfileIds(relations: readonly ProfileType[]): Promise<string[]> {
  const table = database.table(ProfileModel);
  return (await Promise.all(relations.map((relation) => table.where("type").equals(relation).primaryKeys()))).flat();
}

export const insertOrUpdateUsers = (users: OptionalList<UserPatch>): Promise<boolean> =>
  upsert("insertOrUpdateUsers", [UserModel], users, (portion) => putPatches(UserModel, portion));

const userOf = ({ id, user, friendship }: ProfilePatch): UserPatch[] =>
  user?.id ? [{ ...user, original_id: user.id, profile_id: id, nick_name: friendship?.nickname }] : [];

/** The record of an anonymous profile lacks the account. Keeps the one that the member's record has brought. */
const userRules: Rules<User, UserPatch> = (_, stored) =>
  stored?.is_default === false ? { original_id: undefined, is_default: undefined } : {};

const sectionLetterOf = (name: string) => (hasLetter(name) ? [...name.toUpperCase()][0] : "#");

/** False if the record does not tell the relation. */
const isNoFriend = ({ type }: ProfilePatch) => type !== undefined && type !== ProfileType.FRIEND;

const profileRules: Rules<Profile, ProfilePatch> = (profile, stored) => {
  const name = normalizeForSearch(getProfileName(profile));
  // A row may have been created with only a relation. The first full profile then adds the person and the letter.
  return {
    user_id: stored?.user_id || profile.user?.id || profile.user_id,
    search_name: name || stored?.search_name || "",
    first_character: stored?.search_name ? stored.first_character : sectionLetterOf(name),
    friendship: profile.friendship ?? (isNoFriend(profile) ? {} : undefined),
  };
};

/** Removes the nicknames that ended with the friendship. Returns the patches with the names that are now searched. */
async function withoutFormerNicknames(profiles: readonly ProfilePatch[]): Promise<readonly ProfilePatch[]> {
  const others = profiles.filter((profile) => profile && isNoFriend(profile) && !profile.friendship?.nickname);
  const nicknamed = (await getUserByIds(others.map(({ id }) => id))).filter((user) => user.nick_name);
  if (nicknamed.length === 0) return profiles;
  const users = new Map((await forgetNicknames(nicknamed)).map((user) => [user.id, user]));
  return profiles.map((profile) => ({ ...profile, user: profile?.user ?? users.get(profile?.id) }));
}

export const insertOrUpdateProfiles = (profiles: OptionalList<ProfilePatch>): Promise<boolean> =>
  upsert("insertOrUpdateProfiles", [...NICKNAME_MODELS, ProfileModel], profiles, async (portion) => {
    const patches = await withoutFormerNicknames(portion);
    await putPatches(UserModel, patches.filter(Boolean).flatMap(userOf), userRules);
    return putPatches(ProfileModel, patches, profileRules);
  });

const isStoredAs = (model: Model, stored: object | undefined, patch: Fields) =>
  stored !== undefined &&
  Object.entries(patch).every(([name, value]) => {
    const column = value !== undefined && Object.hasOwn(model.columns, name) && model.columns[name];
    return !column || isDeepEqual(column.coerce(value, patch), Reflect.get(stored, name));
  });

/** Returns the profiles that differ from the stored ones. Of two with the same id, the later one counts. */
export async function getDifferingProfiles(profiles: readonly ProfilePatch[]): Promise<ProfilePatch[]> {
  const differing: ProfilePatch[] = [];
  const identified = profiles.filter((profile) => typeof profile?.id === "string");
  const merged = new Map<string, ProfilePatch>();
  for (const profile of identified) merged.set(profile.id, { ...merged.get(profile.id), ...profile });

  for (const portion of inPortions([...merged.values()], ROWS_AT_ONCE)) {
    const [rows, users] = await Promise.all([
      database.table(ProfileModel).bulkGet(portion.map(({ id }) => id)),
      database.table(UserModel).bulkGet(portion.map(({ user }) => String(user?.id))),
    ]);
    const isStored = (profile: ProfilePatch, index: number) =>
      isStoredAs(ProfileModel, rows[index], { ...profile, ...profileRules(profile, rows[index]) }) &&
      userOf(profile).every((user) => isStoredAs(UserModel, users[index], { ...user }));
    differing.push(...portion.filter((profile, index) => !isStored(profile, index)));
  }
  return differing;
}

export const getRelation = async (userId: string): Promise<ProfileType | null> =>
  (await database.table(ProfileModel).get(userId))?.type || null;

/** An empty relation or null removes the existing one. */
export const updateFriendRelationships = (userId: string, relation: ProfileType | "" | null): Promise<boolean> =>
  insertOrUpdateProfiles([{ id: userId, user_id: userId, type: relation }]);

/** Whether the user has a PIN, according to their stored profile. */
export const hasPinCode = async (): Promise<boolean> =>
  Boolean((await database.table(ProfileModel).get(getUid() ?? ""))?.has_set_pincode);

export const updateHasPinCode = (): Promise<boolean> =>
  succeeds("updateHasPinCode", () =>
    database.write([ProfileModel], async () =>
      changeRow(ProfileModel, await findRow(ProfileModel, getUid() ?? ""), { has_set_pincode: true }),
    ),
  );
