/*
 * Shows the update offer as a whole screen. The route's parameters go to `UpdateOffer` unchanged,
 * while this screen adds the heading and the way on.
 */
import { goToFirstScreen } from "@/frame/splash/goToFirstScreen";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { useTranslator } from "@/locales/translator";
import { NoticePage, NoticeTitle } from "./NoticePage";
import { UpdateOffer } from "./UpdateOffer";

export function SystemRequiredUpdateScreen({ route }: ShownScreen<RouteName.SYSTEM_REQUIRED_UPDATE>) {
  // After skipping, `goToFirstScreen` looks at the token at that moment, so the user reaches the
  // main screen or the login.
  const { t } = useTranslator();
  return (
    <NoticePage style={{ backgroundColor: useTheme().color.secondaryLight }}>
      <UpdateOffer
        {...route.params}
        heading={<NoticeTitle as="h1">{t("title_system_required_update_title")}</NoticeTitle>}
        onSkipped={goToFirstScreen}
      />
    </NoticePage>
  );
}
