/*
 * Shows the saved addresses and lets the user choose one, or only manage them when choosing is
 * turned off. Mounting starts a fetch that writes the list to the store, and the screen draws from
 * the store, so an address created by the form appears here without another fetch. The choice is
 * kept as an id and looked up in the current list at each render. Confirming sends the chosen
 * address over the event bus and then goes back.
 */
import { useCallback, useEffect, useRef, useState } from "react";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { format } from "@/foundation/format";
import { logFailure } from "@/foundation/logFailure";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { InlineFailure } from "@/kit/empty/ErrorView";
import { showErrorToast } from "@/kit/feedback/toasts";
import { MyHeader } from "@/kit/headers/MyHeader";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { useKeptFocus } from "@/kit/layout/useKeptFocus";
import { PlainScrollView, ScreenContainer } from "@/kit/layout/views";
import { LoadingView } from "@/kit/lists/LoadingView";
import { goBack, navigate } from "@/kit/navigation/navigation";
import { RouteName, type ShownScreen } from "@/kit/navigation/RouteName";
import { MyListRow } from "@/kit/rows/MyListRow";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { useTranslator } from "@/locales/translator";
import { selectAddressList } from "@/people/profile/profileSlice";
import type { ShippingAddress } from "@/services/api/ShippingAddress";
import { getErrorMessage } from "@/services/http/ApiError";
import { AddressPage } from "./AddressPage";
import { AddressRow } from "./AddressRow";
import { fetchAddressList } from "./addressActions";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    /** If `isChooseAddress` is false, the addresses can only be managed, not chosen. */
    [RouteName.CHOOSE_ADDRESS_SCREEN]: { businessId?: string; isChooseAddress?: boolean; selected?: ShippingAddress };
  }
}

/**
 * Shown beside the count in the band. With 4 addresses the row for adding one is still there, with
 * 5 it is gone.
 */
const MOST_ADDRESSES = 5;

const Band = styled(TextMediumSm, ({ theme }) => ({
  padding: `${Spacing.xsm}px ${Spacing.md}px`,
  backgroundColor: theme.color.background.secondary,
}));

/** The default address comes first, then the newest ones. */
const toShownOrder = (addresses: readonly ShippingAddress[]) => [
  ...addresses.filter(({ is_default }) => is_default),
  ...addresses.filter(({ is_default }) => !is_default).reverse(),
];

/**
 * The opener gets no return value or callback, so it has to listen for this event with the action
 * "SELECTED". The event goes out before the navigation.
 */
function confirm(address: ShippingAddress) {
  eventBus.emit(AppEvent.SHIPPING_ADDRESS_CHANGED, { action: "SELECTED", address });
  goBack();
}

export function ChooseAddressScreen({ route }: ShownScreen<RouteName.CHOOSE_ADDRESS_SCREEN>) {
  // Only an explicit false turns choosing off. Missing params or a missing flag leave it on.
  const { businessId, isChooseAddress = true, selected } = route.params ?? {};
  const { t } = useTranslator();
  const theme = useBusinessTheme(businessId);
  const addresses = useAppSelector(selectAddressList);
  // Turns true after the first successful fetch and never back. It tells a list that is really
  // empty from one that has not arrived yet.
  const [isFetched, setFetched] = useState(false);
  const [failure, setFailure] = useState<string>();
  const area = useRef<HTMLDivElement>(null);
  useKeptFocus(area);

  // Serves both the mounting and the retry button. The empty dependency list keeps its identity,
  // so a new render does not start the effect below again.
  const load = useCallback(async () => {
    setFailure(undefined);
    try {
      await fetchAddressList();
      setFetched(true);
    } catch (error) {
      // The rejection ends here, because the effect discards the promise. Addresses already in the
      // store stay visible under the inline message.
      logFailure("fetchAddressList", error);
      setFailure(getErrorMessage(error));
      showErrorToast(getErrorMessage(error));
    }
  }, []);
  useEffect(() => void load(), [load]);

  // An id, so that the choice follows changes of its address. It is only removed if a newly fetched list lacks it.
  const [chosenId, setChosenId] = useState(selected?.id);
  // Both ids are compared as text, so that 7 and "7" count as the same address.
  const chosen = addresses.find(({ id }) => String(id) === String(chosenId));
  const defaultAddress = addresses.find(({ is_default }) => is_default);
  // Setting state while rendering makes React render again at once. It ends there, because the
  // default is then found as the choice. Opened with id 9 on a stored list of 1 (default) and 2,
  // the screen keeps 9 and shows no choice until the fetch is done, and falls back to 1 only if 9
  // is still missing. Opened without a choice, it takes 1 straight away.
  if (!chosen && defaultAddress && (isFetched || chosenId === undefined)) setChosenId(defaultAddress.id);

  // The loading view is only for an empty list, so stored addresses can be used while the fetch
  // runs. Comparing rows with the choice by identity works because toShownOrder rearranges the
  // same objects. Its reverse acts on the array made by filter and leaves the store's order alone.
  return (
    <ScreenContainer>
      <MyHeader title={t("title_choose_address")} />
      <AddressPage ref={area} tabIndex={-1}>
        <Band as="h3">{format(t("title_address_list_address_header"), addresses.length, MOST_ADDRESSES)}</Band>
        {failure !== undefined && <InlineFailure message={failure} onRetry={load} />}
        {addresses.length === 0 && !isFetched && failure === undefined ? (
          <LoadingView />
        ) : (
          <PlainScrollView>
            {addresses.length < MOST_ADDRESSES && (
              <MyListRow
                leftIcon={<PlusIcon size={20} color={theme.color.primary} />}
                primaryText={t("btn_choose_address_add_address")}
                primaryTextStyle={{ color: theme.color.primary, fontSize: FontSize.sm }}
                style={{ borderBottom: `1px solid ${theme.color.lineDark}` }}
                onPress={() => navigate(RouteName.CREATE_USER_ADDRESS_SCREEN, { theme })}
              />
            )}
            {toShownOrder(addresses).map((address) => (
              <AddressRow
                key={address.id}
                item={address}
                theme={theme}
                isSelected={address === chosen}
                onSelectAddress={isChooseAddress ? () => setChosenId(address.id) : undefined}
              />
            ))}
          </PlainScrollView>
        )}
        {isChooseAddress && (
          <MyBottomBarButton
            title={t("btn_choose_address_next")}
            theme={theme}
            disable={!chosen}
            onPress={() => chosen && confirm(chosen)}
          />
        )}
      </AddressPage>
    </ScreenContainer>
  );
}
