/*
 * Welcomes the user with a title, a description and a drawing, stacked by VacantPanel's centred
 * column. On mounting it also sets the least width of the application window through the desktop
 * bridge.
 */
import { useEffect } from "react";
import { logFailure } from "@/foundation/logFailure";
import { styled } from "@/kit/theme/styled";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { IntroPicture } from "./IntroPicture";
import { VacantPanel } from "./VacantPanel";

const MIN_WINDOW_WIDTH = 1000;

const Panel = styled(VacantPanel, { gap: Spacing.xsl });

const Title = styled("h1", { fontSize: FontSize.xls, fontWeight: 700 });
const AppName = styled.span(({ theme }) => ({ color: theme.color.primary }));
/**
 * The width limit equals that of IntroPicture, so the text never runs wider than the drawing below
 * it.
 */
const Description = styled("p", { maxWidth: 487, fontSize: FontSize.md, textWrap: "balance" });

/** Shown instead of the chat windows while no chat is open. */
export function IntroPanel() {
  const { t } = useTranslator();
  // Runs once for each mounting. If the bridge rejects the call, this is only logged and the panel
  // stays as drawn.
  useEffect(() => {
    window.desktopBridge.setMinWidth(MIN_WINDOW_WIDTH).catch((error) => logFailure("IntroPanel", error));
  }, []);
  return (
    <Panel>
      <Title>
        {t("title_intro_app_welcome")} <AppName>{t("title_intro_app_app_name")}</AppName>
      </Title>
      <Description>{t("title_intro_app_description")}</Description>
      <IntroPicture />
    </Panel>
  );
}
