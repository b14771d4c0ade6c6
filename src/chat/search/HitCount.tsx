import { formatNumber } from "@/formats/numbers";
import { format } from "@/foundation/format";
import { HiddenView } from "@/kit/layout/views";
import { useTranslator } from "@/locales/translator";

/**
 * Tells a screen reader how many messages a search has found. It is there before the count, because a region that comes
 * with its text is not read.
 */
export function HitCount({ count }: { count: number | undefined }) {
  const { t } = useTranslator();
  return (
    <HiddenView role="status">
      {count !== undefined && format(t("label_chat_search_hits"), formatNumber(count))}
    </HiddenView>
  );
}
