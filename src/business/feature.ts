import { businessCurrencyPort } from "@/formats/currencies";
import { readState } from "@/foundation/state/appStore";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { bookingPort } from "@/kit/pickers/pickerPorts";
import { businessThemePort } from "@/kit/theme/useBusinessTheme";
import type { Feature } from "@/services/Feature";
import type { ClientBusinessState } from "./client/ClientBusinessState";
import type { WalletState } from "./wallet/walletSlice";

/** No slice of this feature is start code: each joins the store when its module loads. */
interface LoadedSlices {
  client?: ClientBusinessState;
  wallet?: WalletState;
}

export const business: Feature = {
  install() {
    businessThemePort.fill({
      useOwnTheme: (businessId) => useAppSelector(({ client }: LoadedSlices) => client?.customThemes[businessId]),
    });
    businessCurrencyPort.fill((businessId) => readState(({ wallet }: LoadedSlices) => wallet?.currency[businessId]));
    bookingPort.fill({
      async fetchBookingTableTimes(request) {
        const { OrderService } = await import("@/services/api/OrderService");
        return OrderService.fetchBookingTableTimes(request);
      },
      async getTodayWorkingTime(request) {
        const { BusinessOwnerService } = await import("@/services/api/BusinessOwnerService");
        return BusinessOwnerService.getTodayWorkingTime(request);
      },
    });
  },
};
