/*
 * Decides whether a menu item can be ordered and which picture stands for it.
 */
import { type MenuItem, MenuItemAvailability } from "@/business/vocabulary/menus";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { safeParseInt } from "@/formats/numbers";

/**
 * Both conditions are needed: an item marked as available with 0 remaining is not.
 */
export const isMenuItemAvailable = (item: MenuItem): boolean =>
  item.status === MenuItemAvailability.AVAILABLE && safeParseInt(item.remaining_quantity) > 0;

export const getMenuItemAvatar = (item: MenuItem): string => getPhotoUrl(item.advertise_avatar ?? item.avatar);
