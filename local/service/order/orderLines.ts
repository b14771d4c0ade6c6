/** Prices are taken from the business's own menu, never from the request. */
import type { Business, MenuItem } from "@local/service/business/Business";
import type { Fields } from "@local/service/http/Fields";
import { Refusal } from "@local/service/http/Refusal";

/**
 * A line as it was priced when ordered. Name and amounts are copied from the menu, so later
 * changes to the menu do not alter it.
 */
export interface OrderLine {
  menu_item_id: string;
  name: string;
  quantity: number;
  selected_options: { option_id: string; name: string; quantity: number; amount: number }[];
  /** The price including the options. */
  amount: number;
}

/**
 * Adds in whole cents to avoid binary fractions: 0.1 and 0.2 become 10 + 20 = 30 and then 0.3,
 * where plain addition gives 0.30000000000000004. Each entry is rounded by itself, and an empty
 * list gives 0.
 */
export const sumUp = (entries: { amount: number }[]): number =>
  entries.reduce((cents, { amount }) => cents + Math.round(amount * 100), 0) / 100;

/**
 * Used for items and for options. Refusing zero and negative numbers keeps a line from lowering
 * the total.
 */
function readQuantity(entry: Fields): number {
  const quantity = entry.integer("quantity");
  if (quantity < 1) throw new Refusal(400, "A quantity must be at least 1.");
  return quantity;
}

function readOptions(item: MenuItem, line: Fields): OrderLine["selected_options"] {
  // Only the options inside the groups can be chosen; the id of a group is not among them and is
  // refused like an unknown one.
  const offered = item.options.flatMap((group) => group.items);
  const chosen = line.records("selected_options").map((entry) => {
    const option = offered.find(({ id }) => id === entry.text("option_id"));
    if (!option?.is_available) throw new Refusal(400, `An option of ${item.name} is not available.`);
    const quantity = readQuantity(entry);
    return { option_id: option.id, name: option.name, quantity, amount: option.price * quantity };
  });
  const isChosen = ({ id }: { id: string }) => chosen.some(({ option_id }) => option_id === id);
  // Finds the first required group from which nothing was chosen. The check runs on the menu's
  // groups rather than on the request, so an omitted choice is noticed too.
  const missed = item.options.find((group) => group.is_required && !group.items.some(isChosen));
  if (missed) throw new Refusal(400, `${item.name} needs a choice of "${missed.name}".`);
  return chosen;
}

/**
 * Throws at the first line that cannot be served, so the caller gets either all lines or none. It
 * only reads the menu and stores nothing, which lets a preview use it as well.
 */
export function readOrderLines(business: Business, data: Fields): OrderLine[] {
  const menu = business.menu.flatMap((category) => category.menu_items);
  return data.records("order_data").map((line) => {
    const item = menu.find(({ id }) => id === line.text("menu_item_id"));
    if (!item) throw new Refusal(400, `An item is not on the menu of ${business.record.name}.`);
    const quantity = readQuantity(line);
    if (item.status !== "AVAILABLE" || item.remaining_quantity < quantity) {
      throw new Refusal(400, `${item.name} is sold out.`);
    }
    const selected_options = readOptions(item, line);
    // An option counts by its own quantity, not by that of the line: two items at 4.50 with one
    // option at 0.50 make 9.00 + 0.50 = 9.50.
    const amount = sumUp([{ amount: item.price * quantity }, ...selected_options]);
    return { menu_item_id: item.id, name: item.name, quantity, selected_options, amount };
  });
}
