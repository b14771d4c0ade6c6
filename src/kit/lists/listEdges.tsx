/** What a paged list shows above its first row and under its last. */
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { RetryButton } from "@/kit/empty/ErrorView";
import { LoadingSpinner } from "@/kit/feedback/LoadingSpinner";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { styled } from "@/kit/theme/styled";
import { useTheme } from "@/kit/theme/ThemeProvider";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

const Strip = styled.div(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  justifyContent: "center",
  height: 44,
  backgroundColor: theme.color.background.primary,
}));

/** Takes the place of "pull to refresh", which a mouse or a keyboard cannot do. */
export function RefreshButton({ onPress }: { onPress(): void }) {
  const { t } = useTranslator();
  const color = useTheme().color.text[60];
  return (
    <MyTextButton
      title={t("btn_list_refresh")}
      icon={<RefreshIcon size={14} />}
      onPress={onPress}
      style={{ alignSelf: "flex-end", marginInline: Spacing.md, color, outlineOffset: -2 }}
      styleTitle={{ color, fontSize: FontSize.xs }}
    />
  );
}

export type FooterState = "none" | "loading" | "failed";

export function ListFooter({ state, onRetry }: { state: FooterState; onRetry(): void }) {
  if (state === "none") return null;
  return <Strip>{state === "loading" ? <LoadingSpinner size={22} /> : <RetryButton onPress={onRetry} />}</Strip>;
}
