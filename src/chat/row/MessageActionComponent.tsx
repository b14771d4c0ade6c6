import "./row.css";
import { type CSSProperties, type MouseEvent, type PointerEvent, type ReactNode, useState } from "react";
import { useMessageMenu } from "@/chat/actions/useMessageMenu";
import type { Message } from "@/database/records/Message";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { watchLongPress } from "@/kit/buttons/watchLongPress";
import { Spacing } from "@/kit/theme/tokens";
import { useNameInFocus } from "./useNameInFocus";
import { keepFocusInList, walkMessages } from "./walkMessages";

/** The user's own messages are at the right edge, so their menu opens further to the left. */
const OWN_MENU_SHIFT = 150;
/** Longer than people usually hold the button before they start to select text. */
const LONG_PRESS_MILLISECONDS = 700;

interface MessageActionComponentProperties {
  message: Message;
  isMySide: boolean;
  /** The ids of the elements that say who wrote what. */
  labelledBy: string;
  style: CSSProperties;
  children: ReactNode;
}

/** Handles right click and long press on the whole width of a row, and bounces after a jump to it. */
export function MessageActionComponent({
  message,
  isMySide,
  labelledBy,
  style,
  children,
}: MessageActionComponentProperties) {
  const openMenuAt = useMessageMenu(message);
  const [isBouncing, setIsBouncing] = useState(false);
  useEventListener(AppEvent.BOUNCING_MESSAGE, ({ groupId, messageId }) => {
    if (groupId === message.group_id && messageId === message.message_id) setIsBouncing(true);
  });

  function openAtPointer({ clientX, clientY }: MouseEvent) {
    if (!message.is_recalled) openMenuAt(clientX - (isMySide ? OWN_MENU_SHIFT : 0), clientY);
  }

  function onContextMenu(event: MouseEvent) {
    event.preventDefault();
    openAtPointer(event);
  }

  function onPointerDown(event: PointerEvent) {
    // On a touch screen, the browser itself sends "contextmenu" for a long press.
    if (event.pointerType === "mouse") watchLongPress(event, () => openAtPointer(event), LONG_PRESS_MILLISECONDS);
  }

  return (
    <article
      ref={keepFocusInList}
      {...useNameInFocus(labelledBy)}
      className={isBouncing ? "message-row message-bouncing" : "message-row"}
      style={{ display: "flex", gap: Spacing.xs, padding: `${Spacing.xxs}px ${Spacing.sm}px`, ...style }}
      onContextMenu={onContextMenu}
      onPointerDown={onPointerDown}
      onKeyDown={walkMessages}
      onAnimationEnd={(event) => event.target === event.currentTarget && setIsBouncing(false)}
    >
      {children}
    </article>
  );
}
