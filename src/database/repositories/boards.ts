/*
 * Stores and reads the boards of groups: posts, their categories and the roles of a group. Writes
 * go through `upsert`, which hands over the patches in portions, and `putPatches`, which applies
 * the rules below to each patch and its stored row. Reads go straight to the tables. Clean-up
 * compares a list of posts with the stored ones of the same group and deletes the rest.
 */
import { Dexie } from "dexie";
import { database } from "@/database/database";
import { type BoardCategory, type BoardCategoryPatch, CategoryModel } from "@/database/records/BoardCategory";
import { type BoardPost, type BoardPostPatch, EventModel } from "@/database/records/BoardPost";
import { GroupRoleModel, type GroupRolePatch } from "@/database/records/GroupRole";
import { toUtcMillis } from "@/database/schema/fields";
import type { Identified } from "@/database/schema/Model";
import { normalizeForSearch } from "@/formats/searchText";
import { putPatches, type Rules } from "./putPatches";
import { deleteRows, type OptionalList, succeeds, upsert } from "./upsert";

const posts = () => database.table(EventModel);

/**
 * A creation time is converted when the patch brings one or the row is new; for a stored row
 * without a new time the rule gives undefined. `updated_at` is the local time of the write,
 * whatever the patch says.
 */
const timeRules = ({ created_at }: Pick<BoardPostPatch, "created_at">, stored: Identified | undefined) => ({
  created_at: created_at || !stored ? toUtcMillis(created_at) : undefined,
  updated_at: Date.now(),
});

/**
 * A patch may name its category by id or as a nested object; the id wins. The search text is
 * derived from the title, so it is only computed when the patch has one.
 */
const postRules: Rules<BoardPost, BoardPostPatch> = (post, stored) => ({
  ...timeRules(post, stored),
  category_id: post.category_id ?? post.category?.id,
  search_origin_event: post.title ? normalizeForSearch(post.title) : undefined,
});

/** A patch without a group only changes a stored post. It is not stored as a new row, which would be on no board. */
async function storePosts(patches: readonly BoardPostPatch[]): Promise<number> {
  const partialIds = patches.flatMap((patch) => (patch?.id && !patch.group_id ? patch.id : []));
  // `bulkGet` answers in the order of the ids, with undefined for each one not found, so the index
  // below links a result to its id.
  const stored = partialIds.length ? await posts().bulkGet(partialIds) : [];
  const missing = new Set(partialIds.filter((_, index) => !stored[index]));
  // With patches a (with a group), b and c (without), and only b stored, `missing` holds c, and a
  // and b are taken.
  const taken = patches.filter((patch) => patch?.group_id || !missing.has(patch?.id));
  return putPatches(EventModel, taken, postRules);
}

export const createOrUpdateEvents = (patches: OptionalList<BoardPostPatch>): Promise<boolean> =>
  upsert("createOrUpdateEvents", [EventModel], patches, storePosts);

export const createOrUpdateCategories = (patches: OptionalList<BoardCategoryPatch>): Promise<boolean> =>
  upsert("createOrUpdateCategories", [CategoryModel], patches, (portion) =>
    putPatches(CategoryModel, portion, timeRules),
  );

export const createOrUpdateGroupRoles = (patches: OptionalList<GroupRolePatch>): Promise<boolean> =>
  upsert("createOrUpdateGroupRoles", [GroupRoleModel], patches, (portion) => putPatches(GroupRoleModel, portion));

export const getEvent = (id: string): Promise<BoardPost | undefined> => posts().get(id);

export const getEvents = (groupId: string): Promise<BoardPost[]> => posts().where("group_id").equals(groupId).toArray();

export const getCategory = (id: string): Promise<BoardCategory | undefined> => database.table(CategoryModel).get(id);

/**
 * Reads only the keys, without loading the categories.
 */
export const getCategoryIds = (groupId: string): Promise<string[]> =>
  database.table(CategoryModel).where("group_id").equals(groupId).primaryKeys();

export const deleteEvents = (ids: OptionalList<string>): Promise<boolean> =>
  deleteRows("deleteEvents", EventModel, ids);

export const deleteGroupRoles = (ids: OptionalList<string>): Promise<boolean> =>
  deleteRows("deleteGroupRoles", GroupRoleModel, ids);

/** Also deletes the posts of the categories. */
export const deleteCategories = (ids: OptionalList<string>): Promise<boolean> =>
  succeeds("deleteCategories", async () => {
    if (!ids?.length) return;
    // One transaction covers both tables, so a failure cannot leave posts whose category is gone.
    await database.write([CategoryModel, EventModel], async () => {
      const categories = database.table(CategoryModel);
      // If none of the ids is stored, the posts are left alone too. A single stored one is enough
      // to go on with all ids.
      if (!(await categories.bulkGet([...ids])).some(Boolean)) return;
      await posts().bulkDelete(await posts().where("category_id").anyOf(ids).primaryKeys());
      await categories.bulkDelete([...ids]);
    });
  });

/** The ids of stored posts that are not in `listed`. Oldest first, so that those in view are the last to be deleted. */
export async function getUnlistedEventIds(listed: readonly Identified[], groupId: string): Promise<string[]> {
  const kept = new Set(listed.map((post) => post.id));
  // The bounds leave the time open, so the range covers the whole group. The keys come in the
  // order of the index, which makes them oldest first.
  const stored = posts().where("[group_id+created_at]").between([groupId, Dexie.minKey], [groupId, Dexie.maxKey]);
  return (await stored.primaryKeys()).filter((id) => !kept.has(id));
}

/** Deletes the group's stored posts that are not in `listed`. Never rejects. */
export async function deleteMultipleEvents(listed: readonly Identified[], groupId: string): Promise<void> {
  // The ids are looked up inside the transaction, so no other write can come between the
  // comparison and the deletion. An empty `listed` deletes all posts of the group.
  await succeeds("deleteMultipleEvents", () =>
    database.write([EventModel], async () => posts().bulkDelete(await getUnlistedEventIds(listed, groupId))),
  );
}
