import { Logo } from "@/kit/icons/Logo";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Page = styled.div({ flex: 1, display: "grid", placeContent: "center", justifyItems: "center", gap: Spacing.md });

const Title = styled("h1", { fontSize: FontSize.xls, fontWeight: 700 });

export function DesktopSplashScreen() {
  const { t } = useTranslator();
  return (
    <Page>
      <Logo size={96} />
      <Title>{t("title_app_screen_splash")}</Title>
    </Page>
  );
}
