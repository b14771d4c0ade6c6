import { type BoardCategory, CategoryPermission } from "@/database/records/BoardCategory";
import type { TextKey, Translate } from "@/locales/translator";

/** The ids of chips that are not categories. */
export const CATEGORY_ALL = "ALL";
export const CATEGORY_ADD = "ADD";
/** The types of categories that the service creates by itself. */
export const CATEGORY_GENERAL = "GENERAL";
export const CATEGORY_MARKETPLACE = "MARKETPLACE";

/** A role without an entry in the category may read and write. */
export const getCategoryPermission = (
  category: Pick<BoardCategory, "permissions"> | undefined,
  roleId: string | undefined,
): CategoryPermission =>
  (roleId && category?.permissions.find((entry) => entry.role_id === roleId)?.permission) ||
  CategoryPermission.READ_AND_WRITE;

export const canDeleteCategory = ({ type }: BoardCategory): boolean =>
  type !== CATEGORY_GENERAL && type !== CATEGORY_MARKETPLACE;

/**
 * Returns the wanted category if it is visible, or else "all" if the board has that chip, or else the first category.
 */
export function chooseCategory(
  wanted: string | undefined,
  categories: readonly BoardCategory[],
  showsAll: boolean,
): string {
  const displayed = categories.filter((category) => category.is_display);
  const chosen = displayed.find(({ id }) => id === wanted) ?? (showsAll ? undefined : displayed[0]);
  return chosen?.id ?? CATEGORY_ALL;
}

const PERMISSION_LABELS: Record<CategoryPermission, TextKey> = {
  NO_PERMISSION: "title_category_edit_permission_type_none",
  READ_ONLY: "title_category_edit_permission_type_read",
  READ_AND_WRITE: "title_category_edit_permission_type_read_write",
};

export const getPermissionLabel = (permission: CategoryPermission, t: Translate): string =>
  Object.hasOwn(PERMISSION_LABELS, permission) ? t(PERMISSION_LABELS[permission]) : "";

export const getPermissionChoices = (t: Translate) =>
  Object.values(CategoryPermission).map((id) => ({ id, name: getPermissionLabel(id, t) }));
