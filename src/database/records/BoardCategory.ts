/*
 * Describes how a board category is stored, including its permissions and the way its posts are
 * displayed. The column list is the single source: the row type, the patch type and the model are
 * all derived from it, so a column is added or changed in one place.
 */
import { millis, optionalFlag, optionalNumber, optionalText } from "@/database/schema/columns";
import { defineModel, type PatchOf, type RowOf } from "@/database/schema/Model";
import { shapedList } from "@/database/schema/shapedColumns";
import { TableName } from "@/database/schema/TableName";

export enum CategoryPermission {
  NO_PERMISSION = "NO_PERMISSION",
  READ_ONLY = "READ_ONLY",
  READ_AND_WRITE = "READ_AND_WRITE",
}

/**
 * The stored strings differ from the member names: `POST_TYPE_1` is kept as "VIEW_MODE_1".
 */
export enum PostViewMode {
  /** Posts are shown as rows. */
  POST_TYPE_1 = "VIEW_MODE_1",
  /** Posts are shown as cards. */
  POST_TYPE_2 = "VIEW_MODE_2",
}

export interface RolePermission {
  role_id?: string;
  permission?: CategoryPermission;
}

const columns = {
  permissions: shapedList<RolePermission>({ role_id: "text", permission: "text" }),
  user_permission: optionalText<CategoryPermission>(),
  post_view_mode: optionalText<PostViewMode>(),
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

/**
 * `observeCategories` looks rows up by `group_id`, and `observeRowsBy` needs an index for that.
 */
export const CategoryModel = defineModel<BoardCategory>(TableName.category, columns, ["group_id"]);
