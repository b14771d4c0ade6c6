import type { CartItem, MenuOptionGroup, SelectedOption } from "@/business/vocabulary/menus";
import { generateUuid } from "@/foundation/generateUuid";

/** Rounds, because 3 * 1.15 is less than 3.45 in floating point. */
const toHundredths = (amount: number) => Math.round(amount * 100) / 100;

const sumOf = <Entry>(entries: readonly Entry[], read: (entry: Entry) => number | undefined) =>
  entries.reduce((sum, entry) => sum + Number(read(entry) ?? 0), 0);

export const sumQuantities = (entries: readonly { quantity?: number }[]): number =>
  sumOf(entries, ({ quantity }) => quantity);

export const sumPrices = (lines: readonly CartItem[]): number => toHundredths(sumOf(lines, ({ price }) => price));

export const calculateMenuSelectedPrice = (
  unitPrice: number | undefined,
  quantity: number,
  options?: readonly SelectedOption[],
): number =>
  toHundredths((unitPrice ?? 0) * quantity + sumOf(options ?? [], (option) => option.quantity * (option.price ?? 0)));

/** An item without options has one line at most. With options, each addition gets a new line. */
export const makeCartKey = (menuItemId: string, optionGroups?: readonly MenuOptionGroup[] | null): string =>
  optionGroups?.length ? `${menuItemId}_${generateUuid()}` : String(menuItemId);

/** Returns the lines of a menu item, or the line of a cart key. The id "1" does not match lines of item "12". */
export const linesOf = (lines: readonly CartItem[], id: string): CartItem[] =>
  lines.filter(({ idsCompare }) => idsCompare === String(id) || idsCompare.startsWith(`${id}_`));

/** Always true without a given business, and for lines without one. */
export const isLineAt = (line: CartItem, businessId: string | undefined): boolean =>
  !businessId || !line.businessId || line.businessId === businessId;

/** If an option was chosen once per unit, its quantity changes with that of the line. */
export const followQuantity = (options: readonly SelectedOption[], from: number, to: number): SelectedOption[] =>
  options.map((option) => (option.quantity === from ? { ...option, quantity: to } : option));

export const countChoices = (group: MenuOptionGroup, chosen: readonly SelectedOption[]): number =>
  sumQuantities(chosen.filter(({ option_id }) => option_id === group.id));

export enum OptionCheckResult {
  INVALIDATE_LESS = "INVALIDATE_LESS",
  INVALIDATE_GREATER = "INVALIDATE_GREATER",
  VALIDATED_EQUAL = "VALIDATED_EQUAL",
  VALIDATED_LESS = "VALIDATED_LESS",
}

export function checkOptionGroup(group: MenuOptionGroup, chosen: readonly SelectedOption[]): OptionCheckResult {
  const surplus = countChoices(group, chosen) - (group.total_options || 1);
  if (surplus === 0) return OptionCheckResult.VALIDATED_EQUAL;
  if (surplus > 0) return OptionCheckResult.INVALIDATE_GREATER;
  return group.is_required ? OptionCheckResult.INVALIDATE_LESS : OptionCheckResult.VALIDATED_LESS;
}
