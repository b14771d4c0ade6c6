/*
 * Fills a slot that has no chat with a round icon and a translated line of text. The centred
 * layout and the background come from VacantPanel, to which only a gap and a text colour are
 * added.
 */
import { ChatIcon } from "@/kit/icons/ChatIcon";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { VacantPanel } from "./VacantPanel";

const Panel = styled(VacantPanel, ({ theme }) => ({ gap: Spacing.md, color: theme.color.text[125] }));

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
