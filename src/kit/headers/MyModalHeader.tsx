import { CloseIcon } from "@/kit/icons/CloseIcon";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { MyHeader, type MyHeaderProperties } from "./MyHeader";

/** Its title also names the surrounding dialog for screen readers. The close button calls `onRightPress`. */
export function MyModalHeader({ style, ...header }: MyHeaderProperties) {
  const { t } = useTranslator();
  const { color } = useTheme();
  const closeButton = { rightCustomComponent: <CloseIcon size={22} />, rightLabel: t("btn_app_close") };
  return (
    <MyHeader
      hideLeftComponent
      isTitleAtStart
      {...(header.rightText ? undefined : closeButton)}
      {...header}
      style={{ backgroundColor: color.interface[20], ...style }}
    />
  );
}
