import { useEffect, useState } from "react";
import type { ClientBusinessState } from "@/business/client/ClientBusinessState";
import { CLIENT_DETAIL_BUSINESS, CLIENT_FETCH_VOUCHERS } from "@/business/client/clientRequests";
import { selectClientBusiness } from "@/business/client/clientSlice";
import { updateMenuGroup } from "@/business/ordering/orderSlice";
import { useGroupOrder } from "@/business/ordering/useGroupOrder";
import { FetchBusinessCategories } from "@/business/owner/ownerRequests";
import { fetchBusinessDetailSuccess } from "@/business/owner/ownerSlice";
import type { Business } from "@/business/vocabulary/businesses";
import type { Voucher } from "@/business/vocabulary/vouchers";
import { businessWalletDetail } from "@/business/wallet/walletRequests";
import { selectWalletPoint, type WalletState } from "@/business/wallet/walletSlice";
import { appStore } from "@/foundation/state/appStore";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { useIsFocused } from "@/kit/navigation/routeStack";
import { showActionFailure } from "@/services/requests/actionFailure";

const { dispatch } = appStore;

const onFailure = (error: Error) => showActionFailure("useShopData", error);

/** The menu and the owner's detail have no request of their own here: both are filled from the customer's detail. */
function shareBusiness(business: Business): void {
  dispatch(updateMenuGroup({ businessId: business.id, menuGroup: business.menu }));
  dispatch(fetchBusinessDetailSuccess(business));
}

/** Fetches again whenever the shop comes to the front, since an order may have changed the customer's stay. */
export function useShopData(businessId: string) {
  const [vouchers, setVouchers] = useState<Record<string, Voucher[] | undefined>>({});

  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const request = { business_id: businessId };
    const keepVouchers = (answer: { vouchers?: Voucher[] }) =>
      setVouchers((kept) => ({ ...kept, [businessId]: answer.vouchers }));
    dispatch(CLIENT_DETAIL_BUSINESS({ ...request, callback: { onSuccess: shareBusiness, onFailure } }));
    dispatch(CLIENT_FETCH_VOUCHERS({ request, callback: { onSuccess: keepVouchers, onFailure } }));
    dispatch(businessWalletDetail({ request, callback: { onFailure } }));
    dispatch(FetchBusinessCategories({ callback: { onFailure } }));
  }, [isFocused, businessId]);

  const business = useAppSelector((state: { client: ClientBusinessState }) => selectClientBusiness(state, businessId));
  return {
    business,
    groupOrder: useGroupOrder(business?.group_order_id, true),
    points: useAppSelector((state: { wallet: WalletState }) => selectWalletPoint(state, businessId)),
    vouchers: vouchers[businessId] ?? [],
  };
}
