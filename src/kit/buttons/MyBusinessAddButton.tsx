/*
 * Draws a filled button with a plus in the theme of a business. A `theme` or `icon` from the
 * caller wins, because it is spread last.
 */
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { useBusinessTheme } from "@/kit/theme/useBusinessTheme";
import { MyButton, type MyButtonProperties } from "./MyButton";

export function MyBusinessAddButton({ businessId, ...button }: MyButtonProperties & { businessId?: string }) {
  return <MyButton theme={useBusinessTheme(businessId)} icon={<PlusIcon size={20} />} {...button} />;
}
