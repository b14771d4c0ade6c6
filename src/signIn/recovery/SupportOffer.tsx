/*
 * Draws the block below the recovery form: a divider with a word in its middle, a heading, and a
 * bordered box with a QR code icon and two texts. The whole box is one button, and pressing it
 * opens an alert. It takes no properties and keeps no state, so it can stand in a form without
 * affecting its values.
 */
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { showFeatureDevelopingAlert } from "@/kit/dialogs/showAlert";
import { QrCodeIcon } from "@/kit/icons/QrCodeIcon";
import { TextBoldSm, TextMediumSm, TextSmGrey } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Offer = styled.div({ display: "grid", gap: Spacing.sm, marginInline: Spacing.md });

const Divider = styled.div({ display: "flex", alignItems: "center", gap: Spacing.sm, marginBlock: "24px 8px" });

/**
 * Two of these share the free width equally, which keeps the word between them centred in whatever
 * language it is.
 */
const Line = styled.span(({ theme }) => ({ flex: 1, height: 1, backgroundColor: theme.color.lineDark }));

/**
 * The states entry tints the box under the pointer, to show that it can be pressed.
 */
const Box = styled(DebouncedPressable, ({ theme }) => ({
  gap: Spacing.md,
  padding: Spacing.md,
  border: `1px solid ${theme.color.lineDark}`,
  borderRadius: Radius.md,
  color: theme.color.primary,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

export function SupportOffer() {
  const { t } = useTranslator();
  return (
    <Offer>
      <Divider>
        <Line />
        <TextSmGrey>{t("title_forgot_password_or")}</TextSmGrey>
        <Line />
      </Divider>
      <TextBoldSm as="h2">{t("title_forgot_password_contact_support")}</TextBoldSm>
      <Box onPress={showFeatureDevelopingAlert}>
        <QrCodeIcon size={40} />
        <span>
          <TextSmGrey>{t("title_forgot_password_scan_qr_and_click")}</TextSmGrey>
          <TextMediumSm>{t("title_forgot_password_chat_support")}</TextMediumSm>
        </span>
      </Box>
    </Offer>
  );
}
