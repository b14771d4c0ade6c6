/*
 * Presets the bottom bar button with a save icon and a translated title, both of which a caller
 * can replace, because its properties are spread last.
 */
import { SaveIcon } from "@/kit/icons/SaveIcon";
import { useTranslator } from "@/locales/translator";
import { MyBottomBarButton } from "./MyBottomBarButton";
import type { MyButtonProperties } from "./MyButton";

export function MySaveBarButton(button: MyButtonProperties) {
  const { t } = useTranslator();
  return <MyBottomBarButton title={t("btn_app_save")} icon={<SaveIcon size={20} />} {...button} />;
}
