/*
 * Renders one shipping address as a row with name, phone, address text and an optional delivery
 * note. The row either selects the address, when the parent gives a callback, or opens it for
 * editing. The card inside it offers edit and delete buttons in both cases. The selection belongs
 * to the parent, and the theme is passed down and handed on to the edit screen.
 */
import { SHIPPING_NOTE_TEXT, ShippingNoteKind } from "@/business";
import { formatPhoneForDisplay } from "@/formats/phone";
import { format } from "@/foundation/format";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { MemoIcon } from "@/kit/icons/MemoIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { CheckboxShape, MyCheckbox } from "@/kit/inputs/MyCheckbox";
import { PlainView, RowView } from "@/kit/layout/views";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { TextBold, TextBoldXs, TextSm, TextSmGrey, TextXs } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import type { Theme } from "@/kit/theme/themes";
import { HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import type { ShippingAddress, ShippingNote } from "@/services/api/ShippingAddress";
import { askToDeleteAddress } from "./addressActions";

const Row = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "flex-start",
  gap: Spacing.xs,
  padding: Spacing.md,
  borderBottom: `1px solid ${theme.color.lineDark}`,
  cursor: "pointer",
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

const NoteBox = styled(RowView, ({ theme }) => ({
  gap: Spacing.xs,
  padding: Spacing.xsm,
  borderRadius: Radius.md,
  backgroundColor: theme.color.background.secondary,
  color: theme.color.text[60],
}));

/**
 * The border names no colour, so it follows the text colour that the card sets from its theme.
 */
const DefaultBadge = styled(TextXs, {
  flex: "none",
  padding: `1px ${Spacing.xls}px`,
  border: "1px solid",
  borderRadius: Radius.xs,
});

/**
 * Shared by the pencil button and by a press on a row without a selection callback, so both open
 * the same screen with the same values. The theme goes along as a route parameter.
 */
const editAddress = (initialAddress: ShippingAddress, theme: Theme) =>
  navigate(RouteName.CREATE_USER_ADDRESS_SCREEN, { initialAddress, theme });

function ShippingNoteInfo({ note }: { note: ShippingNote }) {
  const { t } = useTranslator();
  // Looks the type up among the known kinds, so a value outside them yields undefined instead of
  // an unknown key for the text table.
  const kind = Object.values(ShippingNoteKind).find((each) => each === note.deliverType);
  // The kind OTHER shows the note's own text, and the remaining kinds show a translated standard
  // text. An unknown kind leaves the request undefined, which is printed as an empty string below.
  const request = kind === ShippingNoteKind.OTHER ? note.note : kind && t(SHIPPING_NOTE_TEXT[kind]);
  // Empty unless the note asks for a pass code. Request and code are joined by a line break and
  // then trimmed, so with just one of them no blank line remains: "" and "Code 12" give "Code 12".
  const code = note.needPassCode ? format(t("title_shipping_info_passcode"), note.passCode) : "";
  return (
    <NoteBox>
      <MemoIcon size={16} />
      <PlainView style={{ gap: Spacing.xxxs }}>
        <TextBoldXs>{t("title_shipping_info_note")}</TextBoldXs>
        <TextXs autolink={false}>{`${request ?? ""}\n${code}`.trim()}</TextXs>
      </PlainView>
    </NoteBox>
  );
}

/**
 * The spacing sets the card's inline margin. Both options default to true, and the row below
 * passes only the spacing, so its cards show the edit and delete buttons.
 */
interface AddressCardProperties {
  item: ShippingAddress;
  theme: Theme;
  needSpacing?: boolean;
  needEditDelete?: boolean;
}

/**
 * The badge and the delivery note are left out when the address has none. Deleting goes through
 * askToDeleteAddress, while editing navigates with the whole address, so the card itself changes
 * no data.
 */
function AddressCard({ item, theme, needSpacing = true, needEditDelete = true }: AddressCardProperties) {
  const { t } = useTranslator();
  return (
    <PlainView style={{ flex: 1, gap: Spacing.xs, marginInline: needSpacing ? Spacing.xxs : 0 }}>
      <RowView style={{ alignItems: "flex-start" }}>
        <PlainView style={{ flex: 1, gap: Spacing.xxs }}>
          <RowView style={{ alignItems: "center", gap: Spacing.xs }}>
            <TextBold autolink={false} numberOfLines={1}>
              {item.full_name}
            </TextBold>
            {item.is_default && (
              <DefaultBadge style={{ color: theme.color.primary }}>{t("title_choose_address_default")}</DefaultBadge>
            )}
          </RowView>
          <TextSmGrey autolink={false}>{formatPhoneForDisplay(item.phone_number)}</TextSmGrey>
        </PlainView>
        {needEditDelete && (
          <>
            <MyIconButton
              icon={<PencilIcon size={20} />}
              label={t("title_update_address")}
              onPress={() => editAddress(item, theme)}
            />
            <MyIconButton
              icon={<TrashIcon size={20} />}
              label={t("label_app_delete")}
              onPress={() => askToDeleteAddress(item)}
            />
          </>
        )}
      </RowView>
      <TextSm autolink={false} numberOfLines={2}>
        {item.display_address}
      </TextSm>
      {item.note && <ShippingNoteInfo note={item.note} />}
    </PlainView>
  );
}

interface AddressRowProperties {
  item: ShippingAddress;
  theme: Theme;
  /**
   * Has a visible effect only together with the selection callback, because the radio button is
   * not rendered without it.
   */
  isSelected: boolean;
  /** Without it, a press opens the address for editing. */
  onSelectAddress?(): void;
}

/** The whole row can be clicked. By keyboard, the radio button and the card's buttons can be reached. */
export function AddressRow({ item, theme, isSelected, onSelectAddress }: AddressRowProperties) {
  // Names both the row and its radio button. Missing parts are filtered out first, so an address
  // without a name does not begin with a comma.
  const label = [item.full_name, item.display_address].filter(Boolean).join(", ");
  return (
    <Row role="group" aria-label={label} onClick={onSelectAddress ?? (() => editAddress(item, theme))}>
      {onSelectAddress && (
        <MyCheckbox
          type={CheckboxShape.CIRCLE}
          aria-label={label}
          isChecked={isSelected}
          theme={theme}
          style={{ flex: "none" }}
          onClick={onSelectAddress}
        />
      )}
      <AddressCard item={item} theme={theme} needSpacing={onSelectAddress !== undefined} />
    </Row>
  );
}
