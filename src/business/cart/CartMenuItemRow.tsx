/*
 * Renders the lines of a cart as a scrollable list in which quantities and options can be changed.
 * Each memoized row is keyed by idsCompare and passes the same key to its stepper, which ties a
 * change to this line even when another line has the same menu item. The focus handling finds a
 * row by its position among the list's children, so the rows have to remain direct children of the
 * element that carries the focus handler.
 */
import { type CSSProperties, type FocusEvent, memo, useLayoutEffect, useRef } from "react";
import { ChooseMenuQuantity } from "@/business/menu/ChooseMenuQuantity";
import { getMenuItemAvatar } from "@/business/menu/menuItems";
import { MenuItemName, MenuPicture, MenuRow, MenuRowTexts } from "@/business/menu/menuPieces";
import type { CartItem, SelectedOption } from "@/business/vocabulary/menus";
import { formatMoney } from "@/formats/currencies";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MyEmptyView } from "@/kit/empty/MyEmptyView";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { PlainScrollView, PlainView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextBoldSm, TextSm, TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

interface SelectedOptionListProperties {
  optionItemSelectedList: readonly SelectedOption[];
  /** False for large texts that can be read from a distance. */
  isOrder?: boolean;
  style?: CSSProperties;
  valueStyle?: CSSProperties;
}

export function SelectedOptionList({ isOrder = true, ...list }: SelectedOptionListProperties) {
  const { color } = useTheme();
  const large = { fontWeight: 500, fontSize: FontSize.xl, color: color.secondary };
  // A given valueStyle replaces this style altogether, margin included, so isOrder makes a
  // difference only without one.
  const textStyle = list.valueStyle ?? { marginTop: Spacing.xxs, ...(!isOrder && large) };
  return (
    <PlainView style={list.style}>
      {list.optionItemSelectedList.map(({ id, quantity, name = "" }) => (
        <TextXsGrey key={id} autolink={false} style={textStyle}>
          {`${quantity} - ${name}`}
        </TextXsGrey>
      ))}
    </PlainView>
  );
}

interface CartMenuItemRowProperties {
  menuSelected: CartItem;
  businessId?: string;
}

export const CartMenuItemRow = memo(function CartMenuItemRow({ menuSelected, businessId }: CartMenuItemRowProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  // A line without selected_options gets an empty list here, and then shows neither the pencil nor
  // the options.
  const { originMenu: menu, idsCompare, quantity, price, selected_options: options = [] } = menuSelected;
  // Passing menuSelected tells the modal which line is being edited. ClientEditMenuSizeModal opens
  // the same modal without it to add a new line.
  const edit = () => modalManager.open(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu, menuSelected, businessId });
  return (
    <MenuRow role="listitem" style={{ alignItems: "start", borderBottom: `1px solid ${color.line}` }}>
      <MenuPicture source={getMenuItemAvatar(menu)} />
      <MenuRowTexts>
        <RowView style={{ alignItems: "center", gap: Spacing.xxs }}>
          <TextBoldSm style={{ flex: "none", minWidth: 20 }}>{quantity}</TextBoldSm>
          <MenuItemName menu={menu} businessId={businessId} />
        </RowView>
        {options.length > 0 && (
          <RowView style={{ alignItems: "start" }}>
            <MyIconButton
              icon={<PencilIcon size={16} />}
              label={t("label_client_menu_edit_options")}
              style={{
                width: 24,
                height: 24,
                marginLeft: -Spacing.xxs,
                marginRight: Spacing.xxs,
                padding: 0,
                color: color.secondary,
              }}
              onPress={edit}
            />
            <SelectedOptionList optionItemSelectedList={options} />
          </RowView>
        )}
        <RowView style={{ alignItems: "center", justifyContent: "space-between" }}>
          <TextSm>{formatMoney(price, menu.currency)}</TextSm>
          <ChooseMenuQuantity menu={menu} businessId={businessId} idsCompare={idsCompare} directChangeQuantity />
        </RowView>
      </MenuRowTexts>
    </MenuRow>
  );
});

/** When the line with the focus is removed, the focus goes to the line that takes its place, or else to the list. */
function useLineFocus(lines: readonly CartItem[]) {
  const list = useRef<HTMLDivElement>(null);
  // Index of the row that had the focus last, or -1 if the focus was on no row. It is a ref
  // because remembering a place needs no new render.
  const place = useRef(-1);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only a change of the lines removes one.
  useLayoutEffect(() => {
    // Removing the focused element leaves the body as the active element. With anything else
    // active, the focus has survived or lies elsewhere and must not be taken away.
    if (place.current < 0 || document.activeElement !== document.body) return;
    const rows = list.current?.querySelectorAll<HTMLElement>("[role=listitem]") ?? [];
    // Clamped to the last row: if the row at place 2 was the last of three, Math.min(2, 1) picks
    // row 1. With no rows left the index is -1, row is undefined, and the list itself gets the
    // focus.
    const row = rows[Math.min(place.current, rows.length - 1)];
    // Not a button, because a key that is held down would press it.
    (row?.querySelector("input") ?? list.current)?.focus();
  }, [lines]);

  function remember({ target, currentTarget }: FocusEvent) {
    // React's focus events bubble, so one handler on the list hears of each control in a row. If
    // the list itself is the target, no row contains it and the place becomes -1.
    place.current = [...currentTarget.children].findIndex((row) => row.contains(target));
  }
  // A tabIndex of -1 lets code focus the list without making it a tab stop; without it the
  // fallback to the list could fail.
  return { ref: list, tabIndex: -1, onFocus: remember };
}

interface CartLineListProperties {
  lines: readonly CartItem[];
  businessId?: string;
  height: number;
}

export function CartLineList({ lines, businessId, height }: CartLineListProperties) {
  // The list role is dropped for an empty cart, because the element then holds no list items.
  const isEmpty = lines.length === 0;
  return (
    <PlainScrollView {...useLineFocus(lines)} role={isEmpty ? undefined : "list"} style={{ height }}>
      {lines.map((line) => (
        <CartMenuItemRow key={line.idsCompare} menuSelected={line} businessId={businessId} />
      ))}
      {isEmpty && <MyEmptyView style={{ height: "100%", paddingBlock: 0 }} />}
    </PlainScrollView>
  );
}
