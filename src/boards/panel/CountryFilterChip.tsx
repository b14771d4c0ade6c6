/*
 * Shows which countries the board is filtered by and opens the modal for changing them. The chip
 * keeps no state of its own: it displays the codes it is given and passes a new selection to
 * `callback`, so the parent has to hand the new codes back before the label changes.
 */
import { format } from "@/foundation/format";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { ChevronDownIcon } from "@/kit/icons/ChevronDownIcon";
import { GlobeIcon } from "@/kit/icons/GlobeIcon";
import { MyVerticalSeparator } from "@/kit/layout/MySeparator";
import { ModalName } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { styled } from "@/kit/theme/styled";
import { FontSize, HOVER_TINT, Radius, Spacing } from "@/kit/theme/tokens";
import { getNationName } from "@/locales/countries";
import { LANGUAGE_COUNTRY_CODES } from "@/locales/languageTable";
import { useTranslator } from "@/locales/translator";

const Chip = styled(DebouncedPressable, {
  flex: "none",
  gap: Spacing.xxs,
  padding: Spacing.xls,
  borderRadius: Radius.md,
  fontSize: FontSize.sm,
  states: { hover: { backgroundColor: HOVER_TINT } },
});

/**
 * Compares the numbers alone, so the codes must be distinct and come from the table; a duplicate
 * would count as a further country.
 */
const holdsAll = (codes: readonly string[]) => codes.length >= LANGUAGE_COUNTRY_CODES.length;

interface CountryFilterChipProperties {
  countriesSelected?: readonly string[];
  callback(codes: readonly string[], isAll: boolean): void;
  isShowBorderRight?: boolean;
}

export function CountryFilterChip({
  countriesSelected: codes = LANGUAGE_COUNTRY_CODES,
  callback,
  isShowBorderRight,
}: CountryFilterChipProperties) {
  const { t } = useTranslator();
  // An empty selection is labelled like a full one, because neither narrows the list.
  const isUnfiltered = codes.length === 0 || holdsAll(codes);
  // One code is shown by name, several by their number: `["KR"]` gives the name of that country,
  // `["KR", "VN"]` the counting text with 2.
  const countries =
    codes.length === 1 ? getNationName(codes[0]) : format(t("title_open_chat_filter_count"), codes.length);
  const chosen = isUnfiltered ? t("title_open_chat_all_topic") : countries;

  const open = () =>
    modalManager.open(ModalName.CHOOSE_COUNTRY_MODAL, {
      code: codes,
      global: true,
      multiSelect: true,
      // `isAll` describes the new selection, not the one shown now. It is false for an empty
      // selection, which only the label equates with all.
      callback: (selected: readonly string[]) => callback(selected, holdsAll(selected)),
    });

  return (
    <>
      <Chip aria-haspopup="dialog" aria-label={`${t("title_user_edit_nation")}: ${chosen}`} onPress={open}>
        {isUnfiltered && <GlobeIcon size={18} />}
        {chosen}
        <ChevronDownIcon size={14} />
      </Chip>
      {isShowBorderRight && <MyVerticalSeparator style={{ alignSelf: "center", height: 16 }} />}
    </>
  );
}
