import { useState } from "react";
import { type BoardCategory, type CategoryPermission, PostViewMode } from "@/database/records/BoardCategory";
import type { GroupRole } from "@/database/records/GroupRole";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { format } from "@/foundation/format";
import { MyBottomBarButton } from "@/kit/buttons/MyBottomBarButton";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { useSubmission } from "@/kit/forms/useSubmission";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { PlainScrollView, PlainView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { isOwnerRole } from "@/messaging";
import { type CategoryRequest, createCategory, updateCategory } from "./categoryOperations";
import { getCategoryPermission, getPermissionChoices, getPermissionLabel } from "./categoryRules";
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

const close = () => modalManager.close(ModalName.CATEGORY_EDIT_MODAL);

export function CategoryEditModal({ groupId, category, callback }: ShownModal<ModalName.CATEGORY_EDIT_MODAL>) {
  const { t } = useTranslator();
  const [title, setTitle] = useState(category?.title ?? "");
  const [viewMode, setViewMode] = useState(category?.post_view_mode ?? PostViewMode.POST_TYPE_1);
  const [chosen, setChosen] = useState(category?.permissions ?? []);
  const roles = useGroupRoles(groupId).filter(({ role }) => !isOwnerRole(role));
  const { failure, submit } = useSubmission(close);

  // Permissions of roles that are not stored here are kept, so that an edit does not delete them.
  const permissionOf = (roleId: string) => getCategoryPermission({ permissions: chosen }, roleId);
  const permissions = [
    ...roles.map(({ id }) => ({ role_id: id, permission: permissionOf(id) })),
    ...chosen.filter((entry) => !roles.some(({ id }) => id === entry.role_id)),
  ];
  const choose = (role_id: string, permission: CategoryPermission) =>
    setChosen((entries) => [...entries.filter((entry) => entry.role_id !== role_id), { role_id, permission }]);

  async function save(onFailure: (message: string) => void): Promise<boolean> {
    const is_display = category ? (category.is_display ?? undefined) : true;
    const request = { title: title.trim(), is_display, permissions, post_view_mode: viewMode };
    if (!groupId) {
      callback?.({ ...request, id: category?.id });
      return true;
    }
    const isSaved = await (category
      ? updateCategory({ ...request, id: category.id }, onFailure)
      : createCategory({ ...request, group_id: groupId }, onFailure));
    // Sent also after a failure, because a request without an answer may have succeeded.
    eventBus.emit(AppEvent.REFRESH_CATEGORY);
    return isSaved;
  }

  const askForName = () =>
    modalManager.open(ModalName.MY_INPUT_MODAL, {
      title: t("title_category_edit_permission_sheet_title"),
      hint: t("hint_category_edit_name"),
      text: title,
      onConfirm: setTitle,
    });

  return (
    <MyModalFrame style={{ width: 480 }} onClose={close}>
      <MyModalHeader
        title={t(category ? "title_category_edit_title" : "title_category_detail_title")}
        onRightPress={close}
      />
      <PlainScrollView>
        <PlainView style={{ gap: Spacing.sm, padding: Spacing.md }}>
          <ViewModeChooser selected={viewMode} onSelected={setViewMode} />
          <MySelectField
            label={t("title_category_edit_name")}
            placeholder={t("hint_category_edit_name")}
            value={title}
            onPress={askForName}
          />
          {roles.map((role) => (
            <CategoryPermissionPicker
              key={role.id}
              role={role}
              permission={permissionOf(role.id)}
              onChangePermission={choose}
            />
          ))}
        </PlainView>
      </PlainScrollView>
      <MyErrorText errorMessage={failure} />
      <MyBottomBarButton title={t("btn_app_save")} onPress={() => submit(save)} />
    </MyModalFrame>
  );
}
