import { useGroup } from "@/database/hooks/useGroup";
import { type BoardCategory, type CategoryPermission, PostViewMode } from "@/database/records/BoardCategory";
import type { GroupRole } from "@/database/records/GroupRole";
import { getGroupHeading } from "@/database/records/groupNames";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { format } from "@/foundation/format";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { SavingNotice } from "@/kit/forms/SavingNotice";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView, PlainView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isOwnerRole } from "@/messaging";
import { useKeptInput } from "@/services/input/useKeptInput";
import { useSubmission } from "@/services/input/useSubmission";
import { type CategoryRequest, createCategory, saveEditedCategory } from "./categoryOperations";
import { getCategoryPermission, getPermissionChoices, getPermissionLabel } from "./categoryRules";
import { useCategories } from "./useCategories";
import { useGroupRoles } from "./useGroupRoles";
import { ViewModeChooser } from "./ViewModeChooser";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CATEGORY_EDIT_MODAL]: {
      groupId?: string;
      /** The category to edit. Without one, a new one is created. */
      category?: BoardCategory;
      /** Called with the request if the group does not exist yet, instead of sending it. */
      callback?(request: CategoryRequest & { id?: string }): void;
    };
  }
}

interface PickerProperties {
  role: GroupRole;
  permission: CategoryPermission;
  onChangePermission(roleId: string, permission: CategoryPermission): void;
}

function CategoryPermissionPicker({ role, permission, onChangePermission }: PickerProperties) {
  const { t } = useTranslator();
  const choices = getPermissionChoices(t);
  return (
    <MySelectField
      label={format(t("title_edit_category_permission_by"), role.name ?? "")}
      value={getPermissionLabel(permission, t)}
      onPress={() =>
        openActionSheet({
          type: ActionSheetType.RADIO,
          title: t("title_create_post_category_type"),
          buttonName: t("btn_app_apply"),
          datas: choices,
          itemsSelected: choices.filter(({ id }) => id === permission),
          onPress: (entry) => entry && onChangePermission(role.id, entry.id),
        })
      }
    />
  );
}

/** What the user has changed. A save takes all other fields from the stored category. */
interface CategoryChanges {
  title?: string;
  post_view_mode?: PostViewMode;
  /** By the id of the role. */
  permissions: Readonly<Record<string, CategoryPermission>>;
}

const UNCHANGED: CategoryChanges = { permissions: {} };

const close = () => modalManager.close(ModalName.CATEGORY_EDIT_MODAL);

export function CategoryEditModal({ groupId, callback, ...opening }: ShownModal<ModalName.CATEGORY_EDIT_MODAL>) {
  const { t } = useTranslator();
  const group = useGroup(groupId);
  const stored = useCategories(groupId)?.find(({ id }) => id === opening.category?.id);
  const category = stored ?? opening.category;
  const place = category ? `category ${category.id}` : `new category ${groupId}`;
  const kept = useKeptInput<CategoryChanges>(place, () => UNCHANGED, { isExisting: Boolean(category), isBrief: true });
  const { input, change, drop, attempt } = kept;
  const roles = useGroupRoles(groupId).filter(({ role }) => !isOwnerRole(role));

  function toRequest(present: Partial<BoardCategory>): CategoryRequest {
    const { permissions: stored = [], is_display = true } = present;
    // Permissions of roles that are not stored here are kept, so that an edit does not delete them.
    const roleIds = new Set([...roles.map(({ id }) => id), ...stored.map(({ role_id = "" }) => role_id)]);
    return {
      title: (input.title ?? present.title ?? "").trim(),
      is_display: is_display ?? undefined,
      permissions: [...roleIds].map((role_id) => ({
        role_id,
        permission: input.permissions[role_id] ?? getCategoryPermission({ permissions: stored }, role_id),
      })),
      post_view_mode: input.post_view_mode ?? present.post_view_mode ?? PostViewMode.POST_TYPE_1,
    };
  }
  const shown = toRequest(category ?? {});

  function cancel() {
    drop();
    close();
  }
  const title = t(category ? "title_category_edit_title" : "title_category_detail_title");
  const { failure, isBlocked, submit } = useSubmission({
    title: t(category ? "title_category_edit_title" : "title_category_add_category"),
    group: group && getGroupHeading(group),
    kept,
    close,
  });

  async function save(onFailure: (message: string) => void): Promise<boolean> {
    if (!groupId) {
      callback?.({ ...shown, id: category?.id });
      return true;
    }
    const isSaved = await (category
      ? saveEditedCategory(category, toRequest, onFailure)
      : createCategory({ ...shown, group_id: groupId }, onFailure, attempt));
    // Sent also after a failure, because a request without an answer may have succeeded.
    eventBus.emit(AppEvent.REFRESH_CATEGORY);
    return isSaved;
  }

  const askForName = () =>
    modalManager.open(ModalName.MY_INPUT_MODAL, {
      title: t("title_category_edit_permission_sheet_title"),
      hint: t("hint_category_edit_name"),
      text: input.title ?? category?.title ?? "",
      onConfirm: (title) => change({ title }),
    });

  return (
    <MyModalFrame style={{ width: 480 }} onClose={close}>
      <MyModalHeader title={title} onRightPress={cancel} />
      <PlainScrollView>
        <PlainView style={{ gap: Spacing.sm, padding: Spacing.md }}>
          <ViewModeChooser
            selected={shown.post_view_mode ?? PostViewMode.POST_TYPE_1}
            onSelected={(post_view_mode) => change({ post_view_mode })}
          />
          <MySelectField
            label={t("title_category_edit_name")}
            placeholder={t("hint_category_edit_name")}
            value={shown.title ?? ""}
            onPress={askForName}
          />
          {roles.map((role) => (
            <CategoryPermissionPicker
              key={role.id}
              role={role}
              permission={getCategoryPermission({ permissions: shown.permissions ?? [] }, role.id)}
              onChangePermission={(roleId, permission) =>
                change({ permissions: { ...input.permissions, [roleId]: permission } })
              }
            />
          ))}
        </PlainView>
      </PlainScrollView>
      <SavingNotice isBlocked={isBlocked} />
      <MyErrorText errorMessage={failure} />
      <MyBottomBarButton title={t("btn_app_save")} onPress={() => submit(save)} />
    </MyModalFrame>
  );
}
