/*
 * Shows the option groups of a menu item, with a stepper for each available option. It keeps no
 * selection of its own: the parent passes the chosen options and receives a complete new list
 * after each press. On the way, the row turns the new number into an entry, and the list replaces,
 * adds or removes that entry.
 */
import { removeEntry, upsertLast } from "@/business/lists/recordLists";
import { checkOptionGroup, OptionCheckResult } from "@/business/ordering/cartLines";
import type { MenuOption, MenuOptionGroup, SelectedOption } from "@/business/vocabulary/menus";
import { formatMoney } from "@/formats/currencies";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { format } from "@/foundation/format";
import { MySeparator, SeparatorType } from "@/kit/layout/MySeparator";
import { TextBold, TextSm, TextXs, TextXsGrey } from "@/kit/text/variants";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { MenuPicture, MenuRow, MenuRowTexts } from "./menuPieces";
import { QuantityStepper } from "./QuantityStepper";

interface MenuOptionItemRowProperties {
  optionItem: MenuOption;
  /** The id of the option's group. */
  optionId: string;
  /**
   * The chosen number of this option. If missing, the stepper shows 0.
   */
  quantity?: number;
  /** Whether no further options can be chosen in the group. */
  isMaximum?: boolean;
  avatar?: string;
  businessId?: string;
  /**
   * Receives the whole entry with its new total, not the difference. A quantity of 0 means that
   * the option is no longer chosen.
   */
  onUpdateOption(entry: SelectedOption): void;
}

/**
 * In the reported entry, `id` stays that of the option while `option_id` is that of its group;
 * mixing them up would break the lookups by id. An unavailable option gets a text in place of the
 * stepper, and a price of exactly 0 is shown as free.
 */
export function MenuOptionItemRow({ optionItem, optionId, avatar, ...row }: MenuOptionItemRowProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const { name, price, currency } = optionItem;
  return (
    <MenuRow>
      {avatar && <MenuPicture source={getPhotoUrl(avatar)} size={40} />}
      <MenuRowTexts>
        <TextSm autolink={false} numberOfLines={1}>
          {name}
        </TextSm>
        <TextXsGrey numberOfLines={1}>
          {price === 0 ? t("title_client_menu_detail_free") : formatMoney(price, currency, "+ ")}
        </TextXsGrey>
      </MenuRowTexts>
      {optionItem.is_available ? (
        <QuantityStepper
          label={name}
          businessId={row.businessId}
          quantityNumber={row.quantity}
          isNotDirectChange
          disablePlusButton={row.isMaximum}
          onQuantityChanged={(quantity) => row.onUpdateOption({ ...optionItem, quantity, option_id: optionId })}
        />
      ) : (
        <TextXs style={{ color: color.accents.primary }}>{t("title_create_menu_option_status_unavailable")}</TextXs>
      )}
    </MenuRow>
  );
}

/**
 * A limited group without a total, or with 0, is announced as a choice of 1.
 */
function GroupHeading({ group }: { group: MenuOptionGroup }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  return (
    <MenuRow>
      {group.avatar && <MenuPicture source={getPhotoUrl(group.avatar)} size={40} />}
      <TextBold as="h3" autolink={false} numberOfLines={1}>
        {group.name}
      </TextBold>
      {group.is_required && <TextXs style={{ color: color.primary }}>{t("title_client_menu_option_required")}</TextXs>}
      {group.is_limited && (
        <TextXsGrey>
          {format(t("title_client_add_number_menu_size_choose_amount"), group.total_options || 1)}
        </TextXsGrey>
      )}
    </MenuRow>
  );
}

/**
 * The results at which no more can be added. The greater one is included so that a selection
 * already above the limit cannot grow further.
 */
const FULL = [OptionCheckResult.VALIDATED_EQUAL, OptionCheckResult.INVALIDATE_GREATER];

interface MenuOptionGroupListProperties {
  data: readonly MenuOptionGroup[];
  /**
   * Holds the choices of all groups together, not one list per group.
   */
  optionSelectedList: SelectedOption[];
  businessId?: string;
  onUpdateOptionSelected(options: SelectedOption[]): void;
}

export function MenuOptionGroupList({ data, optionSelectedList: chosen, ...list }: MenuOptionGroupListProperties) {
  // Entries are matched by the option's id alone, so ids have to differ across groups. Going from
  // 1 to 2 replaces the entry at its place, a first choice is added at the end, and going from 1
  // to 0 removes it.
  const update = (entry: SelectedOption) =>
    list.onUpdateOptionSelected(entry.quantity > 0 ? upsertLast(chosen, entry) : removeEntry(chosen, entry.id));

  // The limit counts for the group as a whole: once it is full, the plus buttons of all its
  // options are disabled. The minus buttons still work, so the user can swap one option for
  // another. Groups that are not limited skip the check.
  return data.map((group) => (
    <section key={group.id} aria-label={group.name}>
      <GroupHeading group={group} />
      <MySeparator />
      {group.items?.map((option) => (
        <MenuOptionItemRow
          key={option.id}
          optionItem={option}
          optionId={group.id}
          avatar={option.avatar}
          businessId={list.businessId}
          quantity={chosen.find(({ id }) => id === option.id)?.quantity}
          isMaximum={group.is_limited && FULL.includes(checkOptionGroup(group, chosen))}
          onUpdateOption={update}
        />
      ))}
      <MySeparator type={SeparatorType.md} />
    </section>
  ));
}
