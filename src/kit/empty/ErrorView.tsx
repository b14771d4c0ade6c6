/*
 * Shows a failure either as a row beside other content or as a whole view, with one retry button
 * shared by both. Nothing here keeps state: the caller supplies the message and does the retrying.
 */
import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { CenterView, FillView, RowView } from "@/kit/layout/views";
import { MyErrorText } from "@/kit/text/MyErrorText";
import { MyText } from "@/kit/text/MyText";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { EmptyPicture } from "./EmptyPicture";

export function RetryButton({ onPress }: { onPress(): void }) {
  const { t } = useTranslator();
  return <MyTextButton title={t("btn_splash_retry")} icon={<RefreshIcon size={18} />} onPress={onPress} />;
}

/** A failure in one line, for a place where other content is still shown. */
export function InlineFailure({ message, onRetry }: { message: string; onRetry(): void }) {
  return (
    <RowView style={{ alignItems: "center", flex: "none", minHeight: 44, paddingInlineEnd: Spacing.md }}>
      <MyErrorText errorMessage={message} errorStyle={{ flex: 1 }} />
      <RetryButton onPress={onRetry} />
    </RowView>
  );
}

/** Shown in place of content that could not be loaded. */
export function ErrorView({ message, onRetry }: { message: string; onRetry?(): void }) {
  // The picture gets no motif, so it does not depend on code that is loaded on demand. The content
  // grows to fill the frame, which centres it, but does not shrink, so a low frame scrolls.
  // Without `onRetry` there is no button.
  const { textOf } = useTranslator();
  return (
    <FillView role="alert" style={{ overflowY: "auto", scrollbarWidth: "none" }}>
      <CenterView style={{ flex: "1 0 auto", gap: Spacing.sm, padding: Spacing.md, textAlign: "center" }}>
        <EmptyPicture />
        <MyText style={{ fontSize: FontSize.lg }}>{textOf(message)}</MyText>
        {onRetry && <RetryButton onPress={onRetry} />}
      </CenterView>
    </FillView>
  );
}
