/*
 * Stands in for a recalled message with a fixed, translated line; it isn't given the message, so
 * no content can show through.
 */
import { MyText } from "@/kit/text/MyText";
import { useTranslator } from "@/locales/translator";
import { Bubble } from "./Bubble";
import { useBubbleTextStyle } from "./useBubbleTextStyle";

export function RecalledBubble({ isMySide }: { isMySide: boolean }) {
  const { t } = useTranslator();
  return (
    <Bubble $isMySide={isMySide} $isMuted>
      <MyText style={useBubbleTextStyle()}>{t("title_message_deleted")}</MyText>
    </Bubble>
  );
}
