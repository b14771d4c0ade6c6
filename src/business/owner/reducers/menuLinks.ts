/** Items list their categories, and categories their items. These functions keep both consistent. */
import { findById, patchEntry, removeEntry, upsertLast } from "@/business/lists/recordLists";
import type { GroupMenuItemRef, OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { type MenuCategory, type MenuItem, sortByPosition } from "@/business/vocabulary/menus";

/**
 * Changes only a stored category that already has items. An unknown category is not created.
 */
function changeItemsOf(state: State, categoryId: string, change: (items: GroupMenuItemRef[]) => GroupMenuItemRef[]) {
  const group = state.groupMenu[categoryId];
  if (group?.menu_items) group.menu_items = change(group.menu_items);
}

export const removeMenuItemFromCategory = (state: State, categoryId: string, itemId: string): void =>
  changeItemsOf(state, categoryId, (items) => removeEntry(items, itemId));

export const setMenuItemActiveInCategory = (state: State, categoryId: string, itemId: string, is_active: boolean) =>
  changeItemsOf(state, categoryId, (items) =>
    findById(items, itemId) ? sortByPosition(patchEntry(items, itemId, { is_active })) : items,
  );

/** Stores the item, adds it to the categories that it lists, and removes it from all others. */
export function upsertMenuItem(state: State, item: MenuItem): void {
  const { id, status, can_take_away, categories } = item;
  if (!id) return;
  // Must be read before the item is overwritten. Afterwards the stored categories would be the new
  // ones, and the last loop would find nothing to remove.
  const former = state.menu[id]?.categories ?? [];
  state.menu[id] = item;

  for (const category of categories ?? []) {
    if (!category.id) continue;
    const group = state.groupMenu[category.id];
    const items = upsertLast(group?.menu_items ?? [], { position: category.position, id, status, can_take_away });
    // A category that is not stored yet is created from the item's own category entry.
    state.groupMenu[category.id] = { ...(group ?? category), name: category.name, menu_items: sortByPosition(items) };
  }
  // If the item was in A and B and now lists B and C, the loop above has updated B and C, and this
  // one skips B and removes the item from A.
  for (const category of former) {
    if (findById(categories, category.id)) continue;
    changeItemsOf(state, category.id, (items) => sortByPosition([...removeEntry(items, id)]));
  }
}

/** Stores the category with exactly these items. Their other categories do not change. */
export function replaceCategory(state: State, saved: MenuCategory): void {
  // Items get the category without its items, so that a stored item does not contain the whole
  // category again.
  const { menu_items, ...category } = saved;
  state.groupMenu[category.id] = saved;
  // Without an item list the membership is unknown, so no links are touched.
  if (!menu_items) return;

  for (const item of Object.values(state.menu)) {
    if (item.categories && !findById(menu_items, item.id)) item.categories = removeEntry(item.categories, category.id);
  }
  const linked = menu_items.map((item) => {
    if (!item.id) return item;
    // The stored item's categories come before those in the payload, which is how its links to
    // other categories survive.
    const categories = upsertLast(state.menu[item.id]?.categories ?? item.categories ?? [], category);
    const linkedItem = { ...item, categories };
    state.menu[item.id] = linkedItem;
    return linkedItem;
  });
  state.groupMenu[category.id] = { ...category, menu_items: linked };
}
