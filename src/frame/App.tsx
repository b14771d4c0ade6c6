/*
 * Lays out the main window: the storage notice on top, the current screen in the space that is
 * left, and toasts and the loading overlay beside that column. Everything lies within Providers,
 * whose boundary catches what fails to draw.
 */
import { BUILD_ENV } from "@/foundation/config";
import { GlobalLoading } from "@/kit/feedback/GlobalLoading";
import { ToastHost } from "@/kit/feedback/ToastHost";
import { styled } from "@/kit/theme/styled";
import { FontSize, Layer, Spacing } from "@/kit/theme/tokens";
import type { ScreenComponents } from "@/kit/ViewContribution";
import { useTranslator } from "@/locales/translator";
import { StorageNotice } from "@/services/StorageNotice";
import { RootNavigator } from "./navigator/RootNavigator";
import { Providers } from "./Providers";

const Column = styled.div({ display: "flex", flexDirection: "column", height: "100%" });

/**
 * Without minHeight 0, a flex item does not shrink below its content, and a tall screen would
 * outgrow the window.
 */
const Surface = styled("main", ({ theme }) => ({
  position: "relative",
  flex: 1,
  minHeight: 0,
  backgroundColor: theme.color.background.primary,
}));

/**
 * Lies over the screen's corner, so it lets clicks through.
 */
const DevelopmentRibbon = styled.span(({ theme }) => ({
  position: "fixed",
  top: 0,
  right: 0,
  zIndex: Layer.toast,
  paddingInline: Spacing.xls,
  backgroundColor: theme.color.accents.primary,
  color: theme.color.text[0],
  fontSize: FontSize.xxs,
  pointerEvents: "none",
}));

/** The root of the main window. */
export function App({ screens }: { screens: ScreenComponents }) {
  // Called outside Providers, so the translator must not come to depend on a context supplied
  // there.
  const { t } = useTranslator();
  return (
    <Providers>
      <Column>
        <StorageNotice />
        <Surface aria-label={t("title_app_screen_splash")}>
          <RootNavigator screens={screens} />
        </Surface>
      </Column>
      <ToastHost />
      <GlobalLoading />
      {BUILD_ENV === "DEV" && <DevelopmentRibbon>{BUILD_ENV}</DevelopmentRibbon>}
    </Providers>
  );
}
