import { useEffect, useImperativeHandle, useState } from "react";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { useChatContext } from "@/messaging";
import { FloatingButton } from "./FloatingButton";

/** After a jump to a quoted message: the way back to the answer. It goes when the reader returns to the bottom. */
export function PreviousReadingButtonComponent({ isAtBottom }: { isAtBottom: boolean }) {
  const { t } = useTranslator();
  const { groupId, previousReadingButtonRef } = useChatContext();
  const [previousReadingId, setPreviousReadingId] = useState<number>();
  useImperativeHandle(previousReadingButtonRef, () => ({ show: setPreviousReadingId }), []);

  useEffect(() => {
    if (isAtBottom) setPreviousReadingId(undefined);
  }, [isAtBottom]);

  function goBack() {
    if (previousReadingId === undefined) return;
    setPreviousReadingId(undefined);
    eventBus.emit(AppEvent.SCROLL_TO_MESSAGE, { groupId, messageId: previousReadingId });
  }

  return (
    <FloatingButton
      $isShown={previousReadingId !== undefined}
      style={{ left: "50%", translate: "-50%", paddingInline: Spacing.md, fontSize: FontSize.xs, whiteSpace: "nowrap" }}
      onClick={goBack}
    >
      {t("btn_message_list_back_to_previous_reading_message")}
    </FloatingButton>
  );
}
