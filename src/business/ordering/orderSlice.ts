/*
 * Keeps the state of ordering: the cart and the utilities, group orders with their messages,
 * unread badges and menu groups. Both selections are written through `setLine`, which calculates a
 * line's price as it is stored, so readers need not do it again. Group orders are merged field by
 * field, whereas message lists are rebuilt without duplicates and sorted. A sign-out clears
 * everything, but a sign-in carries both selections over. Importing the module adds the slice to
 * the root reducer.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import type { PerBusiness } from "@/business/lists/perBusiness";
import { type Id, type ListEntry, removeEntry, upsertFirst } from "@/business/lists/recordLists";
import type { CartItem, MenuGroup, MenuItem, SelectedOption } from "@/business/vocabulary/menus";
import type { GroupOrder } from "@/business/vocabulary/orders";
import { RequestPaymentMethod } from "@/business/vocabulary/payments";
import { toMillis } from "@/formats/dates/dateValue";
import { deepClone } from "@/foundation/recordFields";
import { rootReducer } from "@/foundation/state/appStore";
import { loginSuccess } from "@/foundation/state/authSlice";
import type { GroupBadges } from "@/services/api/OrderService";
import { LOGOUT } from "@/services/session/actions";
import { calculateMenuSelectedPrice, isLineAt } from "./cartLines";

/** A message about an event of a group order. */
export interface OrderMessage extends ListEntry {
  group_order_id?: string;
  created_at?: string;
}

/** Cart lines by their cart key. */
type Selection = Record<string, CartItem>;

export interface OrderState {
  menuGroup: PerBusiness<MenuGroup>;
  /** The cart, with the lines of all businesses. */
  menuSelected: Selection;
  /**
   * Has the same kind of lines as the cart but is emptied separately.
   */
  utilitiesSelected: Selection;
  groupOrders: Partial<Record<string, GroupOrder>>;
  /** By group order id, newest first. */
  orders: Partial<Record<string, OrderMessage[]>>;
  /**
   * Replaced by each badge response, unlike the staff's badges, which are normally merged.
   */
  customerUnreadBadges: Record<string, number>;
  staffUnreadBadges: Record<string, number>;
}

/**
 * The wanted final state of a line, not a difference: a quantity of 2 sets 2, whatever was there
 * before.
 */
interface LineChange {
  idsCompare: string;
  /**
   * If it is left out, the line keeps the business it already has.
   */
  businessId?: string;
  menu?: MenuItem;
  /** 0 removes the line. */
  quantity: number;
  selectedOptions?: SelectedOption[];
}

const initialState: OrderState = {
  menuGroup: {},
  menuSelected: {},
  utilitiesSelected: {},
  groupOrders: {},
  orders: {},
  customerUnreadBadges: {},
  staffUnreadBadges: {},
};

function setLine(lines: Selection, { idsCompare, businessId, menu, quantity, selectedOptions }: LineChange): void {
  // A change without an item is ignored even if its quantity is 0, so a removal must name the item
  // too.
  if (!menu) return;
  if (quantity <= 0) {
    delete lines[idsCompare];
    return;
  }
  // The line is replaced as a whole, so options that are not passed again are lost. The price
  // covers the full quantity: 1.15 for one item becomes 3.45 for three.
  lines[idsCompare] = {
    idsCompare,
    businessId: businessId ?? lines[idsCompare]?.businessId,
    originMenu: menu,
    quantity,
    price: calculateMenuSelectedPrice(menu.price, quantity, selectedOptions),
    selected_options: selectedOptions,
  };
}

export const orderSlice = createSlice({
  name: "order",
  initialState,
  reducers: {
    /** Merges records, so that a partial one does not remove fields of the group order or its business. */
    insertOrUpdateGroups({ groupOrders }, { payload }: PayloadAction<(GroupOrder | null | undefined)[] | undefined>) {
      // State is frozen once stored, so the copy keeps the caller's own records writable. The
      // spread below would also copy undefined values over stored ones, so keeping those fields
      // depends on the copy leaving undefined out.
      for (const group of deepClone(payload ?? [])) {
        if (!group?.id) continue;
        const stored = groupOrders[group.id];
        // Merged separately, because the outer spread would replace the nested record as a whole.
        // A stored name "Maru" and an arriving currency "USD" end up side by side. Other nested
        // fields are replaced.
        const business = group.business ? { ...stored?.business, ...group.business } : stored?.business;
        // `business` comes last, or the partial one inside `group` would win.
        groupOrders[group.id] = { ...stored, ...group, business };
      }
    },
    // The messages of the group order stay in `orders`.
    removeGroup({ groupOrders }, { payload: groupId }: PayloadAction<string | undefined>) {
      if (groupId) delete groupOrders[groupId];
    },

    /** All messages must belong to the same group order. */
    insertOrUpdateMessageOrders(
      { orders },
      { payload }: PayloadAction<{ newMessages?: OrderMessage[]; isOverriding?: boolean }>,
    ) {
      const { newMessages = [], isOverriding } = payload;
      // The group id is read from the first message, so an empty list changes nothing, not even
      // with `isOverriding`.
      if (newMessages.length === 0) return;
      const groupId = newMessages[0]?.group_order_id ?? "";
      // When overriding, the reduction starts from the new messages themselves, which drops the
      // stored ones. Sorting has to come last, since upserting follows the order of arrival and
      // not the time of creation.
      orders[groupId] = newMessages
        .reduce(upsertFirst, isOverriding ? newMessages : (orders[groupId] ?? []))
        .toSorted((first, second) => toMillis(second.created_at) - toMillis(first.created_at));
    },
    removeMessageOrder(
      { orders },
      { payload: { orderId, groupId } }: PayloadAction<{ orderId?: Id; groupId?: string }>,
    ) {
      // The check avoids creating a list for a group order that has none.
      if (groupId && orders[groupId]) orders[groupId] = removeEntry(orders[groupId], orderId);
    },

    updateKioskBadge(state, { payload }: PayloadAction<{ response?: GroupBadges; isOverride?: boolean }>) {
      const kept = payload.isOverride ? {} : state.staffUnreadBadges;
      state.customerUnreadBadges = payload.response?.customer_badge ?? {};
      // Later entries win: a stored count for "a" stays when only "b" arrives, unless `isOverride`
      // emptied `kept`.
      state.staffUnreadBadges = { ...kept, ...payload.response?.staff_badge };
    },

    setMenuSelectorItem: (state, { payload }: PayloadAction<LineChange>) => setLine(state.menuSelected, payload),
    removeMenuSelectorItem({ menuSelected }, { payload: key }: PayloadAction<string>) {
      delete menuSelected[key];
    },
    /** Removes the lines of one business, or all lines. */
    removeAllMenuSelected({ menuSelected }, { payload: businessId }: PayloadAction<string | undefined>) {
      // `Object.entries` takes a snapshot, so deleting inside the loop skips no line. Lines that
      // name no business leave with any business.
      for (const [key, line] of Object.entries(menuSelected)) if (isLineAt(line, businessId)) delete menuSelected[key];
    },

    setUtilitiesSelectorItem: (state, { payload }: PayloadAction<LineChange>) =>
      setLine(state.utilitiesSelected, payload),
    removeUtilitiesMenuSelected(state) {
      state.utilitiesSelected = {};
    },

    updateMenuGroup(state, { payload }: PayloadAction<{ businessId?: string; menuGroup?: MenuGroup }>) {
      // Replaces the menu group of that business without merging.
      if (payload.businessId) state.menuGroup[payload.businessId] = payload.menuGroup;
    },
  },
  extraReducers: (builder) =>
    builder
      .addCase(LOGOUT, () => initialState)
      // The cart is kept, because guests may sign in to place their order.
      .addCase(loginSuccess, ({ menuSelected, utilitiesSelected }) => ({
        ...initialState,
        menuSelected,
        utilitiesSelected,
      })),
  selectors: {
    selectGroupOrder: (state, groupId: string | undefined) => state.groupOrders[groupId ?? ""],
    selectMenuGroup: (state, businessId: string | undefined) => state.menuGroup[businessId ?? ""],
    selectMenuSelected: (state) => state.menuSelected,
    selectUtilitiesSelected: (state) => state.utilitiesSelected,
  },
}).injectInto(rootReducer);

export const {
  insertOrUpdateGroups,
  removeGroup,
  insertOrUpdateMessageOrders,
  removeMessageOrder,
  updateKioskBadge,
  setMenuSelectorItem,
  removeMenuSelectorItem,
  removeAllMenuSelected,
  setUtilitiesSelectorItem,
  removeUtilitiesMenuSelected,
  updateMenuGroup,
} = orderSlice.actions;
export const { selectGroupOrder, selectMenuGroup, selectMenuSelected, selectUtilitiesSelected } = orderSlice.selectors;

/**
 * False for a missing record and for one without a payment method.
 */
export const isPayFirst = (record: { request_payment_method?: RequestPaymentMethod } | undefined): boolean =>
  record?.request_payment_method === RequestPaymentMethod.PAY_FIRST;
