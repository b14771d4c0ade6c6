import { list, millis, optionalFlag, optionalNumber, optionalText } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { TableName } from "@/database/schema/TableName";

export enum CategoryPermission {
  NO_PERMISSION = "NO_PERMISSION",
  READ_ONLY = "READ_ONLY",
  READ_AND_WRITE = "READ_AND_WRITE",
}

const columns = {
  /** `role` is the id of a group role. */
  permissions: list<{ role?: string; permission?: CategoryPermission }>(),
  user_permission: optionalText<CategoryPermission>(),
  post_view_mode: optionalText<"VIEW_MODE_1" | "VIEW_MODE_2">(),
  group_id: optionalText(),
  title: optionalText(),
  icon_url: optionalText(),
  type: optionalText(),
  position: optionalNumber,
  total_events: optionalNumber,
  can_delete: optionalFlag,
  can_update: optionalFlag,
  is_display: optionalFlag,
  need_input_price: optionalFlag,
  created_at: millis,
  updated_at: millis,
};

export interface BoardCategory extends RowOf<typeof columns> {}
export interface BoardCategoryPatch extends PatchOf<typeof columns> {}

export const CategoryModel = defineModel<BoardCategory>(TableName.category, columns, ["group_id"]);
