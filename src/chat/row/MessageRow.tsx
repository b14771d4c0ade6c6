/*
 * Draws one chat message as a row. The type of the message picks a bubble component from a table,
 * and the group and the sender decide on which side it stands. A message that is not to be drawn
 * yields nothing, but only after the hooks have run. Types listed as one-line get a centred bubble
 * alone; the others get a picture, a column with name, bubble, buttons and reactions, and a
 * footer. Both layouts sit in `MessageActionComponent`, which is told by element ids which parts
 * name the row.
 */
import { memo, useId } from "react";
import { Bubble } from "@/chat/bubbles/Bubble";
import { BUBBLES } from "@/chat/bubbles/bubbleTable";
import { useBubbleTextStyle } from "@/chat/bubbles/useBubbleTextStyle";
import { useGroupTraits } from "@/chat/contexts/GroupProvider";
import { useMembersSelector } from "@/chat/contexts/MembersProvider";
import { ReactionSummary } from "@/chat/reactions/ReactionSummary";
import { GroupType } from "@/database/records/GroupType";
import { isMyMessage } from "@/database/records/isMyMessage";
import { BOT_SUPPORT_ID, type Message } from "@/database/records/Message";
import { MessageType } from "@/database/records/MessageType";
import { MyText } from "@/kit/text/MyText";
import { styled } from "@/kit/theme/styled";
import { Spacing } from "@/kit/theme/tokens";
import { useTranslator } from "@/locales/translator";
import { BubbleButtons } from "./BubbleButtons";
import { isDrawn } from "./isDrawn";
import { MessageActionComponent } from "./MessageActionComponent";
import { MessageFooter } from "./MessageFooter";
import { MessageSenderAvatar, MessageSenderName } from "./MessageSender";

const Column = styled.div<{ $isMySide: boolean }>(({ $isMySide }) => ({
  display: "flex",
  flex: 1,
  flexDirection: "column",
  alignItems: $isMySide ? "flex-end" : "flex-start",
  minWidth: 0,
}));

const BubbleLine = styled.div({ display: "flex", alignItems: "center", gap: Spacing.xxxs, maxWidth: "100%" });

/**
 * Stands in for the bubble of the type once a message is recalled, so the recalled content is not
 * passed to any bubble.
 */
function RecalledBubble({ isMySide }: { isMySide: boolean }) {
  const { t } = useTranslator();
  return (
    <Bubble $isMySide={isMySide} $isMuted>
      <MyText style={useBubbleTextStyle()}>{t("title_message_deleted")}</MyText>
    </Bubble>
  );
}

/**
 * These have neither sender, buttons, reactions nor footer. A recalled one leaves this group and
 * takes the ordinary layout, where the deletion notice has a sender beside it.
 */
const ONE_LINE_TYPES = [MessageType.HISTORY, MessageType.EVENT, MessageType.POLL];

interface MessageRowProperties {
  message: Message;
  /** False among search results. */
  isGroupMessages?: boolean;
}

/** A stored message stays the same object until it changes, so a changed message redraws only its own row. */
export const MessageRow = memo(function MessageRow({ message, isGroupMessages = true }: MessageRowProperties) {
  const id = useId();
  const { groupType, isOpenChat, isStaff } = useGroupTraits();
  const { type, is_recalled } = message;
  // An unsent message still names the user's account instead of the anonymous profile under which it will appear.
  const isUnsent = isOpenChat && message.message_id === 0;
  // While the user's own member is not loaded, an unsent message has no creator here rather than
  // falling back to `message.creator`, which would show the account. `?? undefined` turns a null
  // user into the undefined that the sender components accept.
  const creator = useMembersSelector(({ myMember }) => (isUnsent ? (myMember?.user ?? undefined) : message.creator));
  const isMemo = groupType === GroupType.MYSELF_FOLDER;
  const TypeBubble = type && BUBBLES[type];
  // This must stay below the hooks, because React needs the same hooks in the same order at each
  // render. The first test also narrows `type` and `TypeBubble` for the code below; `isDrawn` then
  // applies the rules of the group.
  if (!TypeBubble || !isDrawn(message, groupType)) return null;

  const isBot = message.creator_id === BOT_SUPPORT_ID;
  // For staff in a support folder the bot speaks for their own side, so its messages stand with
  // theirs. Anyone else sees the same messages on the opposite side.
  const isMySide = isMyMessage(message) || (isBot && isStaff && groupType === GroupType.SUPPORT_FOLDER);
  const isSchedule = message.schedule_at !== null;
  const bubbleProperties = { message, isMySide, isSchedule, isGroupMessages };

  // The row is laid out as if from the other side, while the bubble still receives the real
  // `isMySide`. One id is enough as the name, as there is no sender or footer to refer to.
  if (!is_recalled && ONE_LINE_TYPES.includes(type)) {
    return (
      <MessageActionComponent
        message={message}
        isMySide={false}
        labelledBy={id}
        style={{ justifyContent: "center", paddingBlock: Spacing.xs }}
      >
        <div id={id} style={{ minWidth: 0 }}>
          <TypeBubble {...bubbleProperties} />
        </div>
      </MessageActionComponent>
    );
  }

  // Used for the row and for the bubble line, so one's own side is mirrored as a whole: picture at
  // the right, buttons at the left of the bubble. The order of the elements in the document stays
  // the same.
  const direction = { flexDirection: isMySide ? "row-reverse" : "row" } as const;
  // `cqw` is a hundredth of the width of the query container, so the limit follows the container
  // rather than the window: in one of 800 pixels, 60cqw is 480. A memo folder sets no limit.
  const widest = type === MessageType.BOT_SUPPORT ? "70cqw" : "60cqw";
  // Decides which element carries `senderId`: the name if there is one, otherwise the picture. The
  // two must not both have it, since an id has to be unique. In a memo folder without a name
  // neither has it, and `aria-labelledby` passes over an id that no element bears.
  const hasName = !isMySide && !isBot;
  // The name of what has the focus in the row: who wrote what, when, and its state.
  const [senderId, textId, footerId] = [`${id}sender`, `${id}text`, `${id}footer`];
  const labelledBy = `${senderId} ${textId} ${footerId}`;
  return (
    <MessageActionComponent message={message} isMySide={isMySide} labelledBy={labelledBy} style={direction}>
      {!isMemo && (
        <MessageSenderAvatar
          id={hasName ? undefined : senderId}
          member={creator}
          isBot={isBot}
          isBesideName={hasName}
        />
      )}
      <Column $isMySide={isMySide}>
        {hasName && <MessageSenderName id={senderId} member={creator} />}
        <BubbleLine style={direction}>
          <div id={textId} style={{ minWidth: 0, maxWidth: isMemo ? undefined : widest }}>
            {is_recalled ? <RecalledBubble isMySide={isMySide} /> : <TypeBubble {...bubbleProperties} />}
          </div>
          {!is_recalled && <BubbleButtons {...bubbleProperties} labelledBy={labelledBy} />}
        </BubbleLine>
        {!is_recalled && type !== MessageType.BOT_SUPPORT && <ReactionSummary message={message} />}
        <MessageFooter id={footerId} message={message} isMySide={isMySide} />
      </Column>
    </MessageActionComponent>
  );
});
