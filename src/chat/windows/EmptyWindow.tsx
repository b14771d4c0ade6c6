/*
 * Shows an icon above a translated text where no conversation is displayed. It takes no properties
 * and keeps no state, so only the language and the theme change it.
 */
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * Grows to fill the space its flex parent leaves, and centres its content in both directions.
 */
const Panel = styled.div(({ theme }) => ({
  display: "flex",
  flex: 1,
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  gap: Spacing.md,
  padding: Spacing.xsl,
  backgroundColor: theme.color.chat.background,
  color: theme.color.text[125],
  textAlign: "center",
}));

const Sign = styled.span(({ theme }) => ({
  display: "flex",
  padding: Spacing.xl,
  borderRadius: "50%",
  backgroundColor: theme.color.secondaryLight,
  color: theme.color.primary,
}));

export function EmptyWindow() {
  const { t } = useTranslator();
  return (
    <Panel>
      <Sign>
        <ChatIcon size={36} />
      </Sign>
      {t("title_window_select_group")}
    </Panel>
  );
}
