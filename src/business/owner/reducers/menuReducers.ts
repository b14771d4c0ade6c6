/*
 * Maintains the owner's menu: items by id, categories by id with references to their items, one
 * utility and one proposal menu per business, and a list of option groups. A full fetch fills the
 * first four, and later operations change single entries. Changes that concern both items and
 * categories go through the menuLinks functions, which keep the two sides consistent. Items and
 * categories are not divided by business, so a business id matters only for the side menus.
 */
import type { PayloadAction } from "@reduxjs/toolkit";
import type { PerBusiness } from "@/business/lists/perBusiness";
import { type Id, patchEntry, removeEntry, replaceEntry, upsertLast } from "@/business/lists/recordLists";
import type { GroupMenu, SideMenu, OwnerBusinessState as State } from "@/business/owner/OwnerBusinessState";
import { type MenuCategory, type MenuItem, type MenuOptionGroup, sortByPosition } from "@/business/vocabulary/menus";
import { removeMenuItemFromCategory, replaceCategory, setMenuItemActiveInCategory, upsertMenuItem } from "./menuLinks";
import type { ForBusiness, ForBusinessId } from "./reducerPieces";

interface WholeMenu {
  all?: MenuItem[];
  category?: MenuCategory[];
  /** Only the first entry is used. */
  utility?: Partial<SideMenu>[];
  proposal?: Partial<SideMenu>;
}

/** With a category, the operation concerns the item only in that category. */
interface ItemAddress {
  menu_item_id: string;
  category_id?: string;
}

/**
 * Entries with an empty id are dropped, and of several entries with the same id the last one wins.
 */
const byId = <Entry extends { id: string }>(entries: Entry[]) =>
  Object.fromEntries(entries.filter(({ id }) => id).map((entry) => [entry.id, entry]));

/**
 * Reduces the items of a category to the five fields kept in its references. The full records of a
 * fetch come from `response.all`. A category without items gets an empty list, to which items can
 * be added later.
 */
function toGroupMenu(category: MenuCategory): GroupMenu {
  const references = (category.menu_items ?? []).map(({ id, is_active, position, status, currency }) => ({
    id,
    is_active,
    position,
    status,
    currency,
  }));
  return { ...category, menu_items: sortByPosition(references) };
}

/**
 * Guarantees an item list, so changeSideMenu can pass it on unchecked. Even a missing menu becomes
 * an empty one and counts as loaded from then on.
 */
const toSideMenu = (menu: Partial<SideMenu> | undefined): SideMenu => ({ ...menu, menu_items: menu?.menu_items ?? [] });

/** Does nothing if the side menu is not loaded, because a single item would look like the whole menu. */
function changeSideMenu(
  menus: PerBusiness<SideMenu>,
  businessId: string | undefined,
  change: (items: MenuItem[]) => MenuItem[],
): void {
  const menu = menus[businessId ?? ""];
  if (menu) menu.menu_items = change(menu.menu_items);
}

/**
 * The item's flag alone decides on the proposal menu, so saving an item without `is_proposal` also
 * takes it out of there. An item without an id is not stored anywhere.
 */
function saveMenuItem(state: State, { payload: { response: item, businessId } }: ForBusiness<{ response: MenuItem }>) {
  if (!item.id) return;
  upsertMenuItem(state, item);
  changeSideMenu(state.proposal, businessId, (items) =>
    item.is_proposal ? upsertLast(items, item) : removeEntry(items, item.id),
  );
}

/**
 * A given category is used alone, otherwise all categories that the stored item lists. An unknown
 * item yields none, so the loops of the callers do nothing.
 */
const categoriesOf = (state: State, { menu_item_id, category_id }: ItemAddress): string[] =>
  category_id ? [category_id] : (state.menu[menu_item_id]?.categories?.map(({ id }) => id) ?? []);

export const menuReducers = {
  fetchAllGroupMenuSuccess(state: State, { payload }: ForBusinessId<{ response: WholeMenu }>) {
    const { business_id, response } = payload;
    // Items and categories are replaced completely, even when no business id is given. Only the
    // side menus below need one.
    state.menu = byId(response.all ?? []);
    state.groupMenu = byId((response.category ?? []).map(toGroupMenu));
    if (!business_id) return;
    state.utility[business_id] = toSideMenu(response.utility?.[0]);
    state.proposal[business_id] = toSideMenu(response.proposal);
  },

  addGroupMenuSuccess(state: State, { payload: { response } }: PayloadAction<{ response: MenuCategory }>) {
    if (response.id) state.groupMenu[response.id] = response;
  },
  updateGroupMenuSuccess(state: State, { payload: { response } }: PayloadAction<{ response: MenuCategory }>) {
    if (response.id) replaceCategory(state, response);
  },
  changeOrderGroupSuccess(
    state: State,
    { payload }: PayloadAction<{ groupList?: { category_id: string; position: number }[] }>,
  ) {
    // Only the positions change, and the record of categories is not reordered. Categories that
    // are not stored are skipped.
    for (const { category_id, position } of payload.groupList ?? []) {
      const group = state.groupMenu[category_id];
      if (group) group.position = position;
    }
  },
  deleteGroupMenuSuccess(state: State, { payload }: PayloadAction<{ request: { category_id: string } }>) {
    delete state.groupMenu[payload.request.category_id];
  },

  addMenuListSuccess(state: State, { payload }: PayloadAction<{ response?: MenuItem[] }>) {
    state.menu = {};
    for (const item of payload.response ?? []) upsertMenuItem(state, item);
  },
  addMenuItemSuccess: saveMenuItem,
  updateMenuItemSuccess: saveMenuItem,
  deleteMenuItemSuccess(state: State, { payload }: ForBusiness<ItemAddress>) {
    const { menu_item_id, category_id, businessId } = payload;
    // Has to come before the item is deleted, because categoriesOf reads the item's categories
    // from `state.menu`.
    for (const id of categoriesOf(state, payload)) removeMenuItemFromCategory(state, id, menu_item_id);
    // With a category, only that reference goes. The item itself and its place in the proposal
    // menu remain.
    if (category_id) return;
    delete state.menu[menu_item_id];
    changeSideMenu(state.proposal, businessId, (items) => removeEntry(items, menu_item_id));
  },
  changeStatusMenuItemSuccess(state: State, { payload }: PayloadAction<ItemAddress & { is_active: boolean }>) {
    const { menu_item_id, category_id, is_active } = payload;
    for (const id of categoriesOf(state, payload)) setMenuItemActiveInCategory(state, id, menu_item_id, is_active);
    const item = state.menu[menu_item_id];
    // The item's own flag changes only when the whole item is meant. With a category, just the
    // reference there is switched on or off.
    if (item && !category_id) item.is_active = is_active;
  },

  updateMenuUtilitySuccess(state: State, { payload: { response, businessId } }: ForBusiness<{ response: MenuItem }>) {
    // The position is taken from the first category in the response, and is undefined if there is
    // none.
    const item = { ...response, position: response.categories?.[0]?.position };
    changeSideMenu(state.utility, businessId, (items) => upsertLast(items, item));
  },
  deleteMenuUtilitySuccess(state: State, { payload }: ForBusiness<{ menu_item_id: string }>) {
    changeSideMenu(state.utility, payload.businessId, (items) => removeEntry(items, payload.menu_item_id));
  },
  changeStatusMenuUtilitySuccess(state: State, { payload }: ForBusiness<{ menu_item_id: string; is_active: boolean }>) {
    const { businessId, menu_item_id, is_active } = payload;
    changeSideMenu(state.utility, businessId, (items) => patchEntry(items, menu_item_id, { is_active }));
  },

  fetchMenuOptionsSuccess(state: State, { payload }: PayloadAction<MenuOptionGroup[] | undefined>) {
    state.menuOptions = payload ?? [];
  },
  createMenuOptionSuccess(state: State, { payload }: PayloadAction<MenuOptionGroup>) {
    state.menuOptions.push(payload);
  },
  duplicateMenuOptionSuccess(state: State, { payload }: PayloadAction<MenuOptionGroup[] | undefined>) {
    state.menuOptions.push(...(payload ?? []));
  },
  updateMenuOptionSuccess(state: State, { payload }: PayloadAction<MenuOptionGroup>) {
    state.menuOptions = replaceEntry(state.menuOptions, payload);
  },
  deleteMenuOptionSuccess(state: State, { payload }: PayloadAction<Id>) {
    state.menuOptions = removeEntry(state.menuOptions, payload);
  },
};
