/*
 * Shows a floating button that leads back to where the reader came from, either a reply or a tab
 * of the group's storage. The tab is taken from the focus context, the reply's number arrives
 * through the ref handle, and the button is shown while one of them is set. Pressing it clears
 * both and then navigates or emits a scroll event.
 */
import { use, useEffect, useImperativeHandle, useState } from "react";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { AppEvent } from "@/foundation/events/AppEvent";
import { eventBus } from "@/foundation/events/eventBus";
import { CloseIcon } from "@/kit/icons/CloseIcon";
import { navigate } from "@/kit/navigation/navigation";
import { RouteName } from "@/kit/navigation/RouteName";
import { FontSize, Spacing } from "@/kit/theme/tokens";
import { type TextKey, useTranslator } from "@/locales/translator";
import { MediaTab } from "@/messaging";
import { FloatingButton } from "./FloatingButton";
import { MessageFocusContext } from "./messageFocus";

declare module "@/kit/navigation/RouteName" {
  interface RouteParameters {
    [RouteName.GROUP_MEDIA_FILES_SCREEN]: { groupId: string; messageId?: number; tabIndex: number };
  }
}

/**
 * A tab without an entry gets the same label as the way back to a reply.
 */
const STORAGE_LABELS: Partial<Record<MediaTab, TextKey>> = {
  [MediaTab.IMAGE]: "title_message_list_back_media",
  [MediaTab.FILE]: "title_message_list_back_files",
  [MediaTab.LINK]: "title_message_list_back_links",
};

const CENTRED = { left: "50%", translate: "-50%" };

/**
 * After a jump to a quoted message, leads back to the reply. It disappears when the reader returns to the bottom.
 * In a chat that was opened from the group's storage, it leads back there until the first such jump.
 */
export function PreviousReadingButtonComponent({ isAtBottom, onPress }: { isAtBottom: boolean; onPress(): void }) {
  const { t } = useTranslator();
  const { groupId, previousReadingButtonRef } = useChatContext();
  const { focusMessage, focusMessageFromOutside } = use(MessageFocusContext);
  const [previousReadingId, setPreviousReadingId] = useState<number>();
  const [storageTab, setStorageTab] = useState<MediaTab>();

  // Runs again only when the focus changes, so a tab that was closed or replaced by a jump does
  // not come back on a later render.
  useEffect(
    () => setStorageTab(focusMessage ? focusMessageFromOutside : undefined),
    [focusMessage, focusMessageFromOutside],
  );

  useImperativeHandle(
    previousReadingButtonRef,
    () => ({
      show(messageId) {
        // The tab comes first in `goBack` and in the label, so it would hide the new reply if it
        // stayed set.
        setStorageTab(undefined);
        setPreviousReadingId(messageId);
      },
    }),
    [],
  );

  useEffect(() => {
    // Only the reply is forgotten here. The way back to the storage stays at the bottom, too.
    if (isAtBottom) setPreviousReadingId(undefined);
  }, [isAtBottom]);

  function hide() {
    setStorageTab(undefined);
    setPreviousReadingId(undefined);
  }

  function goBack() {
    // Clearing the states first is harmless: `storageTab` and `previousReadingId` keep the values
    // of this render until the function ends.
    hide();
    onPress();
    if (storageTab) {
      // The route takes a position instead of the tab, so reordering `MediaTab` changes the number
      // passed on.
      const tabIndex = Object.values(MediaTab).indexOf(storageTab);
      navigate(RouteName.GROUP_MEDIA_FILES_SCREEN, { groupId, messageId: focusMessage, tabIndex });
    } else if (previousReadingId !== undefined) {
      eventBus.emit(AppEvent.SCROLL_TO_MESSAGE, { groupId, messageId: previousReadingId });
    }
  }

  return (
    <>
      {storageTab && (
        <FloatingButton
          $isShown
          aria-label={t("btn_app_close")}
          style={{ ...CENTRED, bottom: 56, width: 24, height: 24 }}
          onClick={hide}
        >
          <CloseIcon size={14} />
        </FloatingButton>
      )}
      <FloatingButton
        $isShown={storageTab !== undefined || previousReadingId !== undefined}
        style={{ ...CENTRED, paddingInline: Spacing.md, fontSize: FontSize.xs, whiteSpace: "nowrap" }}
        onClick={goBack}
      >
        {t((storageTab && STORAGE_LABELS[storageTab]) ?? "btn_message_list_back_to_previous_reading_message")}
      </FloatingButton>
    </>
  );
}
