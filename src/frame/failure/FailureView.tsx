/*
 * Replaces a screen that could not be drawn. Trying again calls onRetry, with which ScreenBoundary
 * clears its flag and draws its children once more; closing goes back one screen instead.
 */
import { Logo } from "@/kit/icons/Logo";
import { canGoBack, goBack } from "@/kit/navigation/navigation";
import { styled } from "@/kit/theme/styled";
import { ButtonHeight, Radius, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";

/**
 * The styles read the theme, so this view has to be drawn within ThemeProvider.
 */
const Page = styled.div(({ theme }) => ({
  height: "100%",
  display: "grid",
  placeContent: "center",
  justifyItems: "center",
  gap: Spacing.xl,
  padding: Spacing.xl,
  textAlign: "center",
  backgroundColor: theme.color.background.primary,
}));

const Actions = styled.div({ display: "flex", gap: Spacing.xs });

// Not the kit's button, because this view must work even if that one fails.
const Action = styled.button(({ theme }) => ({
  height: ButtonHeight.sm,
  paddingInline: Spacing.xl,
  borderRadius: Radius.md,
  backgroundColor: theme.color.secondaryLight,
  color: theme.color.primary,
  fontWeight: 500,
  states: { hover: { backgroundColor: theme.color.primaryLight } },
}));

/**
 * canGoBack is asked only while drawing, with no subscription. On the first screen there is
 * nothing to return to, so just the retry is offered.
 */
export function FailureView({ onRetry }: { onRetry(): void }) {
  const { t } = useTranslator();
  return (
    <Page>
      <Logo size={48} />
      <p role="alert">{t("error_app_screen_failed")}</p>
      <Actions>
        {canGoBack() && <Action onClick={goBack}>{t("btn_app_close")}</Action>}
        <Action onClick={onRetry}>{t("btn_splash_retry")}</Action>
      </Actions>
    </Page>
  );
}
