/*
 * Tells the user that the service is under maintenance, with texts taken from the route's
 * parameters. Only the title has a translated substitute; the other texts are left out when they
 * are missing. The screen offers no button, so the user cannot leave it from here.
 */
import { Logo } from "@/kit/icons/Logo";
import type { RouteName, ShownScreen } from "@/kit/navigation/RouteName";
import { TextBold, TextMd } from "@/kit/text/variants";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { MaintenancePicture } from "./MaintenancePicture";
import { NoticePage, NoticeTitle } from "./NoticePage";
import { WarningBadge } from "./WarningBadge";

/**
 * Drawn only if there is a time or a title for it, because an empty box would still show its
 * border.
 */
const TimeBox = styled.div({
  display: "grid",
  gap: Spacing.xs,
  width: "80%",
  padding: Spacing.md,
  border: "1px solid #FFE569",
  borderRadius: 16,
  backgroundColor: "rgba(255, 255, 255, 0.6)",
});

const Brand = styled.div({ display: "flex", alignItems: "center", gap: Spacing.xsm });

export function SystemMaintenanceScreen({ route }: ShownScreen<RouteName.SYSTEM_MAINTENANCE>) {
  const { t } = useTranslator();
  // Without parameters, all four are undefined, and the standard title remains. An empty title is
  // replaced too, because `||` is used and not `??`.
  const { title, sub_title, time_title, time } = route.params?.maintenance ?? {};
  return (
    <NoticePage style={{ backgroundColor: "#FEFBE6" }}>
      <WarningBadge size={43} color="#FFC21A" signColor="#FFFFFF" />
      <NoticeTitle as="h1">{title || t("title_system_maintenance")}</NoticeTitle>
      {sub_title && <TextMd as="p">{sub_title}</TextMd>}
      {(time_title || time) && (
        <TimeBox>
          {time_title && <TextMd>{time_title}</TextMd>}
          {time && <TextBold>{time}</TextBold>}
        </TimeBox>
      )}
      <MaintenancePicture />
      <Brand>
        <Logo size={40} />
        <TextBold style={{ fontSize: FontSize.xls }}>{t("title_app_screen_splash")}</TextBold>
      </Brand>
    </NoticePage>
  );
}
