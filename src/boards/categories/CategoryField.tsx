import type { BoardCategory } from "@/database/records/BoardCategory";
import { getPhotoUrl } from "@/formats/mediaAddresses";
import { ActionSheetType } from "@/kit/dialogs/ActionSheetType";
import { openActionSheet } from "@/kit/dialogs/openActionSheet";
import { MyImage } from "@/kit/pictures/MyImage";
import { MySelectField } from "@/kit/selectors/MySelectField";
import { useTranslator } from "@/locales/translator";

const ICON = { flex: "none", width: 24, height: 24 };

const toEntry = ({ id, title, icon_url }: BoardCategory) => ({
  id,
  name: title ?? "",
  icon: icon_url && <MyImage source={getPhotoUrl(icon_url)} containerStyle={ICON} />,
});

interface CategoryFieldProperties {
  categories: readonly BoardCategory[];
  /** A category's id. */
  selected: string;
  onSelected(categoryId: string): void;
  errorMessage?: string;
}

/** The field for the category of a post in the editor. */
export function CategoryField({ categories, selected, onSelected, errorMessage }: CategoryFieldProperties) {
  const { t } = useTranslator();
  const chosen = categories.find(({ id }) => id === selected);

  const open = () =>
    openActionSheet({
      type: ActionSheetType.RADIO,
      title: t("title_create_post_category_type"),
      buttonName: t("btn_app_apply"),
      datas: categories.map(toEntry),
      itemsSelected: chosen && [toEntry(chosen)],
      onPress: (entry) => entry && onSelected(entry.id),
    });

  return (
    <MySelectField
      label={t("title_create_post_category_list")}
      isRequired
      value={chosen?.title ?? ""}
      placeholder={t("title_create_post_category_type")}
      errorMessage={errorMessage}
      onPress={open}
    />
  );
}
