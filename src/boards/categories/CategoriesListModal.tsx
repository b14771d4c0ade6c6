import { useState } from "react";
import { useGroup } from "@/database/hooks/useGroup";
import type { BoardCategory } from "@/database/records/BoardCategory";
import { DebouncedPressable } from "@/kit/buttons/DebouncedPressable";
import { MyIconButton } from "@/kit/buttons/MyIconButton";
import { askToConfirm } from "@/kit/dialogs/askToConfirm";
import { MyModalFrame } from "@/kit/dialogs/MyModalFrame";
import { MyModalHeader } from "@/kit/headers/MyModalHeader";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { PencilIcon } from "@/kit/icons/PencilIcon";
import { PlusIcon } from "@/kit/icons/PlusIcon";
import { TrashIcon } from "@/kit/icons/TrashIcon";
import { MySwitch } from "@/kit/inputs/MySwitch";
import { PlainScrollView, RowView } from "@/kit/layout/views";
import { ModalName, type ShownModal } from "@/kit/modals/ModalName";
import { modalManager } from "@/kit/modals/modalManager";
import { TextMediumSm } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, HOVER_TINT, ROW_HEIGHT, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { updateGroup } from "@/messaging";
import { deleteCategory, updateCategory } from "./categoryOperations";
import { canDeleteCategory } from "./categoryRules";
import { useFetchCategories } from "./useCategories";

declare module "@/kit/modals/ModalName" {
  interface ModalProperties {
    [ModalName.CATEGORIES_LIST_MODAL]: { groupId: string };
  }
}

const Row = styled("li", ({ theme }) => ({
  display: "flex",
  alignItems: "center",
  height: ROW_HEIGHT,
  paddingInline: `${Spacing.md}px ${Spacing.xs}px`,
  borderBottom: `1px solid ${theme.color.interface[30]}`,
}));

/** Has a fixed width, so that the switches are aligned whatever the number of buttons. */
const Buttons = styled(RowView, { flex: "none", justifyContent: "flex-end", width: 64 });

const AddRow = styled(DebouncedPressable, ({ theme }) => ({
  gap: Spacing.xs,
  width: "100%",
  height: ROW_HEIGHT,
  paddingInline: Spacing.md,
  color: theme.color.primary,
  fontSize: FontSize.sm,
  states: { hover: { backgroundColor: HOVER_TINT } },
}));

function DisplaySwitch({ title, isOn, onToggle }: { title: string; isOn: boolean; onToggle(isOn: boolean): void }) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const label = t("title_category_edit_display");
  return (
    <>
      <TextMediumSm autolink={false} numberOfLines={1} style={{ flex: 1 }}>
        {title}
      </TextMediumSm>
      <MySwitch
        label={label}
        aria-label={`${label}: ${title}`}
        labelStyle={{ flex: "none", color: color.text[60] }}
        isOn={isOn}
        style={{ flex: "none" }}
        onToggle={onToggle}
      />
    </>
  );
}

function CategoryRow({ category, groupId }: { category: BoardCategory; groupId: string }) {
  const { t } = useTranslator();
  // The switch moves at once. After the answer or a failure, it shows the stored value again.
  const [pending, setPending] = useState<boolean>();

  async function display(is_display: boolean) {
    setPending(is_display);
    await updateCategory({ id: category.id, is_display });
    setPending(undefined);
  }

  const askToDelete = () =>
    askToConfirm({
      title: t("title_post_list_delete_category"),
      message: t("title_post_list_delete_category_des"),
      cancelLabel: "btn_app_cancel",
      confirmLabel: "btn_app_confirm",
      onConfirm: () => deleteCategory(category),
    });

  return (
    <Row aria-label={category.title ?? undefined}>
      <DisplaySwitch title={category.title ?? ""} isOn={pending ?? category.is_display !== false} onToggle={display} />
      <Buttons>
        {canDeleteCategory(category) && (
          <MyIconButton
            icon={<TrashIcon size={20} />}
            label={t("title_post_list_delete_category")}
            onPress={askToDelete}
          />
        )}
        <MyIconButton
          icon={<PencilIcon size={20} />}
          label={t("title_category_edit_title")}
          onPress={() => modalManager.open(ModalName.CATEGORY_EDIT_MODAL, { category, groupId })}
        />
      </Buttons>
    </Row>
  );
}

const close = () => modalManager.close(ModalName.CATEGORIES_LIST_MODAL);

/** Lets the owner manage a board's categories and choose which are shown. */
export function CategoriesListModal({ groupId }: ShownModal<ModalName.CATEGORIES_LIST_MODAL>) {
  const { t } = useTranslator();
  const group = useGroup(groupId, undefined, close);
  const categories = useFetchCategories(groupId);
  const add = () => modalManager.open(ModalName.CATEGORY_EDIT_MODAL, { groupId });

  return (
    <MyModalFrame style={{ width: 480 }} onClose={close}>
      <MyModalHeader
        title={t("title_category_title")}
        rightCustomComponent={
          <>
            <MyIconButton icon={<PlusIcon size={22} />} label={t("title_category_add_category")} onPress={add} />
            <MyIconButton icon={<CloseIcon size={22} />} label={t("btn_app_close")} onPress={close} />
          </>
        }
      />
      <PlainScrollView>
        <ul aria-label={t("title_category_title")}>
          <Row>
            <DisplaySwitch
              title={t("title_open_chat_all_topic")}
              isOn={group?.settings.is_show_all_category === true}
              onToggle={(isOn) => updateGroup({ group_id: groupId, settings: { is_show_all_category: isOn } })}
            />
            <Buttons />
          </Row>
          {categories?.map((category) => (
            <CategoryRow key={category.id} category={category} groupId={groupId} />
          ))}
        </ul>
        <AddRow onPress={add}>
          <PlusIcon size={20} />
          {t("title_category_add_category")}
        </AddRow>
      </PlainScrollView>
    </MyModalFrame>
  );
}
