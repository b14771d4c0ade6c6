import { MyTextButton } from "@/kit/buttons/MyTextButton";
import { RefreshIcon } from "@/kit/icons/RefreshIcon";
import { FillView } from "@/kit/layout/views";
import { useTranslator } from "@/locales/translator";
import { MyEmptyView } from "./MyEmptyView";

export function RetryButton({ onPress }: { onPress(): void }) {
  const { t } = useTranslator();
  return <MyTextButton title={t("btn_splash_retry")} icon={<RefreshIcon size={18} />} onPress={onPress} />;
}

/** Stands where content failed to load. */
export function ErrorView({ message, onRetry }: { message: string; onRetry?(): void }) {
  return (
    <FillView role="alert" style={{ overflowY: "auto", scrollbarWidth: "none" }}>
      <MyEmptyView title={message} customComponent={() => onRetry && <RetryButton onPress={onRetry} />} />
    </FillView>
  );
}
