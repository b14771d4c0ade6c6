/*
 * Turns events of the open chat into lines of a polite live region, which screen readers read out
 * when it changes. New and failed messages arrive as app events and are filtered by group, while
 * the connection is followed through its socket state. All of them pass through `useSpokenLines`,
 * whose lines are then rendered into the document body.
 */
import { useEffect, useEffectEvent, useRef } from "react";
import { createPortal } from "react-dom";
import { useChatContext } from "@/chat/contexts/ChatProvider";
import { useIsChatFocused } from "@/chat/contexts/ChatViewStateProvider";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { useMembersContext } from "@/chat/contexts/MembersProvider";
import { useMessage } from "@/database/hooks/useMessage";
import { MessageModel, type MessagePatch } from "@/database/records/Message";
import { mayRevealMember } from "@/database/records/mayRevealMember";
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
import { type SpokenLine, useSpokenLines } from "./useSpokenLines";

/** Is gone as soon as its message was recalled or edited. */
function Line({ groupId, line: { text, messageNumber } }: { groupId: string; line: SpokenLine }) {
  const message = useMessage(groupId, messageNumber);
  // Lines about the connection or a failed message have no message number. A line is hidden only
  // if a message was found and is recalled or edited.
  return message?.is_recalled || message?.is_edited ? null : <p>{text}</p>;
}

/** What a screen reader says about the chat that has the keyboard: what arrives, what was sent and what was not. */
export function ChatAnnouncer() {
  const { t } = useTranslator();
  const { groupId } = useChatContext();
  const { members, myMember } = useMembersContext();
  const { groupType } = useGroupTraits();
  const countMessages = (count: number) => format(t("label_chat_new_messages"), count);
  const { lines, say, sayUnlessBusy } = useSpokenLines(!useIsChatFocused(), countMessages);

  function summarize(message: MessagePatch): string {
    const row = MessageModel.toRow(message);
    // File names take precedence, as in "a.png, b.pdf". An empty file list joins to an empty
    // string, so `||` is needed to go on to the message text.
    return row.content.files?.map(getFileName).join(", ") || getLastMessageText(row, t);
  }

  useEventListener(AppEvent.NEW_MESSAGE, ({ message, ...notice }) => {
    if (notice.groupId !== groupId) return;
    const { id, creator_id, creator } = message;
    // A message may also carry my member id as its creator. Without the check for undefined, a
    // message without a creator would count as mine while my member is unknown.
    const isOwn = isMyUid(creator_id) || (myMember !== undefined && myMember.member_id === creator_id);
    const text = summarize(message);
    // Nothing to read out, so not even the sender's name is announced.
    if (!text) return;
    const line = { id, messageNumber: message.message_id };
    // The user's own message is confirmed through `say`, while those of others use
    // `sayUnlessBusy`.
    if (isOwn) {
      say({ ...line, text: format(t("label_chat_message_sent"), text) });
    } else if (mayRevealMember(message, groupType)) {
      // In this branch the text is read without naming a sender.
      sayUnlessBusy({ ...line, text });
    } else {
      // The member list is asked first; the creator sent along with the message serves for someone
      // who is not in it.
      const sender = members.find(({ member_id }) => member_id === creator_id)?.user ?? creator;
      sayUnlessBusy({ ...line, text: `${getUserDisplayName(sender)}: ${text}` });
    }
  });

  useEventListener(AppEvent.MESSAGE_FAILED, ({ message, ...notice }) => {
    const text = format(t("label_chat_message_not_sent"), summarize(message));
    if (notice.groupId === groupId) say({ id: message.id, text });
  });

  const connection = useSocketState();
  // A ref, because changing it needs no redraw. The count gives each loss its own line ids: "lost
  // 1", "regained 1", then "lost 2". A repeated id would give two lines the same React key.
  const losses = useRef({ count: 0, isLost: false });
  // As an effect event it reads the current `t` and `say`, so the effect runs again for a new
  // connection state but not for a new translator.
  const followConnection = useEffectEvent((state: SocketState) => {
    const { current: line } = losses;
    // A loss is announced once, however often the state changes before it is registered again. The
    // first connection says nothing, as no loss came before it.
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
        <Line key={line.id} groupId={groupId} line={line} />
      ))}
    </HiddenView>,
    document.body,
  );
}
