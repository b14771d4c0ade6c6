/*
 * Shows what the cart at one business costs and starts the order for it. The lines are read from
 * the store by business id, summed up and handed to orderCart along with the context, the currency
 * and the decision on prepayment. Since orderCart gets all this as arguments, the order can go on
 * after the bar has been removed, as happens when the cart sheet closes.
 */
import { sumPrices } from "@/business/ordering/cartLines";
import { useCheckPayment } from "@/business/ordering/createOrder";
import { isPayFirst } from "@/business/ordering/orderSlice";
import { useGroupOrder } from "@/business/ordering/useGroupOrder";
import { useMenuListSelected } from "@/business/ordering/useMenuListSelected";
import type { RequestPaymentMethod } from "@/business/vocabulary/payments";
import { formatMoney } from "@/formats/currencies";
import { format } from "@/foundation/format";
import { ButtonBar } from "@/kit/buttons/ButtonBar";
import { MyButton } from "@/kit/buttons/MyButton";
import { InfoIcon } from "@/kit/icons/InfoIcon";
import { RowView } from "@/kit/layout/views";
import { TextMedium, TextXs } from "@/kit/text/variants";
import { Spacing } from "@/kit/theme/tokens";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { useTranslator } from "@/locales/translator";
import { CartIcon } from "./CartIcon";
import { type OrderContext, orderCart } from "./orderCart";

export interface MenuCartBarProperties extends OrderContext {
  /** The setting of the business. The one of a group order overrides it. */
  request_payment_method?: RequestPaymentMethod;
  /**
   * Has an effect only with a minimum deposit above 0.
   */
  needShowDepositDescription?: boolean;
  onPressCart?(): void;
}

/** The bar below a menu or a cart, with the cart's total at this business and the order button. */
export function MenuCartBar({ needShowDepositDescription, onPressCart, ...context }: MenuCartBarProperties) {
  // A missing deposit counts as 0 and shows no notice. With a deposit of 10, a total of 10 already
  // gives the text for a deposit that is met, while 9 gives the one with the amount. The notice
  // only informs: the order button stays enabled below the deposit.
  const { businessId, minimumDeposit = 0 } = context;
  const { t } = useTranslator();
  const theme = useBusinessTheme(businessId);
  const { checkPayment } = useCheckPayment();
  // A group order takes the place of the whole context here and is not merged with it, so the
  // context's own payment setting counts only when no group order is found.
  const isPrePayment = isPayFirst(useGroupOrder(context.groupId) ?? context);
  const lines = useMenuListSelected(businessId);
  // A total of 0 changes the label of the order button but does not disable it, whether the cart
  // is empty or its items cost nothing.
  const total = sumPrices(lines);
  // A currency from the context wins over that of the first line. With neither, as for an empty
  // cart without a given currency, it stays undefined.
  const currency = context.currency ?? lines[0]?.originMenu.currency;

  return (
    <ButtonBar
      style={{
        flexDirection: "column",
        gap: Spacing.sm,
        borderTopColor: theme.color.lineDark,
        backgroundColor: theme.color.background.primary,
      }}
    >
      {needShowDepositDescription && minimumDeposit > 0 && (
        <RowView role="status" style={{ alignItems: "center", gap: Spacing.xls }}>
          <InfoIcon size={16} color={theme.color.text[60]} />
          <TextXs>
            {total >= minimumDeposit
              ? t("title_client_menu_list_deposit_validated")
              : format(t("title_client_menu_list_deposit_value"), formatMoney(minimumDeposit, currency))}
          </TextXs>
        </RowView>
      )}
      <RowView style={{ alignItems: "center", gap: Spacing.md }}>
        <CartIcon businessId={businessId} isShowText onPress={onPressCart} />
        <TextMedium
          role="status"
          aria-label={t("title_client_menu_detail_menu_total")}
          numberOfLines={1}
          style={{ minWidth: 110, color: theme.color.accents.primary }}
        >
          {formatMoney(total, currency)}
        </TextMedium>
        <MyButton
          title={t(total === 0 ? "btn_client_menu_choose_zero_price" : "btn_client_menu_choose")}
          theme={theme}
          style={{ flex: 1 }}
          onPress={() => orderCart({ ...context, currency, lines, isPrePayment, checkPayment })}
        />
      </RowView>
    </ButtonBar>
  );
}
