import { useEffect, useEffectEvent, useRef, useState } from "react";
import { createPortal } from "react-dom";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useIsChatFocused } from "@/chat/contexts/ChatViewStateProvider";
import { useMembersContext } from "@/chat/contexts/MembersProvider";
import { useMessage } from "@/database/hooks/useMessage";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { getUserDisplayName } from "@/database/records/personNames";
import { AppEvent } from "@/foundation/events/AppEvent";
import { useEventListener } from "@/foundation/events/useEventListener";
import { format } from "@/foundation/format";
import { isMyUid } from "@/foundation/storage/session";
import { HiddenView } from "@/kit/layout/views";
import { useTranslator } from "@/locales/translator";
import { getFileName } from "@/media";
import { getLastMessageText } from "@/messaging";
import { SocketState, useSocketState } from "@/services/socket/SocketState";

/** After that time a line is removed, so that nobody comes upon old ones while reading the page. */
const SPEAKING_MILLISECONDS = 5_000;
/** A burst of messages is not read to its end. */
const MOST_LINES = 5;

interface Line {
  id: string;
  text: string;
  /** The number of the message of which the line tells. */
  messageNumber?: number | null;
}

/** Is gone as soon as its message was recalled or edited. */
function SpokenLine({ groupId, line: { text, messageNumber } }: { groupId: string; line: Line }) {
  const message = useMessage(groupId, messageNumber);
  return message?.is_recalled || message?.is_edited ? null : <p>{text}</p>;
}

/** What a screen reader says about the chat that has the keyboard: what arrives, what was sent and what was not. */
export function ChatAnnouncer() {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const isFocused = useIsChatFocused();
  const { members, myMember } = useMembersContext();
  const [lines, setLines] = useState<readonly Line[]>([]);

  /** A line with the id of an earlier one is not said again. */
  function say(line: Line) {
    if (!isFocused) return;
    setLines((earlier) => (earlier.some(({ id }) => id === line.id) ? earlier : [...earlier.slice(-MOST_LINES), line]));
  }

  useEffect(() => {
    if (lines.length === 0) return undefined;
    const timer = setTimeout(() => setLines([]), SPEAKING_MILLISECONDS);
    return () => clearTimeout(timer);
  }, [lines]);

  function summarize(message: MessagePatch): string {
    const row = MessageModel.toRow(message);
    return row.content.files?.map(getFileName).join(", ") || getLastMessageText(row, t);
  }

  useEventListener(AppEvent.NEW_MESSAGE, ({ message, ...notice }) => {
    if (notice.groupId !== groupId) return;
    const { id, creator_id, creator } = message;
    const isOwn = isMyUid(creator_id) || (myMember !== undefined && myMember.member_id === creator_id);
    const sender = members.find(({ member_id }) => member_id === creator_id)?.user ?? creator;
    const text = summarize(message);
    const sentence = isOwn ? format(t("label_chat_message_sent"), text) : `${getUserDisplayName(sender)}: ${text}`;
    if (text) say({ id, text: sentence, messageNumber: message.message_id });
  });

  useEventListener(AppEvent.MESSAGE_FAILED, ({ message, ...notice }) => {
    const text = format(t("label_chat_message_not_sent"), summarize(message));
    if (notice.groupId === groupId) say({ id: message.id, text });
  });

  const connection = useSocketState();
  const losses = useRef({ count: 0, isLost: false });
  const followConnection = useEffectEvent((state: SocketState) => {
    const { current: line } = losses;
    if (!line.isLost && state === SocketState.CLOSED) {
      line.isLost = true;
      line.count += 1;
      say({ id: `lost ${line.count}`, text: t("label_chat_line_lost") });
    } else if (line.isLost && state === SocketState.REGISTERED) {
      line.isLost = false;
      say({ id: `regained ${line.count}`, text: t("title_connection_connected") });
    }
  });
  useEffect(() => followConnection(connection), [connection]);

  // Outside the chat, where people who read or search the page would come upon each message twice.
  return createPortal(
    <HiddenView aria-live="polite">
      {lines.map((line) => (
        <SpokenLine key={line.id} groupId={groupId} line={line} />
      ))}
    </HiddenView>,
    document.body,
  );
}
