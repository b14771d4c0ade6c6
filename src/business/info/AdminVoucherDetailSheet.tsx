/*
 * Shows one voucher in a bottom sheet: the business, the code with its discount, the end time and
 * the conditions. The voucher arrives as a property, while the business is looked up in the store
 * by its identifier, so the heading fills in when the details arrive later. The wording and the
 * expiry state come from the voucher text helpers, and the components here only arrange them.
 */
import type { CSSProperties, ReactNode } from "react";
import { selectBusinessAreaName, selectOwnerBusiness } from "@/business/owner/ownerSlice";
import type { Voucher } from "@/business/vocabulary/vouchers";
import { formatLocalDateTime } from "@/formats/dates/formatDate";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { BottomSheet } from "@/kit/dialogs/BottomSheet";
import { BuildingIcon } from "@/kit/icons/BuildingIcon";
import { MySeparator } from "@/kit/layout/MySeparator";
import { CenterView, FillView, PlainScrollView, RowView } from "@/kit/layout/views";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MyAvatar } from "@/kit/pictures/MyAvatar";
import { createText } from "@/kit/text/MyText";
import { TextMedium, TextMediumSm, TextSm, TextXsGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { formatCondition, formatDiscount, getExpiry } from "./voucherTexts";

interface VoucherDetailProperties {
  /**
   * May be missing. The sheet still opens then, but without the block of conditions.
   */
  item?: Voucher;
  /** The business, whose details are read from the owner's slice. */
  businessId?: string;
}

/**
 * Merges this modal's properties into the shared interface, so that the compiler links the modal's
 * name with the properties it takes.
 */
declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.ADMIN_VOUCHER_DETAIL]: VoucherDetailProperties;
  }
}

/**
 * Taken from the selector itself, so the type follows the owner's slice if its state changes.
 */
type OwnerState = Parameters<typeof selectOwnerBusiness>[0];

const Tag = createText(() => ({
  flex: "none",
  padding: `${Spacing.xxxs}px ${Spacing.xls}px`,
  borderRadius: Radius.xs,
  fontSize: FontSize.xs,
  fontWeight: 500,
}));

/**
 * The text is only the amount, such as "15%", and the translated pattern turns it into "15% off".
 * The caller's style is spread last, so it can override the theme's colours.
 */
function SaleOffChip({ text, style }: { text: string; style?: CSSProperties }) {
  const { t } = useTranslator();
  const { primary, primaryContrast } = useTheme().color;
  return (
    <Tag style={{ color: primaryContrast, backgroundColor: primary, ...style }}>
      {format(t("title_product_sale_off"), text)}
    </Tag>
  );
}

function VoucherExpiryTag({ title, color }: { title: string; color: string }) {
  // The border names no colour and therefore takes the text colour, so one value sets both.
  return <Tag style={{ color, border: "1px solid" }}>{title}</Tag>;
}

const DefaultPicture = styled(CenterView, ({ theme: { color } }) => ({
  color: color.interface[60],
  backgroundColor: color.text[20],
}));

function BusinessHeading({ businessId }: { businessId: string | undefined }) {
  // Undefined until the owner's slice has this business. The heading renders anyway, with the
  // default picture and no name, and renders again when the business arrives.
  const business = useAppSelector((state: OwnerState) => selectOwnerBusiness(state, businessId));
  // Depends on the selected business, so it has to come after it. Its areas are undefined as long
  // as the business is.
  const areaName = useAppSelector((state: OwnerState) => selectBusinessAreaName(state, business?.business_areas));
  const defaultPicture = (
    <DefaultPicture>
      <BuildingIcon />
    </DefaultPicture>
  );
  return (
    <RowView style={{ alignItems: "center", gap: Spacing.sm, padding: Spacing.md }}>
      <MyAvatar size={48} source={getPhotoUrl(business?.avatar)} defaultAvatar={defaultPicture} />
      <FillView style={{ gap: Spacing.xxs }}>
        <TextMedium autolink={false} numberOfLines={1}>
          {business?.name}
        </TextMedium>
        <TextXsGrey autolink={false}>{areaName}</TextXsGrey>
      </FillView>
    </RowView>
  );
}

/**
 * Each block brings the separator above itself, so a block that is left out, such as the
 * conditions, leaves no stray line behind.
 */
function Fact({ label, children }: { label: string; children: ReactNode }) {
  return (
    <>
      <MySeparator />
      <div style={{ padding: `${Spacing.sm}px ${Spacing.md}px` }}>
        <TextXsGrey>{label}</TextXsGrey>
        <RowView style={{ alignItems: "center", gap: Spacing.xs, marginTop: Spacing.xls }}>{children}</RowView>
      </div>
    </>
  );
}

/**
 * Kept outside the component because it depends on no property. The sheet's own closing and the
 * bottom button share it.
 */
const close = () => modalManager.close(ModalName.ADMIN_VOUCHER_DETAIL);

/** One voucher, as the owner and the staff see it. */
export function AdminVoucherDetailSheet({ item, businessId }: VoucherDetailProperties) {
  const { t } = useTranslator();
  const { accents } = useTheme().color;
  // The clock is read on each render and no timer runs here, so an open sheet does not change its
  // tag by itself. An end 23 hours ahead counts as "ending", one 25 hours ahead gets no tag, and
  // one already past is "ended".
  const expiry = getExpiry(item?.end_time, Date.now());
  // A null or missing end time shows the text for unlimited time in place of a date. At most one
  // expiry tag appears, since both tests compare the same value.
  return (
    <BottomSheet label={t("title_voucher_detail_name")} onClose={close}>
      <PlainScrollView>
        <BusinessHeading businessId={businessId} />
        <Fact label={t("title_voucher_detail_name")}>
          <TextMediumSm selectable autolink={false}>
            {item?.discount_code}
          </TextMediumSm>
          <SaleOffChip text={formatDiscount(item)} />
        </Fact>
        <Fact label={t("title_voucher_detail_time_end")}>
          <TextSm>
            {item?.end_time ? formatLocalDateTime(item.end_time) : t("title_voucher_create_unlimited_time")}
          </TextSm>
          {expiry === "ended" && <VoucherExpiryTag title={t("title_voucher_detail_expire")} color={accents.primary} />}
          {expiry === "ending" && (
            <VoucherExpiryTag title={t("title_voucher_detail_about_expire")} color={accents.secondaryTertiary} />
          )}
        </Fact>
        {item && (
          <Fact label={t("title_voucher_detail_condition")}>
            <PlainScrollView style={{ maxHeight: 90 }}>
              <TextSm>{formatCondition(t, item)}</TextSm>
            </PlainScrollView>
          </Fact>
        )}
      </PlainScrollView>
      <MyBottomBarButton title={t("btn_voucher_manager_close")} onPress={close} />
    </BottomSheet>
  );
}
