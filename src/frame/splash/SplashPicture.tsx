/*
 * Draws the logo in the middle of the primary colour, for both the early splash and the splash
 * screen.
 */
import { Logo } from "@/kit/icons/Logo";
import { styled } from "@/kit/theme/styled";
import { useTranslator } from "@/locales/translator";

const Page = styled.div(({ theme }) => ({
  flex: 1,
  display: "grid",
  placeItems: "center",
  backgroundColor: theme.color.primary,
}));

/**
 * As a labelled image, it is announced by name.
 */
export function SplashPicture() {
  const { t } = useTranslator();
  return (
    <Page role="img" aria-label={t("title_app_screen_splash")}>
      <Logo size={90} />
    </Page>
  );
}
