import { useMemo } from "react";
import type { CartItem } from "@/business/vocabulary/menus";
import { useAppSelector } from "@/foundation/state/storeHooks";
import { isLineAt } from "./cartLines";
import { selectMenuSelected } from "./orderSlice";

/** The cart's lines for the business. Returns the same object until the cart changes. */
export function useMenuListSelected(businessId?: string): CartItem[] {
  const cart = useAppSelector(selectMenuSelected);
  return useMemo(() => Object.values(cart).filter((line) => isLineAt(line, businessId)), [cart, businessId]);
}
