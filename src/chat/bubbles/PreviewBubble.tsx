import { MyText } from "@/kit/text/MyText";
import { useTranslator } from "@/locales/translator";
import { getLastMessageText } from "@/messaging";
import { Bubble } from "./Bubble";
import type { BubbleProperties } from "./BubbleProperties";
import { useBubbleTextStyle } from "./useBubbleTextStyle";

/** For a type without a bubble of its own: the line that the chat list shows for it. */
export function PreviewBubble({ message, isMySide, isSchedule }: BubbleProperties) {
  const { t } = useTranslator();
  return (
    <Bubble $isMySide={isMySide} $isMuted={isSchedule}>
      <MyText autolink={false} selectable style={useBubbleTextStyle()}>
        {getLastMessageText(message, t)}
      </MyText>
    </Bubble>
  );
}
