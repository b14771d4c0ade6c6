import "./row.css";
import { type CSSProperties, type MouseEvent, type ReactNode, useState } from "react";
import { useMessageMenu } from "@/chat/actions/useMessageMenu";
import type { Message } from "@/database/records/Message";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { Spacing } from "@/kit/theme/tokens";
import { walkMessages } from "./walkMessages";

/** One's own messages stand at the right edge; their menu opens towards the middle. */
const OWN_MENU_SHIFT = 150;

interface RowSurfaceProperties {
  message: Message;
  isMySide: boolean;
  style: CSSProperties;
  children: ReactNode;
}

/** The full width of a row: it takes the right click, and bounces when the list has jumped to it. */
export function RowSurface({ message, isMySide, style, children }: RowSurfaceProperties) {
  const openMenuAt = useMessageMenu(message);
  const [isBouncing, setIsBouncing] = useState(false);
  useEventListener(AppEvent.BOUNCING_MESSAGE, ({ groupId, messageId }) => {
    if (groupId === message.group_id && messageId === message.message_id) setIsBouncing(true);
  });

  function onContextMenu(event: MouseEvent) {
    event.preventDefault();
    if (!message.is_recalled) openMenuAt(event.clientX - (isMySide ? OWN_MENU_SHIFT : 0), event.clientY);
  }

  return (
    <article
      className={isBouncing ? "message-row message-bouncing" : "message-row"}
      style={{ display: "flex", gap: Spacing.xs, padding: `${Spacing.xxs}px ${Spacing.sm}px`, ...style }}
      onContextMenu={onContextMenu}
      onKeyDown={walkMessages}
      onAnimationEnd={(event) => event.target === event.currentTarget && setIsBouncing(false)}
    >
      {children}
    </article>
  );
}
