/*
 * Supplies a group order from the store and, if asked, refreshes it from the service. The hook's
 * effect starts the load, which stores the record and its currency; the component then sees the
 * result through the selector, so an already stored copy is shown while the request runs. A
 * successful load also applies the theme of the business and, a little later, fetches its badges.
 * Failures reach the user only through the hook's callback.
 */
import { useEffect } from "react";
import { applyBusinessTheme } from "@/business/client/clientSlice";
import type { GroupOrder } from "@/business/vocabulary/orders";
import { updateBusinessCurrency } from "@/business/wallet/walletSlice";
import { attempt } from "@/foundation/attempt";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { appStore, readState } from "@/foundation/state/appStore";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { showAlert } from "@/kit/dialogs/showAlert";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { translator } from "@/locales/translator";
import { OrderService } from "@/services/api/OrderService";
import { isRefusal } from "@/services/http/failureKinds";
import { showActionFailure } from "@/services/requests/actionFailure";
import { insertOrUpdateGroups, type OrderState, selectGroupOrder, updateKioskBadge } from "./orderSlice";

const BADGE_DELAY_MILLISECONDS = 1200;

/**
 * Asks only for the `order` part of the state, so the same selector serves both the hook and a
 * direct read.
 */
const groupOrderOf = (groupId: string | undefined) => (state: { order: OrderState }) =>
  selectGroupOrder(state, groupId);

/** Fetches and stores a group order. After a failure, it shows no message and returns nothing. */
export async function loadGroupOrder(
  groupId: string,
  onFailure?: (error: unknown) => void,
): Promise<GroupOrder | undefined> {
  try {
    const group = await OrderService.fetchGroupOrderDetail({ group_order_id: groupId });
    // Stored before the function returns, so a caller that continues afterwards finds the group
    // order in the store.
    appStore.dispatch(insertOrUpdateGroups([group]));
    appStore.dispatch(updateBusinessCurrency({ businessId: group.business?.id, currency: group.currency }));
    return group;
  } catch (error) {
    onFailure?.(error);
    return undefined;
  }
}

/** An empty list means all businesses. Their badges then replace all stored ones. */
export async function fetchKioskBadges(businessIds: readonly string[]): Promise<void> {
  await attempt("fetchKioskBadges", async () => {
    const response = await OrderService.fetchGroupBadge({ business_ids: businessIds });
    // For ["a"] the staff's badges of other businesses stay; for [] the response replaces them.
    appStore.dispatch(updateKioskBadge({ response, isOverride: businessIds.length === 0 }));
    // Emitted after the dispatch, so that listeners read the new badges.
    eventBus.emit(AppEvent.FORCE_UPDATE_BADGE);
  });
}

function fetchBadgesOf(groupId: string): void {
  // Reads the store when the timer fires, not when it was set, and does nothing if the group order
  // or its business is gone by then.
  const businessId = readState(groupOrderOf(groupId))?.business?.id;
  if (businessId) void fetchKioskBadges([businessId]);
}

/** Treats the group order as gone only if the service says so, not after a lost connection. */
function showLoadFailure(error: unknown): void {
  const { t } = translator;
  if (!isRefusal(error)) {
    showActionFailure("useGroupOrder", error);
    return;
  }
  showAlert({
    message: t("title_group_non_exist"),
    buttons: [{ text: t("btn_alert_dialog_ok"), onPress: () => navigate(RouteName.MAIN) }],
    options: { cancelable: false },
  });
}

/** The stored group order. With `load`, it is also fetched whenever the id changes. */
export function useGroupOrder(groupId: string | undefined, load = false): GroupOrder | undefined {
  useEffect(() => {
    if (!load || !groupId) return undefined;
    // Turned off when the component unmounts or the id changes, so that a late failure shows no
    // alert, which would lead away from another screen. The request itself goes on.
    let isShown = true;
    void loadGroupOrder(groupId, (error) => isShown && showLoadFailure(error)).then((group) => {
      // After a failure there is no group order, and neither the theme nor the badges are touched.
      if (!group) return;
      applyBusinessTheme(group.business);
      setTimeout(fetchBadgesOf, BADGE_DELAY_MILLISECONDS, groupId);
    });
    return () => {
      isShown = false;
    };
  }, [groupId, load]);

  return useAppSelector(groupOrderOf(groupId));
}
