/*
 * Lets the user choose options and a quantity for one menu item, either for a new cart line or for
 * an existing one. The choices are collected in a local draft, so the cart is untouched until the
 * button is pressed and closing the sheet discards them. Confirming writes the draft to the order
 * slice, reports the options to the callback and then closes the modal.
 */
import { useState } from "react";
import { calculateMenuSelectedPrice, countChoices, followQuantity, makeCartKey } from "@/business/ordering/cartLines";
import { setMenuSelectorItem } from "@/business/ordering/orderSlice";
import type { CartItem, MenuItem, SelectedOption } from "@/business/vocabulary/menus";
import { formatMoney } from "@/formats/currencies";
import { useAppDispatch } from "@/foundation/state/storeHooks";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { PlainScrollView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBold, TextSm, TextXsGrey } from "@/kit/text/variants";
import { useTranslator } from "@/locales/translator";
import { BusinessSheet } from "./BusinessSheet";
import { MenuOptionGroupList } from "./MenuOptionGroupList";
import { getMenuItemAvatar } from "./menuItems";
import { MenuItemName, MenuPicture, MenuRow, MenuRowTexts } from "./menuPieces";
import { QuantityStepper } from "./QuantityStepper";

/**
 * Declaration merging adds this modal's properties to the shared interface, which types both the
 * call that opens it and the component's own properties.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL]: {
      menu: MenuItem;
      businessId?: string;
      /** The cart line to change. Without it, a new one is added. */
      menuSelected?: CartItem;
      /** Called after the cart was changed. If it is given, the quantity cannot be changed. */
      callback?(options: SelectedOption[]): void;
    };
  }
}

const close = () => modalManager.close(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL);

/**
 * The draft remembers the line it was made from, so that a change to another line can be noticed.
 * Without a line, it starts with one piece and no options.
 */
const draftOf = (line: CartItem | undefined) => ({
  line,
  quantity: line?.quantity ?? 1,
  options: line?.selected_options ?? [],
});

/**
 * Compares ids as texts, so 10 comes before 2. The order only has to be the same each time:
 * choosing A then B gives the same list as B then A.
 */
const byId = (first: SelectedOption, second: SelectedOption) => String(first.id).localeCompare(String(second.id));

export function ClientChooseMenuOptionModal({
  menu,
  menuSelected,
  businessId,
  callback,
}: ShownModal<ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL>) {
  const { t } = useTranslator();
  const dispatch = useAppDispatch();
  const [draft, setDraft] = useState(draftOf(menuSelected));
  // Setting the state while rendering makes React render again at once, before the old draft is
  // shown for a new line. The new draft holds the current line, so the condition is false in the
  // next pass and there is no loop.
  if (draft.line !== menuSelected) setDraft(draftOf(menuSelected));
  const { quantity, options } = draft;
  // An item without options has no required group either, so it can be confirmed at once.
  const groups = menu.options ?? [];

  function confirm() {
    // An existing line is sent with its own key, and only a new one gets a key made from the item
    // and its option groups.
    const idsCompare = menuSelected?.idsCompare ?? makeCartKey(menu.id, groups);
    dispatch(setMenuSelectorItem({ idsCompare, businessId, menu, quantity, selectedOptions: options }));
    callback?.(options);
    close();
  }

  // The stepper stops at 1, so this modal cannot bring a line down to 0. Each step also passes the
  // options through `followQuantity` with the old and the new number, which is why both are
  // changed in one draft. The button checks only that each required group has a choice; upper
  // limits are enforced by the plus buttons in the option list.
  return (
    <BusinessSheet
      businessId={businessId}
      title={t("title_client_menu_detail_menu_selection")}
      onClose={close}
      style={{ height: "max(100% - 200px, 360px)" }}
    >
      <MenuRow>
        <MenuPicture source={getMenuItemAvatar(menu)} />
        <MenuRowTexts>
          <MenuItemName menu={menu} businessId={businessId} />
          <TextSm>{formatMoney(menu.price, menu.currency)}</TextSm>
        </MenuRowTexts>
        <QuantityStepper
          label={menu.name}
          businessId={businessId}
          quantityNumber={quantity}
          minNumber={1}
          keepMinusButton
          isNotDirectChange
          disableButton={Boolean(callback)}
          onQuantityChanged={(to) =>
            setDraft({ ...draft, quantity: to, options: followQuantity(options, quantity, to) })
          }
        />
      </MenuRow>
      <MySeparator type={SeparatorType.md} />
      <PlainScrollView>
        <MenuOptionGroupList
          data={groups}
          businessId={businessId}
          optionSelectedList={options}
          onUpdateOptionSelected={(chosen) => setDraft({ ...draft, options: chosen.toSorted(byId) })}
        />
      </PlainScrollView>
      <ButtonBar style={{ alignItems: "center" }}>
        <MenuRowTexts role="status">
          <TextXsGrey>{t("title_client_menu_detail_menu_total")}</TextXsGrey>
          <TextBold>{formatMoney(calculateMenuSelectedPrice(menu.price, quantity, options), menu.currency)}</TextBold>
        </MenuRowTexts>
        <MyButton
          title={t(menuSelected ? "title_client_add_number_menu_size_update" : "title_client_add_number_menu_size_add")}
          disable={groups.some((group) => group.is_required && countChoices(group, options) === 0)}
          style={{ flex: 1 }}
          onPress={confirm}
        />
      </ButtonBar>
    </BusinessSheet>
  );
}
