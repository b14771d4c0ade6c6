import "./row.css";
import { type CSSProperties, type MouseEvent, type PointerEvent, type ReactNode, useState } from "react";
import { useMessageMenu } from "@/chat/actions/useMessageMenu";
import type { Message } from "@/database/records/Message";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { watchLongPress } from "@/kit/buttons/watchLongPress";
import { Spacing } from "@/kit/theme/tokens";
import { walkMessages } from "./walkMessages";

/** One's own messages stand at the right edge; their menu opens towards the middle. */
const OWN_MENU_SHIFT = 150;
/** Longer than a hand rests before it drags to select a text. */
const LONG_PRESS_MILLISECONDS = 700;

interface MessageActionComponentProperties {
  message: Message;
  isMySide: boolean;
  style: CSSProperties;
  children: ReactNode;
}

/** The full width of a row: it takes the right click and the long press, and bounces when the list has jumped to it. */
export function MessageActionComponent({ message, isMySide, style, children }: MessageActionComponentProperties) {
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
    // A finger that rests makes the browser ask for the context menu by itself.
    if (event.pointerType === "mouse") watchLongPress(event, () => openAtPointer(event), LONG_PRESS_MILLISECONDS);
  }

  return (
    <article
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
